#include "server/features/shops/Goods.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/CostCfgMaster.h"
#include "Classes/rules/Limits.h"
#include "server/Lists.h"
#include "server/Refusal.h"

namespace server {
namespace {

// All of it is somewhat cheaper than elsewhere.
constexpr Good kGoods[] = {
    {item(201, 10), coins(3500)},                     // Iron Bolt
    {item(211, 10), coins(3500)},                     // Thread
    {item(17001, 5), coins(700)},                     // Medical Kit
    {item(301, 2), coins(6000)},                      // Trigger
    {item(331, 2), coins(6000)},                      // Leather
    {item(203, 3), gold(45)},                         // Golden Gear
    {item(213, 3), gold(45)},                         // Golden Polish
    {item(101, 5), gold(35)},                         // Power Stone
    {item(vmsg::ITEM_ID_RELIVE, 2), gold(28)},        // Phoenix Feather
    {item(vmsg::ITEM_ID_SWEEP_CARD, 20), gold(28)},   // Sweep Card
    {{vmsg::THING_FRAGMENT, 1003, 5}, coins(12000)},  // Buzzing Bee
    {{vmsg::THING_FRAGMENT, 1007, 5}, gold(80)},      // Sunbeam
    {{vmsg::THING_FRAGMENT, 2022, 5}, coins(10000)},  // Diver's Suit
    {{vmsg::THING_PART, 201, 2}, coins(5000)},        // a green refit part
    {{vmsg::THING_PART, 303, 1}, gold(40)},           // a blue one
    {{vmsg::THING_EQUIPMENT, 1210, 1}, gold(150)},    // Shark Tooth
    {{vmsg::THING_WEAPON, 520, 1}, gold(240)},        // Barn Door
};
static_assert(std::size(kGoods) >= rules::kShopGoods);

}  // namespace

std::span<const Good> allGoods() { return kGoods; }

std::vector<Good> drawGoods() { return drawSome(allGoods(), rules::kShopGoods); }

uint32_t priceOfPurchase(uint32_t bought) {
  const auto& prices = the<CCostCfgMaster>();
  const auto last = static_cast<uint32_t>(prices.rows().size());
  return known(prices.GetCostCfgByCount(std::min(bought + 1, last))).buymanualcost();
}

}  // namespace server
