// What pays or gives in the city is lost on its way, or its answer is. The screen behind which it
// stands is open meanwhile, and gets the answer late.
#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/table/ConstHelper.h"
#include "Classes/game/act/CActControl.h"
#include "Classes/game/arena/CArenaControl.h"
#include "Classes/game/attrstrengthen/AttrStrengthenControl.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/dailyact/DailyActControl.h"
#include "Classes/game/endless/gens/GenControl.h"
#include "Classes/game/equiplib/EquipLibControl.h"
#include "Classes/game/evolution/EvolutionControl.h"
#include "Classes/game/fight/CFightControl.h"
#include "Classes/game/firearms/CFireArmsObj.h"
#include "Classes/game/firearms/CWeaponLibControl.h"
#include "Classes/game/frag/FragControl.h"
#include "Classes/game/friend/FriendControl.h"
#include "Classes/game/gear/MaterialChoice.h"
#include "Classes/game/genstrengthen/CGenStrengthenControl.h"
#include "Classes/game/genstrengthen/CGenStrengthenEffectPanel.h"
#include "Classes/game/guild/GuildControl.h"
#include "Classes/game/login/LoginControl.h"
#include "Classes/game/lottery/LotteryControl.h"
#include "Classes/game/mail/MailControl.h"
#include "Classes/game/manual/ManualControl.h"
#include "Classes/game/pay/UserGoldControl.h"
#include "Classes/game/player/PlayerControl.h"
#include "Classes/game/qianghun/CQianghunControl.h"
#include "Classes/game/refit/RefitControl.h"
#include "Classes/game/shop/ShopControl.h"
#include "Classes/game/task/TaskControl.h"
#include "Classes/game/vip/VIPControl.h"
#include "Classes/game/warmap/CLevelControl.h"
#include "Classes/rules/Refit.h"
#include "server/roles/Awards.h"
#include "server/roles/Mails.h"
#include "server/roles/Progress.h"
#include "server/roles/Rivals.h"
#include "tests/shake/Mishaps.h"

