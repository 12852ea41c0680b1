/*
 * Builds the city's overlay from one layout, hands parts of it to the money bar, the task trace
 * and three entry bars, and passes changes of the player's data on to them. Opening a module runs
 * through several steps: moduleOpen() shows a ModuleFlyIn, its take-off calls startFlight(), which
 * names the target, and its landing calls flyArrived(), which starts the guide. The guide in turn
 * finds its nodes here by name. The money bar is the one part that changes its parent, between
 * this view and the open panels.
 */
#include "Classes/game/city/hud/CityScreenView.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/ExpCfgMaster.h"
#include "Classes/CfgMaster/ModuleOpenCfgMaster.h"
#include "Classes/ProtoDescCpp/Macros.pb.h"
#include "Classes/basic/panel/UIBoxLayer.h"
#include "Classes/basic/scene/Cover.h"
#include "Classes/basic/widget/BarPercent.h"
#include "Classes/basic/widget/Effects.h"
#include "Classes/basic/widget/HeroHead.h"
#include "Classes/basic/widget/ImageNumber.h"
#include "Classes/game/city/AutoPopControl.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/city/NotificationControl.h"
#include "Classes/game/city/hud/BottomEntryLayout.h"
#include "Classes/game/city/hud/ModuleFlyIn.h"
#include "Classes/game/city/hud/MoneyBar.h"
#include "Classes/game/city/hud/SubEntryPanel.h"
#include "Classes/game/city/hud/TaskTrace.h"
#include "Classes/game/guide/GuideControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/manual/ManualControl.h"
#include "engine/app/View.h"

using namespace eng;

namespace {

constexpr char kEntryGlow[] = "ut00085";
enum DigitSet { DIGITS_FIGHT_POWER = 20, DIGITS_LEVEL = 24, DIGITS_VIP = 25 };

constexpr struct {
  std::string_view name;
  EntryID entryID;
} kGuideNodes[] = {
    {"role_entry", ENTRY_ROLE},
    {"equip_culture_entry", ENTRY_EQUIPMENT},
    {"weapon_lib_entry", ENTRY_WEAPONS_GROUP},
    {"growth_entry", ENTRY_GROWTH_GROUP},
    {"social_entry", ENTRY_SOCIAL_GROUP},
    {"challenge_entry", ENTRY_CHALLENGE_GROUP},
    {"refit_entry", ENTRY_REFIT},
    {"lottery_entry", ENTRY_LOTTERY},
};

constexpr std::string_view kTaskNode = "task_trace";

// 0 for a name that is no entry's.
unsigned entryOfGuideNode(std::string_view name) {
  const auto* const node =
      std::ranges::find(kGuideNodes, name, [](const auto& each) { return each.name; });
  return node == std::end(kGuideNodes) ? 0u : node->entryID;
}

// Their arrival leaves the bottom bar as it is; every other one unfolds it.
constexpr unsigned kBesideTheBar[] = {ENTRY_GOLD_STORE, ENTRY_LOTTERY, ENTRY_SOUL_CARDS,
                                      ENTRY_TASKS,      ENTRY_SIGN_IN, ENTRY_BUY_COINS,
                                      ENTRY_DAILY_ACTS};

const UserInfo& user() { return the<UserObj>().info; }
// A uin of 0 stands for nobody logged in. The update methods for the player's data ask this first,
// so they may be called at any time after initUI().
bool hasPlayer() { return user().uin != 0; }

}  // namespace

CityScreenView::CityScreenView()
    : BaseLayout("ui_v2/CityScreenViewUI.ExportJson"), GuideContainer(GUIDE_UI_CITY) {}

// The header merely forward-declares the classes behind its Ref members; here their full types are
// known when those members are destroyed.
CityScreenView::~CityScreenView() = default;

void CityScreenView::initUI() {
  setTouchEnabled(false);
  loadEffect(kEntryGlow);
  buildHeadBlock();
  m_moneyBar = make<MoneyBar>(widget<ui::Layout>("resource_layout"));
  m_trace = make<TaskTrace>(widget<ui::Layout>("task_trace_layout"));
  m_headEntries = make<HeadEntryLayout>(widget<ui::Layout>("head_entry_layout"));
  m_topEntries = make<TopEntryLayout>(widget<ui::Layout>("top_entry_layout"));
  m_bottomEntries = make<BottomEntryLayout>(widget<ui::Layout>("bottom_entry_layout"));
  whenTapped(*m_notice, [] { the<NotificationControl>().showNotification(); });
  // Has to follow the makes above: it moves the parts they created and hangs the money bar into
  // this view.
  placeIntoCorners();
  updateNotification();
}

