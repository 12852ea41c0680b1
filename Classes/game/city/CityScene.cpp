/*
 * Runs one area of the city from loading to leaving. The area's own row gives the map, the map's
 * points give the people and the portal, and on entry the own hero is placed before the server is
 * asked for the others. From then on update() follows him with the view and lets the portal and
 * the two edges act on where he stands. Pad, taps and calls from elsewhere all end in his walking;
 * m_goal holds the target of a walk, so that it can go on after an interruption.
 */
#include "Classes/game/city/CityScene.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/OSDCfgMaster.h"
#include "Classes/basic/panel/UIBoxLayer.h"
#include "Classes/basic/scene/GameLayer.h"
#include "Classes/basic/scene/SceneManager.h"
#include "Classes/basic/tips/CPopTipLayer.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/basic/tool/Global.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/city/CityProxy.h"
#include "Classes/game/city/hud/CityScreenView.h"
#include "Classes/game/city/scene/Arrival.h"
#include "Classes/game/city/scene/BattlePortal.h"
#include "Classes/game/fight/rules/HitGeometry.h"
#include "Classes/game/guide/GuideControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/role/CMainHero.h"
#include "Classes/game/role/NPCRole.h"
#include "engine/app/View.h"
#include "engine/graphics/Texture.h"

using namespace eng;

namespace {

constexpr int kPortalID = 0;              // among the people of the level map
constexpr int kPortalBelowFigures = 200;  // in z
constexpr Point kRight{1, 0};
constexpr float kEdgeWidth = 4;

CityProxy& proxy() { return the<CityControl>().getProxy(); }
// True once a change of scene is under way. enterArea() also uses it to learn whether its own wish
// was taken up.
bool isLeaving() { return SceneManager::sharedSceneManager().isLoading(); }

// Their panels would take longer than two frames to unpack these. They stay for good.
constexpr const char* kLargePictures[] = {
    "ui_v2/key_stages.png",        "chapter_map/islands_1.png", "chapter_map/islands_2.png",
    "chapter_map/war_page_bg.png", "ui_v2/weapon_lib.png",      "ui_v2/evolution.png"};

}  // namespace

CityScene::~CityScene() {
  log("[trace]=====destroy scene:%s=====", "CityScene");
  the<Global>().releaseUnusePanel();
}

bool CityScene::init() {
  if (!BaseOSDScene::init()) return false;
  getLayer<GameLayer>(LAYER_ID_GAME)
      ->addHitEventListener({this, &CityScene::gameLayerHitEventHandler});
  getLayer<HudLayer>(LAYER_ID_HUD)->setDelegate(this);
  return true;
}

// --- Loading and building

void CityScene::setMapRes() {
  if (const auto* const area = the<OSDCfgMaster>().getOSDCfgByID(getSceneID()))
    m_res = MapRes::of(*area, area->walkheght());
}

void CityScene::loadItemRes() {
  listResource(CToolUtils::effectFile(BattlePortal::kFigure));
  listResource(CToolUtils::effectFile(NPCRole::kTaskMark));
  // The portal stands among these points but is no townsman: its figure is listed above, so its id
  // gives an empty name here and is passed over.
  for (const auto& [id, place] : getMap().npcPoints) {
    const std::string figure = id == kPortalID ? "" : Townsfolk::figureFile(id);
    if (!figure.empty()) listResource(figure);
  }
  const uint32_t effect = the<OSDCfgMaster>().getOSDCfgByID(getSceneID())->sceneeffectid();
  for (const std::string& figure : m_skyShow.loadEffRes(effect)) listResource(figure);
  for (const char* const picture : kLargePictures) textures().get(picture);
}

void CityScene::buildMap() {
  Node& ground = *getSceneForeground();
  // As wide as the ground but only as high as the walkable part. moveToScene() and
  // checkArrivedEdge() measure the two ends of the area by these bounds.
  setViewBounds({0, 0, ground.size().width, getWalkHeight()});
  // The sky hangs higher in a tall window, which shows only its lower part.
  if (Node* const sky = getSceneBackground())
    sky->setPosition(sky->position().x, view().visibleSize().height);
  for (const auto& [id, point] : getMap().npcPoints) {
    const Point place = placeOf(point.x, point.y);
    if (id != kPortalID) {
      m_townsfolk.addNPC(id, ground, place);
      continue;
    }
    const Ref<BattlePortal> portal = make<BattlePortal>();
    portal->setPosition(place);
    // Figures are ordered by their y; the portal takes the z of a figure at its place and goes 200
    // lower, so that a hero standing on it is not hidden.
    ground.add(portal, CInstanceUtils::GetZOrderByType(Z_FIGURES, place.y) - kPortalBelowFigures);
    m_portal = portal;
  }
}

