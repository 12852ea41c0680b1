/*
 * Sets up a World without game or network, on a clock that stands still until advance() moves it.
 * join() stores a role and logs it in as a Player; restart() builds a new world over a store file.
 */
#include "tests/player/WorldTest.h"

#include "Classes/CfgMaster/CCfgLoader.h"
#include "engine/app/Random.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "tests/player/Hours.h"

namespace server {
namespace {

// Day 0 was a Thursday, and 20000 leaves 1 when divided by 7.
constexpr int64_t kFirstDay = 20'000;  // a Friday in October

}  // namespace

WorldTest::WorldTest() : m_time(midnightOf(kFirstDay) + kSecondsOfDay / 2) {
  eng::setLogToConsole(false);
  eng::files().start(kit::builtResources(), m_folder.path());
  EXPECT_EQ(CCfgLoader().LoadAllCfg(), 0);
  openEventsAllDay();
  eng::random().seed(kit::seed());
  // Reads m_time at each call, so advance() need only add to it.
  setClock([this] { return m_time; });
  restart();
}

Player& WorldTest::logIn(const std::string& account) {
  Player& player = m_players.emplace_back(world());
  // No role is chosen yet; join() does that next.
  player.session.account = account;
  return player;
}

Player& WorldTest::join(const std::string& name, const Change& prepare) {
  const uint32_t role = addRole(store(), name, prepare);
  Player& player = logIn(name);
  player.logIn(role);
  return player;
}

void WorldTest::advance(int64_t seconds) {
  m_time += seconds;
  world().tick();
}

void WorldTest::restart(const std::filesystem::path& file) {
  m_players.clear();
  // The world goes before the store that it works on is replaced.
  m_world.reset();
  m_world.emplace(m_store.emplace(file));
}

std::optional<Reason> refusalOf(const std::function<void()>& work) {
  try {
    work();
    return {};
  } catch (const Refusal& refusal) {
    return refusal.reason;
  }
}

}  // namespace server
