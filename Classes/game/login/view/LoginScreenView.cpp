/*
 * Leads the player from the account login to the game server. onEntered() locks the login button
 * and starts the account login or opens the choice of account; updateUI() shows the current server
 * and unlocks the button. When onLoginInfoDone() receives the login info, it stores it and has
 * connect() open the connection, after which two timers load the heroes and send the login
 * request. The steps share their data through LoginObj and UserObj, not through parameters, so
 * both must be filled in before connect() runs.
 */
#include "Classes/game/login/view/LoginScreenView.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/PlayerInitCfgMaster.h"
#include "Classes/basic/net/QNetMgr.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tool/Blocking.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/basic/widget/Effects.h"
#include "Classes/basic/widget/Needs.h"
#include "Classes/game/login/EvtLogControl.h"
#include "Classes/game/login/GameInf.h"
#include "Classes/game/login/LoginControl.h"
#include "Classes/game/login/LoginObj.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/login/view/ChooseSvrPanel.h"
#include "Classes/game/login/view/KalvineLoginPanel.h"
#include "Classes/game/login/view/NoticePanel.h"
#include "Classes/game/role/CMainHero.h"
#include "Classes/platform/ChannelInf.h"
#include "Classes/platform/ChannelInfoCallback.h"
#include "Classes/socket/wire/Seal.h"
#include "engine/app/View.h"
#include "engine/armature/Armature.h"

using namespace eng;

namespace {

constexpr float kServerNameWidth = 380;
constexpr int kVersionNoun = 46;
constexpr char kVersion[] = "1.1";

constexpr const char* kEffects[] = {"ut00061", "ut00057"};
constexpr char kBackground[] = "ui_bg/bg_login.plist";

// Event numbers for EvtLogControl: the first is logged just before the account login starts, the
// second just before the login request is sent.
enum Milestone { ACCOUNT_LOGIN = 10012, GAME_LOGIN = 10019 };

}  // namespace

// Gives back what initUI() loaded, the two effects and the background's sheet; a change to either
// list of resources has to keep both places in step.
LoginScreenView::~LoginScreenView() {
  for (const char* effect : kEffects) unloadEffect(effect);
  CToolUtils::removePlistTexFile(kBackground);
}

void LoginScreenView::initUI() {
  // The design stands in the middle; on other screens the background shows more around it.
  setPosition(view().visibleMiddle() - Point{size().width / 2, size().height / 2});
  CToolUtils::loadSpriteFrameRGBA4444(kBackground);
  auto& background = widget<ui::Image>("bg_img");
  background.setPicture("bg_login.png");
  // Measured after the picture is set, since a new picture can change the size.
  background.setScale(view().coverScale(background.size()));

  log("[trace]LoginScreenView::initUI,channel name [%s]", ChannelInf::GetChannelName().c_str());
  if (ChannelInfoCallback::isPlatformEdition())
    widget<ui::Image>("game_logo_img").setPicture("ui_bg/logo_velmar.png");
  widget<ui::Label>("ver_txt").setText(NounStr(kVersionNoun) + kVersion);

  for (const char* effect : kEffects) armatures().load(CToolUtils::effectFile(effect));
  // Kept so that setLoginEnabled() can show and hide the glow together with the button.
  m_glow = &playForever(*m_login, "ut00057", {}, 0);

  // Accounts are the account service's matter.
  for (const char* name : {"open_id_input_txt", "bg_open_id_img", "open_id_txt"})
    widget<ui::Widget>(name).setEnabled(false);
  widget<ui::Widget>("setting_btn").setEnabled(false);  // there is nothing to set before the login

  // Refers to the shared object and not to a local one, so the lambdas below can go on using it
  // after initUI() has returned.
  LoginControl& control = the<LoginControl>();
  whenTapped("notice_btn", [&control] { control.getNoticePanel().open(); });
  whenTapped("svr_list_btn", [&control] { control.getChooseSvrPanel().open(); });
  whenTapped(*m_login, &LoginScreenView::doLoginIn);
}

