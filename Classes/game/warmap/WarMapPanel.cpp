/*
 * Shows the war map and turns taps into requests. Opening chooses a tab, switchTab() shows that
 * tab's widgets and asks the server, and the answer, stored in CLevelObj by then, arrives as
 * updateUI(), which brings the pages up to date, picks the chapter to show and ends the loading
 * sign. pages() and shownChapter() depend on m_tab, so m_tab has to be right before either is
 * used. The stages entered last, kept in WarMapControl, decide which chapter comes back after a
 * fight; they are forgotten when the tab changes or the player closes the map.
 */
#include "Classes/game/warmap/WarMapPanel.h"

#include "Classes/CfgMaster/EliteWarMapCfgMaster.h"
#include "Classes/CfgMaster/WarMapCfgMaster.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/table/ConstHelper.h"
#include "Classes/basic/widget/Badge.h"
#include "Classes/basic/widget/Effects.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/bag/CBuyItemPanel.h"
#include "Classes/game/fight/CFightControl.h"
#include "Classes/game/fight/CFightProxy.h"
#include "Classes/game/tips/PromptPayPanel.h"
#include "Classes/game/tips/TipControl.h"
#include "Classes/game/warmap/CLevelObj.h"
#include "Classes/game/warmap/StageTexts.h"
#include "Classes/game/warmap/StageView.h"
#include "Classes/game/warmap/WarMapControl.h"
#include "Classes/game/warmap/WarPage.h"
#include "Classes/rules/Stages.h"
#include "engine/app/View.h"

using namespace eng;

namespace {

constexpr int kEventFirstStageWon = 10136;
constexpr std::string_view kEliteTabNode = "elite_tab_btn";

constexpr const char* kSheets[] = {"ui_v2/elite_stages.plist", "ui_v2/key_stages.plist",
                                   "ui_v2/war_map.plist"};
constexpr const char* kMarkers[] = {WarPage::kMarker, WarPage::kBossMarker};

// Widgets that keep their distance to an edge of the screen, whatever shape that has.
constexpr struct {
  const char* name;
  // 0 is the left or lower edge, 0.5 the middle, and 1 the right or upper edge.
  Point edge;  // in parts of the screen's size
} kPinned[] = {
    {"close_btn", {0, 1}},    {"bg_chapter_title_img", {0.5f, 1}},
    {"tab_list", {0.5f, 1}},  {"prev_btn", {0, 0.5f}},
    {"next_btn", {1, 0.5f}},  {"supply_layout", {0, 0}},
    {"award_layout", {1, 0}}, {"elite_action_layout", {1, 0}},
};

constexpr struct {
  const char* name;
  WarMapPanel::WarTab tab;
} kPartsOfTabs[] = {
    {"war_page", WarMapPanel::TAB_NORMAL},           {"supply_layout", WarMapPanel::TAB_NORMAL},
    {"award_layout", WarMapPanel::TAB_NORMAL},       {"elite_war_page", WarMapPanel::TAB_ELITE},
    {"elite_action_layout", WarMapPanel::TAB_ELITE},
};

constexpr struct {
  const char* icon;
  const char* count;
  const char* button;
  // A function, so that the constant is looked up when the item is needed, not when this list is
  // built.
  uint32_t (*item)();
} kSupplies[] = {
    {"bullet_icon_img", "bullet_cnt_txt", "bullet_supply_btn",
     [] { return uint32_t{vmsg::ITEM_ID_BULLETS}; }},
    {"medicine_icon_img", "medicine_cnt_txt", "medicine_supply_btn",
     [] { return ConstHelper(CONST_MEDICINE_ITEM); }},
};

CFightProxy& proxy() { return the<CFightControl>().getFightProxy(); }
const vmsg::CSEliteWarInfo& eliteInfo() { return the<CLevelObj>().getEliteWarInfo(); }

void forgetEnteredStages() {
  the<WarMapControl>().setWarMapID(0);
  the<WarMapControl>().setEliteWarMapID(0);
}

void offerItem(uint32_t item) {
  CBuyItemPanel& panel = the<BagControl>().getBuyItemPanel();
  panel.open();
  panel.setCfgID(item, vmsg::THING_ITEM);
}

// Leaves one page for each chapter up to that one.
template <class Page>
void keepPages(ui::PageView& view, uint32_t chapters) {
  while (view.pageCount() > chapters) view.removePage(view.pageCount() - 1);
  // The count is read before the page is added: with two pages standing, the new one is built for
  // chapter 3.
  while (view.pageCount() < chapters)
    view.addPage(make<Page>(static_cast<uint32_t>(view.pageCount()) + 1));
}

}  // namespace

