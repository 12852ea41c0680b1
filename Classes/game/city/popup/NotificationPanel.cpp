/*
 * Shows the front notice that NotificationControl has for BY_NOTICE and keeps a copy of it in
 * m_shown. Closing the panel locks that notice, while follow removes it and leads to its entry.
 */
#include "Classes/game/city/popup/NotificationPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/city/EntryControl.h"

void NotificationPanel::onOpen() {
  const auto* const front =
      the<NotificationControl>().getFrontNotification(NotificationControl::BY_NOTICE);
  if (!front) return;
  m_shown = *front;
  widget<eng::ui::Image>("entry_img").setPicture(the<EntryControl>().getEntryIcon(front->entryID));
  widget<eng::ui::Label>("notification_txt").setText(front->words);
}

void NotificationPanel::onClose() {
  if (const auto shown = std::exchange(m_shown, {}))
    the<NotificationControl>().lockNotification(shown->entryID, shown->tag);
}

// A notice without an entry is about the battle portal.
void NotificationPanel::follow() {
  // Emptied before close, so that onClose finds no notice and doesn't lock the one that is about
  // to be removed.
  const auto shown = std::exchange(m_shown, {});
  close();
  if (!shown) return;
  the<NotificationControl>().removeNotification(shown->entryID, shown->tag);
  if (shown->entryID == 0) return the<CityControl>().moveToBattlePortal();
  the<EntryControl>().enter(shown->entryID);
}
