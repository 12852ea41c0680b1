/*
 * Takes the player through the update to the title. Once entered, the screen asks a service for
 * the address of the packages; with one it starts the updater and polls its status until the end,
 * without one it goes straight on. Both ways load the configuration before leave() hands over to
 * the login scene, but an update that needs a restart stays here and keeps offering it. The
 * updater works on a thread of its own, while a timer reads and shows its status here.
 */
#include "Classes/game/update/UpdateResScreen.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/CCfgLoader.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/scene/LoadingWord.h"
#include "Classes/basic/scene/SceneManager.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tool/Blocking.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/game/login/EvtLogControl.h"
#include "Classes/game/login/GameInf.h"
#include "Classes/game/login/HttpProxy.h"
#include "Classes/game/login/LoginScene.h"
#include "Classes/socket/ThisMachine.h"
#include "engine/app/View.h"
#include "engine/armature/ArmatureData.h"
#include "engine/files/Files.h"
#include "engine/graphics/Frames.h"
#include "engine/sound/Sound.h"

using namespace eng;

namespace {

constexpr float kSecondFrame = 0.03f;
constexpr float kPollSeconds = 0.2f;
constexpr float kTipBelowBar = 15;

constexpr int kCheckNoun = 1014;
constexpr int kDownloadNoun = 1015;
constexpr int kRestartNoun = 1017;
constexpr int kDoneNoun = 1018;
constexpr int kExtractNoun = 1019;
constexpr int kRestartText = 113;

enum Milestone { RESTART = 10009, RELOAD_STARTS = 10010, RELOAD_DONE = 10011 };

// To be called after the search path has changed, as the files are looked up by it again.
void readMediaAnew() {
  armatures().reloadAll();
  frames().reloadAll();  // with the sheets that the armatures have now
  sound().unloadAll();
}

}  // namespace

void UpdateResScreen::initUI() {
  // A layout of 960 by 640 in a view around 568, 320 goes to 88, 0.
  setPosition(view().visibleMiddle() - Point{size().width / 2, size().height / 2});
  CToolUtils::loadSpriteFrameRGBA4444("ui_bg/loading_ui_bg.plist");
  auto& background = widget<ui::Image>("bg_img");
  background.setPicture("ui_bg/loading_ui_bg.png");
  background.setScale(view().coverScale(background.size()));

  // Kept before showProgress(false) moves the words; they return to this place with the bar.
  m_tipPosition = m_tip->position();
  LoadingWord::addTo(*getRootLayout(), {0, 0.5f}, {10, -30});
  showProgress(false);
}

void UpdateResScreen::showProgress(bool on) {
  for (ui::Widget* each :
       {static_cast<ui::Widget*>(&*m_barBackground), static_cast<ui::Widget*>(&*m_bar),
        static_cast<ui::Widget*>(&*m_percent), static_cast<ui::Widget*>(&*m_icon)})
    each->setVisible(on);
  // Without the bar the words move up or down to where it would be: with its background at y 100
  // they stand at 85.
  m_tip->setPosition(on ? m_tipPosition
                        : Point{m_tipPosition.x, m_barBackground->position().y - kTipBelowBar});
}

void UpdateResScreen::setPercentage(float percentage) {
  // Cut off, not rounded: 41.9 shows as 41%.
  const int whole = static_cast<int>(percentage);
  m_bar->setPercent(whole);
  m_percent->setText(std::to_string(whole) + "%");
  // The first value other than 0 brings the bar out, and later values leave it there.
  if (percentage != 0 && !m_barBackground->isVisible()) showProgress(true);
}

void UpdateResScreen::setNoticeWords(const std::string& text) { m_tip->setText(text); }

void UpdateResScreen::onEntered() {
  BaseLayout::onEntered();
  setNoticeWords(NounStr(kCheckNoun) + "...");
  // One on this machine answers at once: then the title is the first thing that the player sees.
  if (isOnThisMachine(the<GameInf>().getDirURL()))
    scheduleOnce(kSecondFrame, {this, &UpdateResScreen::queryDirConfig});
  else
    doBlocking({this, &UpdateResScreen::queryDirConfig});
}

// --- Where the packages are

void UpdateResScreen::queryDirConfig() {
  const std::string address = the<GameInf>().getDirURL() + "/cdnurl";
  log("[trace]UpdateResScreen::queryDirConfig,query dir config, %s", address.c_str());
  std::string reply;
  const int code = the<HttpProxy>().HttpGet(address, reply);
  log("[trace]UpdateResScreen::onQueryDirConfigRsp,rsp code [%d], rsp [%s]", code, reply.c_str());
  if (HttpProxy::bIsDoCurlOK(code) && !reply.empty()) return doDirConfigDone(reply);

  if (HttpProxy::bIsDoCurlOK(code))
    log("[trace]UpdateResScreen::onQueryDirConfigRsp, dir config is empty,no need update");
  else
    log("[error]UpdateResScreen::onQueryDirConfigRsp,rsp code %d", code);
  reloadAllCfg();
  leave();
}

