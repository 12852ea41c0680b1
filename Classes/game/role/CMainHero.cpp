/*
 * Turns the pad, the fire button and finished movements into walking and shooting. Each input
 * first asks fireState, which reads the action state and the movement being played, and then picks
 * one of the base class's walks or attacks. Shots are not tied to the button: update calls
 * CheckShooting, which raises FIRE_EVENT whenever a firing movement is playing and the gun's
 * interval has passed. The name of the body depends on hero and weapon together, so a change of
 * weapon also changes the armature.
 */
#include "Classes/game/role/CMainHero.h"

#include <algorithm>
#include <cmath>

#include "Classes/CVLib/CVRandom.h"
#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/BulletCfgMaster.h"
#include "Classes/CfgMaster/HeroCfgMaster.h"
#include "Classes/CfgMaster/VIPLvCfgMaster.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/basic/tool/TableNames.h"
#include "Classes/basic/widget/Fonts.h"
#include "Classes/game/login/UserObj.h"
#include "engine/base/Log.h"
#include "engine/text/Label.h"

using namespace eng;
using Loop = Armature::Loop;

namespace {

// How the weapons are held, in the order of WeaponCfg's numbers from 1.
constexpr const char* kStances[] = {"", "sq", "cq", "hj", "jtl"};
// The weapon's skill has this place because the constructor lists it first; ChangeWeapon replaces
// it there.
constexpr size_t kWeaponSkill = 0;
constexpr float kDefaultRange = 1000;
constexpr int kNameZ = 2;
constexpr float kNameOverHead = 10;

// Out of fights everybody is as fast as everybody else, whatever he carries.
CQStageEntityObj townsman(uint32_t showID, uint32_t weaponCfgID) {
  CQStageEntityObj record;
  record.RoleParty = ROLE_PARTY_PLAYER;
  record.RoleType = ROLE_HERO;
  record.HP = 100000;
  record.WalkSpeed = 330;
  record.DashSpeed = record.BackSpeed = 300;
  record.ShowID = showID;
  record.WeaponCfgID = weaponCfgID;
  return record;
}

}  // namespace

// --- Making

int CMainHero::GetResourceNames(uint32_t weaponCfgID, uint32_t showID, std::string& name) {
  const auto* const weapon = the<CWeaponCfgMaster>().GetWeaponCfgByID(weaponCfgID);
  if (!weapon) {
    log("no cfg is found for weapon %u", weaponCfgID);
    return -1;
  }
  const char* const hero = the<CHeroCfgMaster>().GetResName(showID);
  if (!hero) {
    log("[error]CBaseFightScene::initMainHero, get hero res name fail! cfg id %u", showID);
    return -1;
  }
  const uint32_t stance = weapon->guesture();
  // A weapon of stance 2 gives the hero's name followed by "_body_cq". A stance of 5 or more lies
  // outside the table and adds nothing after "_body_".
  name = std::string(hero) + "_body_" + (stance < std::size(kStances) ? kStances[stance] : "");
  return 0;
}

std::string CMainHero::loadBody(uint32_t showID, uint32_t weaponCfgID) {
  std::string name;
  if (GetResourceNames(weaponCfgID, showID, name) == 0 &&
      armatures().load(CToolUtils::figureFile("hero", name)))
    return name;
  log("Fail to get hero res! ShowID=%u WeaponCfgID=%u", showID, weaponCfgID);
  return "";
}

Ref<CMainHero> CMainHero::create(const CQStageEntityObj& record) {
  std::string name;
  if (GetResourceNames(record.WeaponCfgID, record.ShowID, name) != 0) return nullptr;
  FighterSigns::preload();
  return make<CMainHero>(record, name);
}

Ref<CMainHero> CMainHero::createForCity(uint32_t showID, uint32_t weaponCfgID) {
  const std::string name = loadBody(showID, weaponCfgID);
  if (name.empty()) return nullptr;
  const Ref<CMainHero> hero = make<CMainHero>(townsman(showID, weaponCfgID), name);
  return hero->LoadActionRes(false) ? hero : nullptr;
}

Ref<CMainHero> CMainHero::createForShow(uint32_t showID, uint32_t weaponCfgID) {
  const Ref<CMainHero> hero = createForCity(showID, weaponCfgID);
  if (!hero) return nullptr;
  hero->setShadowVisiable(false);
  hero->unscheduleUpdate();  // he neither shoots nor sorts himself into a map
  return hero;
}

