/*
 * Runs a second game as a child process and steers it through two pipes. SecondGame writes one
 * order as a line; the child, which is the test SecondGameProcess in the same program, obeys it
 * and answers with a line that holds its Sight, and that is parsed back here. The two sides
 * strictly take turns, and an empty line read on either side means that the other has gone.
 * Sight::of serves both processes, so their views can be compared field by field.
 */
#include "tests/events/SecondGame.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <sstream>

#include "Classes/basic/map/BaseOSDScene.h"
#include "Classes/basic/net/QNetMgr.h"
#include "Classes/game/city/AutoPopControl.h"
#include "Classes/game/guardact/DummyEnemy.h"
#include "Classes/game/login/HttpProxy.h"
#include "Classes/game/login/LoginControl.h"
#include "Classes/game/login/LoginObj.h"
#include "Classes/socket/wire/Seal.h"
#include "tests/events/EventsTest.h"
#include "tests/player/SteppedServer.h"

namespace {

// Where the second process finds the two pipes.
constexpr int kOrders = 200;
constexpr int kAnswers = 201;

// Empty when the other side is gone.
std::string readLine(std::FILE* from) {
  std::string line;
  for (int c; (c = std::fgetc(from)) != EOF && c != '\n';) line += static_cast<char>(c);
  return line;
}

// One line is one message, so line breaks within the text become bars. Without the flush the line
// would stay in the buffer while both sides wait for each other.
void writeLine(std::FILE* to, std::string line) {
  std::ranges::replace(line, '\n', '|');
  std::fputs((line + "\n").c_str(), to);
  std::fflush(to);
}

// The fields are parted by spaces and sightOf must read them in this same order. The number of
// monsters precedes their triples: monster 9 with 100 hit points at x 300 gives "1 9 100 300 ".
// The words come last, since they may hold spaces themselves.
std::string textOf(const Sight& sight) {
  std::ostringstream out;
  for (const Stand& hero : {sight.own, sight.other})
    out << hero.x << ' ' << hero.y << ' ' << hero.side << ' ';
  out << sight.scene << ' ' << sight.otherHeroes << ' ' << sight.isOtherShooting << ' '
      << sight.isOver << ' ' << sight.hitPoints.size() << ' ';
  for (const auto& [id, hp] : sight.hitPoints)
    out << id << ' ' << hp << ' ' << sight.places.at(id) << ' ';
  return out.str() + sight.words;
}

Sight sightOf(const std::string& text) {
  std::istringstream in(text);
  Sight sight;
  size_t monsters = 0;
  for (Stand* const hero : {&sight.own, &sight.other}) in >> hero->x >> hero->y >> hero->side;
  in >> sight.scene >> sight.otherHeroes >> sight.isOtherShooting >> sight.isOver >> monsters;
  // The count ends the loop, not the first thing that is no number, because the words that follow
  // may begin with a digit.
  for (uint32_t id = 0; monsters-- > 0 && in >> id;) in >> sight.hitPoints[id] >> sight.places[id];
  std::getline(in >> std::ws, sight.words);
  return sight;
}

void addHeroes(Sight& sight) {
  const auto* const map = dynamic_cast<const CBaseMapScene*>(BaseScene::running());
  if (!map || !map->getSceneForeground()) return;
  // A map scene that is no BaseOSDScene is taken for a fight, whose roster then names the own
  // hero. A scene without a map leaves both heroes at zero.
  const auto* const city = dynamic_cast<const BaseOSDScene*>(map);
  const CMainHero* const own =
      city ? city->getOwnRole() : CBaseFightScene::running()->roster().getMainHero();
  for (const auto& child : map->getSceneForeground()->children()) {
    const auto* const hero = dynamic_cast<const CMainHero*>(child.get());
    if (!hero) continue;
    (hero == own ? sight.own : sight.other) = {static_cast<int>(hero->position().x),
                                               static_cast<int>(hero->position().y),
                                               static_cast<int>(hero->facing())};
  }
}

// The second process. The server that every PlayerTest has stays unused.
class SecondGameProcess : public events::EventsTest {
protected:
  // The answer to one order is sent when the next is wanted. The first call therefore reports
  // before anything was ordered, which tells the parent that this game is up.
  std::string nextOrder() {
    writeLine(m_answers, textOf(Sight::of(game)));
    return readLine(m_orders);
  }

  // An unknown verb does nothing but is still answered. A number that cannot be read throws, which
  // fails this test and with it the child's exit status.
  void obey(const std::string& order) {
    std::istringstream in(order);
    std::string verb, what;
    in >> verb >> what;
    if (verb == "step") game.step();
    if (verb == "open") openEntry(static_cast<unsigned>(std::stoul(what)));
    if (verb == "tap") game.tap(what);
    if (verb == "picture") game.savePicture(what);
    if (verb == "connect") connect(what);
    // The name is put into the JSON as it stands, so it must hold no quote or backslash.
    if (verb == "account")
      login().sendLoginRqst(R"({"channel":"local","uid":")" + what + R"(","token":"t2"})");
    if (verb == "role") play(static_cast<uint32_t>(std::stoul(what)));
  }

private:
  static LoginProxy& login() { return the<LoginControl>().getProxy(); }