void UpdateResScreen::doDirConfigDone(const std::string& address) {
  log("[trace]UpdateResScreen::onQueryDirConfigRsp, dir config is [%s]", address.c_str());
  log("UpdateResScreen,WritablePath=%s", files().writablePath().c_str());
  // Has to come before startUpdate(), because the thread reads the address without a lock.
  m_updater.setResUrl(address);
  m_updater.updateSearchPath();
  const int failure = m_updater.startUpdate();
  // Without a thread there is no status to poll, so a made-up final one takes the usual way out.
  // Its error is the system's number, not one of the update's codes.
  if (failure != 0) return finish({.state = UPDATE_DONE, .errorCode = failure});
  schedule(kPollSeconds, {this, &UpdateResScreen::checkUpdate});
}

// --- The update runs

void UpdateResScreen::checkUpdate() {
  // One copy serves the whole call, so state and percentage are of the same moment.
  const UpdateStatus status = m_updater.GetStatus();
  switch (status.state) {
    case CHECK_VERSION:
      log("[trace]UpdateResScreen::checkUpdate, CHECK_VERSION.");
      return setNoticeWords(NounStr(kCheckNoun) + "...");
    case DOWNLOAD_RESOURCE:
      log("[trace]UpdateResScreen::checkUpdate, DOWNLOAD_RESOURCE. progress %d", status.percent);
      setPercentage(static_cast<float>(status.percent));
      return setNoticeWords(NounStr(kDownloadNoun) + "...");
    case EXTRACT_RESOURCE:
      log("[trace]UpdateResScreen::checkUpdate, EXTRACT_RESOURCE.");
      setPercentage(static_cast<float>(status.percent));
      return setNoticeWords(NounStr(kExtractNoun) + "...");
    default:
      finish(status);
  }
}

void UpdateResScreen::finish(const UpdateStatus& status) {
  if (status.errorCode != UPDATE_OK)
    log("[warn]UpdateResScreen::checkUpdate, update done. error ret [%d], file [%s]",
        status.errorCode, status.fileName.c_str());
  log("[trace]UpdateResScreen::checkUpdate, update done. need restart ? %d", status.needRestart);
  setNoticeWords(NounStr(kDoneNoun));
  setPercentage(100);
  // Counts the packages found, not those installed: when the second of three fails, the first is
  // on the disk all the same and its media have to be read.
  const bool isNew = status.pkgCount > 0;
  if (!isNew) log("[trace]UpdateResScreen::checkUpdate, nothing to update.");

  // Otherwise the timer would meet the final state again and finish a second time.
  unschedule({this, &UpdateResScreen::checkUpdate});
  // The order matters: first the search path, then the cached paths, and only then are media and
  // configuration read from where they lie now.
  m_updater.updateSearchPath();
  files().clearPathCache();
  // Nothing is reloaded and the screen isn't left. The timer comes back every second, and isOpen()
  // in offerRestart() keeps it from showing a second dialog.
  if (status.needRestart) {
    offerRestart();
    return schedule(1, {this, &UpdateResScreen::offerRestart});
  }
  if (isNew) readMediaAnew();
  reloadAllCfg();
  leave();
}

// Again when the player has closed the dialog: the old code must not run on with new resources.
void UpdateResScreen::offerRestart() {
  CommonDialog& dialog = the<CommonDialog>();
  if (dialog.isOpen()) return;
  dialog.show(TextStr(kRestartText), {this, &UpdateResScreen::onClickDialogRestartBtn},
              NounStr(kRestartNoun));
}

void UpdateResScreen::onClickDialogRestartBtn() {
  log("[trace]now restart game");
  the<EvtLogControl>().log(RESTART, 0);
  the<GameInf>().doRestartGame();
}

// --- The end

void UpdateResScreen::reloadAllCfg() {
  log("[trace]UpdateResScreen::checkUpdate,relaod all cfg.");
  the<EvtLogControl>().log(RELOAD_STARTS, 0);
  int result = CCfgLoader().LoadAllCfg();
  // A second try is worth it only if the files have changed: dropDownloads() answers true when it
  // has removed downloads, so that the packed files are read now. Without downloads the first
  // failure stands.
  if (result != 0 && m_updater.dropDownloads()) {
    readMediaAnew();
    result = CCfgLoader().LoadAllCfg();
  }
  if (result != 0) {
    log("[error]UpdateResScreen::checkUpdate,fail to init config!");
    ENG_ASSERT(false, "UpdateResScreen fail to init all config!");
    return;
  }
  log("[trace]UpdateResScreen::checkUpdate,load all cfg done.");
  the<EvtLogControl>().log(RELOAD_DONE, result);
}

void UpdateResScreen::leave() {
  // Inside the login scene the screen reports back and that scene goes on; anywhere else it opens
  // the login scene itself.
  if (auto* const scene = dynamic_cast<LoginScene*>(parent())) return scene->doUpdateResDone();
  log("[trace]now enter game");
  removeFromParent();
  SceneManager::sharedSceneManager().enterScene(LoginScene::kSceneID);
}
