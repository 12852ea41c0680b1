/*
 * Keeps the server's bag and array as they came, and derives from the bag one sorted list of all
 * weapons with a known row. Every change of the bag goes through setAllWeaponBag, which also
 * informs UserObj and builds that list anew. Most questions are answered from the list; places,
 * counts and capacity are answered from the bag itself, whose order is the server's.
 */
#include "Classes/game/firearms/CFireArmsObj.h"

#include <set>
#include <tuple>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/CfgElement.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/basic/table/ConstHelper.h"
#include "Classes/game/login/UserObj.h"
#include "engine/base/Log.h"

using rules::Gear;
using vmsg::CSWeapon;

namespace {

// An unknown id gives the empty default row instead of null, so callers can read fields without a
// check. Its missing cfgid is what marks it as unknown.
const vo::WeaponCfg& rowOf(uint32_t cfgID) {
  const vo::WeaponCfg* const row = the<CWeaponCfgMaster>().GetWeaponCfgByID(cfgID);
  return row ? *row : vo::WeaponCfg::default_instance();
}
const vo::WeaponCfg& rowOf(const CSWeapon& weapon) { return rowOf(weapon.cfgid()); }

}  // namespace

// --- What the server tells

void CFireArmsObj::setWeaponBag(const vmsg::CSWeaponBag& bag) {
  m_bag = bag;
  setAllWeaponBag();
}

void CFireArmsObj::updateWeaponBag(const CSWeapon& weapon) {
  auto& others = *m_bag.mutable_weapons();
  const auto found = std::ranges::find(others, weapon.weaponguid(), &CSWeapon::weaponguid);
  // A weapon that is neither in the hand nor in the bag is not added; the list is still built
  // anew.
  if (isInHand(weapon.weaponguid()))
    *m_bag.mutable_playerweapon() = weapon;
  else if (found != others.end())
    *found = weapon;
  setAllWeaponBag();
}

void CFireArmsObj::setAllWeaponBag() {
  eng::log("[trace]CFireArmsObj::setAllWeaponBag, update bag info.");
  the<UserObj>().updateWeaponInfo(m_bag.playerweapon());

  m_all.assign(m_bag.weapons().begin(), m_bag.weapons().end());
  // Level decides and experience breaks ties: level 5 with 10 comes before level 5 with 3, and
  // both before level 4 with 900.
  std::ranges::stable_sort(m_all, std::greater(), [](const CSWeapon& weapon) {
    return std::pair(weapon.level(), weapon.exp());
  });
  // Put in after the sorting, so that the one in hand leads whatever its level. The rows are
  // checked last, so it is dropped as well if the tables do not know it.
  m_all.insert(m_all.begin(), m_bag.playerweapon());
  std::erase_if(m_all, [](const CSWeapon& weapon) { return !rowOf(weapon).has_cfgid(); });
}

// --- The bag

std::vector<Gear> CFireArmsObj::owned() const {
  std::vector<Gear> all;
  for (const CSWeapon& weapon : m_all) all.push_back(rules::gearOf(weapon));
  return all;
}

std::vector<Gear> CFireArmsObj::edibleFor(const Gear& eater) const {
  std::vector<Gear> edible;
  for (const CSWeapon& weapon : m_all) {
    // A weapon must not be fed to itself, even when it is otherwise free.
    if (isFree(weapon) && weapon.weaponguid() != eater.guid)
      edible.push_back(rules::gearOf(weapon));
  }
  return edible;
}

bool CFireArmsObj::isFree(const CSWeapon& weapon) const {
  return weapon.state() == vmsg::WEAPON_STATE_IDLE && !isInHand(weapon.weaponguid());
}

// The pointer leads into m_all and is valid only until the bag next changes; do not keep it over
// an update.
const CSWeapon* CFireArmsObj::getWeaponByGUID(uint64_t guid) const {
  const auto found = std::ranges::find(m_all, guid, &CSWeapon::weaponguid);
  return found == m_all.end() ? nullptr : &*found;
}

