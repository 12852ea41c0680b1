// The weapon souls: layers of nine cards. What a card holds is drawn when it is turned; the key
// among them opens the next layer. At midnight all cards close and only the first layer is open.
#include <algorithm>

#include "Classes/CVLib/CVRandom.h"
#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "Classes/CfgMaster/QiangHunCfgMaster.h"
#include "Classes/rules/Limits.h"
#include "server/Feature.h"
#include "server/Lists.h"
#include "server/roles/Awards.h"
#include "server/roles/Belongings.h"

namespace server {
namespace {

vmsg::CSQiangHunRespond& answer(Call& call) { return *call.reply().mutable_qianghunrespond(); }

// Null where the table has nothing for this layer and level. findKey relies on that to see that
// there is no further layer.
const vo::QiangHunCfg* rowOf(const Role& role, uint32_t layer) {
  return the<CQiangHunCfgMaster>().GetCfgByLayerAndLev(static_cast<int>(layer),
                                                       role.player().level());
}

// An empty list still means that the first layer is open, so nothing needs to be stored before the
// player's first visit.
uint32_t openLayers(const Role& role) {
  return static_cast<uint32_t>(std::max(1, role.daily().soul_layers_size()));
}

// It is the one that is shown from now on.
SoulLayer& goToLayer(Role& role, uint32_t layer) {
  require(layer >= 1 && layer <= openLayers(role), Reason::NOT_OPEN);
  Daily& daily = *role.mutable_daily();
  // The first layer gets its record here, on the first visit. The layers after it are added by
  // findKey.
  if (daily.soul_layers().empty()) daily.add_soul_layers();
  daily.set_shown_soul_layer(layer);
  return *daily.mutable_soul_layers(static_cast<int>(layer) - 1);
}

vmsg::CSQiangHunInfo boardOf(const Role& role) {
  const Daily& daily = role.daily();
  vmsg::CSQiangHunInfo board;
  board.set_layer(daily.shown_soul_layer());
  board.set_maxlayer(openLayers(role));
  board.set_nextcost(the<CGlobalCfg>().row().goldqianghun());
  // goToLayer sets the shown layer whenever it makes the first record, so where the list has
  // entries the index below fits.
  if (!daily.soul_layers().empty())
    *board.mutable_elmts() = daily.soul_layers(static_cast<int>(board.layer()) - 1).cards();
  return board;
}

// A position among the row's prizes that no card has shown yet.
int drawPrize(const vo::QiangHunCfg& row, const SoulLayer& layer) {
  // A prize already drawn weighs nothing, so each comes once in a layer and the chances of the
  // others rise.
  const auto weightOf = [&](int prize) {
    return has(layer.prizes(), prize) ? 0 : row.elmtcfgs(prize).prob();
  };
  uint32_t total = 0;
  for (int prize = 0; prize < row.elmtcfgs_size(); ++prize) total += weightOf(prize);
  require(total > 0, Reason::SOLD_OUT);

  int prize = 0;
  // The lot walks along the weights. With 10, 0 and 30 the total is 40: a lot of 10 stays at prize
  // 0, while 11 leaves 1, passes the empty prize and stops at prize 2. A lot from 1 to the total
  // always ends within the row.
  for (uint32_t lot = CVLib::CRandom::GetRandHaveMax(total); lot > weightOf(prize); ++prize)
    lot -= weightOf(prize);
  return prize;
}

void findKey(Role& role, const vo::QiangHunCfg& row) {
  Things awards;
  for (const auto& award : row.getelmts())
    awards.push_back({award.type(), award.cfgid(), award.countdesc()});
  earn(role, awards);
  // Only a key in the highest open layer opens another, and only if the table has one for his
  // level. With 3 layers open, a key in layer 2 pays its awards and adds nothing.
  if (row.layer() == openLayers(role) && rowOf(role, row.layer() + 1))
    role.mutable_daily()->add_soul_layers();
}

void queryBoard(Call& call) { *answer(call).mutable_queryqianghun_rsp() = boardOf(call.role()); }

void queryLayer(Call& call) {
  goToLayer(call.role(), call.request.qianghunrequest().querylayer_rqst().layer());
  *answer(call).mutable_querylayer_rsp() = boardOf(call.role());
}

void turnCard(Call& call) {
  const auto& asked = call.request.qianghunrequest().flop_rqst();
  const auto& global = the<CGlobalCfg>().row();
  Role& role = call.role();
  SoulLayer& layer = goToLayer(role, asked.layer());
  const vo::QiangHunCfg& row = known(rowOf(role, asked.layer()));
  // The place must be on the board and not yet turned.
  require(asked.pos() < rules::kSoulCards &&
          std::ranges::count(layer.cards(), asked.pos(), &vmsg::CSQiangHunElmt::pos) == 0);
  require(freeCells(role) > 0, Reason::BAG_FULL);
  // Counted for each layer by itself: with 3 free cards the fourth one turned in a layer costs
  // gold, and a new layer starts with free ones again.
  if (static_cast<uint32_t>(layer.cards_size()) >= global.freeqianghuncnt())
    take(role, gold(global.goldqianghun()));

  const int drawn = drawPrize(row, layer);
  const vo::QiangHunElementCfg& prize = row.elmtcfgs(drawn);
  // The prize's position is kept beside the card, because drawPrize leaves out prizes by position
  // and the card does not hold it.
  layer.add_prizes(drawn);
  vmsg::CSQiangHunElmt& card = *layer.add_cards();
  card.set_pos(asked.pos());
  card.set_iskey(prize.iskey());
  card.set_type(prize.type());
  card.set_cfgid(prize.cfgid());
  card.set_cnt(prize.cnt());
  earn(role, {Thing{prize.type(), prize.cfgid(), prize.cnt()}});
  // The key card's own prize is already paid, and the awards for the key come on top. It runs
  // before the reply, so that the board shows a newly opened layer.
  if (prize.iskey() == 1) findKey(role, row);
  *answer(call).mutable_flop_rsp() = boardOf(role);
}

constexpr Command kCommands[] = {
    {vmsg::CMD_WEAPON_SOUL_QUERY, queryBoard},
    {vmsg::CMD_WEAPON_SOUL_QUERY_LAYER, queryLayer},
    {vmsg::CMD_WEAPON_SOUL_FLOP, turnCard},
};

}  // namespace

// Cards and layers lie in role.daily(), and no hook for a new day is set here.
Feature weaponSoulsFeature() { return {.commands = kCommands}; }

}  // namespace server