CMainHero::CMainHero(const CQStageEntityObj& record, std::string resPath)
    : CQStageEntity(record, std::move(resPath), 1) {
  // The base class has taken the gun by now, so its row can be asked. The order counts: the
  // weapon's skill comes first. Id 0 stands in where the gun has no row.
  const uint32_t ids[] = {gun().row() ? gun().row()->weaponsuperskill() : 0,
                          record.EvolutionSkillID};
  skills().InitSkills(ids);
}

// --- The weapon

void CMainHero::ReloadWeaponRes() {
  // Runs through LoadOtherRes after each new body, since the gun's picture hangs on that body's
  // bones. Only a missing weapon row ends it here; a missing bullet or fire point is merely
  // logged.
  if (!gun().row()) {
    return log("[warn]CMainHero::ReloadWeaponRes,no cfg is found for weapon %u", getWeaponCfgID());
  }
  if (!the<CBulletCfgMaster>().GetBulletCfgByID(gun().GetBulletID())) {
    log("[warn]CMainHero::ReloadWeaponRes,no bullet cfg is found for bullet %u",
        gun().GetBulletID());
  }
  if (!firePointOf(*getArmature(), gun().row()))
    log("[error]CMainHero::ReloadWeaponRes, bone data is null!");
  frames().addSheet("guns/guns.plist");
  for (Bone& bone : getArmature()->bones()) {
    if (bone.name().find("qiang") != std::string::npos)
      bone.showDisplay(bone.addDisplay(gun().row()->weaponpic()));
  }
}

int CMainHero::SwitchWeapon(uint32_t weaponCfgID, const UserInfo* player) {
  std::string name;
  // Everything that can refuse is asked before anything changes, so -1 leaves him with his old
  // weapon, body and values.
  if (GetResourceNames(weaponCfgID, getShowID(), name) != 0) return -1;
  if (checkIsDied() || !armatures().find(name)) return -1;
  if (player) ChangeWeapon(*player);
  CQStageEntityObj record = getObj();
  record.WeaponCfgID = weaponCfgID;
  // The gun must be the new one before the body is loaded, because loading the body hangs the
  // gun's picture on it.
  setObj(record);

  playNamedSound(the<CHeroCfgMaster>().GetHeroCfgByID(getShowID())->switchweaponvoice());
  // The flash is shown on the armature that is about to be replaced.
  m_gunFire.HideGunFire();
  // The static loadBody of this class hides the inherited one, hence the qualified name.
  CQStageEntity::loadBody(name);
  ForceIdle();
  return 0;
}

// Works out the player's whole record, but copies only the values listed here into the present
// one. The rest, hit points among them, stays as it is in the fight.
void CMainHero::ChangeWeapon(const UserInfo& player) {
  CQStageEntityObj now = getObj();
  now.setInfoByUserInfo(player);
  CQStageEntityObj record = getObj();
  for (const auto value :
       {&CQStageEntityObj::WeaponCfgID, &CQStageEntityObj::WalkSpeed, &CQStageEntityObj::BackSpeed,
        &CQStageEntityObj::AtkVal, &CQStageEntityObj::ToatlAtkSpeed, &CQStageEntityObj::Hit,
        &CQStageEntityObj::AtkType, &CQStageEntityObj::AtkAttr})
    record.*value = now.*value;
  record.MagicAtkRatio = now.MagicAtkRatio;
  setObj(record);

  // setObj takes the gun only when the weapon's id differs; here it is taken in either case,
  // before its row is asked for the skill.
  gun().take(record.WeaponCfgID, record.RoleAtkSpeed);
  if (gun().row()) skills().replace(kWeaponSkill, gun().row()->weaponsuperskill());
}

float CMainHero::getBulletDamageRangeWidth() const {
  // A gun that gives no distance is treated as reaching 1000.
  const uint32_t range = gun().GetBulletShootDistance();
  return range > 0 ? static_cast<float>(range) : kDefaultRange;
}

// --- The pad and the fire button

CMainHero::FireState CMainHero::fireState() const {
  // The action state alone does not tell whether he fires: a retreat may be played with or without
  // shots, and a cast also runs under ATTACKING but counts as NONE. Callers rely on WALKING
  // meaning that he moves without firing.
  switch (getMyState()) {
    case ActionState::ATTACKING:
      return skills().isCasting() ? FireState::NONE : FireState::STANDING;
    case ActionState::WALK_ATTACK:
      return FireState::ADVANCING;
    case ActionState::RETREATING:
      return playsFiring() ? FireState::RETREATING : FireState::WALKING;
    default:
      if (IsWalking()) return FireState::WALKING;
      // A buff may stop him in the middle of his fire.
      return m_isFireHeld && playsFiring() ? FireState::STANDING : FireState::NONE;
  }
}

