/*
 * Brings the game up in a fixed order and then drives it frame by frame. The launch sets the
 * screen and the logs, gives the textures their key, decides whether downloaded files go in front,
 * and only then reads the start tables, since the search path settles which files are found. With
 * good tables the login scene is entered and the loop callback installed; otherwise the director
 * is ended and the launch fails. The callback spreads its network, clock and heartbeat work over
 * the frames by counting calls.
 */
#include "Classes/GameApplication.h"

#include <google/protobuf/stubs/common.h>

#include <cstdlib>
#include <string>

#include "Classes/CVLib/CVLog.h"
#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/CCfgLoader.h"
#include "Classes/CfgMaster/SceneCfgMaster.h"
#include "Classes/basic/net/HeartBeat.h"
#include "Classes/basic/net/QNetMgr.h"
#include "Classes/basic/scene/Multiresolution.h"
#include "Classes/basic/scene/SceneManager.h"
#include "Classes/basic/tool/AudioManager.h"
#include "Classes/basic/tool/CPanelSoundLoader.h"
#include "Classes/basic/tool/GlobalTime.h"
#include "Classes/game/guide/GuideControl.h"
#include "Classes/game/login/EvtLogControl.h"
#include "Classes/game/login/LoginScene.h"
#include "Classes/game/update/UpdateMgrImp.h"
#include "Classes/platform/ChannelInf.h"
#include "engine/app/Director.h"
#include "engine/app/Notifications.h"
#include "engine/app/View.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/graphics/Texture.h"
#include "engine/sound/Sound.h"

using namespace eng;

namespace {

constexpr int kStartedEvent = 10001;

// Counts calls; true on the first one after more than so many.
class Beat {
public:
  // The old count is compared before it grows: a limit of 9 answers false for the counts 0 to 9
  // and true on the 11th call, which sets the count back to 0.
  bool isDue(int limit) {
    if (m_calls++ <= limit) return false;
    m_calls = 0;
    return true;
  }

private:
  int m_calls = 0;
};

// Loads the start tables. Answers the file that makes the game impossible, if there is one.
std::string badStartTable() {
  CCfgLoader loader;
  loader.LoadInitCfg();
  if (!loader.badFile().empty()) return loader.badFile();
  // The tables may load and still lack the login scene's row, and then there is no scene to start
  // with; the scene table is named as the bad one.
  return the<SceneCfgMaster>().getSceneCfgByID(LoginScene::kSceneID) ? "" : "xlscfg/SceneCfg.cfg";
}

}  // namespace

GameApplication::GameApplication() {
  // At the very end of the process: what is static may hold messages until then.
  static const int registered = std::atexit(google::protobuf::ShutdownProtobufLibrary);
  (void)registered;
  ChannelInf::Init();
}

// Scenes ask controllers when they go, and controllers hold nodes and sounds.
GameApplication::~GameApplication() {
  director().reset();
  CVLib::releaseSingletons();
  sound().end();
}

bool GameApplication::launched() {
  Multiresolution::setDesignResolutionSize(1280, 720);
  const Size inner = Multiresolution::getInnerSize();
  const Size window = view().designSize();
  log("inner size w=%f h=%f", inner.width, inner.height);
  log("win size w=%f h=%f scale=%f", window.width, window.height, 1.0);
  director().setAnimationInterval(kFrameInterval);
  director().setShowStatistics(false);

  InitLog();
  the<EvtLogControl>().log(kStartedEvent, 0);
  textures().setKey(VONDU_TEXTURE_KEY);
  CheckResPath();
  the<GuideControl>().init();
  if (!LoadCfg()) return false;

  CPanelSoundLoader().LoadAllPanelSound();
  SceneManager::sharedSceneManager().enterScene(LoginScene::kSceneID);
  director().setLoopCallback(mainLoopCallback);
  // Cleared only after all steps have succeeded; until then toForeground reports a launch and does
  // not ask QNetMgr about the connection.
  m_isLaunching = false;
  return true;
}

void GameApplication::InitLog() {
  log("[trace]GameApplication::InitLog");
  log("[trace]GameApplication::InitLog,writable path %s", files().writablePath().c_str());
  // The number tells apart two singletons of one type. They are initialised differently but share
  // format and filter.
  auto* const console = CVLib::CVSingleton<CVLib::CVLogT<CVLib::CVNullMutex>, 0>::Instance();
  auto* const silent = CVLib::CVSingleton<CVLib::CVLogT<CVLib::CVNullMutex>, 1>::Instance();
  console->Init(true);
  silent->Init(false);
  for (auto* const logger : {console, silent}) {
    logger->SetFormatByStr("time|pid|newline|type|fileline");
    logger->SetFilterByStr("fatal|error|warning|info|trace");
  }
  CV_LOG_INFO("LogFormat=%u LogFilter=%u", console->GetFormat(), console->GetFilter());
}

// Downloaded resources come first while they are newer than the packed ones: an upgraded
// application must not be hidden by older downloads.
void GameApplication::CheckResPath() {
  // Equal versions keep the packed files in front: local 5 against packed 5 adds nothing, 6
  // against 5 adds the download folder. A missing local version counts as 0.
  if (UpdateMgrImp::localVersion().value_or(0) <= UpdateMgrImp::packedVersion()) return;
  const std::string path = files().writablePath() + "/data/Resources/";
  files().addSearchPathInFront(path);
  log("[trace]GameApplication::CheckResPath,%s", path.c_str());
}

bool GameApplication::LoadCfg() {
  std::string badFile = badStartTable();
  // The bad table may be a downloaded one, so the downloads are dropped and the tables read once
  // more. When dropDownloads answers false there is no second try.
  if (!badFile.empty() && UpdateMgrImp().dropDownloads()) badFile = badStartTable();
  if (badFile.empty()) return true;
  log("[engine]the table %s is missing or damaged", badFile.c_str());
  log("[error]GameApplication::LoadCfg,fail to init config");
  director().end();
  ENG_ASSERT(false, "fail to init config!");
  return false;
}

void GameApplication::mainLoopCallback() {
  // Static, so that the counts last from one frame to the next; each duty has its own.
  static Beat receive, day, heart;
  QNetMgr& net = the<QNetMgr>();
  // A limit of 9 comes true on each 11th frame, about four times a second at 45 frames; 39 comes
  // true on each 41st.
  if (receive.isDue(9)) net.DoRecv();
  if (day.isDue(39)) GlobalTime::updateTime();
  // The limit is a minute's worth of frames, about 2700 at 1/45 second each. The connection is
  // tested first, so frames without one are not counted and the count stands still meanwhile.
  if (net.IsConnect() && heart.isDue(static_cast<int>(60.0 / director().animationInterval())))
    the<HeartBeat>().startHeart();
  SceneManager::sharedSceneManager().prepareNextSceneRes();
}

void GameApplication::toBackground() {
  notifications().post(BACKGROUND_EVENT);
  director().stopAnimation();
  AudioManager::pauseBackgroundMusic();
  AudioManager::pauseAllEffects();
  log("[trace]GameApplication::toBackground");
}

void GameApplication::toForeground() {
  log("[trace]GameApplication::toForeground");
  director().startAnimation();
  AudioManager::resumeBackgroundMusic();
  AudioManager::resumeAllEffects();
  if (m_isLaunching)
    log("[trace]GameApplication::toForeground,still launching");
  else
    CV_LOG_INFO("GameApplication::toForeground,connected=%d", the<QNetMgr>().IsConnect());
}
