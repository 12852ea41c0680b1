/*
 * Shows one normal stage and turns the player's choice into a call on CLevelControl. Opening puts
 * up a loading cover and asks for the bag; setLevelID names the stage and draws it, and the bag's
 * reply draws it again. Only the stage id is kept here, so each redraw looks up the row, stars,
 * fights and cards afresh. The ways to fight or sweep first pass the require checks, which stop at
 * the first thing lacking.
 */
#include "Classes/game/warmap/CLevelEnterPanel.h"

#include "Classes/CfgMaster/BuyInstanceCfgMaster.h"
#include "Classes/CfgMaster/CfgElement.h"
#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "Classes/CfgMaster/WarMapCfgMaster.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/ProtoDescCpp/ModuleID.pb.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/fight/CFightControl.h"
#include "Classes/game/friend/FriendControl.h"
#include "Classes/game/manual/ManualControl.h"
#include "Classes/game/tips/CSweepCardShotPanel.h"
#include "Classes/game/tips/PrizeChecks.h"
#include "Classes/game/tips/PromptPayPanel.h"
#include "Classes/game/tips/TipControl.h"
#include "Classes/game/warmap/AwardBoxTipPanel.h"
#include "Classes/game/warmap/CLevelControl.h"
#include "Classes/game/warmap/CLevelObj.h"
#include "Classes/game/warmap/FriendHelpPanel.h"
#include "Classes/game/warmap/StageTexts.h"
#include "Classes/game/warmap/StageView.h"
#include "Classes/game/warmap/WarMapControl.h"
#include "Classes/rules/Stages.h"

using namespace eng;

namespace {

constexpr size_t kMostDrops = 5;
constexpr uint32_t kRoundsOfBatch = 5;

enum Event { EVENT_FIRST_STAGE_SEEN = 10137, EVENT_FIRST_STAGE_ENTERED = 10138 };

uint32_t sweepCards() { return the<BagControl>().getItemCnt(vmsg::ITEM_ID_SWEEP_CARD); }

}  // namespace

void CLevelEnterPanel::initUI() {
  whenTapped("enter_btn", &CLevelEnterPanel::enter);
  whenTapped(*m_together, &CLevelEnterPanel::fightTogether);
  whenTapped("sweep_btn", [this] { doSweep(1); });
  whenTapped("batch_sweep_btn", [this] { doSweep(kRoundsOfBatch); });
}

// The cover stays until updateInfoCallBack or the closing of the panel takes it down. The fresh
// bag matters here for the count of sweep cards.
void CLevelEnterPanel::query() {
  showLoading();
  the<BagControl>().sendQueryBagInfoRqst();
}

void CLevelEnterPanel::updateInfoCallBack() {
  closeLoading();
  updateUI();
}

// The id is stored before the check because stage() looks up m_levelID.
void CLevelEnterPanel::setLevelID(uint32_t stageID) {
  m_levelID = stageID;
  if (!stage()) {
    log("[error]CLevelEnterPanel::setLevelID, no table has stage %u", stageID);
    return close();
  }
  updateUI();
  logOnFirstStage(stageID, EVENT_FIRST_STAGE_SEEN);
}

const CLevelEnterPanel::Stage* CLevelEnterPanel::stage() const {
  return the<CWarMapCfgMaster>().GetWarMapCfgByID(m_levelID);
}

// --- Showing

void CLevelEnterPanel::updateUI() {
  const Stage* const row = stage();
  // The bag's reply can come while m_levelID has no row; the panel then stays as it is.
  if (!row) return;
  const CLevelObj& levels = the<CLevelObj>();
  m_name->setText(row->name());
  for (size_t i = 0; i < std::size(m_stars); ++i)
    showStar(m_stars[i], i, levels.getStars(m_levelID), "war_map/star");
  m_stamina->setText(intToString(row->manual()));
  m_fightsLeft->setText(intToString(levels.getFightsLeft(m_levelID)));
  m_goal->setText(the<CLevelControl>().getWinTypeStr(m_levelID));
  m_together->setEnabled(the<CityControl>().isModuleOpen(vmsg::MODULE_FRIENDS));
  m_drops.show(thingsOfPackage(elementOr(row->packageids(), 0), kMostDrops));
  showSweeps();
  showHiddenAwards(*row);
  guideShown();
}

void CLevelEnterPanel::showSweeps() {
  // Needs the global switch at 1 and a stage no later than the newest one: with 12 as the newest,
  // stages 11 and 12 offer a sweep and 13 does not.
  const bool canSweep = the<CGlobalCfg>().row().sweeponoff() == 1 &&
                        the<CLevelObj>().getMapInfo().newestwarmapid() >= m_levelID;
  for (const char* name : {"sweep_btn", "batch_sweep_btn", "sweep_card_img", "sweep_card_cnt_txt"})
    widget<ui::Widget>(name).setVisible(canSweep);
  m_sweepCards->setText("x" + intToString(sweepCards()));
}