void LoginScreenView::onEntered() {
  BaseLayout::onEntered();
  // Locked until updateUI() runs, the only place that unlocks it.
  setLoginEnabled(false);
  log("[trace]LoginScreenView::onEnter, IsNeedAutoLoginSDK %d, isExitLumoSDK %d",
      m_bIsNeedAutoLoginSDK, ChannelInfoCallback::isExitLumoTovi());

  LoginControl& control = the<LoginControl>();
  if (m_bIsNeedAutoLoginSDK) {
    // The flag is static, so a login screen built later in the same process takes the other
    // branch.
    m_bIsNeedAutoLoginSDK = false;
    if (ChannelInfoCallback::isPlatformEdition()) {
      control.getKalvineLoginPanel().open();
      BasePanel::showLoading();
    }
    startAccountLogin();
  } else if (ChannelInfoCallback::isExitLumoTovi()) {
    control.getKalvineLoginPanel().open();
    // Works once: if the flag stayed set, the choice of account would open again the next time the
    // screen is entered.
    ChannelInfoCallback::resetIsExitLumoTovi();
  }
  control.getNoticePanel().open();
  const std::string farewell = the<LoginObj>().takeFarewell();
  if (!farewell.empty()) the<CommonDialog>().show(farewell);
}

void LoginScreenView::startAccountLogin() {
  log("[trace]LoginScreenView::delayGoSdk");
  the<EvtLogControl>().log(ACCOUNT_LOGIN, 0);
  ChannelInf::Login();
}

void LoginScreenView::updateUI() {
  setFittedText(*m_server, the<LoginObj>().getCurSvrInfo().name, kServerNameWidth);
  setLoginEnabled(true);
  const DirSvrInfo& directory = the<LoginObj>().getDirSvrInfo();
  // Runs at each update, so during a stop the message also appears after another server is picked.
  if (directory.isStop) the<CommonDialog>().show(directory.notification);
}

void LoginScreenView::setLoginEnabled(bool on) {
  setUsable(*m_login, on);
  // A glow on a locked button would invite taps that do nothing.
  m_glow->setVisible(on);
}

void LoginScreenView::closeLoading() { BasePanel::closeLoading(); }

void LoginScreenView::doLoginIn() { ChannelInfoCallback::doGameLogin(); }

void LoginScreenView::onLoginInfoDone(const std::string& loginInfo) {
  // Stored first, because scheduleLoginAfterConnected() reads it from UserObj more than a second
  // later.
  the<UserObj>().info.loginInfo = loginInfo;
  log("[trace]LoginScreenView::onLoginInfoDone,login info is stored");
  BasePanel::showLoading({&the<GameInf>(), &GameInf::showHttpFail});
  // connect() checks the result right after dialling and may hold up the thread, so the loading
  // sign is put up before it.
  doBlocking({this, &LoginScreenView::connect});
}

void LoginScreenView::connect() {
  the<QNetMgr>().InitNetConnection(the<LoginObj>().getCurSvrInfo().ip, kGamePort);
  if (!the<QNetMgr>().IsConnect()) {
    // No login answer can come now to take the loading sign away, so it is closed here before the
    // failure is shown.
    closeLoading();
    return the<GameInf>().showHttpFail();
  }
  // Due after the timer below although it is set first: loading starts at 0.2 seconds, the request
  // follows at 1 second.
  scheduleOnce(1, {this, &LoginScreenView::scheduleLoginAfterConnected});
  scheduleOnce(0.2f, {this, &LoginScreenView::scheduleLoadRoleRes});
}

void LoginScreenView::scheduleLoginAfterConnected() {
  the<EvtLogControl>().log(GAME_LOGIN, 0);
  the<LoginControl>().getProxy().sendLoginRqst(the<UserObj>().info.loginInfo);
  // The server joins the recent ones once the request is sent, without waiting for the answer.
  the<LoginObj>().updateRecentLoginSvrInfo();
}

// While the server thinks the heroes to choose from are loaded.
void LoginScreenView::scheduleLoadRoleRes() {
  frames().addSheet("guns/guns.plist");
  // The same showid and weapon that ShowRole::init() asks for, so the heroes on the track find
  // their bodies loaded.
  for (const auto& row : the<CPlayerInitCfgMaster>().rows())
    CMainHero::loadBody(row.showid(), CMainHero::kFirstWeapon);
  // Comes last so that the textures of the bodies loaded above are included.
  textures().unpackAll();
}