// Each number stands on a picture of the layout.
void CityScreenView::buildHeadBlock() {
  const auto numberOn = [this](const char* picture, DigitSet digits) {
    const Ref<ImageNumber> number = make<ImageNumber>(digits);
    number->setAnchor({0.5f, 0});
    widget<ui::Image>(picture).add(number);
    return number;
  };
  m_level = numberOn("bg_level_img", DIGITS_LEVEL);
  m_vipLevel = numberOn("bg_vip_img", DIGITS_VIP);
  for (ImageNumber* const number : {m_level.get(), m_vipLevel.get()}) number->setPosition(12, 6);
  m_fightPower = numberOn("text_fight_power_img", DIGITS_FIGHT_POWER);
  // Replaces the centred anchor from numberOn(), so that a growing number extends to the right
  // instead of to both sides.
  m_fightPower->setAnchor({0, 0});
  m_fightPower->setPosition(m_fightPower->parent()->size().width / 2 + 10, 0);
}

// The layout is drawn for the smallest screen: on larger ones each part keeps to its own edges.
void CityScreenView::placeIntoCorners() {
  const Size screen = view().visibleSize();
  // What the screen has beyond the layout. A share of 0 keeps a part at the left or lower edge, 1
  // takes it to the right or upper one. With 100 to spare in width and 40 in height, {1, 0} moves
  // a part 100 to the right, and {0, 0.5f} moves it 20 up.
  const Point spare{screen.width - size().width, screen.height - size().height};
  const struct {
    Node* part;
    Point share;
  } parts[] = {
      {&*m_head, {0, 1}},   {m_headEntries, {0, 1}}, {m_topEntries, {1, 1}},
      {m_trace, {0, 0.5f}}, {&*m_notice, {0, 0.5f}}, {m_bottomEntries, {1, 0}},
      {&*m_exp, {1, 0}},
  };
  // Adds to the positions from the layout, so this may run just once: a second call would shift
  // the parts again.
  for (const auto& [part, share] : parts)
    part->setPosition(part->position() + Point{spare.x * share.x, spare.y * share.y});
  setPosition(view().visibleOrigin());
  // The money bar is not among the parts, as it reckons its place from the screen. That is
  // converted into this view's coordinates, so the view must have its own position first.
  bringAssetsToBottom();
}

void CityScreenView::onEnter() {
  BaseLayout::onEnter();
  // Takes the bar back in case bringAssetsToTop() left it in a panel layer.
  bringAssetsToBottom();
  the<ManualControl>().startSyncManual();
  if (!the<GuideControl>().isWaitingForPopUps()) guideShown();
}

void CityScreenView::onLeave() {
  the<ManualControl>().endSyncManual();
  // A flight cut short by leaving would otherwise keep isModuleFlying() true.
  m_flyIn.reset();
  BaseLayout::onLeave();
}

// --- The player's data

void CityScreenView::updateUI() {
  updateExp();
  updateFightPower();
  updateGold();
  updateCoin();
  updateManual();
  updateTask();
  updateEntry();
}

void CityScreenView::updateExp() {
  if (!hasPlayer()) return;
  showHeroHead(widget<ui::Image>("head_img"), user().showID);
  m_level->setNum(std::to_string(user().level), 0, "Lv");

  // A level without a row counts as needing 0: with 350 points the text then reads "350/0", and
  // with a row of 1000 it reads "350/1000".
  const auto* const row = the<ExpCfgMaster>().getExpCfgByID(static_cast<uint32_t>(user().level));
  const int64_t needed = row ? row->exp() : 0;

  widget<ui::LoadingBar>("exp_progress").setPercent(barPercent(user().exp, needed));
  widget<ui::Label>("exp_progress_txt")
      .setText(std::to_string(user().exp) + "/" + std::to_string(needed));
  if (!m_trace->plate().isTouchEnabled()) m_trace->updateTask();
}

void CityScreenView::updateFightPower() {
  if (hasPlayer()) m_fightPower->setNum(std::to_string(user().fightPower));
}

void CityScreenView::updateGold() {
  if (!hasPlayer()) return;
  m_moneyBar->updateGold();
  // The VIP level has no update method of its own, so a change of it reaches the screen through
  // updateGold().
  m_vipLevel->setNum(std::to_string(user().VIPLv), 0, "vip");
}

void CityScreenView::updateCoin() {
  if (hasPlayer()) m_moneyBar->updateCoin();
}

void CityScreenView::updateManual() {
  if (hasPlayer()) m_moneyBar->updateManual();
}

void CityScreenView::updateTask() {
  if (hasPlayer()) m_trace->updateTask();
}

// --- Entries

void CityScreenView::updateEntry() {
  if (!hasPlayer()) return;
  m_headEntries->updateEntry();
  m_topEntries->updateEntry();
  m_bottomEntries->updateEntry();
}

