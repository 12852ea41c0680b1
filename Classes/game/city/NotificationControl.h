#pragma once
// Tells the player what waits behind an entry. NotificationCfg says how for each entry and tag: by
// a mark on the entry's button and on its group, or by the city's notice button.
//
//   the<NotificationControl>().pushNotification(ENTRY_MAIL, 1, unread);  // 0 takes it back

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/city/EntryID.h"

class NotificationPanel;

class NotificationControl {
public:
  enum RemindWay : unsigned { BY_MARK = 1, BY_NOTICE = 2 };
  struct Notification {
    unsigned entryID = 0;
    unsigned tag = 0;
    unsigned remindWay = 0;  // bits
    unsigned badgeNum = 0;
    std::string words;
  };

  NotificationControl();
  ~NotificationControl();

  // Nothing while the entry is closed.
  void pushNotification(unsigned entryID, unsigned tag, unsigned number);
  // One with words and a way of its own. It replaces the entry's last one of that tag.
  void pushNotification(const Notification& pushed);
  void removeNotification(unsigned entryID, unsigned tag);
  // Removes it, and keeps it from the notice button for a minute.
  void lockNotification(unsigned entryID, unsigned tag);

  // The number of the entry's mark: all that waits there, for a group in all its entries.
  unsigned getBadgeNum(unsigned entryID) const;
  // The oldest one of exactly that way that is not locked; null for none.
  const Notification* getFrontNotification(unsigned way) const;
  // Opens the panel of the notice button.
  void showNotification();
  // Lets go of the panel.
  void finalize() { m_panel.release(); }

  // Each second with the local time.
  void secTimer(int64_t now);

private:
  using Key = std::pair<unsigned, unsigned>;  // entry and tag

  void showChange(unsigned entryID) const;

  std::vector<Notification> m_notifications;  // in the order of their first push
  std::map<Key, int64_t> m_lockedSince;
  int64_t m_now = 0;
  OnDemand<NotificationPanel> m_panel;
};