void WarMapPanel::initUI() {
  pinToScreen();
  whenTapped("close_btn", &WarMapPanel::doGlobalBackClose);
  whenTapped(*m_previous, [this] { pages().scrollToPage(pages().currentPage() - 1); });
  whenTapped(*m_next, [this] { pages().scrollToPage(pages().currentPage() + 1); });
  m_normalPages->onPageTurned({this, &WarMapPanel::handlePageTurningLogic});
  m_elitePages->onPageTurned({this, &WarMapPanel::handlePageTurningLogic});
  // The rows are static, so the handlers may keep references to them.
  for (const auto& supply : kSupplies)
    whenTapped(supply.button, [&supply] { offerItem(supply.item()); });
  whenTapped(*m_starBox, &WarMapPanel::openStarBox);
  whenTapped("sweep_btn", &WarMapPanel::sweepElite);
  whenTapped("refresh_btn", &WarMapPanel::askToReset);
}

// Shifts the widgets by their share of the difference between the real screen and the drawn
// layout. With 1136 visible for 960 drawn, next_btn at edge 1 moves (1 - 0.5) * 176 = 88 to the
// right, and prev_btn 88 to the left. The shift is added to the present position, so a second run
// on the same layout would move them again.
void WarMapPanel::pinToScreen() {
  const ui::Layout* const root = getRootLayout();
  if (!root) return;
  ui::Image& background = widget<ui::Image>("bg_img");
  background.setScale(view().coverScale(background.size()));
  const Size drawnFor = root->size();
  const Size visible = view().visibleSize();
  for (const auto& [name, edge] : kPinned) {
    ui::Widget& pinned = widget<ui::Widget>(name);
    pinned.setPosition(pinned.position() +
                       Point{(edge.x - 0.5f) * (visible.width - drawnFor.width),
                             (edge.y - 0.5f) * (visible.height - drawnFor.height)});
  }
}

void WarMapPanel::openOnTab(WarTab tab) {
  m_tab = tab;
  // A task left over from matchTask() would make onOpen() choose the normal tab instead.
  m_matchesTask = false;
  open();
}

void WarMapPanel::onOpen() {
  for (const char* marker : kMarkers) loadEffect(marker);
  for (const char* sheet : kSheets) frames().addSheet(sheet);
  const bool isEliteOpen = the<WarMapControl>().isEliteWarOpen();
  m_tabList->setEnabled(isEliteOpen);
  // The tab row is bound to switchTab(), which sends the query. A followed task or a closed elite
  // war overrides the remembered tab.
  m_tabs.choose(m_matchesTask || !isEliteOpen ? TAB_NORMAL : m_tab);
}

void WarMapPanel::onClose() {
  // The task holds for one opening, while m_tab is kept for the next.
  m_matchesTask = false;
  for (const char* marker : kMarkers) unloadEffect(marker);
}

void WarMapPanel::query() {
  if (m_tab == TAB_ELITE) return queryElite(shownChapter());
  the<WarMapControl>().sendQueryWarMapInfoRqst();
  showLoading();
}

void WarMapPanel::doGlobalBackClose() {
  // Without an entered stage the normal tab opens next at the newest chapter.
  // WarMapControl::closeWarMap() does not come through here, so the entered stages outlast it.
  forgetEnteredStages();
  close();
}

