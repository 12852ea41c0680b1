/*
 * Keeps one button for each open entry in a map by entry ID and brings it up to date on demand. A
 * bar's updateEntry() passes its list of entries to showOpenEntries(), which adds and removes
 * buttons, and then places what comes back. A tap ends in enter(). Bars differ by overriding
 * makeButton(), mark() and enter(), which the shared code calls.
 */
#include "Classes/game/city/hud/EntryBar.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/EntryGroupCfgMaster.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/basic/widget/Badge.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/city/NotificationControl.h"

using namespace eng;

EntryBar::EntryBar(ui::Layout& host) : m_host(&host) {}

bool EntryBar::init() {
  if (!BaseLayout::init()) return false;
  setTouchEnabled(false);
  initLayoutWithUI(m_host);
  buildUI();
  return true;
}

ui::Button* EntryBar::getEntryBtn(unsigned entryID) const {
  const auto found = m_buttons.find(entryID);
  // Searched with find(), as operator[] would leave an empty Ref in the map for an unknown entry.
  return found == m_buttons.end() ? nullptr : found->second.get();
}

void EntryBar::badgeEntryBtn(unsigned entryID, unsigned number) {
  if (ui::Button* const button = getEntryBtn(entryID)) mark(*button, number != 0);
}

// Closed entries leave no gap: of three entries with the second closed, the result holds two, and
// the third entry's button has index 1. Callers place buttons by that index, so they have to lay
// them out again after each call.
EntryBar::Buttons EntryBar::showOpenEntries(std::span<const unsigned> entries, Node& parent) {
  Buttons shown;
  for (const unsigned entryID : entries) {
    if (the<EntryControl>().isEntryOpen(entryID))
      shown.emplace_back(&addEntryBtn(entryID, parent));
    else
      removeEntryBtn(entryID);
  }
  return shown;
}

ui::Button& EntryBar::addEntryBtn(unsigned entryID, Node& parent) {
  // Creates an empty Ref for a new entry, which is filled through this reference below. A button
  // that exists is returned as it is, with its position and running actions.
  Ref<ui::Button>& button = m_buttons[entryID];
  if (button) return *button;
  button = makeButton(entryID);
  whenTapped(*button, [this, entryID] { enter(entryID); });
  // badgeEntryBtn() passes over entries without a button, so a number that came earlier has to be
  // fetched now.
  mark(*button, the<NotificationControl>().getBadgeNum(entryID) != 0);
  parent.add(button);
  return *button;
}

void EntryBar::removeEntryBtn(unsigned entryID) {
  // The extracted node holds the Ref until the button has left its parent. For an entry that has
  // no button it is empty, and nothing happens.
  if (const auto removed = m_buttons.extract(entryID)) removed.mapped()->removeFromParent();
}

Ref<ui::Button> EntryBar::makeButton(unsigned entryID) {
  return the<EntryControl>().createEntryBtn(entryID);
}

void EntryBar::mark(ui::Button& button, bool on) { CToolUtils::effectEntryIcon(button, on); }

void EntryBar::enter(unsigned entryID) { the<EntryControl>().enter(entryID); }

// --- The head bar

void HeadEntryLayout::updateEntry() {
  constexpr unsigned kEntries[] = {ENTRY_CHAT, ENTRY_MAIL, ENTRY_SETTINGS, ENTRY_SECRET_CHAT};
  constexpr float kGap = 8;
  float right = 0;
  for (ui::Button* const button : showOpenEntries(kEntries, *getRootLayout())) {
    const Size box = button->size();
    // Puts the centre half a width past the gap. Two buttons 60 wide get their centres at 38 and
    // 106, as right is 68 after the first.
    button->setPosition(right + kGap + box.width / 2, size().height - box.height / 2);
    right += kGap + box.width;
  }
}

Ref<ui::Button> HeadEntryLayout::makeButton(unsigned entryID) {
  static const std::map<unsigned, const char*> kPictures{
      {ENTRY_CHAT, "city/btn_chat_up.png"},
      {ENTRY_MAIL, "city/btn_mail_up.png"},
      {ENTRY_SETTINGS, "city/btn_settings_up.png"},
      {ENTRY_SECRET_CHAT, "city/btn_secret_chat_up.png"},
  };
  frames().addSheet("ui_v2/city.plist");
  const Ref<ui::Button> button = make<ui::Button>();
  button->setName("btn_" + std::to_string(entryID));
  // at() throws for an entry without a picture, so an entry added to kEntries needs one in
  // kPictures.
  button->setPictures(kPictures.at(entryID));
  return button;
}

void HeadEntryLayout::mark(ui::Button& button, bool on) { showMark(button, on, {0.3f, 0.3f}); }

void HeadEntryLayout::enter(unsigned entryID) {
  EntryBar::enter(entryID);
  // The button comes back with the next updateEntry() that finds the entry open.
  if (entryID == ENTRY_SECRET_CHAT) removeEntryBtn(entryID);
}

// --- The top bar

void TopEntryLayout::updateEntry() {
  constexpr unsigned kTopGroup = 2;
  constexpr int kPerRow = 7;
  const auto* const group = the<EntryGroupCfgMaster>().getEntryGroupCfg(kTopGroup);
  if (!group) return;
  const std::vector<unsigned> entries(group->entryid().begin(), group->entryid().end());
  int index = 0;
  for (ui::Button* const button : showOpenEntries(entries, *getRootLayout())) {
    // Subtracted below, so columns run to the left and rows downwards: index 9 is column 2 of row
    // 1, which is 216 to the left of the middle and 108 below it.
    const Point cell{static_cast<float>(index % kPerRow), static_cast<float>(index / kPerRow)};
    button->setPosition(localRect().middle() - cell * kButtonDistance);
    ++index;
  }
}
