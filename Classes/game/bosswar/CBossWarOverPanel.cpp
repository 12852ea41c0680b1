#include "Classes/game/bosswar/CBossWarOverPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/bosswar/CBossWarControl.h"

using namespace eng;

namespace {
constexpr float kNameWidth = 480;
}  // namespace

// The war is gone: there is nothing to leave on the server.
void CBossWarOverPanel::initUI() {
  whenTapped({"close_btn", "quit_btn"}, [] { the<CBossWarControl>().leave(); });
}

void CBossWarOverPanel::updateUI(const vmsg::CSBossChallengeStateNotification& end) {
  widget<ui::Widget>("win_img").setEnabled(end.has_additionalmsg1());
  widget<ui::Widget>("fail_img").setEnabled(!end.has_additionalmsg1());
  setFittedText(widget<ui::Label>("name_txt"), end.additionalmsg1(), kNameWidth);
}
