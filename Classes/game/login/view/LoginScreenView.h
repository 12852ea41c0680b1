#pragma once
// The login screen: the game's name, the server to play on, and the button that begins it.

#include "Classes/basic/panel/BaseLayout.h"
#include "engine/armature/Armature.h"

class LoginScreenView : public BaseLayout {
public:
  LoginScreenView() : BaseLayout("ui_v2/LoginScreenUI.ExportJson") {}
  ~LoginScreenView() override;

  void onEntered() override;

  // The server list has come, or another server was picked.
  void updateUI();
  // The server has answered the login.
  void closeLoading();
  // The account service says who the player is: connects and logs in.
  void onLoginInfoDone(const std::string& loginInfo);

private:
  void initUI() override;
  void setLoginEnabled(bool on);
  void doLoginIn();
  void startAccountLogin();
  void connect();
  void scheduleLoginAfterConnected();
  void scheduleLoadRoleRes();

  // The account service asks by itself once in a process; after a logout the player does.
  static inline bool m_bIsNeedAutoLoginSDK = true;

  Child<eng::ui::Button> m_login{*this, "login_btn"};
  Child<eng::ui::Label> m_server{*this, "svr_info_layout/svr_name_val_txt"};
  eng::Ref<eng::Armature> m_glow;
};