  static void connect(const std::string& directory) {
    // The directory has to be asked first, since the server's address is taken from the login data
    // on the next line.
    the<HttpProxy>().sendGetDirInfoRqst(directory);
    the<QNetMgr>().InitNetConnection(the<LoginObj>().getCurSvrInfo().ip, kGamePort);
  }

  void play(uint32_t uin) {
    // This short way has not loaded what the title shows.
    for (const char* const part : {"denglujiemian", "start/ufo.png"}) expectComplaint(part);
    login().sendRoleLoginRqst(uin);
  }

  // These descriptors exist in a spawned child. The one test of this fixture is disabled, so an
  // ordinary run never builds the fixture and never touches them.
  std::FILE* const m_orders = fdopen(kOrders, "r");
  std::FILE* const m_answers = fdopen(kAnswers, "w");
};

TEST_F(SecondGameProcess, DISABLED_TakesOrders) {
  the<AutoPopControl>().clear();
  for (std::string order = nextOrder(); !order.empty(); order = nextOrder()) {
    if (order == "fight") {
      bool isFirst = true;
      // The first check must not ask for an order, as the one at hand has yet to be played. Each
      // later check sends the sight and takes the next order. Another verb ends the fight and
      // stays in order for obey; an empty one ends the test.
      fightUntil([&] { return !std::exchange(isFirst, false) && (order = nextOrder()) != "fight"; },
                 1e6);
      if (order.empty()) return;
    }
    obey(order);
  }
}

}  // namespace

Sight Sight::of(const kit::Game& game) {
  Sight sight;
  sight.scene = BaseScene::running()->getSceneID();
  addHeroes(sight);
  const CBaseFightScene* const fight = CBaseFightScene::running();
  if (!fight) return sight;
  sight.isOver = fight->isFightOver();
  for (CQStageEntity& fighter : fight->roster().getStageEntities()) {
    if (fighter.getRoleType() == ROLE_FRIEND) {
      ++sight.otherHeroes;
      sight.isOtherShooting |= fighter.isShooting();
    }
    if (!Roster::isEnemyMonster(fighter) || fighter.checkIsDied()) continue;
    const auto* const attacker = dynamic_cast<const DummyEnemy*>(&fighter);
    // Whatever is no DummyEnemy is entered under 0, so the map has room for one such monster.
    const uint32_t id = attacker ? attacker->getMonsterID() : 0;
    sight.hitPoints[id] = fighter.getHP();
    sight.places[id] = static_cast<int>(fighter.position().x);
  }
  // A later label overrides an earlier one, so the words of the end replace those of the log.
  for (const char* label : {"info_txt", "win_img/name_txt", "CommonDialog/desc_txt"}) {
    if (game.has(label)) sight.words = game.textOf(label);
  }
  return sight;
}

SecondGame::SecondGame() {
  int orders[2], answers[2];
  // With O_CLOEXEC the child does not inherit the parent's ends. Otherwise it would hold the
  // writing end of its own orders and never see them close.
  if (pipe2(orders, O_CLOEXEC) != 0 || pipe2(answers, O_CLOEXEC) != 0)
    throw std::runtime_error("no pipes to a second game");
  // Writing to a child that has died would otherwise kill this process; now order can throw and
  // say where it ended.
  std::signal(SIGPIPE, SIG_IGN);

  posix_spawn_file_actions_t files;
  posix_spawn_file_actions_init(&files);
  // A duplicate does not keep the close-on-exec flag, so 200 and 201 stay open in the new program.
  posix_spawn_file_actions_adddup2(&files, orders[0], kOrders);
  posix_spawn_file_actions_adddup2(&files, answers[1], kAnswers);
  std::string program = std::filesystem::read_symlink("/proc/self/exe");
  char filter[] = "--gtest_filter=SecondGameProcess.*";
  char disabled[] = "--gtest_also_run_disabled_tests";
  char* const arguments[] = {program.data(), filter, disabled, nullptr};
  const int error = posix_spawn(&m_process, program.c_str(), &files, nullptr, arguments, environ);
  posix_spawn_file_actions_destroy(&files);
  // The parent gives up the child's ends, or reading the answers would never reach an end after
  // the child's death.
  close(orders[0]);
  close(answers[1]);
  if (error != 0) throw std::runtime_error("no second game");

  m_orders = fdopen(orders[1], "w");
  m_answers = fdopen(answers[0], "r");
  // Without this read each answer would be taken for that of the following order.
  readLine(m_answers);  // it is up
  order("connect " + SteppedServer::directory());
}

// The reference returned is to m_sight, which the next order overwrites. There must be no order
// after quit.
const Sight& SecondGame::order(const std::string& line) {
  writeLine(m_orders, line);
  const std::string answer = readLine(m_answers);
  if (answer.empty()) throw std::runtime_error("the second game has ended at: " + line);
  return m_sight = sightOf(answer);
}

void SecondGame::quit() {
  if (!m_orders) return;
  // Closing the orders ends the child's loop and so its test. Setting the pointer to null makes a
  // second quit, such as the destructor's, do nothing.
  std::fclose(std::exchange(m_orders, nullptr));
  int status = 0;
  waitpid(m_process, &status, 0);
  std::fclose(m_answers);
  EXPECT_EQ(status, 0) << "the second game has failed";
}
