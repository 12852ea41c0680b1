/*
 * A hero with the local player's values but another look and weapon, moved by calls from outside
 * that tell its hit points, place, shots and casts. The side it fires to is kept from
 * startShooting() to stopShooting(), and update() uses it to take up the fire again.
 */
#include "Classes/game/role/DummyHero.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/widget/Fonts.h"
#include "Classes/game/login/UserObj.h"
#include "engine/text/Label.h"

using namespace eng;

namespace {

constexpr uint32_t kEvolutionSkill = 2;  // in place of his own
constexpr float kNameSize = 22;
constexpr float kNameOverBar = 22;

float sideOf(float direction) { return direction < 0 ? -1 : 1; }

}  // namespace

Ref<DummyHero> DummyHero::create(uint32_t showID, uint32_t weaponCfgID) {
  const std::string body = CMainHero::loadBody(showID, weaponCfgID);
  if (body.empty()) return nullptr;
  // A copy, so the player's own info keeps its look and weapon.
  UserInfo player = the<UserObj>().info;
  player.showID = showID;
  player.weaponCfgID = weaponCfgID;
  player.evolutionSkillID = kEvolutionSkill;
  CQStageEntityObj record;
  record.setInfoByUserInfo(player);
  // Only after the filling, which sets ROLE_HERO.
  record.RoleType = ROLE_FRIEND;
  return make<DummyHero>(record, body);
}

void DummyHero::showNameOverBar(const std::string& name) {
  const Ref<Label> label = make<Label>(name, textFont(kNameSize));
  label->setOutline({2, kBlack});
  // Undoes the hero's scale, which the label inherits as a child: at 0.5 the label gets 2, and the
  // gap of 22 becomes 44 in the hero's units.
  label->setScale(1 / scale());
  label->setPosition(0, figure().GetBloodPosY() + kNameOverBar / scale());
  add(label);
}

void DummyHero::SyncHP(uint64_t hp) {
  if (!checkIsDied() || hp == 0) return ServerKept::SyncHP(hp);
  setHP(hp);
  Idle();
  setShadowVisiable(true);
  figure().showBar(true);
}

void DummyHero::SyncPos(Point place) {
  if (checkIsDied())
    SetEnityPosition(place);
  else
    WalkTo(place);
}

void DummyHero::startShooting(float direction) {
  m_aim = sideOf(direction);
  stateChangeByReleaseHud();
  face(*m_aim);
  stateChangeByAttack(true);
}

void DummyHero::stopShooting(float direction) {
  // Cleared before Idle(), or the next update() would find it idle with a side and fire again.
  m_aim.reset();
  face(sideOf(direction));
  stateChangeByAttack(false);
  Idle();
}

void DummyHero::cast(size_t skillIndex, float direction) {
  face(sideOf(direction));
  castAsTold(skillIndex);
}

// A walk to the place where his player has stopped ends the fire; that goes on afterwards.
void DummyHero::update(float seconds) {
  // Goes first, so that a hero who becomes idle in this frame fires again without waiting for the
  // next.
  CMainHero::update(seconds);
  if (m_aim && getMyState() == ActionState::IDLE) startShooting(*m_aim);
}