void WarMapPanel::switchTab(int tab) {
  // Compared before m_tab changes: opening again on the same tab must keep the stage just fought.
  if (tab != m_tab) forgetEnteredStages();
  m_tab = static_cast<WarTab>(tab);
  m_awaitsPages = true;
  for (const auto& part : kPartsOfTabs) widget<ui::Widget>(part.name).setEnabled(part.tab == m_tab);
  // Needs the new m_tab, which decides whose pages are counted and whether the star box or the
  // elite actions are filled in.
  updatePageStat();
  if (m_tab == TAB_NORMAL) return query();

  // Back from an elite fight the chapter stays; else the server picks the one to go on with.
  const uint32_t fought = the<WarMapControl>().getEliteWarMapID();
  const auto* const row = fought ? the<EliteWarMapCfgMaster>().getEliteWarMapCfg(fought) : nullptr;
  // After a fight in chapter 2, with the stored information on chapter 2 or a later one, the shown
  // chapter is asked for again; with no stage fought, 0 goes out.
  queryElite(row && eliteInfo().elitewarid() >= row->warid() ? shownChapter() : 0);
}

void WarMapPanel::updateUI() {
  m_tabList->setEnabled(the<WarMapControl>().isEliteWarOpen());
  if (m_tab == TAB_ELITE)
    updateEliteTab();
  else
    updateNormalTab();
  // Cleared before guideShown(), because getGuideNodeByName() withholds the cells while it is set.
  m_awaitsPages = false;
  updatePageStat();
  closeLoading();
  guideShown();
}

void WarMapPanel::makeWayForGuide(const std::string& name) {
  if (name == kEliteTabNode && isUIInited() && !isOpen()) open();
}

Node* WarMapPanel::getGuideNodeByName(const std::string& name) {
  if (!isUIInited()) return nullptr;
  if (name == kEliteTabNode) return ifTappable(&*m_eliteTab);
  // Only the cell of the tab in view can be asked for; the name of the other tab's cell gives
  // null.
  if (name != (m_tab == TAB_ELITE ? "elite_war_map_cell" : "war_map_cell")) return nullptr;
  const auto* const page = static_cast<ChapterPage*>(pages().page(shownChapter() - 1));
  WarMapCell* const cell = page && !m_awaitsPages ? page->getCurLevelCell() : nullptr;
  return ifTappable(cell);
}

// --- Pages

// At once: the guide points at a cell where it is now.
void WarMapPanel::showChapter(uint32_t chapter) {
  // Chapter 3 on pages 960 wide scrolls to -1920. Chapters count from 1; a 0 would wrap around in
  // the unsigned subtraction.
  pages().scrollTo({-pages().size().width * static_cast<float>(chapter - 1), 0}, 0);
}

void WarMapPanel::handlePageTurningLogic() {
  updatePageStat();
  // After updateEliteTab() has scrolled to the chapter the server told, both numbers agree, so
  // that scroll leads to no further query.
  if (m_tab == TAB_ELITE && shownChapter() != eliteInfo().elitewarid()) queryElite(shownChapter());
}

void WarMapPanel::updatePageStat() {
  const int shown = pages().currentPage();
  const int count = static_cast<int>(pages().pageCount());
  m_previous->setVisible(shown > 0);
  m_next->setVisible(shown + 1 < count);
  // The shown page and its direct neighbours stay enabled: at index 2 of 5 pages these are 1, 2
  // and 3.
  for (int i = 0; i < count; ++i)
    pages().page(static_cast<size_t>(i))->setEnabled(std::abs(i - shown) <= 1);
  widget<ui::Image>("chapter_title_img")
      .setPicture("war_map/text_chapter_" + intToString(shownChapter()) + ".png");
  if (m_tab == TAB_ELITE)
    showEliteActions();
  else
    showStarBox();
}

// --- The normal tab

void WarMapPanel::updateNormalTab() {
  const uint32_t newest = the<CLevelObj>().getMapInfo().newestwarmapid();
  const uint32_t chapters = rules::chapterReached(newest);
  // The loop below takes a page for each chapter up to this one, so they must exist first.
  keepPages<WarPage>(m_normalPages, chapters);
  for (uint32_t chapter = 1; chapter <= chapters; ++chapter)
    static_cast<WarPage*>(m_normalPages->page(chapter - 1))->updateUI(m_matchesTask);
  showSupplies();
  logOnFirstStage(newest, kEventFirstStageWon);

  const uint32_t entered = the<WarMapControl>().getWarMapID();
  const auto* const row = the<CWarMapCfgMaster>().GetWarMapCfgByID(entered);
  // With no known stage entered, the newest chapter is shown. The limit is there because no page
  // exists beyond it.
  showChapter(row ? std::min(row->warid(), chapters) : chapters);
}