namespace {

using namespace vmsg;
using server::Role;

// loseEach() puts this package into the bag and a row of kGrowth opens it. Both must name the same
// item, or cellOf() looks for something the player does not have.
constexpr uint32_t kPackage = 20041;

// Returns a reference, so that requests go out through the control's own proxy and not through a
// copy.
template <class Control>
auto& proxyOf() {
  return the<Control>().getProxy();
}
BagControl& bag() { return the<BagControl>(); }
CFightProxy& fights() { return the<CFightControl>().getFightProxy(); }
// Looked up when the deed is done, since earlier deeds may have moved or emptied cells.
int cellOf(uint32_t item) { return bag().getIdxByItemCfgID(item); }
uint32_t medicine() { return ConstHelper(CONST_MEDICINE_ITEM); }

// Counts only cells that hold equipment, in the order of the bag as it is now. The same index can
// therefore mean another piece once a deed has worn, sold or used one up. at() throws if there are
// too few, so no request goes out with a made-up id.
uint64_t spareEquipment(size_t index) {
  std::vector<uint64_t> pieces;
  for (const CSBagCellInfo& cell : bag().getBagInfo().celllst()) {
    if (cell.has_equipinfo()) pieces.push_back(cell.equipinfo().equipguid());
  }
  return pieces.at(index);
}
int cellOfEquipment() { return bag().getIdxByEquipGUID(spareEquipment(0)); }

// Counts in the weapon bag at the moment of the call. Levelling up uses indices 0 and 1, so two
// spare weapons must be there by then.
uint64_t spareWeapon(int index) {
  return the<CFireArmsObj>().getWeaponBag().weapons(index).weaponguid();
}

// Takes the item from the first need of the part's step 0, so it suits a part that has nothing
// mounted yet. The step is used unchecked: the rules must have a step 0 for the part, and that
// step at least one need.
void mountOn(uint32_t part) {
  const uint32_t item = rules::refitStep(part, 0)->dotalvupneeds(0).dotaitemid();
  the<RefitControl>().sendRefitMosaicRqst(part, item);
}

// One request that the tables below send, together with the screen that is open meanwhile.
struct Deed {
  // The mishap is armed for this command, so it must be the one that ask really sends. Otherwise
  // nothing is struck and the row tests nothing.
  uint32_t command;
  unsigned entry;  // 0 for none
  // A plain function pointer, so a row's lambda may capture nothing. What it needs to know about
  // the player comes in through role, as the server has it stored just before the deed.
  void (*ask)(const Role& role);
};

// The preprocessor splits arguments at commas outside round brackets, and braces do not protect
// them. That is why the rows build their lists as std::vector({...}), with the braces inside a
// call's brackets. Rows that ignore role would warn without maybe_unused.
#define ASK(what) []([[maybe_unused]] const Role& role) { what; }

// All rows run in this order on one player, so a row may rely on those above it. The guild is
// created before it is dismissed. The arena's store is refreshed before something is bought from
// it, and the purchase reads arena_goods(0) from the role as stored after the refresh.
const std::vector<Deed> kPurchases = {
    {CMD_GOLD_BUY_STORE, ENTRY_GOLD_STORE,
     ASK(the<UserGoldControl>().startBuy({.productID = "2"}))},
    {CMD_BAG_BUY_ITEM, 0,
     ASK(bag().sendBuyItemRqst(vmsg::THING_ITEM, vmsg::ITEM_ID_SWEEP_CARD, 2))},
    {CMD_PLAYER_BUY_COIN, ENTRY_BUY_COINS, ASK(proxyOf<VIPControl>().sendBuyCoinRqst())},
    {CMD_PLAYER_BUY_MANUAL, 0, ASK(the<ManualControl>().sendBuyManualRqst())},
    {CMD_PLAYER_BUY_BLACK_MARKET, ENTRY_BLACK_MARKET,
     ASK(proxyOf<ShopControl>().sendBlackShopBuyRqst(1))},
    {CMD_PLAYER_RESET_BLACK_MARKET, ENTRY_BLACK_MARKET,
     ASK(proxyOf<ShopControl>().sendBlackShopResetRqst())},
    {CMD_STORE_BUY_LIMITED, ENTRY_LIMITED_STORE,
     ASK(proxyOf<ShopControl>().sendRestrictShopBuyRqst(1))},
    {CMD_PLAYER_LOTTERY_DRAW, ENTRY_LOTTERY,
     ASK(the<LotteryControl>().sendLotteryRqst(LOTTERY_COIN_SINGLE))},
    {CMD_WEAPON_SOUL_FLOP, ENTRY_SOUL_CARDS,
     ASK(proxyOf<CQianghunControl>().sendQiangHunFlopRqst(0, 1))},
    {CMD_ENDLESS_BUY_GENE, 0, ASK(proxyOf<GenControl>().sendInfiniteBuyGenRqst(1))},
    {CMD_ARENA_FIND_OPPONENT, ENTRY_ARENA,
     ASK(proxyOf<CArenaControl>().sendArenaFindOpponentRqst())},
    {CMD_ARENA_REFRESH_STORE, ENTRY_ARENA, ASK(proxyOf<CArenaControl>().sendStoreRefreshRqst())},
    {CMD_ARENA_BUY_STORE, ENTRY_ARENA,
     ASK(proxyOf<CArenaControl>().sendStoreBuyRqst(0, role.arena_goods(0).itemid()))},
    {CMD_ARENA_BUY_FIGHT, ENTRY_ARENA, ASK(proxyOf<CArenaControl>().sendArenaBuyFightNumRqst())},
    {CMD_GUILD_CREATE, ENTRY_GUILD, ASK(proxyOf<GuildControl>().sendGuildCreateRqst("Lost"))},
    {CMD_GUILD_DISMISS, ENTRY_GUILD, ASK(proxyOf<GuildControl>().sendGuildDismissRqst())},
    {CMD_WAR_MAP_BUY_FIGHTS, ENTRY_WAR_MAP, ASK(fights().sendBuyInstanceRqst(1))},
    {CMD_WAR_MAP_BUY_BULLETS, 0, ASK(fights().sendBuyBulletRqst(false, 0, -1))},
};

// Several rows live on what loseEach() has prepared: the friend's gift, the month card and the
// mail with gold. The mail's id carries the player's uin in its upper 32 bits and the mail's
// number in the lower ones: uin 1 and mail 3 give 4294967299. last_mail() means the newest mail,
// so another one sent after "Found" would take its place.
const std::vector<Deed> kClaims = {
    {CMD_PLAYER_GET_FREE_MANUAL, ENTRY_DAILY_ACTS,
     ASK(proxyOf<DailyActControl>().sendGetManualActAwardRqst())},
    {CMD_ARENA_GET_AWARD, ENTRY_ARENA, ASK(proxyOf<CArenaControl>().sendArenaGetAwardRqst())},
    {CMD_FRIEND_RECEIVE_MANUAL, ENTRY_FRIENDS,
     ASK(proxyOf<FriendControl>().sendRecvManualRqst(role.friends(0)))},
    {CMD_COUPON_CLAIM_SPRING_PACKAGE, ENTRY_ACTIVITIES,
     ASK(proxyOf<CActControl>().sendClaimSpringPkgRqst(1))},
    {CMD_PLAYER_SIGN_IN, ENTRY_SIGN_IN, ASK(proxyOf<LoginControl>().sendDailySignInRqst())},
    {CMD_PLAYER_GET_MONTH_CARD_AWARD, 0, ASK(the<PlayerControl>().sendGetMonthCardAwardRqst())},
    {CMD_PLAYER_GET_VIP_DAILY_AWARD, 0, ASK(the<PlayerControl>().sendGetVIPDailyAwardRqst())},
    {CMD_PLAYER_CLAIM_STORED_MANUAL, ENTRY_ACTIVITIES,
     ASK(proxyOf<CActControl>().sendClaimStoredManualRqst())},
    {CMD_COUPON_CLAIM, ENTRY_ACTIVITIES,
     ASK(proxyOf<CActControl>().sendClaimCouponRqst("WELCOME"))},
    {CMD_COUPON_CLAIM_FIRST_CHARGE, ENTRY_FIRST_CHARGE,
     ASK(proxyOf<CActControl>().sendClaimFirstChargePkgRqst())},
    {CMD_MAIL_GET_ATTACHMENTS, ENTRY_MAIL,
     ASK(proxyOf<MailControl>().sendGetAttachOne(role.player().uin() << 32 | role.last_mail()))},
    {CMD_TASK_COMMIT_DAILY, ENTRY_TASKS, ASK(the<TaskControl>().sendCommitDailyTaskRqst(1))},
    {CMD_TASK_COMMIT_MILESTONE, ENTRY_TASKS, ASK(the<TaskControl>().sendCommitMilestoneRqst(1))},
    {CMD_WAR_MAP_CLAIM_STAR_AWARD, ENTRY_WAR_MAP, ASK(fights().sendGetStarAwardRqst(1, 15))},
    {CMD_WAR_MAP_SWEEP, ENTRY_WAR_MAP, ASK(the<CLevelControl>().sweep(1, 1))},
    {CMD_WAR_MAP_SWEEP_ELITE, ENTRY_ELITE_STAGES, ASK(fights().sendSweepEliteWarMapRqst(1))},
    {CMD_WAR_MAP_RESET_ELITE, ENTRY_ELITE_STAGES, ASK(fights().sendResetEliteWarMapRqst(1))},
};

// The order matters here as well. A piece is put on before one is taken off, which reads worn(0)
// from the stored role, and a gene is strengthened before the result is confirmed. Levelling up
// consumes the second spare piece for the first. Mounting and levelling in the refit screen use
// two different parts, so neither disturbs what the other finds.
const std::vector<Deed> kGrowth = {
    {CMD_EQUIP_LEVEL_UP, ENTRY_EQUIPMENT,
     ASK(proxyOf<EquipLibControl>().sendEquipLvUpRqst(
         spareEquipment(0), std::vector({Consume{vmsg::THING_EQUIPMENT, spareEquipment(1), 1}})))},
    {CMD_EQUIP_REFIT, ENTRY_EQUIPMENT,
     ASK(proxyOf<EquipLibControl>().sendEquipMixRqst(spareEquipment(0)))},
    {CMD_BAG_WEAR_EQUIP, ENTRY_ROLE, ASK(bag().sendTakeOnEquipRqst(cellOfEquipment()))},
    {CMD_BAG_SELL, ENTRY_ROLE, ASK(bag().sendBagSellRqst(cellOfEquipment()))},
    {CMD_BAG_TAKE_OFF_EQUIP, ENTRY_ROLE, ASK(bag().sendTakeOffEquipRqst(role.worn(0).equipguid()))},
    {CMD_BAG_CONSUME_ITEM, 0,
     ASK(bag().sendConsumeItemRqst(vmsg::THING_ITEM, medicine(), cellOf(medicine()), 1))},
    {CMD_ITEM_OPEN_PACKAGE, ENTRY_ROLE, ASK(bag().sendOpenPackageRqst(cellOf(kPackage), kPackage))},
    {CMD_WEAPON_LEVEL_UP, ENTRY_WEAPON_LIB,
     ASK(proxyOf<CWeaponLibControl>().sendWeaponLvUpRqst(
         spareWeapon(0), std::vector({Consume{vmsg::THING_WEAPON, spareWeapon(1), 1}})))},
    {CMD_WEAPON_REFIT, ENTRY_WEAPON_LIB,
     ASK(proxyOf<CWeaponLibControl>().sendWeaponRefitRqst(spareWeapon(0)))},
    {CMD_WEAPON_CHANGE, ENTRY_WEAPON_LIB,
     ASK(proxyOf<CWeaponLibControl>().sendWeaponChangeRqst(spareWeapon(0)))},
    {CMD_FRAGMENT_COMPOSE, ENTRY_FRAGMENTS,
     ASK(proxyOf<FragControl>().sendDebrisComposeRqst(1001))},
    {CMD_PLAYER_EVOLVE, ENTRY_EVOLUTION, ASK(proxyOf<EvolutionControl>().sendEvolutionSkillRqst())},
    {CMD_PLAYER_ATTR_STRENGTHEN, ENTRY_ELEMENTS,
     ASK(proxyOf<AttrStrengthenControl>().sendAttrStrengthenRqst(1, 1))},
    {CMD_PART_INLAY, ENTRY_REFIT, ASK(mountOn(rules::PART_WEAPON + 1))},
    {CMD_PART_LEVEL_UP, ENTRY_REFIT,
     ASK(the<RefitControl>().sendRefitLvUpRqst(rules::PART_WEAPON))},
    {CMD_PLAYER_GENE_STRENGTHEN, ENTRY_GENES,
     ASK(the<CGenStrengthenControl>().getGenEffPanel().openWithType(vmsg::GENE_REGULAR))},
    {CMD_PLAYER_GENE_STRENGTHEN_CONFIRM, 0,
     ASK(proxyOf<CGenStrengthenControl>().sendGenStrengthenConfirmRqst(true))},
};

class LostDeedTest : public MishapTest, public testing::WithParamInterface<Mishap> {
protected:
  // The deeds share one player and one session, which is quicker than a login for each, but what
  // they spend and change adds up. He must be rich enough for the whole table, and a deed that
  // goes wrong can make later ones fail too. The trace in lose() tells which command was first.
  void loseEach(const std::vector<Deed>& deeds) {
    enterOpenCity([](Role& role) {
      makeVeteran(role);
      role.mutable_player()->mutable_monthcardinfo()->set_gold(10);
      give(role, server::item(kPackage));
      role.add_friends(server::rivalUin(0));  // who has a gift every day
      server::sendMail(role, "Found", "This is yours.", {server::gold(5)});
    });
    // Changes the role after the player has come in, unlike the gifts above, which are there from
    // the start.
    changeRole([](Role& role) { server::count(role, DAILY_TARGET_STAGE, 99); });
    for (const Deed& deed : deeds) lose(deed);
  }

