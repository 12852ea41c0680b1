/*
 * Keeps the arena's state on the client and works out levels, costs and the opponent from it.
 * setFindInfo() or setFightBack() decides whom the player fights, the later call replacing the
 * earlier, and setFightStartInfo() adds the details that the scene needs. In the first fight a
 * config row supplies the opponent's looks and strength, while the uin for the server's requests
 * remains that of the one it found.
 */
#include "Classes/game/arena/CArenaObj.h"

#include <algorithm>
#include <climits>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/ArenaLvCfgMaster.h"
#include "Classes/CfgMaster/ArenaMatchCostCfgMaster.h"
#include "Classes/CfgMaster/ArenaRandHeroCfgMaster.h"
#include "Classes/CfgMaster/NameCfgMaster.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/fight/CFightObj.h"
#include "Classes/game/fight/scene/Loadout.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/rules/Arena.h"

namespace {

// The tables take an int, so larger scores are capped: 3000000000 becomes 2147483647 and does not
// turn negative.
int inTable(uint64_t score) { return static_cast<int>(std::min<uint64_t>(score, INT_MAX)); }

}  // namespace

uint32_t CArenaObj::levelOf(uint64_t score) {
  // The level stays 1 if the lookup writes nothing.
  int level = 1;
  the<CArenaLvCfgMaster>().GetLvByScore(inTable(score), level);
  return static_cast<uint32_t>(level);
}

std::string CArenaObj::levelNameOf(uint64_t score) {
  const auto* const row = the<CArenaLvCfgMaster>().GetCfgByScore(inTable(score));
  return row ? row->name() : "";
}

void CArenaObj::setBuyNumInfo(const vmsg::CSArenaBuyNumRsp& counts) {
  // Only these two counts change; the score, the cooldown and the rest wait for the next full
  // state.
  m_state.set_todayfightnum(counts.todayfightnum());
  m_state.set_todaybuynum(counts.todaybuynum());
}

uint32_t CArenaObj::fightsLeft() const {
  return rules::arenaFightsLeft(m_state.todayfightnum(), m_state.todaybuynum());
}

uint32_t CArenaObj::nextMatchCost() const {
  uint32_t coins = 0;
  // The price is that of the coming search: after 3 today, the fourth is looked up. If the lookup
  // writes nothing the result is 0, which matchCostText() shows as free.
  the<CArenaMatchCostCfgMaster>().GetCostCoin(static_cast<int>(m_state.todaymatchnum() + 1), coins);
  return coins;
}

void CArenaObj::setStoreInfo(const vmsg::CSArenaStroeInfo& store) {
  m_store = store;
  the<BagControl>().setBagInfo(store.baginfo());
}

// --- The fight

void CArenaObj::setFindInfo(const vmsg::CSArenaFindOpponentRsp& found) {
  m_found = found;
  m_opponentUin = found.uin();
  // An earlier fight back must not leave its time here, or reportFight() would send this fight as
  // an answer to that record.
  m_fightBackTime = 0;
  m_state.set_todaymatchnum(found.todaymatchnum());
  if (!m_state.isfirstfight()) return;

  const vo::ArenaRandHeroCfg& row = the<CArenaRandHeroCfgMaster>().row();
  // Only the shown entry loses the uin; m_opponentUin was set above and keeps it for the requests.
  m_found.set_uin(0);
  m_found.set_name(the<CNameCfgMaster>().GetRandName());
  m_found.set_score(row.score());
  m_found.set_fightpower(static_cast<uint32_t>(row.fightpower()));
  m_found.set_showid(row.showid());
}

void CArenaObj::setFightBack(const vmsg::CSArenaOneRecord& record) {
  m_opponentUin = record.opponentuin();
  m_fightBackTime = record.time();
  // A record does not tell his score, which chooses the map: the player's own stands in.
  m_found.set_score(m_state.score());
}

void CArenaObj::setFightStartInfo(const vmsg::CSArenaStartFightRsp& fighters) {
  the<CFightObj>().resetCost();
  // Both branches replace the whole detail, so nothing of an earlier opponent remains.
  m_opponentDetail = m_state.isfirstfight() ? genRandOpDetailInfo() : fighters.opponentdetail();
  the<UserObj>().updateUserDetailInfo(fighters.mydetail());
}

vmsg::CSPlayerDetailInfo CArenaObj::genRandOpDetailInfo() {
  const vo::ArenaRandHeroCfg& row = the<CArenaRandHeroCfgMaster>().row();
  vmsg::CSPlayerDetailInfo detail;
  detail.set_showid(row.showid());
  detail.set_fightpower(row.fightpower());
  detail.set_hp(row.hp());
  detail.set_mp(row.mp());
  detail.set_atk(row.atk());
  detail.set_def(row.def());
  detail.set_atktype(row.atktype());
  detail.set_deftype(row.deftype());
  detail.set_atkspeed(row.atkspeed());
  detail.set_hit(row.hit());
  detail.set_hitwithoutinitval(row.hitwithoutinitval());
  detail.set_movespeed(row.movespeed());
  detail.set_runspeed(row.movespeed());
  detail.set_backspeed(row.backspeed());
  detail.set_dodgedist(row.dodgedist());
  detail.set_dodgecd(row.dodgecd());
  detail.set_evolutionskillid(row.evolutionskillid());

  vmsg::CSWeapon& weapon = *detail.mutable_weapon();
  weapon.set_cfgid(row.weaponcfgid());
  weapon.set_level(row.weaponlevel());
  weapon.set_quality(row.weaponquality());
  // The weapon is built from the row and has no GUID from the server, so it takes a fixed one.
  weapon.set_weaponguid(kLentWeaponGUID);
  return detail;
}
