#include "server/roles/Awards.h"

#include <algorithm>

#include "Classes/CVLib/CVRandom.h"
#include "Classes/CfgMaster/ExpCfgMaster.h"
#include "Classes/CfgMaster/PackageCfgMaster.h"
#include "Classes/CfgMaster/PlayerGrowCfgMaster.h"
#include "server/roles/Profile.h"
#include "server/roles/Stamina.h"

namespace server {
namespace {

// The power comes first, since the client shows how it grows from the one it knows.
void tellFightValues(Call& call) {
  const vmsg::CSPlayerDetailInfo detail = detailInfo(call.role());
  call.notice(vmsg::CMD_PLAYER_FIGHT_POWER_NOTIFY)
      .mutable_playerrespond()
      ->mutable_fightpower_notify()
      ->set_fightpower(detail.fightpower());
  *call.notice(vmsg::CMD_PLAYER_QUERY_DETAIL)
       .mutable_playerrespond()
       ->mutable_querydetailinfo_rsp() = detail;
}

void giveExperience(Call& call, uint32_t, uint32_t count) {
  vmsg::CSPlayerInfo& player = *call.role().mutable_player();
  const uint32_t before = player.level();
  uint64_t experience = player.exp() + count;
  const int levels = the<PlayerGrowCfgMaster>().rows().size();
  while (static_cast<int>(player.level()) < levels) {
    const auto* const row = the<ExpCfgMaster>().getExpCfgByID(player.level());
    if (!row || experience < row->exp()) break;
    experience -= row->exp();
    player.set_level(player.level() + 1);
  }
  player.set_exp(experience);
  auto& news = *call.notice(vmsg::CMD_PLAYER_LEVEL_UP_NOTIFY).mutable_playerrespond();
  news.mutable_playerlvup_rsp()->set_lv(player.level());
  news.mutable_playerlvup_rsp()->set_exp(experience);
  if (player.level() != before) tellFightValues(call);
}

void giveCoins(Call& call, uint32_t, uint32_t count) {
  vmsg::CSPlayerInfo& player = *call.role().mutable_player();
  player.set_coin(player.coin() + count);
  call.notice(vmsg::CMD_PLAYER_COIN_NOTIFY)
      .mutable_playerrespond()
      ->set_playercoinnotify(player.coin());
}

void tellGold(Call& call) {
  *call.notice(vmsg::CMD_GOLD_NOTIFY).mutable_goldrespond()->mutable_goldnotify() =
      call.role().gold();
}

void giveGold(Call& call, uint32_t, uint32_t count) {
  vmsg::CSGoldInfo& gold = *call.role().mutable_gold();
  gold.set_gold(gold.gold() + count);
  tellGold(call);
}

void tellStamina(Call& call) {
  const vmsg::CSPlayerInfo& player = call.role().player();
  auto& news = *call.notice(vmsg::CMD_PLAYER_MANUAL_NOTIFY).mutable_playerrespond();
  news.mutable_manual_notify()->set_remainmanual(player.remainmanual());
  news.mutable_manual_notify()->set_updateremaintime(player.updateremaintime());
}

void giveStamina(Call& call, uint32_t, uint32_t count) {
  recoverStamina(call.role());
  vmsg::CSPlayerInfo& player = *call.role().mutable_player();
  player.set_remainmanual(player.remainmanual() + count);
  tellStamina(call);
}

// A free cell of the bag, at the lowest place.
vmsg::CSBagCellInfo& addCell(vmsg::CSBagInfo& bag) {
  const auto taken = [&bag](int index) {
    return std::ranges::any_of(bag.celllst(),
                               [index](const auto& c) { return c.index() == index; });
  };
  if (bag.celllst_size() >= static_cast<int>(bag.capacity())) throw Refusal{Reason::BAG_FULL};
  int index = 0;
  while (taken(index)) ++index;
  vmsg::CSBagCellInfo& cell = *bag.add_celllst();
  cell.set_index(index);
  return cell;
}

void tellBag(Call& call) {
  *call.notice(vmsg::CMD_BAG_CHANGED_NOTIFY)
       .mutable_bagrespond()
       ->mutable_baginfo_notify()
       ->mutable_baginfo() = call.role().bag();
}

void giveItem(Call& call, uint32_t id, uint32_t count) {
  vmsg::CSBagInfo& bag = *call.role().mutable_bag();
  auto& cells = *bag.mutable_celllst();
  const auto stack = std::ranges::find_if(
      cells, [id](const auto& cell) { return cell.iteminfo().itemcfgid() == id; });
  vmsg::CSBagCellInfo& cell = stack != cells.end() ? *stack : addCell(bag);
  cell.set_type(vmsg::THING_ITEM);
  cell.mutable_iteminfo()->set_itemcfgid(id);
  cell.mutable_iteminfo()->set_itemcnt(cell.iteminfo().itemcnt() + count);
  tellBag(call);
}

uint64_t newThing(Role& role) {
  role.set_last_thing(role.last_thing() + 1);
  return role.last_thing();
}

void giveEquipment(Call& call, uint32_t id, uint32_t count) {
  for (uint32_t i = 0; i < count; ++i) {
    vmsg::CSBagCellInfo& cell = addCell(*call.role().mutable_bag());
    cell.set_type(vmsg::THING_EQUIPMENT);
    vmsg::CSEquipInfo& piece = *cell.mutable_equipinfo();
    piece.set_equipid(id);
    piece.set_equipguid(newThing(call.role()));
    piece.set_level(1);
    piece.set_quality(1);
    piece.set_exp(0);
    piece.set_totalexp(0);
  }
  tellBag(call);
}

void giveWeapon(Call& call, uint32_t id, uint32_t count) {
  vmsg::CSWeaponBag& rack = *call.role().mutable_weapons();
  if (rack.weapons_size() + count > rack.capacity()) throw Refusal{Reason::BAG_FULL};
  for (uint32_t i = 0; i < count; ++i) *rack.add_weapons() = newWeapon(call.role(), id);
}

void giveFragment(Call& call, uint32_t id, uint32_t count) {
  auto& bag = *call.role().mutable_fragments()->mutable_debrisinfos();
  const auto found = std::ranges::find(bag, id, &vmsg::CSDebrisInfo::debriscfgid);
  vmsg::CSDebrisInfo& fragment = found != bag.end() ? *found : *bag.Add();
  fragment.set_debriscfgid(id);
  fragment.set_debriscnt(fragment.debriscnt() + count);
}

void givePart(Call& call, uint32_t id, uint32_t count) {
  auto& bag = *call.role().mutable_parts()->mutable_items();
  const auto found = std::ranges::find(bag, id, &vmsg::CSDotaItem::dotaitemid);
  vmsg::CSDotaItem& part = found != bag.end() ? *found : *bag.Add();
  part.set_dotaitemid(id);
  part.set_dotaitemcnt(part.dotaitemcnt() + count);
}

struct Kind {
  uint32_t kind;
  void (*give)(Call&, uint32_t id, uint32_t count);
};

constexpr Kind kKinds[] = {
    {vmsg::THING_EXP, giveExperience},      {vmsg::THING_ITEM, giveItem},
    {vmsg::THING_EQUIPMENT, giveEquipment}, {vmsg::THING_COIN, giveCoins},
    {vmsg::THING_GOLD, giveGold},           {vmsg::THING_WEAPON, giveWeapon},
    {vmsg::THING_SPECIAL_ITEM, giveItem},   {vmsg::THING_FRAGMENT, giveFragment},
    {vmsg::THING_MANUAL, giveStamina},      {vmsg::THING_PART, givePart},
};

}  // namespace

void give(Call& call, uint32_t kind, uint32_t id, uint32_t count) {
  if (count == 0) return;
  const auto* const found = std::ranges::find(kKinds, kind, &Kind::kind);
  if (found == std::end(kKinds)) throw Refusal{Reason::FAILED};
  found->give(call, id, count);
}

std::vector<vmsg::CSAwardElement> givePackage(Call& call, uint32_t package) {
  const auto* const row = the<CPackageCfgMaster>().GetPackageCfgByID(package);
  if (!row) throw Refusal{Reason::FAILED};
  std::vector<vmsg::CSAwardElement> things;
  for (const auto& element : row->elmtlst()) {
    const int count = CVLib::CRandom::GetRandAbove(static_cast<int>(element.elementcntmin()) - 1,
                                                   static_cast<int>(element.elementcntmax()));
    vmsg::CSAwardElement& thing = things.emplace_back();
    thing.set_elementtype(element.elementtype());
    thing.set_elementid(element.elementid());
    thing.set_elementcnt(static_cast<uint32_t>(std::max(count, 0)));
    give(call, thing.elementtype(), thing.elementid(), thing.elementcnt());
  }
  return things;
}

vmsg::CSWeapon newWeapon(Role& role, uint32_t id) {
  vmsg::CSWeapon weapon;
  weapon.set_weaponguid(newThing(role));
  weapon.set_cfgid(id);
  weapon.set_level(1);
  weapon.set_exp(0);
  weapon.set_totalexp(0);
  weapon.set_quality(1);
  weapon.set_state(vmsg::WEAPON_STATE_IDLE);
  return weapon;
}

int freeCells(const Role& role) {
  return static_cast<int>(role.bag().capacity()) - role.bag().celllst_size();
}

void payGold(Call& call, uint32_t price) {
  vmsg::CSGoldInfo& gold = *call.role().mutable_gold();
  if (gold.gold() < price) throw Refusal{Reason::GOLD};
  gold.set_gold(gold.gold() - price);
  tellGold(call);
}

void payStamina(Call& call, uint32_t points) {
  recoverStamina(call.role());
  vmsg::CSPlayerInfo& player = *call.role().mutable_player();
  if (player.remainmanual() < points) throw Refusal{Reason::STAMINA};
  player.set_remainmanual(player.remainmanual() - points);
  tellStamina(call);
}

}  // namespace server
