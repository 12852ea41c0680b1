/*
 * Fills a fighter's record from a monster's table row, a player's detail message or the local
 * user's info. The last is first packed into a detail message, so that both kinds of player get
 * their derived values by the same path. A weapon or look that is not found counts as an empty
 * row.
 */
#include "Classes/game/role/CQStageEntityObj.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/HeroCfgMaster.h"
#include "Classes/CfgMaster/MonsterCfgMaster.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/game/login/UserObj.h"

namespace {

// The lists begin with the first element, and their order counts, not what their entries call
// themselves.
template <class List, class ValueOf>
ElementValues byElement(const List& list, ValueOf valueOf) {
  // Slots are filled by position from MAGIC_ICE on: two entries set the first two elements and
  // leave the rest 0. Entries beyond the last element are dropped, as they would run past the
  // array.
  ElementValues values{};
  size_t element = MAGIC_ICE;
  for (const auto& entry : list) {
    if (element < values.size()) values[element++] = std::invoke(valueOf, entry);
  }
  return values;
}

template <class Row>
const Row& orEmpty(const Row* row) {
  // The default instance is never freed, so the reference stays valid.
  return row ? *row : Row::default_instance();
}

}  // namespace

void CQStageEntityObj::setInfoByMonsterCfg(const vo::MonsterCfg& row) {
  *this = {};
  RoleParty = row.camp();
  RoleType = row.monstertype();
  Level = row.level();
  HP = row.hp();
  WalkSpeed = CMonsterCfgMaster::GetRandSpeed(row);
  DashSpeed = row.highspeed();

  AtkVal = row.attack();
  DefVal = row.defence();
  AtkType = row.atktype();
  ArmorType = row.deftype();
  AtkAttr = row.atkatttype();
  // Only the element that it attacks with gets a ratio. The test keeps the slot of MAGIC_NONE at 0
  // and an unknown element from writing outside the array.
  if (AtkAttr != MAGIC_NONE && AtkAttr < MagicAtkRatio.size())
    MagicAtkRatio[AtkAttr] = row.atkatt();
  MagicDefRatio = byElement(row.defatts(), &vo::DefAttElement::defatt);
  HurtActionCD = row.hurtactioncd();
  Skills.assign(row.skills().begin(), row.skills().end());

  InitScale = row.initscale();
  HurtColor = row.hurtcolor();
  IsBlock = row.isblock() != 0;
  EmergeAct = row.actions().emerge();
  HurtAnimation = row.hurtanimation();
  DieAnimation = row.dieanimation();
  EmergeVoice = row.emergevoice();
  HurtVoice = row.hurtvoice();
  DieVoice = row.dievoice();
}

// Resets nothing first, unlike the monster's: Skills, InitScale and IsBlock, for example, keep
// what the record held, so start from a fresh one.
void CQStageEntityObj::setInfoByDetaiInfo(const vmsg::CSPlayerDetailInfo& detail, uint32_t party) {
  RoleParty = party;
  RoleType = ROLE_HERO;
  Level = detail.level();
  HP = detail.hp();
  MaxEP = detail.mp();
  WalkSpeed = detail.movespeed();
  DashSpeed = detail.runspeed();
  BackSpeed = detail.backspeed();
  BackDashDist = detail.dodgedist();
  // Whole seconds: 1500 becomes 1, and anything under 1000 becomes 0.
  BackDashCD = detail.dodgecd() / 1000;

  AtkVal = detail.atk();
  DefVal = detail.def();
  AtkType = detail.atktype();
  ArmorType = detail.deftype();
  Hit = detail.hit();
  MagicAtkRatio = byElement(detail.atkattrs(), &vmsg::CSPlayerAttr::attrval);
  MagicDefRatio = byElement(detail.defattrs(), &vmsg::CSPlayerAttr::attrval);
  EvolutionSkillID = detail.evolutionskillid();

  WeaponCfgID = detail.weapon().cfgid();
  const vo::WeaponCfg& weapon = orEmpty(the<CWeaponCfgMaster>().GetWeaponCfgByID(WeaponCfgID));
  ToatlAtkSpeed = detail.atkspeed();
  // The min keeps the unsigned difference from wrapping: a total of 500 with a weapon's 300 leaves
  // 200, with a weapon's 600 it leaves 0.
  RoleAtkSpeed = ToatlAtkSpeed - std::min(ToatlAtkSpeed, weapon.shotspeed());
  // Here the entry's own type does count. Without an entry for the weapon's element, AtkAttr stays
  // as it was.
  for (const vmsg::CSPlayerAttr& attr : detail.atkattrs()) {
    if (attr.attrtype() == weapon.atkattrtype()) AtkAttr = attr.attrtype();
  }

  ShowID = detail.showid();
  const vo::HeroCfg& look = orEmpty(the<CHeroCfgMaster>().GetHeroCfgByID(ShowID));
  HurtActionCD = look.stifftime();
  HurtColor = look.hurtcolor();
  EmergeAct = "emerge";
  EmergeVoice = look.emergevoice();
  HurtVoice = look.hurtvoice();
  DieVoice = look.dievoice();
}

void CQStageEntityObj::setInfoByUserInfo(const UserInfo& user) {
  vmsg::CSPlayerDetailInfo detail;
  detail.set_level(static_cast<uint32_t>(user.level));
  detail.set_hp(user.HP);
  detail.set_mp(user.MP);
  detail.set_movespeed(user.moveSpeed);
  detail.set_runspeed(user.runSpeed);
  detail.set_backspeed(user.backSpeed);
  detail.set_dodgedist(user.dodgeDist);
  // Still in milliseconds: setInfoByDetaiInfo() divides.
  detail.set_dodgecd(user.dodgeCD);
  detail.set_atk(user.ATK);
  detail.set_def(user.DEF);
  detail.set_atktype(user.atkType);
  detail.set_deftype(user.defType);
  detail.set_hit(user.hit);
  detail.set_atkspeed(user.atkSpeed);
  detail.mutable_atkattrs()->Add(user.atkAttrs.begin(), user.atkAttrs.end());
  detail.mutable_defattrs()->Add(user.defAttrs.begin(), user.defAttrs.end());
  detail.set_evolutionskillid(user.evolutionSkillID);
  detail.mutable_weapon()->set_cfgid(user.weaponCfgID);
  detail.set_showid(user.showID);
  setInfoByDetaiInfo(detail, ROLE_PARTY_PLAYER);
}