// --- Life

void CityScene::onEntered() {
  BaseOSDScene::onEntered();
  the<UserObj>().info.sceneID = getSceneID();
  // The hero comes first, because joinOthers() tells the server how he stands and can do so only
  // when he is there.
  addOwnHero();
  joinOthers();

  CityScreenView& screen = the<CityControl>().getCityScreenView();
  // The screen belongs to CityControl and outlives the single area, so it may still have a parent
  // when the next area takes it over.
  screen.removeFromParent();
  getLayer(LAYER_ID_SCENE_UI)->add(&screen);
  screen.updateUI();
  the<CityControl>().popAfterFight();
  Arrival::catchUpWithServer();

  scheduleUpdate();
  m_skyShow.start();
  the<CityControl>().resumeWalkToNPC();
  the<CPopTipLayer>().ClearAllTips();
}

void CityScene::addOwnHero() {
  const UserInfo& user = the<UserObj>().info;
  vmsg::CSPlayerCommInScene look;
  look.set_uin(user.uin);
  look.set_nick(user.nick);
  look.set_showid(user.showID);
  look.set_weaponcfgid(user.weaponCfgID);
  look.set_viplvl(user.VIPLv);
  // He appears in front of the portal, at its x but at the height of kBirthPoint; without a portal
  // kBirthPoint gives both. So buildMap() must have run before.
  addRole(look, {m_portal ? m_portal->position().x : kBirthPoint.x, kBirthPoint.y}, kRight);

  CMainHero* const hero = getOwnRole();
  if (!hero) return;
  hero->AddEventListener(CMainHero::WALK_DONE_EVENT, {this, &CityScene::onHeroArrived});
  setViewpointCenter(hero->position());
}

void CityScene::joinOthers() {
  removeOtherRoles();
  // The scene registers before it sends anything, so that no answer arrives without a receiver.
  // The change of scene goes out ahead of the hero's stand and the question who else is there.
  proxy().setOSDSceneInf(*this);
  proxy().sendPlayerChangeSceneRqst(getSceneID());
  if (getOwnRole()) m_walkNews.tellStand(*getOwnRole());
  proxy().sendGetPlayersRqst();
}

void CityScene::addRoleQueue(const vmsg::CSPlayerPosInScene& player) {
  BaseOSDScene::addRoleQueue(player);
  m_walkNews.repeat();
}

void CityScene::update(float seconds) {
  updateRoleToScene(seconds);
  m_skyShow.updateSceneEff();
  CMainHero* const hero = getOwnRole();
  if (!hero) return;
  setViewpointCenter(hero->position());
  // The view still follows him while the next scene loads, but nothing more is told or started.
  // Otherwise a hero at the edge would ask for the next area again in every frame.
  if (isLeaving()) return;
  m_walkNews.look(*hero);
  // What covers the city wants to be read first: no way may lead elsewhere beneath it.
  if (the<CityControl>().isCovered()) {
    // m_goal is left as it is: resumeWalk() picks the walk up from it when the city is free again.
    if (hero->IsWalking()) hero->ForceIdle();
    return;
  }
  resumeWalk(*hero);
  if (m_portal) m_portal->checkTransitGate(hero->position());
  checkArrivedEdge(*hero);
}

// To where he was going when something covered the city, unless a guide keeps him here, or waits
// for the tap that sends him elsewhere.
void CityScene::resumeWalk(const CMainHero& hero) {
  if (!m_goal || hero.IsWalking()) return;
  if (the<GuideControl>().isHoldingHero() || the<GuideControl>().getGuideNode())
    m_goal.reset();
  else
    walkTo(*m_goal);
}

void CityScene::onLeave() {
  proxy().stopOSD();  // first: it may bring back the wait, which must go with the scene
  BaseOSDScene::onLeave();
}

// --- The pad and taps

