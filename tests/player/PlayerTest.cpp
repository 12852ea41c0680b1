/*
 * Plays the real game against a server in the same process, by taps, keys and a few direct calls.
 * The constructors set the time, load the tables and make the server, then hook stepServer() into
 * the game's run, so that waiting also moves the server. Waits poll a condition for up to 20
 * seconds of the game, and most throw when it never holds. Answers are recognised by their lines
 * in the game's log, which waitForLine() reads with the cursor m_linesRead. The destructor turns
 * unexpected complaints of the game into test failures.
 */
#include "tests/player/PlayerTest.h"

#include <algorithm>
#include <stdexcept>

#include "Classes/CfgMaster/CCfgLoader.h"
#include "Classes/CfgMaster/StoryCfgMaster.h"
#include "Classes/basic/net/QNetMgr.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/panel/UIBoxLayer.h"
#include "Classes/game/city/AutoPopControl.h"
#include "Classes/game/city/NotificationControl.h"
#include "Classes/game/guide/GuideControl.h"
#include "Classes/game/guide/GuideView.h"
#include "Classes/game/login/HttpProxy.h"
#include "Classes/game/login/LoginControl.h"
#include "Classes/game/login/LoginObj.h"
#include "Classes/game/login/LoginScene.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/plot/PlotControl.h"
#include "Classes/game/task/TaskControl.h"
#include "Classes/platform/local/LocalChannel.h"
#include "Classes/socket/wire/Seal.h"
#include "engine/app/Clock.h"
#include "engine/ui/Pointer.h"
#include "tests/player/Hours.h"
#include "tests/player/SteppedServer.h"

namespace {

constexpr char kName[] = "Max";
// 43200 seconds past a midnight in UTC: 1749643200 / 86400 is 20250.5 days. Day 0 was a Thursday
// and 20250 leaves 6 when divided by 7, which makes it a Wednesday.
constexpr int64_t kWednesdayNoon = 1749643200;
constexpr uint32_t kOpenCityLevel = 20;
constexpr double kPatience = 20;  // seconds of the game

}  // namespace

// This base is listed before Stage, so zone and clock are set before Stage's constructor runs.
Surroundings::Surroundings() : m_resources(SteppedServer::directory()) {
  setenv("TZ", "UTC", 1);
  // Makes the C library take over the new TZ at once.
  tzset();
  eng::clock().set(kWednesdayNoon);
}

PlayerTest::PlayerTest(eng::Size frame) : Stage(frame, m_resources.path()) {
  // The order matters: the server needs loaded tables, the events are opened in those tables, and
  // stepServer() needs m_server, so it is hooked in last.
  CCfgLoader().LoadAllCfg();
  openEventsAllDay();
  m_server = std::make_unique<SteppedServer>();
  game.keepInStep([this] { stepServer(); });
}

PlayerTest::~PlayerTest() {
  // A complaint is forgiven when it contains one of the expected parts anywhere in its line.
  for (const std::string& line : game.complaints()) {
    const auto isIn = [&](const std::string& part) { return line.find(part) != line.npos; };
    if (std::ranges::none_of(m_expected, isIn)) ADD_FAILURE() << "The log says: " << line;
  }
}

// --- The way in

uint32_t PlayerTest::addRole(const std::string& name, const RoleChange& change) {
  return server::addRole(world().store(), name, change);
}

void PlayerTest::enterGame(const RoleChange& change) { enterGameAs(addRole(kName, change)); }

void PlayerTest::enterGameAs(uint32_t uin) {
  // The directory is asked first, because the connection takes its ip from the current server's
  // info.
  the<HttpProxy>().sendGetDirInfoRqst(SteppedServer::directory());
  the<QNetMgr>().InitNetConnection(the<LoginObj>().getCurSvrInfo().ip, kGamePort);
  LoginProxy& login = the<LoginControl>().getProxy();
  login.sendLoginRqst(R"({"channel":"local","uid":")" + world().store().accountOf(uin) +
                      R"(","token":"t1"})");
  waitForReply(vmsg::CMD_PLAYER_QUERY_ROLES);
  // This short way has not loaded what the title shows.
  for (const char* const part : {"denglujiemian", "start/ufo.png"}) expectComplaint(part);
  login.sendRoleLoginRqst(uin);
  // The scene comes from the stored role, so a role that was left elsewhere is awaited there.
  waitForScene(storedRole(uin).player().sceneid());
  settle();
  // The log of the way in is dropped, so timesSent() counts from here.
  game.forget();
}

