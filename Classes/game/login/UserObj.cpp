/*
 * Stores what the server tells about the account, the role and the hero, and works out the hero's
 * new values when he changes weapon. Server replies overwrite fields with absolute values, while
 * takeWeapon() applies differences to what is already there, so that the screens need not wait for
 * the server. The next detail reply then replaces those local results. The bonus of the weapon
 * array lives outside UserInfo, in the shared WeaponArrayBonus, and has to be cleared separately
 * when the connection closes.
 */
#include "Classes/game/login/UserObj.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/WeaponArrayBonus.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/basic/tool/TimeEx.h"
#include "Classes/rules/Limits.h"
#include "engine/app/Notifications.h"
#include "engine/base/Log.h"

namespace {

// Turns a wait into a point in time: at clock 1000, a wait of 60 gives 1060. A wait of zero or
// less gives 0, which stands for no next point.
void waitForManual(UserInfo& info, int seconds) {
  info.manualWait = seconds;
  info.nextManualTime = seconds > 0 ? TimeEx::getTimeVal() + seconds : 0;
}

// What a weapon gives to its bearer. One without a row gives nothing.
struct WeaponEffect {
  explicit WeaponEffect(const vmsg::CSWeapon& weapon) {
    const CWeaponCfgMaster& table = the<CWeaponCfgMaster>();
    row = table.GetWeaponCfgByID(weapon.cfgid());
    // The numbers keep their default of 0, so a missing row takes nothing away and adds nothing.
    // The row pointer stays null, and the users of this struct test it.
    if (!row) return;
    attack = table.GetWeaponAtkAdd(weapon.cfgid(), weapon.quality(), weapon.level());
    elemental = table.GetWeaponAtkAttrAdd(weapon.cfgid(), weapon.level(), weapon.quality());
    hit = row->hit();
    shotSpeed = row->shotspeed();
    slowdown = row->decmovespeed();
  }

  const CWeaponCfgMaster::Row* row;
  uint32_t attack = 0;
  uint32_t elemental = 0;
  uint32_t hit = 0;
  uint32_t shotSpeed = 0;
  uint32_t slowdown = 0;
};

// Adds to the first attribute of the weapon's element. Differences travel as wrapped numbers.
void addToElement(std::vector<vmsg::CSPlayerAttr>& attrs, const WeaponEffect& weapon,
                  uint32_t difference) {
  if (!weapon.row) return;
  // If the hero has no attribute of that element, nothing is changed and no entry is made.
  const auto attr = std::ranges::find(attrs, weapon.row->atkattrtype(),
                                      [](const vmsg::CSPlayerAttr& a) { return a.attrtype(); });
  if (attr != attrs.end()) attr->set_attrval(attr->attrval() + difference);
}

// The zone is the part of the uin above kZoneShift, so a role of zone 7 gets ".s7".
std::string zoneMark(uint32_t uin) { return ".s" + std::to_string(uin >> rules::kZoneShift); }

}  // namespace

// Takes off what the old weapon gave and puts on what the new one gives. Both effects must be
// worked out before the weapon field is overwritten. The fields are unsigned, and a negative
// difference wraps and comes out right in the sum: ATK 500 with a weapon of 120 exchanged for one
// of 80 becomes 460.
void UserInfo::takeWeapon(const vmsg::CSWeapon& next) {
  const WeaponEffect before(weapon);
  const WeaponEffect after(next);

  // The state belongs to the place in the hand, so it is carried over and the state in the new
  // weapon's data is dropped.
  const uint32_t state = weapon.state();
  weapon = next;
  weapon.set_state(state);
  weaponCfgID = next.cfgid();

  ATK += after.attack - before.attack;
  hit += after.hit - before.hit;
  atkSpeed += after.shotSpeed - before.shotSpeed;
  // Slowdown counts against speed, hence the reversed order: going from 20 to 5 adds 15.
  moveSpeed += before.slowdown - after.slowdown;
  backSpeed += before.slowdown - after.slowdown;
  // Two steps, because the weapons may have different elements. With the same element both hit the
  // same entry, and just the difference remains.
  addToElement(atkAttrs, before, -before.elemental);
  addToElement(atkAttrs, after, after.elemental);
  if (after.row) atkType = after.row->atktype();
}

std::string UserObj::genZoneNick(const std::string& name) const {
  // A name that already contains ".s" is returned as it is: in zone 7 "Bob" becomes "Bob.s7", but
  // "Bob.s3" stays.
  return name.find(".s") == name.npos ? name + zoneMark(info.uin) : name;
}

std::string UserObj::getMyZoneNick() const { return info.nick + zoneMark(info.uin); }

bool UserObj::isUserEquip(uint64_t guid) const {
  const auto isIt = [guid](const vmsg::CSEquipInfo& piece) { return piece.equipguid() == guid; };
  return isIt(info.spareEquip) || std::ranges::any_of(info.equips, isIt);
}