void CMainHero::setDstDirection(Point direction) {
  m_dstDirection = direction;
  // Kept until the walk ends, where WalkToDstDoneCallback uses it once.
  m_facingAtGoal = direction.x;
}

// Whoever holds the pad has left the path.
void CMainHero::stateChangeByMove(Point direction) {
  // Idle also drops the path. With a path left, WalkWithDirection would return to it and ignore
  // the pad.
  if (getMyState() == ActionState::ON_PATH) Idle();
  const FireState state = fireState();
  if (state == FireState::NONE || state == FireState::WALKING) return WalkWithDirection(direction);
  // The sign tells whether the pad points where he looks: facing 1 and x -0.5 give -0.5, so he
  // backs off while firing. Straight up gives 0 and counts as forward.
  if (direction.x * facing() >= 0) return AttackWalkWithDirection(direction);
  AttackCounterMarchWithDirection(direction);
}

void CMainHero::stateChangeByReleaseHud() {
  const FireState state = fireState();
  // Letting go of the pad stops only his feet; he goes on firing on the spot.
  if (state != FireState::NONE && state != FireState::WALKING) return Attack();
  if (!IsWalkable() || getMyState() == ActionState::KICKING) return;
  // Must be read before ForceIdle stops the walk.
  m_dstDirection = getVelocity();
  ForceIdle();
}

void CMainHero::stateChangeByKeyTouch(int key) {
  constexpr int kJumpKey = 5;
  // Key 1 takes the first entry, {0, 1}, and key 4 the last, {1, 0}. The jump key is dealt with
  // before the lookup, so the index stays within 0 to 3.
  constexpr Point kDashes[] = {{0, 1}, {0, -1}, {-1, 0}, {1, 0}};  // of the keys before it
  if (key == kJumpKey) return Jump();
  if (key < 1 || key > kJumpKey || !IsWalkable()) return;
  enter(ActionState::DASHING);
  DashWithDirection(kDashes[key - 1]);
}

void CMainHero::stateChangeByAttack(bool isHeld) {
  // The player's first answer to an enemy at arm's length is a kick. The next one is a shot: who
  // has no room to be thrown must be hurt as well.
  const bool isPressed = isHeld && !m_isFireHeld;
  if (isPressed && !m_kickedLast && getMyState() == ActionState::IDLE && !GetIsControlledByAI()) {
    raise(TRY_KICK_ENIMY_EVENT);
    // Whoever listens answers within raise, so the state now tells whether a kick has come of it.
    // If not, the next press may try again.
    m_kickedLast = getMyState() == ActionState::KICKING;
  }
  holdFire(isHeld);
  if (isHeld)
    openFire();
  else
    ceaseFire();
}

void CMainHero::holdFire(bool isHeld) {
  // Only a real change moves the time. Repeated calls with the same value, as from a held button,
  // leave getFireStateChgTime counting.
  if (isHeld != m_isFireHeld) m_fireChangedAt = clock();
  m_isFireHeld = isHeld;
}

void CMainHero::openFire() {
  // From rest he attacks on the spot, and one who already does so is left alone. On the move he
  // keeps his velocity and only changes to the firing march, backward if the backward shot is
  // being played.
  const FireState state = fireState();
  if (state == FireState::NONE) return Attack();
  if (state == FireState::STANDING) return;
  if (figure().plays("back_attack")) return AttackCounterMarchWithDirection(getVelocity());
  AttackWalkWithDirection(getVelocity());
}

void CMainHero::ceaseFire() {
  const FireState state = fireState();
  // Idle lets a shot under way play to its end. On the move the same velocity goes on without
  // fire.
  if (state == FireState::STANDING) return Idle();
  if (state != FireState::NONE) WalkWithDirection(getVelocity());
}

void CMainHero::turnBackShooting(Point direction) {
  if (!IsAttackable()) return;
  // With the enemy behind him the marches swap: who advanced in fire now backs off, and who
  // retreated or stood now advances. Without fire a turn is enough.
  switch (fireState()) {
    case FireState::NONE:
    case FireState::WALKING:
      return turnAround();
    case FireState::ADVANCING:
      return AttackCounterMarchWithDirection(direction);
    default:
      return AttackWalkWithDirection(direction);
  }
}