int CFireArmsObj::getWeaponIdx(uint64_t guid) const {
  if (isInHand(guid)) return kInHand;
  // Searched in the bag and not in m_all, since sorting has changed the order there and the server
  // would be told a wrong place.
  const auto found = std::ranges::find(m_bag.weapons(), guid, &CSWeapon::weaponguid);
  return found == m_bag.weapons().end() ? 0 : static_cast<int>(found - m_bag.weapons().begin());
}

uint32_t CFireArmsObj::getWeaponNumByCfgID(uint32_t cfgID) const {
  return static_cast<uint32_t>(std::ranges::count(m_bag.weapons(), cfgID, &CSWeapon::cfgid));
}

bool CFireArmsObj::isWeaponBagFull() const {
  const int limit = static_cast<int>(ConstHelper(CONST_WEAPON_BAG_CAPACITY));
  // A limit of 0 means no limit. The one in hand is not counted: with a limit of 100, the bag is
  // full at 100 besides it.
  return limit > 0 && m_bag.weapons_size() >= limit;
}

// --- The library

CFireArmsObj::Weapons CFireArmsObj::getWeaponsInBagByType(uint32_t type) const {
  Weapons weapons = m_all;
  std::erase_if(weapons, [&](const CSWeapon& each) { return rowOf(each).weapontype() != type; });
  std::ranges::stable_sort(weapons, std::greater(), [this](const CSWeapon& weapon) {
    // True sorts above false, so the one in hand comes first whatever its grade.
    return std::pair(isInHand(weapon.weaponguid()), rowOf(weapon).weaponlv());
  });
  return weapons;
}

// A weapon has a row for each of its stars and steps; it is the same weapon in all of them.
std::vector<uint32_t> CFireArmsObj::getWeaponsInCfg(uint32_t type) const {
  std::set<uint32_t> listed;
  for (const CSWeapon& weapon : m_all) listed.insert(rowOf(weapon).weaponid());

  std::vector<uint32_t> lacking;
  for (const uint32_t cfgID : the<CWeaponCfgMaster>().getWeaponsByType(type)) {
    // insert() reports false both for a weapon the player owns and for one already listed. With
    // rows 11 and 12 of weapon 1 and row 21 of weapon 2, an owner of weapon 2 gets only 11.
    if (listed.insert(rowOf(cfgID).weaponid()).second) lacking.push_back(cfgID);
  }
  std::ranges::stable_sort(lacking, std::greater(),
                           [](uint32_t cfgID) { return rowOf(cfgID).weaponlv(); });
  return lacking;
}

// --- The array

const vmsg::CSInbattleWeaponElmt& CFireArmsObj::getArrayCell(int place) const {
  const auto* const cell = elementAt(m_array.inbattleweapons(), place);
  return cell ? *cell : vmsg::CSInbattleWeaponElmt::default_instance();
}

CFireArmsObj::Weapons CFireArmsObj::getChangeWeaponLst(int place) const {
  std::set<uint32_t> carried;
  // The type now at the place being changed stays allowed, since that weapon makes way. For the
  // hand this skips its own type, and all cells of the array count, as none of them has the index
  // -1.
  if (place != kInHand) carried.insert(rowOf(m_bag.playerweapon()).weapontype());
  for (const vmsg::CSInbattleWeaponElmt& other : m_array.inbattleweapons()) {
    if (other.arrayidx() != place) carried.insert(rowOf(other.weapon()).weapontype());
  }

  Weapons weapons = m_all;
  std::erase_if(weapons, [&](const CSWeapon& weapon) {
    return !isFree(weapon) || carried.contains(rowOf(weapon).weapontype());
  });
  std::ranges::stable_sort(weapons, std::greater(), [](const CSWeapon& weapon) {
    return std::tuple(weapon.level(), rowOf(weapon).initstar(), rowOf(weapon).initstep());
  });
  return weapons;
}