void CityScene::didChangeDirectionTo(HudLayer&, Point direction) {
  if (CMainHero* const hero = getOwnRole()) hero->stateChangeByMove(direction);
}

void CityScene::isHoldingDirection(HudLayer&, Point direction) {
  // The pad overrules a walk begun by a tap. With the goal kept, resumeWalk() would send him back
  // to the old target as soon as he stood still.
  m_goal.reset();
  if (CMainHero* const hero = getOwnRole()) hero->stateChangeByMove(direction);
}

void CityScene::simpleDPadTouchEnded(HudLayer&) {
  CMainHero* const hero = getOwnRole();
  if (hero && !isLeaving()) hero->stateChangeByReleaseHud();
}

void CityScene::gameLayerHitEventHandler(GameLayer& layer, Point point) {
  // The tap comes in the layer's coordinates and goes by way of the world into those of the
  // foreground, where people and hero have their positions. A person there wins over the bare
  // ground.
  const Point place = getSceneForeground()->toLocal(layer.toWorld(point));
  log("pos(%f, %f)", place.x, place.y);
  if (const std::optional<uint32_t> person = m_townsfolk.tappedAt(place)) return moveToNPC(*person);
  walkTo(place);
}

// --- Walks

void CityScene::walkTo(Point place) {
  // Set before the walk begins, so that an arrival always finds the goal it has to clear.
  m_goal = place;
  moveRoleToDestination(ownUin(), place);
}

void CityScene::moveToNPC(uint32_t npcID) {
  const CMainHero* const hero = getOwnRole();
  const std::optional<Point> person = m_townsfolk.positionOf(npcID);
  if (!hero || !person) return;
  // Close enough already: the arrival is handled at once, without a walk.
  if (hero->position().distance(*person) < Townsfolk::kReach) return onHeroArrived();
  walkTo(*person);
}

// Beneath a panel nobody speaks to him: he arrives once it has closed.
void CityScene::onHeroArrived() {
  const Point place = getOwnRole()->position();
  m_goal.reset();
  // The goal becomes the spot he stands on. Once the city is free, resumeWalk() sends him there,
  // and the end of that walk brings him here again.
  if (UIBoxLayer::isAnyPanelOpen())
    m_goal = place;
  else
    m_townsfolk.onArrivedNPC(place);
}

void CityScene::moveToBattlePortal() {
  if (!m_portal) return;
  m_portal->rearm();
  walkTo(m_portal->position());
}

void CityScene::moveToScene(uint32_t sceneID) {
  const auto& areas = the<OSDCfgMaster>();
  const Rect& ground = getViewBounds();
  // Has to come first: at an end of the city the area is its own neighbour, and he would walk to
  // an edge with nothing behind it.
  if (sceneID == getSceneID()) return;
  if (sceneID == areas.getNextOSDCfg(getSceneID())->sceneid())
    walkTo({ground.right(), ground.middle().y});
  else if (sceneID == areas.getPrevOSDCfg(getSceneID())->sceneid())
    walkTo({ground.x, ground.middle().y});
}

// --- The neighbouring areas. At the city's two ends the table names the area itself.

void CityScene::checkArrivedEdge(const CMainHero& hero) {
  const auto& areas = the<OSDCfgMaster>();
  // With 30 from his centre to his side the reach is 34: on a ground from 0 to 2000 he leaves at x
  // 34 or less, and at 1966 or more. Only the way onward asks whether the area is open.
  const float reach = hero.getCenterToSides() + kEdgeWidth;
  if (hero.position().x - reach <= getViewBounds().x)
    return enterArea(areas.getPrevOSDCfg(getSceneID())->sceneid());
  if (hero.position().x + reach < getViewBounds().right()) return;
  const uint32_t next = areas.getNextOSDCfg(getSceneID())->sceneid();
  if (the<CityControl>().isSceneOpen(next)) enterArea(next);
}

void CityScene::enterArea(uint32_t sceneID) {
  if (sceneID == getSceneID()) return;
  SceneManager::sharedSceneManager().enterScene(sceneID);
  // The scene manager may not have taken up the wish. Only when loading has begun are the new area
  // noted and the server told, so that both keep naming the area he is really in.
  if (!isLeaving()) return;
  the<UserObj>().info.sceneID = sceneID;
  proxy().sendPlayerChangeSceneRqst(sceneID);
}