void CMainHero::turnBackShooting() {
  // Noted even if he cannot attack just now, so that HandleMovementEvent can open fire when a
  // short break such as "hurt" ends.
  holdFire(true);
  if (!IsAttackable()) return;
  turnAround();
  if (!IsWalking() && fireState() != FireState::ADVANCING) return Attack();
  // He has turned but keeps his velocity, so what was a backward march is now a forward one, and
  // the other way round.
  if (figure().plays("back_attack")) return AttackWalkWithDirection(getVelocity());
  AttackCounterMarchWithDirection(getVelocity());
}

// Held fire goes on after these. After anything else he waits for the next press.
void CMainHero::HandleMovementEvent(const std::string& movement) {
  constexpr std::string_view kShortBreaks[] = {"attack", "walk_attack",  "back_attack",
                                               "hurt",   "skill_attack", "skill_attack1"};
  if (m_isFireHeld && std::ranges::count(kShortBreaks, movement) > 0) openFire();
}

void CMainHero::WalkToDstDoneCallback() {
  stateChangeByReleaseHud();
  // The exchange puts 0 back, so a later walk without a set direction ends facing the way he came.
  // The event comes last, so a listener finds him stopped and turned, and may send him on.
  face(std::exchange(m_facingAtGoal, 0.f));
  raise(WALK_DONE_EVENT);
}

// The finger that held the fire was the AI's.
void CMainHero::setIsControlledByAI(bool isControlled) {
  // The button is released while the AI still counts as steering; after the base call this could
  // no longer be told.
  if (!isControlled && isSteeredByAI()) stateChangeByAttack(false);
  CQStageEntity::setIsControlledByAI(isControlled);
}

// --- Shooting

bool CMainHero::playsFiring() const {
  const std::string& movement = figure().movement();
  constexpr std::string_view kFiring[] = {"attack", "walk_attack", "back_attack", "attakdash"};
  return std::ranges::count(kFiring, movement) > 0 && !skills().isCasting();
}

bool CMainHero::castsOrDodges() const {
  return skills().isCasting() || getMyState() == ActionState::BACK_DASH;
}

// Through a cast or a dodge a gun is silent, but a beam burns on while the button is held.
bool CMainHero::isShooting() const {
  if (castsOrDodges()) return m_isBeamOn && m_isFireHeld;
  return playsFiring() || fireState() == FireState::ADVANCING;
}

bool CMainHero::IsShootable() const {
  return isShooting() || (IsAttackable() && isLoaded() && getMyState() != ActionState::KICKING);
}

bool CMainHero::isLoaded() const {
  const double interval = gun().GetShootInterval();
  // Before the first shot a finite interval is enough. Later, with an interval of 0.2 and a shot
  // at 10.0, he is not loaded at 10.1 but is at 10.3. An infinite interval never loads.
  return m_lastShot ? clock() - *m_lastShot > interval : std::isfinite(interval);
}

void CMainHero::update(float seconds) {
  const Keep kept(this);
  CQStageEntity::update(seconds);
  CheckShooting();
}

void CMainHero::CheckShooting() {
  const bool isFiring = playsFiring();
  // Left untouched through a cast or a dodge, so that isShooting still knows whether a beam was
  // burning when it began. An interval of 0 marks a beam.
  if (!castsOrDodges()) m_isBeamOn = isFiring && gun().GetShootInterval() == 0;
  if (isFiring && gun().row() && !gun().isEmpty())
    m_gunFire.ShowGunFire(*getArmature(), *gun().row());
  else
    m_gunFire.HideGunFire();
  if (!isFiring || !isLoaded()) return;
  // Set before the event, so that a listener which asks whether he is loaded already sees the shot
  // as spent. The shot also allows the next press to try a kick again.
  m_lastShot = clock();
  m_kickedLast = false;
  raise(FIRE_EVENT);
}

void CMainHero::pause() {
  m_gunFire.HideGunFire();
  CQStageEntity::pause();
}

void CMainHero::onLeave() {
  m_gunFire.HideGunFire();
  CQStageEntity::onLeave();
}

// --- Skills

// Only a cast that has begun costs energy.
void CMainHero::CastSkill(size_t index) {
  const CQSkillCell* const cell = skills().GetSkillByIdx(index);
  if (!cell || skills().isCasting()) return;
  // Read before the attack begins. With 40 energy and a cost of 50 he does nothing; with 60 he
  // keeps 10, provided the cast really starts.
  const uint32_t cost = cell->Cfg.epcost();
  if (getEP() < cost) return log("ep is not enough!!!");
  AttackWithSkillAtIdx(index);
  if (!skills().isCasting()) return;
  setEP(getEP() - cost);
  raise(HERO_EP_COST_EVENT, cost);
}