void PlayerTest::showTitle() {
  SceneManager::sharedSceneManager().enterScene(LoginScene::kSceneID);
  waitForScene(LoginScene::kSceneID);
}

void PlayerTest::logOut(uint32_t next) {
  localChannel().loginInfo =
      R"({"channel":"local","uid":")" + world().store().accountOf(next) + R"("})";
  closePanels();
  openEntry(ENTRY_SETTINGS);
  tapWhenInReach("exit_btn");
  waitForScene(LoginScene::kSceneID);
}

void PlayerTest::closePanels() {
  // The condition itself acts: it presses Escape at each check while a panel is open, so panels
  // that lie over one another can go in turn.
  const auto areClosed = [this] {
    if (UIBoxLayer::isAnyPanelOpen()) game.hit("Escape");
    return !UIBoxLayer::isAnyPanelOpen();
  };
  if (!game.waitFor(areClosed, kPatience)) throw std::runtime_error("a panel does not close");
}

void PlayerTest::logIn() {
  constexpr double kLoginSeconds = 5;
  tapWhenInReach("ok_btn");
  openEventsAllDay();  // the title has read the tables anew
  tapWhenInReach("login_btn");
  // After a lost link the first tap only asks the account service.
  if (!game.waitFor([this] { return game.has("enter_btn"); }, kLoginSeconds))
    tapWhenInReach("login_btn");
  tapWhenInReach("enter_btn");
  // Any city will do, so no scene ID is compared here.
  game.waitFor([] { return BaseScene::running()->isCity(); }, kPatience);
  game.run(1);
  settle();
}

void PlayerTest::tapWhenInReach(std::string_view widget) {
  waitForReach(widget);
  game.tap(widget);
}

// Waits twice. The first result is dropped because the second decides: a widget that got covered
// or went away during the second in between has another 20 seconds to come back.
void PlayerTest::waitForReach(std::string_view name) {
  const auto isInReach = [&] {
    // Looked up anew at each check, since the widget may not exist yet or may have been replaced.
    const eng::ui::Widget* const widget = game.find(name);
    return widget && eng::ui::isInReach(*widget) && !BasePanel::getIsInLoading();
  };
  game.waitFor(isInReach, kPatience);
  game.run(1);  // it may still be on its way in
  if (game.waitFor(isInReach, kPatience)) return;
  game.savePicture("way_given_up.png");
  throw std::runtime_error(std::string(name) + " never comes");
}

void PlayerTest::enterOpenCity(const RoleChange& change) {
  // Before entering, so that nothing queued earlier pops up over the city.
  the<AutoPopControl>().clear();
  enterGame([&](server::Role& role) {
    role.mutable_player()->set_level(kOpenCityLevel);
    // One past the last task: if the greatest ID were 300, the role would stand at 301, with none
    // left to do.
    role.mutable_task()->set_taskid(the<TaskControl>().getMaxTaskID() + 1);
    // Applied last, so a test can override the level and the task.
    if (change) change(role);
  });
}

// Tries three places in turn. For an ID of 7 that is a button btn_7, then the group that holds the
// entry, which is opened by the same method, and last entry_7 on the bar, unfolded first if the
// entry is not there.
void PlayerTest::openEntry(unsigned entryID) {
  const std::string id = std::to_string(entryID);
  if (game.has("btn_" + id)) return game.tap("btn_" + id);
  if (const unsigned group = groupOfEntry(entryID)) {
    openEntry(group);
    return game.tap("sub_entry_panel/entry_" + id);
  }
  if (!game.has("entry_" + id) && game.has("unfold_btn")) game.tap("unfold_btn");
  const eng::ui::Widget* const button = game.find("entry_" + id);
  // A button that is still moving would be tapped where it no longer is.
  if (button) game.waitFor([button] { return button->actionCount() == 0; }, kPatience);
  game.tap("entry_" + id);
}

bool PlayerTest::tapAny(std::initializer_list<std::string> names) {
  for (const std::string& name : names) {
    const eng::ui::Widget* const widget = game.find(name);
    // One that exists but is covered is passed over, and the next name gets its chance.
    if (!widget || !eng::ui::isInReach(*widget)) continue;
    game.tap(*widget);
    return true;
  }
  return false;
}