  // The order is what makes this work: open the screen, let its own requests be answered, arm the
  // mishap, and only then do the deed. With the mishap armed after the deed, the request could
  // already have got through.
  void lose(const Deed& deed) {
    SCOPED_TRACE("command " + std::to_string(deed.command));
    if (deed.entry != 0) the<EntryControl>().enter(deed.entry);
    settle();
    strikeAt(deed.command, GetParam());
    // Reads the role anew for each deed, so that its arguments fit what the deeds before it have
    // left.
    deed.ask(storedRole());
    recover();
    // A lost answer must not leave the player behind the loading cover, where he could tap
    // nothing.
    EXPECT_FALSE(BasePanel::getIsInLoading());
    // Closes whatever the deed has opened, so that the next one starts from the bare city.
    BaseScene::running()->cleanUI();
  }
};

TEST_P(LostDeedTest, Purchases) { loseEach(kPurchases); }
TEST_P(LostDeedTest, Claims) { loseEach(kClaims); }
TEST_P(LostDeedTest, Growth) { loseEach(kGrowth); }

// The tables cannot hold this pair, because the task has to become committable between the two
// requests. Both are sent without opening a screen.
TEST_P(LostDeedTest, ATaskIsTakenAndHandedIn) {
  enterGame([](Role& role) {
    *role.mutable_task() = server::taskRecord(4, TASK_RECEIVABLE);
    role.mutable_player()->set_level(10);
  });
  lose({CMD_TASK_RECEIVE, 0, ASK(the<TaskControl>().sendRecvTaskRqst())});
  // The task is declared done on the server instead of being played, so only taking it and handing
  // it in are put to the test.
  changeRole([](Role& role) { role.mutable_task()->set_taskstat(TASK_COMMITTABLE); });
  lose({CMD_TASK_COMMIT, 0, ASK(the<TaskControl>().sendCommitTaskRqst())});
  // Also compares the player's money with what is stored, which would show a reward given twice on
  // one side only.
  takeHome();
}

// Runs each of the tests above once for every mishap.
INSTANTIATE_TEST_SUITE_P(, LostDeedTest, testing::ValuesIn(Mishap::all()),
                         testing::PrintToStringParamName());

}  // namespace
