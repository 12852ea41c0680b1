/*
 * Builds the sky, the helicopter and the monsters in the constructor and moves them from update()
 * once start() has been called. The helicopter and the monsters are children of m_sky, so their
 * positions are in the sky's unscaled units, and setViewpointCenter() converts them to screen
 * units. In each frame the helicopter moves first; the view, the monsters and the exit are then
 * judged by its new place. The exit comes last because it takes the layer off its parent.
 */
#include "Classes/game/nihility/view/CopterEffLayer.h"

#include <algorithm>

#include "Classes/basic/map/LevelMap.h"
#include "Classes/game/fight/rules/HitGeometry.h"
#include "Classes/game/nihility/CNihilityUtils.h"
#include "engine/app/View.h"
#include "engine/base/Log.h"
#include "engine/graphics/Frames.h"
#include "engine/graphics/Sprite.h"

using namespace eng;

namespace {

constexpr int kPictures = 2;
constexpr float kShownHeight = 700;
constexpr float kSpeed = 600;
constexpr float kReach = 50;  // ahead of the helicopter
// Taken off a monster's draw order, so that at equal height the helicopter is drawn in front.
constexpr int kBehindCopter = 50;

int drawOrder(const Node& flyer) {
  return CInstanceUtils::GetZOrderByType(Z_GROUND, flyer.position().y);
}

}  // namespace

std::vector<CopterEffLayer::Target> CopterEffLayer::analyseInfo() {
  const std::optional<LevelMap> map = LevelMap::read("coptermap");
  if (!map) {
    log("CopterEffLayer::analyseInfo failed");
    return std::vector<Target>{};
  }

  std::vector<Target> targets;
  for (const CEnemyData* const placement : map->MonsterData) {
    const Point place{static_cast<float>(placement->X), static_cast<float>(placement->Y)};
    if (const auto row = CNihilityUtils::genMonsterCfg(static_cast<uint32_t>(placement->Id), 1))
      targets.push_back({row->avatar(), place});
  }
  return targets;
}

CopterEffLayer::CopterEffLayer(const char* skyPicture, const char* copterFigure)
    : m_copter(make<Armature>(copterFigure)) {
  // Each picture starts where the sky has ended so far: two of width 1000 stand at 0 and 1000 and
  // make a sky of 2000.
  for (int i = 0; i < kPictures; ++i) {
    const Ref<Sprite> picture = make<Sprite>(findPicture(skyPicture).value_or(Frame{}));
    picture->setAnchor({});
    picture->setPosition(m_sky->size().width, 0);
    m_sky->add(picture);
    m_sky->setSize({m_sky->size().width + picture->size().width, picture->size().height});
  }
  // On a view 1050 high the scale is 1.5, so 700 units of sky fill the height.
  m_sky->setScale(view().visibleSize().height / kShownHeight);
  add(m_sky);
  setPosition(view().visibleOrigin());

  m_copter->setPosition(0, m_sky->size().height / 2);
  m_copter->play("run", Armature::Loop::Forever);
  m_sky->add(m_copter, drawOrder(*m_copter));
  initMonsters();
}

void CopterEffLayer::initMonsters() {
  for (const auto& [avatar, place] : analyseInfo()) {
    const Ref<Armature> monster = Armature::find(avatar);
    if (!monster) continue;
    // The map counts y from the top, the sky from the bottom: 200 in a sky of 700 becomes 500.
    monster->setPosition(place.x, m_sky->size().height - place.y);
    monster->setScale(kFigureScale);
    monster->play("run", Armature::Loop::Forever);
    m_sky->add(monster, drawOrder(*monster) - kBehindCopter);
    m_monsters.push_back(monster);
  }
}

void CopterEffLayer::update(float seconds) {
  m_copter->setPosition(m_copter->position() + Point{kSpeed * seconds, 0});
  setViewpointCenter();
  checkMonsterDie();
  checkCopterOut();
}

void CopterEffLayer::setViewpointCenter() {
  const float screen = view().visibleSize().width;
  const float centred = m_copter->position().x * m_sky->scale() - screen / 2;
  const float farthest = m_sky->size().width * m_sky->scale() - screen;
  // The view stops at both ends of the sky. With a screen of 1000 and a scaled sky of 2000, a
  // helicopter at 300 gives 0, at 900 gives -400 and at 1900 gives -1000.
  m_sky->setPosition(-std::max(0.f, std::min(centred, farthest)), 0);
}

void CopterEffLayer::checkMonsterDie() {
  std::erase_if(m_monsters, [this](const Ref<Armature>& monster) {
    // A monster 100 wide at 500 falls once the helicopter reaches 400.
    if (monster->position().x - kReach > m_copter->position().x + monster->size().width / 2)
      return false;
    // Leaving the list keeps the death from starting again in the next frame; the sky holds the
    // figure until its movement reports.
    monster->play("die", Armature::Loop::Once);
    monster->onMovement(
        [](Armature& fallen, MovementEvent, const std::string&) { fallen.removeFromParent(); });
    return true;
  });
}

void CopterEffLayer::checkCopterOut() {
  if (m_copter->position().x - m_copter->size().width / 2 < m_sky->size().width) return;
  // Removal may drop the last other reference, and the event still needs the layer.
  const Ref<CopterEffLayer> held = this;
  removeFromParent();
  DispatchEvent(COPTER_FLY_OUT_EVENT, this);
}