// The number goes to each bar without asking whose entry it is: a bar that has no button for it
// does nothing.
void CityScreenView::badgeEntryBtn(unsigned entryID, unsigned number) {
  m_bottomEntries->badgeEntryBtn(entryID, number);
  m_topEntries->badgeEntryBtn(entryID, number);
  m_headEntries->badgeEntryBtn(entryID, number);
  the<CityControl>().getSubEntryPanel().badgeEntryBtn(entryID, number);
}

void CityScreenView::updateNotification() {
  m_notice->setEnabled(
      the<NotificationControl>().getFrontNotification(NotificationControl::BY_NOTICE) != nullptr);
}

void CityScreenView::unfoldEntry() { m_bottomEntries->unfoldEntry(); }

void CityScreenView::moduleOpen(unsigned moduleID) {
  const unsigned entryID = the<EntryControl>().getEntryIDByModuleID(moduleID);
  const auto* const module = the<ModuleOpenCfgMaster>().getModuleOpenCfg(moduleID);
  if (!entryID || !module) return;

  // One presentation at a time: an earlier one is taken off the screen before its Ref is replaced.
  if (m_flyIn) m_flyIn->removeFromParent();
  // The handlers run long after this call has returned, so they carry copies of the two ids.
  m_flyIn = make<ModuleFlyIn>(entryID, module->openwords(),
                              Handler<>{this, [=, this] { startFlight(entryID); }},
                              Handler<>{this, [=, this] { flyArrived(moduleID, entryID); }});
  // Where the presentation cannot be made or shown, the steps of its arrival follow at once, so
  // that the player still gets the entry and its guide.
  if (!m_flyIn || !coverScene(*m_flyIn)) flyArrived(moduleID, entryID);
}

bool CityScreenView::isModuleFlying() const { return m_flyIn && !m_flyIn->hasArrived(); }

// The entry has just opened and may have no button yet, so the bars are updated before one is
// looked for. A button in the top bar is in its final place by then. Otherwise the bottom bar
// names the target, which is its corner button while it is folded.
void CityScreenView::startFlight(unsigned entryID) {
  updateEntry();
  const ui::Button* const atTop = m_topEntries->getEntryBtn(entryID);
  m_flyIn->flyTo(atTop ? atTop->worldRect().middle() : m_bottomEntries->calcEntryPos(entryID));
}

void CityScreenView::flyArrived(unsigned moduleID, unsigned entryID) {
  // Needed here too, because moduleOpen() may come straight to this point without passing
  // startFlight().
  updateEntry();
  // Added before popPanel() is called, so that the guide is already waiting when the next pop-up
  // is chosen.
  the<AutoPopControl>().addPopGuide(GUIDE_TRIGGER_MODULE_OPENED, moduleID);
  the<AutoPopControl>().popPanel();
  // Both ways end in telling the guide that the city's screen is ready. Beside the bar that can
  // happen at once; unfolding reports it itself, from onUnfoldEntry(), when the last button has
  // come to rest.
  if (std::ranges::count(kBesideTheBar, entryID))
    guideShown();
  else
    unfoldEntry();
}

// --- The money bar

void CityScreenView::bringAssetsToTop() {
  // With no panel layer running the bar stays where it is, and its amounts are refreshed all the
  // same.
  if (UIBoxLayer* const panels = UIBoxLayer::running()) m_moneyBar->moveTo(*panels);
  updateCoin();
  updateGold();
  updateManual();
}

void CityScreenView::bringAssetsToBottom() { m_moneyBar->moveTo(*this); }

// --- The guide

void CityScreenView::makeWayForGuide(const std::string& name) {
  if (name == kTaskNode) return m_trace->setGlowing(false);
  // A name that is no entry's gives 0, for which the bar has no button, so nothing unfolds. A bar
  // that is already open is left alone too: unfolding it again would set its buttons moving, and
  // getGuideNodeByName() returns null for a moving button.
  const bool isInBar = m_bottomEntries->getEntryBtn(entryOfGuideNode(name));
  if (isInBar && !m_bottomEntries->isEntryUnfold()) unfoldEntry();
}

Node* CityScreenView::getGuideNodeByName(const std::string& name) {
  if (name == kTaskNode) return ifTappable(&m_trace->plate());
  const unsigned entryID = entryOfGuideNode(name);
  // Asks the bottom bar, then the top one. The head bar is left out, as none of the names in
  // kGuideNodes belongs to it.
  ui::Button* const atBottom = m_bottomEntries->getEntryBtn(entryID);
  if (!atBottom) return ifTappable(m_topEntries->getEntryBtn(entryID));
  // On its way it passes others, which would take the tap.
  return atBottom->actionCount() > 0 ? nullptr : ifTappable(atBottom);
}
