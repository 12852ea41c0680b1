/*
 * Offers two account buttons, each of which starts the channel's login with its own account name.
 */
#include "Classes/game/login/view/KalvineLoginPanel.h"

#include "Classes/platform/ChannelInf.h"
#include "engine/app/View.h"

void KalvineLoginPanel::initUI() {
  auto& background = widget<eng::ui::Image>("bg_img");
  background.setPicture("bg_login.png");
  background.setScale(eng::view().coverScale(background.size()));
  whenTapped("pendal_login_btn", [this] { loginWith("pendx"); });
  whenTapped("lumo_login_btn", [this] { loginWith("lumo"); });
}

void KalvineLoginPanel::loginWith(const char* account) {
  // Has to come before Login(), which takes no argument and so cannot be told the account itself.
  ChannelInf::doRunProtocol(0, "lumotovi_setplat", account);
  showLoading();
  ChannelInf::Login();
}
