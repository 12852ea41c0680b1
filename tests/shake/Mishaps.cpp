/*
 * Cuts the link or restarts the server around one chosen request and checks that the request still
 * takes effect once. strikeAt arms the blow; the hook set in the constructor watches for the
 * command as the game steps and calls meddle, which keeps the stored role as it was at the blow.
 * recover then reconnects and compares that copy with the role stored afterwards. So strikeAt has
 * to come before the action that sends the command, and recover after it.
 */
#include "tests/shake/Mishaps.h"

#include <gmock/gmock.h>

#include "Classes/game/bag/BagControl.h"
#include "Classes/game/firearms/CFireArmsObj.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/task/TaskControl.h"

using server::Role;
using namespace testing;

namespace {

constexpr double kPatience = 30;  // seconds of the game

// Without what a login or the clock changes, or a screen that remembers having been seen.
std::string deedsOf(Role role) {
  role.clear_quick_login_digest();
  role.clear_last_seen();
  role.clear_stamina_time();
  role.mutable_player()->clear_settingparam();
  return role.SerializePartialAsString();
}

}  // namespace

std::vector<Mishap> Mishap::all() {
  std::vector<Mishap> all = {{"RequestCut", Blow::CUT, Loss::REQUEST},
                             {"AnswerKilled", Blow::KILL, Loss::ANSWER},
                             {"RequestKilled", Blow::KILL, Loss::REQUEST},
                             {"AnswerCut", Blow::CUT, Loss::ANSWER}};
  // Keeps RequestCut and AnswerKilled, so the order of the list matters.
  if (Dice::rounds() == 1) all.resize(2);
  return all;
}

MishapTest::MishapTest() {
  game.keepInStep([this] {
    // Checked before the server steps, so a request that is to be lost has not been handled yet.
    // The filled m_roleAtStrike keeps the repeated request from being struck again.
    if (m_command != 0 && !m_roleAtStrike && timesSent(m_command) > 0) meddle();
    stepServer();
  });
}

void MishapTest::strike(Blow blow) {
  if (blow == Blow::CUT)
    cutLink();
  else
    restartServer();
}

void MishapTest::strikeAt(uint32_t command, const Mishap& mishap) {
  game.forget();
  m_command = command;
  m_mishap = mishap;
  m_roleAtStrike.reset();
}

void MishapTest::meddle() {
  if (m_mishap.loss == Loss::ANSWER) {
    // The server still handles the request, but its answer goes nowhere. The role read below
    // therefore already holds the deed.
    for (server::Session& session : world().sessions()) session.send = [](const auto&) {};
    stepServer();
  }
  m_roleAtStrike = world().store().load(the<UserObj>().info.uin).value_or(Role());
  strike(m_mishap.blow);
}

void MishapTest::waitForStrike() {
  if (!game.waitFor([this] { return m_roleAtStrike.has_value(); }, kPatience))
    throw std::runtime_error("the game never sends " + std::to_string(m_command));
}

void MishapTest::recover() {
  waitForStrike();
  reconnect();
  settle();
  EXPECT_THAT(game.log(), Not(Contains(StartsWith("-->Cmd=")))) << "something was refused";
  EXPECT_THAT(game.log(), Contains("[trace]recv cmd " + std::to_string(m_command)));
  EXPECT_EQ(timesSent(m_command), 2);
  const bool wasDoneBefore = m_mishap.loss == Loss::ANSWER;
  // After a lost answer the repeat must change nothing; after a lost request it must change the
  // role. A command that leaves the role as it was would fail here.
  EXPECT_EQ(deedsOf(storedRole()) == deedsOf(*m_roleAtStrike), wasDoneBefore);
  expectViewOfStoredRole();
}

void MishapTest::expectViewOfStoredRole() {
  const auto isSame = [](const auto& one, const auto& other) {
    return one.SerializeAsString() == other.SerializeAsString();
  };
  const Role role = storedRole();
  const UserInfo& user = the<UserObj>().info;
  EXPECT_EQ(user.coin, role.player().coin());
  EXPECT_EQ(user.gold, role.gold().gold());
  EXPECT_EQ(user.level, role.player().level());
  EXPECT_EQ(user.exp, role.player().exp());
  EXPECT_EQ(user.manual, role.player().remainmanual());
  EXPECT_EQ(user.guildID, role.player().guildid());
  EXPECT_EQ(user.newestWarMapID, role.player().newestwarmapid());
  EXPECT_TRUE(isSame(the<BagControl>().getBagInfo(), role.bag()));
  EXPECT_TRUE(isSame(the<CFireArmsObj>().getWeaponBag(), role.weapons()));
  EXPECT_TRUE(isSame(the<TaskControl>().getCurTask(), role.task()));
}
