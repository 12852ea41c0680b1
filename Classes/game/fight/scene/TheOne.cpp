/*
 * Freezes the fight around the hero while his great skill plays. The mask doubles as the state:
 * while it exists the moment is on, and beginning or ending twice has no effect. The end comes
 * from whichever is first of the movement's key frame, the end of the light and the time limit,
 * and it undoes the freeze for hero and monsters.
 */
#include "Classes/game/fight/scene/TheOne.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/tool/Global.h"
#include "Classes/basic/widget/Effects.h"
#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/fight/rules/HitGeometry.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/role/CMainHero.h"
#include "engine/app/View.h"
#include "engine/graphics/Sprite.h"

using namespace eng;

namespace {

constexpr int64_t kLongestSeconds = 10;

Ref<Node> makeMask(const Rect& covered) {
  const Ref<Sprite> mask = make<Sprite>("share/black.png");
  mask->setAnchor({0, 0});
  mask->setPosition(covered.corner());
  // A picture 32 wide is scaled by 30 to cover 960. The lower bound of 1 keeps a picture without
  // size from dividing by zero.
  mask->setScaleX(covered.width / std::max(mask->size().width, 1.f));
  mask->setScaleY(covered.height / std::max(mask->size().height, 1.f));
  return mask;
}

}  // namespace

void TheOne::watch(CMainHero& hero) {
  hero.AddEventListener(CMainHero::EXCLUSIVE_ONE_BEGIN_FRAME, {this, &TheOne::setMainHeroAsTheOne});
  hero.AddEventListener(CMainHero::EXCLUSIVE_ONE_END_FRAME, {this, &TheOne::unSetMainHeroAsTheOne});
}

void TheOne::setMainHeroAsTheOne() {
  if (isOn() || m_isForbidden || m_scene.isFightOver()) return;
  m_start = the<Global>().getSvrTimeRelative();
  m_scene.roster().pauseAllMonsters();

  CMainHero& hero = m_scene.getMainHero();
  hero.setIsTheOne(true);
  hero.setZ(Z_FIGURES);
  hero.PauseMovement();

  Node& ground = *m_scene.getSceneForeground();
  // The mask is a child of the ground, so the visible rectangle is brought into the ground's
  // coordinates; it then covers the screen wherever the ground has been moved.
  m_mask = makeMask(ground.worldTransform().inverse().apply(view().visibleRect()));
  // One below the hero, who has just been put at Z_FIGURES, so that he stays bright.
  ground.add(m_mask, Z_FIGURES - 1);
  m_light = playOnce(ground, "sanguang", hero.GetCenterPos(), Z_EFFECTS,
                     {this, &TheOne::unSetMainHeroAsTheOne}, "sanguang");
}

void TheOne::unSetMainHeroAsTheOne() {
  if (!isOn()) return;
  // The member is emptied before the node is removed, so isOn() is already false if the removal
  // leads back here.
  std::exchange(m_mask, {})->removeFromParent();
  if (m_light) std::exchange(m_light, {})->removeFromParent();

  CMainHero& hero = m_scene.getMainHero();
  hero.setIsTheOne(false);
  hero.ResumeMovement();
  m_scene.roster().resumeAllMonsters();
}

void TheOne::checkTheOneState() {
  // Begun at second 100, it ends at the first check from second 110 on.
  if (isOn() && the<Global>().getSvrTimeRelative() - m_start >= kLongestSeconds)
    unSetMainHeroAsTheOne();
}

void TheOne::lowerMask() {
  if (m_mask) m_mask->setZ(0);
}
