/*
 * Cancelling closes the panel; confirming asks the server to let the player leave and shows the
 * loading sign.
 */
#include "Classes/game/bosswar/CBossWarQuitPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/bosswar/CBossWarControl.h"

void CBossWarQuitPanel::initUI() {
  whenTapped("cancel_btn", &CBossWarQuitPanel::close);
  whenTapped("sure_btn", [] {
    the<CBossWarControl>().getProxy().sendAttendOrLeaveRqst(false);
    showLoading();
  });
}