void PlayerTest::hearStory() {
  if (!game.waitFor([this] { return game.has("dialog_layout"); }, kPatience))
    throw std::runtime_error("no story is told");
  // Read only once the dialog is there, when the story being told is known.
  const auto* const story = the<StoryCfgMaster>().getStoryCfg(the<PlotControl>().getStoryID());
  // One tap for each line, with a second before it: a story of three lines takes three taps.
  for (int lines = story->storydialogs_size(); lines > 0; --lines) {
    game.run(1);
    game.tap("dialog_layout");
  }
  game.run(1);
}

void PlayerTest::acceptNewModule() {
  constexpr int kMostPanels = 10;
  const auto comes = [this] { return game.has("bg_mask") || UIBoxLayer::isAnyPanelOpen(); };
  int panels = 0;
  do {
    // Counts the passes in which something came. Ten are allowed; the eleventh throws, as does a
    // wait in which nothing comes. The count stops an endless row of panels from hanging the test.
    if (!game.waitFor(comes, kPatience) || ++panels > kMostPanels)
      throw std::runtime_error("no module is offered");
    game.run(1);
    if (UIBoxLayer::isAnyPanelOpen()) game.hit("Escape");
  } while (!game.has("bg_mask"));
  game.run(2.5);  // it comes behind the awards
  game.tap("bg_mask");
}

bool PlayerTest::isMarked(unsigned entry) {
  return the<NotificationControl>().getBadgeNum(entry) > 0;
}

std::optional<eng::Rect> PlayerTest::guideHole() {
  // The cast gives null both when there is no such widget and when it is of another type.
  const auto* const guide = dynamic_cast<const GuideView*>(game.find("guide_view"));
  return guide ? guide->hole() : std::nullopt;
}

void PlayerTest::followGuide() {
  const auto findHole = [this] { return BasePanel::getIsInLoading() ? std::nullopt : guideHole(); };
  std::optional<eng::Rect> hole;
  const auto isAtRest = [&] {
    // Compares the hole with that of the check before, so a moving one is not tapped. With none,
    // A, B, B in four checks, only the fourth succeeds. The first never can, as there is nothing
    // to compare with.
    const std::optional<eng::Rect> before = std::exchange(hole, findHole());
    return hole && hole == before;
  };
  if (!game.waitFor(isAtRest, kPatience)) throw std::runtime_error("the guide points nowhere");
  game.tap(hole->middle());
}

void PlayerTest::followWholeGuide() {
  const GuideControl& guide = the<GuideControl>();
  if (!game.waitFor([&] { return guide.isGuideDuring(); }, kPatience))
    throw std::runtime_error("no guide starts");
  constexpr int kMostSteps = 50;
  for (int step = 0; guide.isGuideDuring(); ++step) {
    // Reached only if the guide still runs after 50 steps.
    if (step == kMostSteps) throw std::runtime_error("the guide never ends");
    if (guide.isStoryStep())
      hearStory();
    else
      followGuide();
  }
}

void PlayerTest::forgetNotices() {
  auto& notices = the<NotificationControl>();
  // Each removal must bring another notice to the front, or none, for the loop to end.
  while (const auto* const next = notices.getFrontNotification(NotificationControl::BY_NOTICE))
    notices.removeNotification(next->entryID, next->tag);
}

// --- Waiting

std::string PlayerTest::waitForLine(const std::string& begin, bool isWhole) {
  std::string found;
  const auto isThere = [&] {
    // m_linesRead counts from the start of the log, forgotten lines included. With 100 forgotten
    // and 30 kept, a cursor of 110 reads log()[10] and becomes 111; a cursor of 80 is first raised
    // to 100, since those lines are gone.
    m_linesRead = std::max(m_linesRead, game.forgottenLines());
    while (m_linesRead < game.forgottenLines() + game.log().size()) {
      // Lines passed over on the way are used up like the one found. So answers must be waited for
      // in the order in which they come.
      found = game.log()[m_linesRead++ - game.forgottenLines()];
      if (isWhole ? found == begin : found.starts_with(begin)) return true;
    }
    return false;
  };
  if (!game.waitFor(isThere, kPatience)) throw std::runtime_error("the log never says " + begin);
  game.run(0.5);
  // What follows the beginning: the digits of the code for a refusal, nothing for a whole line.
  return found.substr(begin.size());
}