// Overwrites sceneID too, so a caller that wants to keep the local one must save it first, as
// news::player() does.
void UserObj::updateUserInfo(const vmsg::CSPlayerInfo& player) {
  info.uin = static_cast<uint32_t>(player.uin());
  info.nick = player.nick();
  info.level = static_cast<int>(player.level());
  info.exp = static_cast<int>(player.exp());
  info.coin = player.coin();
  info.showID = player.showid();
  info.manual = static_cast<int>(player.remainmanual());
  info.weaponCfgID = player.weaponcfgid();
  waitForManual(info, player.updateremaintime());
  info.sceneID = player.sceneid();
  info.VIPLv = player.viplv();
  info.newestWarMapID = player.newestwarmapid();
  info.guildID = player.guildid();
  info.nihilityInfo = player.nothinglandinfo();
  // An empty text leaves the settings as they are, at first INIT_SET. initSet() is called below,
  // once this value is in place.
  if (!player.settingparam().empty()) info.settingParam = player.settingparam();
  m_quickLoginKey = player.quickloginkey();
  updateDailyRegInfo(player.dailyreginfo());
  info.monthCardInfo = player.monthcardinfo();
  info.isVIPDailyClaimed = player.vipdailyclaimed() == 1;
  the<SetSysControl>().initSet();
}

void UserObj::updateUserDetailInfo(const vmsg::CSPlayerDetailInfo& detail) {
  info.HP = detail.hp();
  info.MP = detail.mp();
  info.ATK = detail.atk();
  info.atkSpeed = detail.atkspeed();
  info.DEF = detail.def();
  info.atkType = detail.atktype();
  info.defType = detail.deftype();
  info.moveSpeed = detail.movespeed();
  info.runSpeed = detail.runspeed();
  info.backSpeed = detail.backspeed();
  info.fightPower = detail.fightpower();
  info.showID = detail.showid();
  // Assigned directly and not through takeWeapon(), which would add the weapon's difference on top
  // of the totals just received.
  info.weapon = detail.weapon();
  info.spareEquip = detail.spareequip();
  info.dodgeDist = detail.dodgedist();
  info.dodgeCD = detail.dodgecd();
  info.weaponCfgID = detail.weapon().cfgid();
  info.evolutionSkillID = detail.evolutionskillid();
  info.hit = detail.hit();
  info.hitWithoutInitVal = detail.hitwithoutinitval();
  // All arguments are plain uint32_t, so a mix-up compiles: this call takes hp, atk, def, and the
  // next one atk, def, hp.
  updateAddEff(detail.hpaddeff(), detail.atkaddeff(), detail.defaddeff());
  updateGenInfo(detail.totalatkenforceadd(), detail.totaldefenforceadd(),
                detail.totalhpenforceadd());
  info.equips.assign(detail.equiplst().begin(), detail.equiplst().end());
  info.atkAttrs.assign(detail.atkattrs().begin(), detail.atkattrs().end());
  info.defAttrs.assign(detail.defattrs().begin(), detail.defattrs().end());
  updateWeaponArr(detail.weapon(), detail.inbattleweapons());
}

void UserObj::updateGold(uint32_t gold, uint32_t totalByMoney) {
  info.gold = gold;
  info.totalGoldByMoney = totalByMoney;
}

void UserObj::updateLvExp(int level, int exp) {
  info.level = level;
  info.exp = exp;
}

void UserObj::updateManual(const vmsg::CSPlayerManualNotify& manual) {
  info.manual = static_cast<int>(manual.remainmanual());
  waitForManual(info, manual.updateremaintime());
}

void UserObj::updateDailyRegInfo(const vmsg::CSDailyRegInfo& signIn) {
  info.dailyRegInfo = signIn;
  eng::log("[trace]UserObj,update daily reg info. reg cnt %u, can ret %u", signIn.regcnt(),
           signIn.canreg());
}

void UserObj::updateAddEff(uint32_t hp, uint32_t atk, uint32_t def) {
  the<WeaponArrayBonus>() = {.health = hp, .attack = atk, .defence = def};
}

void UserObj::updateGenInfo(uint32_t atk, uint32_t def, uint32_t hp) {
  info.totalAtkEnforceAdd = atk;
  info.totalDefEnforceAdd = def;
  info.totalHpEnforceAdd = hp;
}

void UserObj::updateWeapon(const vmsg::CSWeapon& weapon) {
  updateWeaponInfo(weapon);
  // Posted after the values have changed, so listeners read the new ones. updateWeaponInfo() alone
  // stays silent.
  eng::notifications().post("hero_weapon_change_event", eng::make<eng::Text>("1"));
}

void UserObj::updateWeaponArr(
    const vmsg::CSWeapon& inHand,
    const google::protobuf::RepeatedPtrField<vmsg::CSInbattleWeaponElmt>& others) {
  // Replaces the old list. The weapon in hand takes place 0, so the others move up by one: array
  // index 0 becomes pos 1.
  info.weaponArr = {{.weapon = inHand, .pos = 0, .state = 1}};
  for (const vmsg::CSInbattleWeaponElmt& other : others)
    info.weaponArr.push_back(
        {.weapon = other.weapon(), .pos = other.arrayidx() + 1, .state = other.state()});
}

void UserObj::resetOnConnClose() {
  eng::log("[trace]UserObj,reset data on connection close.");
  // Everything but the zone falls back to its default, including the login info, the token, the
  // uin and the settings. The right side is built from the old info before the assignment replaces
  // it.
  info = UserInfo{.zoneID = info.zoneID, .zoneName = info.zoneName};
  m_quickLoginKey = 0;
  // A player reply that comes after this no longer opens the first scene.
  m_isLoginPrepare = false;
  updateAddEff(0, 0, 0);
}
