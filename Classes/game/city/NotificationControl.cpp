/*
 * Keeps the list of what waits behind the entries, one item for each pair of entry and tag, and
 * passes every change on to the city's screen. A push adds an item, replaces it or, when it says
 * nothing, takes it back. Marks are not stored but summed from the list when asked for. Time comes
 * in through secTimer() alone.
 */
#include "Classes/game/city/NotificationControl.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/NotificationCfgMaster.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/city/hud/CityScreenView.h"
#include "Classes/game/city/popup/NotificationPanel.h"

namespace {

constexpr int64_t kLockSeconds = 60;

auto isOf(unsigned entryID, unsigned tag) {
  return [=](const NotificationControl::Notification& each) {
    return each.entryID == entryID && each.tag == tag;
  };
}

// A mark needs a number, and a notice its words.
bool saysNothing(const NotificationControl::Notification& notification) {
  using Control = NotificationControl;
  // An item that uses both ways needs both number and words: with one of them missing the whole
  // item counts as empty.
  return ((notification.remindWay & Control::BY_MARK) && notification.badgeNum == 0) ||
         ((notification.remindWay & Control::BY_NOTICE) && notification.words.empty());
}

}  // namespace

NotificationControl::NotificationControl() = default;
NotificationControl::~NotificationControl() = default;

// An entry may have closed since it was marked: taking back always works.
void NotificationControl::pushNotification(unsigned entryID, unsigned tag, unsigned number) {
  if (number == 0) return removeNotification(entryID, tag);
  if (!the<EntryControl>().isEntryOpen(entryID)) return;
  const auto* const row = the<NotificationCfgMaster>().getNotificationCfg(entryID, tag);
  if (row) pushNotification({entryID, tag, row->remindway(), number, row->words()});
}

void NotificationControl::pushNotification(const Notification& pushed) {
  if (saysNothing(pushed)) return removeNotification(pushed.entryID, pushed.tag);
  // A known item is overwritten where it stands, so it keeps its age for getFrontNotification().
  const auto known = std::ranges::find_if(m_notifications, isOf(pushed.entryID, pushed.tag));
  if (known == m_notifications.end())
    m_notifications.push_back(pushed);
  else
    *known = pushed;
  showChange(pushed.entryID);
}

void NotificationControl::removeNotification(unsigned entryID, unsigned tag) {
  if (std::erase_if(m_notifications, isOf(entryID, tag)) > 0) showChange(entryID);
}

void NotificationControl::lockNotification(unsigned entryID, unsigned tag) {
  // An earlier lock stays as it is: locking again does not lengthen it. What is pushed meanwhile
  // still enters the list and its marks.
  m_lockedSince.try_emplace({entryID, tag}, m_now);
  removeNotification(entryID, tag);
}

unsigned NotificationControl::getBadgeNum(unsigned entryID) const {
  unsigned sum = 0;
  for (const Notification& each : m_notifications) {
    // Friends (1281) and guild (1282) both give group 5, so marks of 2 and 3 there make 5 on the
    // social group.
    const bool isThere = each.entryID == entryID || groupOfEntry(each.entryID) == entryID;
    if (isThere && (each.remindWay & BY_MARK)) sum += each.badgeNum;
  }
  return sum;
}

const NotificationControl::Notification* NotificationControl::getFrontNotification(
    unsigned way) const {
  const auto front = std::ranges::find_if(m_notifications, [&](const Notification& each) {
    return each.remindWay == way && !m_lockedSince.contains({each.entryID, each.tag});
  });
  // Points into the list: the next push or removal may leave it dangling.
  return front == m_notifications.end() ? nullptr : &*front;
}

void NotificationControl::showNotification() { m_panel.get().open(); }

void NotificationControl::secTimer(int64_t now) {
  m_now = now;
  // A lock set at 100 still holds at 160 and goes at 161.
  std::erase_if(m_lockedSince,
                [now](const auto& lock) { return now - lock.second > kLockSeconds; });
}

// Buttons that are made later ask for their marks themselves.
void NotificationControl::showChange(unsigned entryID) const {
  // Only looks whether there is a screen. Without one the list alone changes.
  CityScreenView* const screen = the<CityControl>().peekCityScreenView();
  if (!screen) return;
  screen->badgeEntryBtn(entryID, getBadgeNum(entryID));
  if (const unsigned group = groupOfEntry(entryID))
    screen->badgeEntryBtn(group, getBadgeNum(group));
  screen->updateNotification();
}