void WarMapPanel::showSupplies() {
  for (const auto& supply : kSupplies) {
    const uint32_t item = supply.item();
    widget<ui::Image>(supply.icon).setPicture(ItemUtils::getItemIcon(vmsg::THING_ITEM, item));
    widget<ui::Label>(supply.count).setText("x" + intToString(the<BagControl>().getItemCnt(item)));
  }
}

void WarMapPanel::showStarBox() {
  const auto boxes = the<CLevelObj>().getStarBoxes(shownChapter());
  widget<ui::Label>("star_cnt_txt").setText("x" + intToString(boxes.stars));
  // Either number is 0 when there is no such box. The button goes when both are 0, and carries a
  // mark while a box can be claimed.
  m_starBox->setVisible(boxes.claimable != 0 || boxes.next != 0);
  showMark(m_starBox, boxes.claimable != 0, {0.5f, 0.5f});
}

void WarMapPanel::openStarBox() {
  const auto boxes = the<CLevelObj>().getStarBoxes(shownChapter());
  // With nothing to claim, the tap only tells about the next box and sends no request.
  if (boxes.claimable == 0)
    return the<CommonDialog>().show(CVLib::formatText(TextStr(TEXT_NEXT_STAR_BOX), boxes.next));
  the<WarMapControl>().sendGetStarAwardRqst(shownChapter(), boxes.claimable);
  showLoading();
}

// --- The elite tab

void WarMapPanel::queryElite(uint32_t chapter) {
  proxy().sendQueryEliteWarMapRqst(chapter);
  // Ended by updateUI(), which WarMapControl::doEliteRsp() reaches through refreshWarMap().
  showLoading();
}

void WarMapPanel::updateEliteTab() {
  const uint32_t chapters = the<WarMapControl>().getMaxEliteWarChapterID();
  keepPages<EliteWarPage>(m_elitePages, chapters);
  const uint32_t told = eliteInfo().elitewarid();
  // The stored information covers one chapter, so the other pages keep what they showed. A chapter
  // of 0 would wrap around in told - 1, and one above the open chapters has no page.
  if (told < 1 || told > chapters) return;
  static_cast<EliteWarPage*>(m_elitePages->page(told - 1))->updateUI();
  showChapter(told);
}

void WarMapPanel::showEliteActions() {
  const vmsg::CSEliteWarInfo& info = eliteInfo();
  widget<ui::Label>("remain_refresh_times_val_txt").setText(intToString(info.remainresetcnt()));
  // A price appears only when a reset is left and costs something.
  widget<ui::Layout>("cost_layout").setVisible(info.remainresetcnt() != 0 && info.resetcost() != 0);
  widget<ui::Label>("cost_txt").setText(intToString(info.resetcost()));
  widget<ui::Button>("sweep_btn").setVisible(rules::canSweepElite(info));
}

void WarMapPanel::sweepElite() {
  proxy().sendSweepEliteWarMapRqst(shownChapter());
  showLoading();
}

// With no reset left it leads to the payment panel; with 2 left at a cost of 50 it asks with the
// price, and with 2 left at 0 it asks about the free one. The last two share a handler, so the
// request waits for the player's consent.
void WarMapPanel::askToReset() {
  const Handler<> reset{this, &WarMapPanel::onEliteWarRefreshConfirm};
  if (eliteInfo().remainresetcnt() == 0)
    the<TipControl>().getPromptPayPanel().openWithVIPModule(vmsg::VIP_RESET_ELITE);
  else if (eliteInfo().resetcost() != 0)
    the<TipControl>().GoldCostTip(eliteInfo().resetcost(), reset);
  else
    the<CommonDialog>().ask(TextStr(TEXT_FREE_RESET), reset);
}

void WarMapPanel::onEliteWarRefreshConfirm() {
  proxy().sendResetEliteWarMapRqst(shownChapter());
  showLoading();
}