void CMainHero::CastSkillWithSkillID(uint32_t skillID) {
  if (const auto index = skills().indexOf(skillID)) CastSkill(*index);
}

uint32_t CMainHero::GetSkillNextActSec(size_t index) const {
  const std::span<const CQSkillCell> cells = skills().cells();
  // The fraction is cut off: a cast at 12.7 with a cooldown of 5 is ready at 17.7, and the answer
  // is 17. An index without a skill gives 0.
  return index < cells.size() ? static_cast<uint32_t>(cells[index].readyTime()) : 0;
}

void CMainHero::pickupItem(const Node& item) {
  AudioManager::playEffect("pick.mp3");
  FloatText(item.name());
}

// --- Being hit

void CMainHero::ShowHurt(uint64_t loss) {
  if (loss == 0) return;
  raise(HERO_LOSE_VALUE_EVENT, loss);
  raise(FRIEND_HURT_EVENT);
}

void CMainHero::HPChange() {
  CQStageEntity::HPChange();
  raise(HERO_HP_CHANGE_EVENT);
}

// --- Looks

// One of his poses of that kind, or the plain one.
std::string CMainHero::randomPose(const std::string& kind) const {
  const auto* const look = the<CHeroCfgMaster>().GetHeroCfgByID(getShowID());
  const std::string pose =
      kind + "_" + std::to_string(CVLib::CRandom::GetRandHaveMax(look ? look->actnum() : 0));
  // The number drawn may have no movement, as when "stand_2" is drawn but the armature lacks it;
  // then "stand" is played.
  return figure().has(pose) ? pose : kind;
}

void CMainHero::FirstRand() {
  figure().play(figure().has("stand_1") ? "stand_1" : "stand", Loop::Once);
}

void CMainHero::RandStand() { figure().play(randomPose("stand"), Loop::Once); }

void CMainHero::winAct(bool loop) {
  if (checkIsDied() || !getArmature()) return;
  // Ends a path or cast first. WINNING comes after it, since ForceIdle would set IDLE, and from
  // then on Idle leaves the pose alone.
  ForceIdle();
  enter(ActionState::WINNING);
  m_gunFire.HideGunFire();
  if (Node* const effect = getArmature()->childByTag(kSkillGunEffectTag))
    effect->removeFromParent();
  figure().play(randomPose("win"), loop ? Loop::AsData : Loop::Once);
}

// So that his feet keep to the ground at any speed.
float CMainHero::runAnimationSpeed() const {
  const auto* const look = the<CHeroCfgMaster>().GetHeroCfgByID(getShowID());
  const MovementData* const run = getArmature()->movement("run");
  if (!look || !run || look->rundis() == 0) return 1;
  // Ground covered in one round of the movement, divided by what it was drawn for: speed 330, half
  // a second and rundis 110 give 1.5.
  return static_cast<float>(stats().walkSpeed) * FighterFigure::seconds(*run, run->frames) /
         static_cast<float>(look->rundis());
}

void CMainHero::showName(const std::string& name, bool highlight) {
  if (!getArmature()) return;
  figure().showBar(false);
  const Ref<Label> label = make<Label>(name, textFont(28));
  label->setColor(highlight ? Color{255, 255, 0} : kWhite);
  label->setOutline({0.8f, {255, 0, 0}});
  label->setShadow({{2, -2}, 1, 1});
  label->setPosition(0, figure().top() + kNameOverHead);
  // Called again, it replaces the old label.
  if (m_name) m_name->removeFromParent();
  m_name = label;
  add(m_name, kNameZ);
}

void CMainHero::setVIPLv(uint32_t level) {
  if (m_title) std::exchange(m_title, nullptr)->removeFromParent();
  const auto* const row = level > 0 ? the<VIPLvCfgMaster>().getVIPLvCfg(level) : nullptr;
  if (row) m_title = Sprite::fromFile("title/" + row->titleicon() + ".png");
  if (!m_title) return;
  // Stacked on the name as it is now, so showName has to come first. A name at y 200 and 30 high
  // ends at 215; a title 40 high is then placed at 235.
  const float below = m_name ? m_name->position().y + m_name->size().height / 2 : figure().top();
  m_title->setPosition(0, below + m_title->size().height / 2);
  add(m_title, kNameZ);
}
