#pragma once
// Leads the player from the login screen to the first scene: owns the login's proxy and screens,
// and asks for the first data when a role is in.

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/login/LoginProxy.h"

class ChooseRolePanel;
class ChooseSvrPanel;
class CreateRolePanel;
class KalvineLoginPanel;
class LoginScreenView;
class NoticePanel;

class LoginControl {
public:
  LoginProxy& getProxy() { return m_proxy; }

  // --- Screens, made on the first use
  LoginScreenView& getLoginScreenView();
  ChooseSvrPanel& getChooseSvrPanel();
  ChooseRolePanel& getChooseRolePanel();
  CreateRolePanel& getCreateRolePanel();
  KalvineLoginPanel& getKalvineLoginPanel();
  NoticePanel& getNoticePanel();
  // The login screen and the notice stay.
  void forceCloseLoginPanels();

  // --- The way in
  // The account service has named the real channel: its servers may be others.
  void doAfterSDKInited();
  void onLoginGetData();
  void sendSetSettingParamRqst(const std::string& settings) {
    m_proxy.sendSetSettingParamRqst(settings);
  }

  // The login scene is left: lets go of its screens and pictures. The notice stays.
  void finalize();

private:
  LoginProxy m_proxy;
  OnDemand<LoginScreenView> m_loginScreenView;
  OnDemand<ChooseSvrPanel> m_chooseSvrPanel;
  OnDemand<ChooseRolePanel> m_chooseRolePanel;
  OnDemand<CreateRolePanel> m_createRolePanel;
  OnDemand<KalvineLoginPanel> m_kalvineLoginPanel;
  OnDemand<NoticePanel> m_noticePanel;
};
