/*
 * Takes a running game through the loss of its link and back, or out to the login screen, and
 * passes some calls on to the Java side. DoConnectionClose opens the dialog; its button runs
 * onClickToReconnect, which sets two timers and then connects, and the answer to the quick login
 * comes in through doQuickLoginSuccess or doQuickLoginFail. The pending doAfterTimeout timer is
 * the shared state: while it is scheduled, an attempt is under way.
 */
#include "Classes/game/login/GameInf.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/net/Backlog.h"
#include "Classes/basic/net/QNetMgr.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/scene/SceneManager.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tool/Blocking.h"
#include "Classes/basic/tool/Global.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/guide/GuideControl.h"
#include "Classes/game/login/LoginControl.h"
#include "Classes/game/login/LoginObj.h"
#include "Classes/game/login/LoginScene.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/platform/ChannelInf.h"
#include "Classes/platform/ChannelInfoCallback.h"
#include "Classes/platform/JavaHelper.h"
#include "Classes/socket/wire/Seal.h"
#include "engine/app/Clock.h"
#include "engine/app/Director.h"
#include "engine/app/Notifications.h"
#include "engine/app/Scheduler.h"
#include "engine/base/Log.h"
#include "engine/files/Json.h"

using eng::log;
using eng::scheduler;

namespace {

// Both are in seconds and are set at the same click. This one must stay the smaller: otherwise the
// time-out would run before the quick login is sent.
constexpr float kResumeAfter = 2;
constexpr float kGiveUpAfter = 10;

constexpr int kNounGame = 44;

enum Texts { TEXT_LINK_LOST = 1107, TEXT_RECONNECT = 1109, TEXT_RESUMED = 1110 };

// Before the first scene there is nothing to come back to either.
bool isInLoginScene() {
  const BaseScene* const scene = BaseScene::running();
  return !scene || scene->getSceneID() == LoginScene::kSceneID;
}

}  // namespace

int GameInf::GetZoneID() const { return the<LoginObj>().getCurSvrInfo().zoneID; }

std::string GameInf::getDirURL() const {
  // This test decides about the log line alone; the lookup below takes the channel from
  // ChannelInfoCallback either way.
  if (ChannelInf::GetChannelName().empty())
    log("[trace]GameInf::getDirURL get from sdk failed, use local");
  const std::string channel = ChannelInfoCallback::getChannelName();
  const auto file = eng::json::read("dir_url.json");
  if (!file) {
    log("[error]GameInf::getDirURL,json file dir_url.json,parse error no JSON object");
    return "";
  }
  const std::string url =
      eng::json::text(*file, channel.c_str(), eng::json::text(*file, "default"));
  log("[trace]GameInf::getDirURL,in android,channel=[%s],dir=[%s]", channel.c_str(), url.c_str());
  return url;
}

void GameInf::showHttpFail() { the<CommonDialog>().show(TextStr(TEXT_LINK_LOST)); }

void GameInf::DoConnectionClose() {
  if (isInLoginScene()) {
    // What was asked on the way in is asked anew there, unless the first scene loads already.
    if (!SceneManager::sharedSceneManager().isLoading()) the<Backlog>().clear();
    the<LoginControl>().forceCloseLoginPanels();
    log("[warn]GameInf::DoConnectionClose,but now in login scene! just do nothing");
    // Without a wait on display the player is told nothing here, and the loss ends in the log.
    if (!BasePanel::getIsInLoading()) return;
    BasePanel::closeLoading();  // the answer that the player waits for will not come
    return showHttpFail();
  }
  if (the<UserObj>().info.uin == 0) return;  // he has left, and is on his way to the title
  log("[warn]GameInf::DoConnectionClose");
  if (isReconnecting()) return;  // its time-out decides
  the<GuideControl>().endGuide();
  showReconnectTip();
}

bool GameInf::isPlaying() const { return the<UserObj>().info.uin != 0 && !isInLoginScene(); }

void GameInf::remindOfLostLink() {
  if (!isPlaying() || isReconnecting()) return;
  the<Backlog>().hold();
  BasePanel::closeLoading();  // the wait lies over the dialog
  // An open dialog is left as it is, so repeated calls do not show it anew.
  if (!the<CommonDialog>().isOpen()) DoConnectionClose();
}

void GameInf::showReconnectTip() {
  the<CommonDialog>().insist(TextStr(TEXT_LINK_LOST),
                             {TextStr(TEXT_RECONNECT), {this, &GameInf::onClickToReconnect}},
                             {this, &GameInf::onClickClose});
}

// Answered from the scheduler, so no flag has to be kept in step. Whoever cancels doAfterTimeout
// thereby ends the attempt, as doQuickLoginSuccess and onClickClose do.
bool GameInf::isReconnecting() { return scheduler().has({this, &GameInf::doAfterTimeout}); }

