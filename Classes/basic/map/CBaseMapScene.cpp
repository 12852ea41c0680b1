/*
 * Loads what a map needs and puts its ground and scenery together. loadRes reads the map's row and
 * level file, makes the grid and gathers a list of files; loadNextRes then loads a few of them on
 * each call, and when the last is in, build sets up music, scenery and view bounds. After that the
 * scene answers questions about ways and places, and moves foreground and scenery together as the
 * view follows a point.
 */
#include "Classes/basic/map/CBaseMapScene.h"

#include <algorithm>

#include "Classes/CVLib/CVLog.h"
#include "Classes/CfgMaster/MapCfgMaster.h"
#include "Classes/CfgMaster/SceneCfgMaster.h"
#include "Classes/basic/scene/LoadingScreen.h"
#include "Classes/basic/scene/Multiresolution.h"
#include "Classes/basic/tool/AudioManager.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/basic/tool/TableNames.h"
#include "engine/base/Log.h"
#include "engine/graphics/Frames.h"

using namespace eng;

namespace {

// Each takes a fraction of a millisecond: one by one the player would wait two seconds for a stage.
constexpr int kLoadedInAFrame = 8;

// The file's type picks the loader; what is neither .ExportJson nor .plist is taken for a texture.
void load(const std::string& file) {
  const std::string type = CToolUtils::getResType(file);
  if (type == ".ExportJson") {
    CToolUtils::loadArmatureRGBA4444(file);
  } else if (type == ".plist") {
    CToolUtils::loadSpriteFrameRGBA4444(file);
  } else {
    textures().get(file);
    log("[trace]load res %s", file.c_str());
  }
}

}  // namespace

void CBaseMapScene::loadRes() {
  BaseScene::loadRes();
  loadMapRes();
}

void CBaseMapScene::loadMapRes() {
  setMapRes();
  if (!analyseMapInfo()) return failLoading();
  // Emptied first, so that the list holds only what the calls below add. The total is taken after
  // the last of them, because the percentage is reckoned from it.
  clearResources();
  loadMapBgRes();
  loadHeroRes();
  loadMonsterRes();
  loadItemRes();
  loadFloorBuffRes();
  loadTrapRes();
  m_pendingRes = resources();
  m_resTotal = m_pendingRes.size();
}

void CBaseMapScene::setMapRes() {
  if (const auto* const row = the<CMapCfgMaster>().GetMapCfgByID(getSceneID()))
    m_res = MapRes::of(*row);
}

bool CBaseMapScene::analyseMapInfo() {
  std::optional<LevelMap> map = LevelMap::read(m_res.CfgFileName);
  BlockGrid grid;
  if (map) grid = {{static_cast<float>(map->MapW), m_res.walkHeight}, map->GridW, map->GridH};
  // No columns stands for both failures: a level file that was not read, and sizes that make no
  // cells. The members are set only after this test, so a failure leaves the former map and grid.
  if (grid.columns() == 0) {
    CV_LOG_ERROR("CBaseMapScene::analyseMapInfo failed");
    return false;
  }
  m_map = std::move(*map);
  m_grid = std::move(grid);
  return true;
}

void CBaseMapScene::loadMapBgRes() {
  for (const std::string& sheet : Scenery::sheetsOf(m_res)) listResource(sheet);
}

bool CBaseMapScene::loadNextRes() {
  // The call that loads the last files still answers false; the next one answers true. 20 files go
  // as 8, 8 and 4, and the fourth call ends it.
  if (m_pendingRes.empty()) return true;
  for (int i = 0; i < kLoadedInAFrame && !m_pendingRes.empty(); ++i)
    load(m_pendingRes.extract(m_pendingRes.begin()).value());
  onLoaderCallback();
  return false;
}

void CBaseMapScene::onLoaderCallback() {
  // Coming from loadNextRes at least one file has been loaded, so the total is not 0. 8 files of
  // 20 show 40 percent.
  const auto loaded = static_cast<float>(m_resTotal - m_pendingRes.size());
  if (BaseScene::running())
    LoadingScreen::getInstance().setPercentage(loaded / static_cast<float>(m_resTotal) * 100);
  if (m_pendingRes.empty()) build();
}

void CBaseMapScene::build() {
  BaseScene::build();
  // Has to come before buildMap, or blocks set there would be wiped out again.
  m_grid.removeAllBlocks();
  initMap();
  buildMap();
}

void CBaseMapScene::initMap() {
  initSound();
  addLayer(LAYER_ID_GAME);
  m_scenery.build(*getLayer(LAYER_ID_GAME), m_res, shownHeight());
  m_viewBounds = {0, 0, static_cast<float>(m_map.MapW), m_res.walkHeight};
}

float CBaseMapScene::shownHeight() const { return Multiresolution::getInnerSize().height; }

void CBaseMapScene::initSound() const {
  const auto* const row = the<SceneCfgMaster>().getSceneCfgByID(getSceneID());
  if (!row || !isNamed(row->bgsoundres())) return;
  // Only a different track is stopped, so scenes that share their music do not break it off here.
  if (AudioManager::getNowBgSound() != row->bgsoundres()) AudioManager::stopBackgroundMusic();
  AudioManager::playBackgroundMusic(row->bgsoundres(), true);
}

Point CBaseMapScene::placeOf(float x, float y) const {
  // Turns a y counted from the top into one counted from the bottom: in a foreground 720 high, 100
  // becomes 620.
  return {x, getSceneForeground()->size().height - y};
}

std::vector<Point> CBaseMapScene::findWay(Point from, Point to) const {
  std::vector<Point> way = m_grid.findWay(from, to);
  const GridCell start = m_grid.xyToGrid(from);
  const GridCell end = m_grid.xyToGrid(to);
  // Within one cell an empty way is normal; only between different cells does it mean that none
  // was found.
  if (way.empty() && start != end)
    log("[trace]CBaseMapScene::moveEntity, fail to find path,from(%d,%d),to(%d,%d)", start.x,
        start.y, end.x, end.y);
  return way;
}

Rect CBaseMapScene::getShownGround() const {
  // The foreground moves left as the view moves right: at position -300 the shown ground begins at
  // x = 300.
  return {-getSceneForeground()->position().x, 0, m_scenery.shownWidth(), m_res.walkHeight};
}

void CBaseMapScene::setViewpointCenter(Point point) { centreViewWithin(m_viewBounds, point); }

void CBaseMapScene::centreViewWithin(const Rect& bounds, Point point) {
  // With bounds from 0 to 2000 and a shown width of 1280, a point at 1000 puts the left edge at
  // 360, one at 1900 at 720, and one at 100 at 0.
  const float width = m_scenery.shownWidth();
  // On a screen that is wider than the bounds their left edge holds.
  const float left = std::max(bounds.x, std::min(point.x - width / 2, bounds.right() - width));
  getSceneForeground()->setPosition(-left, 0);
  updateBgViewCenter(-left);
}

void CBaseMapScene::updateBgViewCenter(float x) { m_scenery.follow(x); }