void PlayerTest::waitForReply(uint32_t command) {
  // The whole line must match, or command 10 would be content with the answer to 101.
  waitForLine("[trace]recv cmd " + std::to_string(command), true);
}

uint32_t PlayerTest::waitForRefusal(uint32_t command) {
  const std::string code = waitForLine("-->Cmd=" + std::to_string(command) + ",ErrorCode=", false);
  return static_cast<uint32_t>(std::stoul(code));
}

void PlayerTest::waitForScene(unsigned sceneID) {
  const auto isThere = [sceneID] {
    const BaseScene* const scene = BaseScene::running();
    // No scene may be running for a moment during a change.
    return scene && scene->getSceneID() == sceneID;
  };
  if (!game.waitFor(isThere, kPatience))
    throw std::runtime_error("no way into scene " + std::to_string(sceneID));
  game.run(1);
}

// Answers keep their order: with this one all earlier ones are in. They may still be waited for.
void PlayerTest::settle() {
  // The cursor jumps to the end, so that an older heartbeat answer does not count as this one. It
  // is put back below.
  const size_t read = std::exchange(m_linesRead, game.forgottenLines() + game.log().size());
  the<LoginControl>().getProxy().sendHeartBeatRqst();
  waitForReply(vmsg::CMD_HEARTBEAT);
  m_linesRead = read;
}

void PlayerTest::advance(int64_t seconds) {
  eng::clock().advance(static_cast<double>(seconds));
  // The server ticks at the new time and its messages arrive before the game runs on; the second
  // settle() gathers the answers to what the game asks during that second.
  settle();
  game.run(1);  // the game looks at its clock once a second
  settle();
}

int PlayerTest::timesSent(uint32_t command) const {
  return static_cast<int>(
      std::ranges::count(game.log(), "[trace]send cmd " + std::to_string(command)));
}

// --- The server's side

server::World& PlayerTest::world() { return m_server->world(); }

server::Role PlayerTest::storedRole(uint32_t uin) { return world().store().load(uin).value(); }
server::Role PlayerTest::storedRole() { return storedRole(the<UserObj>().info.uin); }

void PlayerTest::changeRole(const RoleChange& change) {
  const uint32_t uin = the<UserObj>().info.uin;
  EXPECT_TRUE(world().run([&](server::Turn& turn) { change(turn.roleOf(uin)); }));
  // Without this the test could go on before the game has heard of the change.
  settle();
}

server::Player& PlayerTest::otherPlayer(const std::string& name, const RoleChange& change) {
  return otherPlayer(addRole(name, change));
}

server::Player& PlayerTest::otherPlayer(uint32_t uin) {
  // The list never moves its elements, which the returned reference and the player's own send
  // callback rely on.
  m_others.emplace_back(world()).logIn(uin);
  return m_others.back();
}

// --- Mishaps

void PlayerTest::cutLink() { m_server->cutLinks(); }

void PlayerTest::restartServer() {
  // The server ends first, while the players that it may still send to exist. Their references to
  // its world are of no use afterwards.
  m_server->restart();
  m_others.clear();
}

// One tap must do. Only a story may lie over the dialog, and is told first.
void PlayerTest::reconnect() {
  CommonDialog& dialog = the<CommonDialog>();
  const auto isAsked = [&] { return !the<QNetMgr>().IsConnect() && dialog.isOpen(); };
  if (!game.waitFor(isAsked, kPatience)) throw std::runtime_error("nobody tells of the lost link");
  game.run(0.5);
  constexpr int kLongestStory = 50;
  // Ends at once when no story is there, as tapAny() then returns false.
  for (int line = 0; line < kLongestStory && tapAny({"dialog_layout"}); ++line) game.run(1);
  game.tap("CommonDialog/yes_btn");
  game.run(0.2);
  if (!the<QNetMgr>().IsConnect()) {
    game.savePicture("covered.png");
    throw std::runtime_error("no way to connect again");
  }
  waitForReply(vmsg::CMD_PLAYER_QUICK_LOGIN);
  game.waitFor([] { return !BasePanel::getIsInLoading(); }, kPatience);
  // An answer that was still owed may have covered it, or led into another scene.
  if (dialog.isPanelOnTop())
    game.tap("CommonDialog/yes_btn");
  else
    dialog.close();
}

void PlayerTest::stepServer() { m_server->step(); }