void GameInf::onClickToReconnect() {
  eng::director().resume();  // a pause panel has stopped the clock that this runs by
  CommonDialog::showLoading();
  the<Backlog>().hold();
  // Set before connect, because from here on isReconnecting holds: a link that breaks meanwhile,
  // or another reminder, then leaves the attempt alone.
  scheduler().once(kGiveUpAfter, {this, &GameInf::doAfterTimeout});
  scheduler().once(kResumeAfter, {this, &GameInf::doAfterConnect});
  doBlocking({this, &GameInf::connect});
}

// A server that keeps silent has used up the time when this returns.
void GameInf::connect() {
  const int64_t start = eng::clock().milliseconds();
  the<QNetMgr>().InitNetConnection(the<LoginObj>().getCurSvrInfo().ip, kGamePort);
  const auto seconds = static_cast<float>(eng::clock().milliseconds() - start) / 1000;
  // A refusal after 0.2 seconds leaves the decision to the timer, and a link that was made late
  // does not end the attempt here. With no link after 12000 ms, 12.0 is not below 10, and it ends
  // at once.
  if (!the<QNetMgr>().IsConnect() && seconds >= kGiveUpAfter) doAfterTimeout();
}

void GameInf::doAfterConnect() {
  log("[trace]GameInf::doAfterConnect");
  the<LoginControl>().getProxy().sendQuickLoginRqst(false);
}

void GameInf::doAfterTimeout() { giveUp(TextStr(TEXT_LINK_LOST)); }

// An answer that comes too late finds the player on the login screen, or in another game already.
void GameInf::doQuickLoginFail(const std::string& reason) {
  if (isReconnecting()) giveUp(reason);
}

// onClickClose does the actual leaving; this adds the reason for it. An empty reason becomes the
// text for a lost link, so that the login screen has something to tell.
void GameInf::giveUp(const std::string& reason) {
  log("[trace]GameInf::doQuickLoginFail");
  CommonDialog::closeLoading();
  onClickClose();
  the<LoginObj>().setFarewell(reason.empty() ? TextStr(TEXT_LINK_LOST) : reason);
}

void GameInf::doQuickLoginSuccess(bool serverRemembers) {
  // After a time-out or a closed dialog the player is out already; a late success must not open
  // dialogs or repeat requests there.
  if (!isReconnecting()) return;
  scheduler().cancel({this, &GameInf::doAfterTimeout});
  log("[trace]GameInf::doQuickLoginSuccess");
  CommonDialog::closeLoading();
  the<CommonDialog>().show(TextStr(TEXT_RESUMED));
  the<Backlog>().repeat(serverRemembers);
  // Behind the late answers, which tell what was true when the link broke.
  the<CityControl>().joinOthersAgain();
  eng::notifications().post(RECONNECTED_EVENT);
}

void GameInf::onClickClose() {
  log("[warn]GameInf::onClickClose");
  // The timers go first: left pending, they could send a quick login or give up a second time
  // after the player has left. They are found by object and method, so the pairs must match those
  // in onClickToReconnect.
  scheduler().cancel({this, &GameInf::connect});
  scheduler().cancel({this, &GameInf::doAfterConnect});
  scheduler().cancel({this, &GameInf::doAfterTimeout});
  the<GuideControl>().endGuide();
  the<LoginControl>().forceCloseLoginPanels();
  the<QNetMgr>().CloseNetConnection();
  the<Backlog>().clear();
  the<Global>().resetDataOnReconnect();
  SceneManager::sharedSceneManager().enterSceneAnew(LoginScene::kSceneID);
}

std::string GameInf::getUmengDeviceToken() const {
  log("[trace]GameInf::getUmengDeviceToken");
  // The signature reads: no arguments, a String back. When the call yields no value the result is
  // empty, and sendUmengDeviceTokenRqst then sends nothing.
  return callJavaHelper("GameInf::getUmengDeviceToken", "getUmengDeviceToken",
                        "()Ljava/lang/String;")
      .value_or("");
}

void GameInf::doSDKExit(int code) const {
  log("[trace]GameInf::doSDKExit,ret %d", code);
  callJavaHelper("GameInf::doSDKExit", "doSDKExit", "(I)V", {code});
}

void GameInf::doSDKLogout() const {
  log("[trace]GameInf::doSDKLogout");
  ChannelInf::Logout();
}

void GameInf::doRestartGame() const {
  log("[trace]GameInf::doRestartGame");
  if (!eng::java().hasVm()) return eng::director().restart();
  callJavaHelper("GameInf::doRestartGame", "restartGame", "()V");
}

void GameInf::sendSysNotify(const std::string& first, const std::string& second, int number) const {
  // The signature must agree with the argument list: three Strings, an int, and void as the
  // result.
  callJavaHelper("GameInf::sendSysNotify", "doSysNotify",
                 "(Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;I)V",
                 {NounStr(kNounGame), first, second, number});
}