void CLevelEnterPanel::showHiddenAwards(const Stage& row) {
  const vmsg::CSWarMapInfo* const info = the<CLevelObj>().getStageInfo(m_levelID);
  // Each redraw builds the boxes anew; without this they would pile up, as the bag's reply alone
  // causes a second redraw.
  m_boxes->removeAllItems();
  for (int i = 0; i < row.hidenawards_size(); ++i) {
    // The table's boxes and the server's states are matched by position. A box without a state is
    // shown closed.
    const auto* const state = info ? elementAt(info->hidenawards(), i) : nullptr;
    const bool isOpened = state && state->pacakcestatus() == rules::kBoxOpened;
    const Ref<ui::Image> box =
        make<ui::Image>(isOpened ? "war_map/award_box_opened.png" : "war_map/award_box_closed.png");
    box->setName("box_" + std::to_string(i));
    // The award is copied into the handler, which runs on a later tap, when this loop and its row
    // reference are gone.
    whenTapped(*box, [award = row.hidenawards(i)] {
      the<WarMapControl>().getAwardBoxTipPanel().show(award.wintype(), award.wincondition(),
                                                      award.winawardid());
    });
    m_boxes->addItem(box);
  }
}

// --- The player's choices

void CLevelEnterPanel::enter() {
  // The panel is not closed here: CLevelControl::leaveForStage does that once the server has
  // admitted the player, so a blocked map leaves him where he was.
  if (!requireAllForFight()) return;
  the<CLevelControl>().enterStage(m_levelID);
  logOnFirstStage(m_levelID, EVENT_FIRST_STAGE_ENTERED);
}

void CLevelEnterPanel::doSweep(uint32_t rounds) {
  // A batch is done whole or not at all: with 3 fights left, 5 rounds stop here and are not cut
  // down to 3.
  if (!requireFights(rounds)) return;
  if (sweepCards() < rounds) return the<TipControl>().getSweepCardShotPanel().open();
  if (!requireStaminaOf(rounds) || !requireRoomInBag()) return;
  // CLevelControl::sweep opens the panel for the results at once, so this one makes way first.
  close();
  the<CLevelControl>().sweep(m_levelID, rounds);
}

// Checked first: who cannot enter needs no companion.
void CLevelEnterPanel::fightTogether() {
  if (!requireAllForFight()) return;
  // FriendHelpPanel is given no stage; it reads this id when the player starts the fight.
  the<CLevelObj>().setEnterLevelID(m_levelID);
  close();
  the<CLevelControl>().getFriendHelpPanel().open();
  // Opening clears the list of friends, and the reply to this query fills it.
  the<FriendControl>().getProxy().sendQueryFriendRqst();
}

void CLevelEnterPanel::doBuyCnt() {
  const vmsg::CSWarMapInfo* const info = the<CLevelObj>().getStageInfo(m_levelID);
  // Prices go by the number of the purchase: after 2 bought fights the row for the 3rd is looked
  // up. A stage the server has not told about counts as none bought.
  const uint32_t purchase = (info ? info->boughtcnt() : 0) + 1;
  const auto* const price = the<CBuyInstanceCfgMaster>().GetBuyCostCfgByCnt(purchase);
  // A purchase number without a price row cannot be bought, so the VIP panel is shown instead.
  if (!price) return the<TipControl>().getPromptPayPanel().openWithVIPModule(vmsg::VIP_SWEEP);
  the<TipControl>().GoldCostTip(price->cost(), {this, &CLevelEnterPanel::buyCnt},
                                TextStr(TEXT_BUY_FIGHT));
}

void CLevelEnterPanel::buyCnt() {
  the<CFightControl>().getFightProxy().sendBuyInstanceRqst(m_levelID);
}

// The first check that fails ends the chain, so the player is told of one lack at a time: stamina,
// then room, then fights.
bool CLevelEnterPanel::requireAllForFight() const {
  return requireStaminaOf(1) && requireRoomInBag() && requireFights(1);
}

bool CLevelEnterPanel::requireFights(uint32_t rounds) const {
  if (the<CLevelObj>().getFightsLeft(m_levelID) >= rounds) return true;
  the<TipControl>().getPromptPayPanel().openWithVIPModule(vmsg::VIP_SWEEP);
  return false;
}

bool CLevelEnterPanel::requireStaminaOf(uint32_t rounds) const {
  const Stage* const row = stage();
  // The cost covers all rounds together: 6 a fight makes 30 for a batch of 5. Without a row the
  // answer is no, and no message is shown.
  return row && requireStamina(row->manual() * rounds, buyManualTip);
}

// Static, since it is handed to requireStamina as a bare function without a panel.
void CLevelEnterPanel::buyManualTip() {
  the<WarMapControl>().setEnterWarManualNotEnough(true);
  the<ManualControl>().offerManual();
}
