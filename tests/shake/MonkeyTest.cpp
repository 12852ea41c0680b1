// A monkey is let loose in every kind of scene, behind every entry of the city and in every guide.
// Nothing may crash, go missing or stand still, and there must always be a way back.
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/task/TaskControl.h"
#include "server/roles/Progress.h"
#include "tests/player/PanelEntries.h"
#include "tests/player/Requests.h"
#include "tests/shake/Keeper.h"

namespace {

const std::vector<unsigned> kEntries =
    panelEntries({ENTRY_OUTSKIRTS, ENTRY_SECRET_CHAT, ENTRY_DAILY_AWARD});

// --- In every kind of scene

class MonkeyInPlace : public KeeperTest, public testing::WithParamInterface<Place> {
protected:
  void play(const RoleChange& change) {
    constexpr unsigned kMoves = 48;
    goTo(GetParam(), change);
    letMonkeyPlay(kMoves * Dice::rounds());
    takeHome();
  }
};

TEST_P(MonkeyInPlace, New) { play({}); }
TEST_P(MonkeyInPlace, Rich) { play(makeVeteran); }

INSTANTIATE_TEST_SUITE_P(, MonkeyInPlace, testing::ValuesIn(PlacesTest::places()),
                         testing::PrintToStringParamName());

// --- Behind every entry

class MonkeyBehindEntry : public KeeperTest, public testing::WithParamInterface<unsigned> {
protected:
  // Whenever he has found his way out, he is put in again.
  void play() {
    constexpr unsigned kLooks = 8, kMovesOfALook = 8;
    for (unsigned round = 0; round < Dice::rounds(); ++round) {
      for (unsigned look = 0; look < kLooks; ++look) {
        if (isAtHome()) the<EntryControl>().enter(GetParam());
        letCompanyApply();
        letMonkeyPlay(kMovesOfALook);
      }
      takeHome();
    }
  }

  // They ask to be friends, and whisper.
  void bringCompany() {
    for (const char* const name : {"Cem", "Dan", "Eve"}) {
      server::Player& other = otherPlayer(name, giveEverything);
      accepted(other, asks::befriend("Max"));
      accepted(other, asks::whisper(the<UserObj>().info.uin, "Hello!"));
      m_company.push_back(&other);
    }
  }

private:
  // To his guild, whichever it is by now. They may well be refused.
  void letCompanyApply() {
    const uint64_t guild = the<UserObj>().info.guildID;
    if (guild == 0 || m_company.empty()) return;
    const asks::Ask ask = asks::applyTo(guild);
    m_dice.oneOf(m_company)->refusal(ask.command, ask.request);
  }

  std::vector<server::Player*> m_company;
};

TEST_P(MonkeyBehindEntry, PoorAndThenRich) {
  enterOpenCity();
  play();
  changeRole(makeVeteran);
  bringCompany();
  takeHome();
  play();
}

INSTANTIATE_TEST_SUITE_P(, MonkeyBehindEntry, testing::ValuesIn(kEntries),
                         testing::PrintToStringParamName());

// --- In the stories and guides that follow a task

class MonkeyAfterTask : public KeeperTest {};

TEST_F(MonkeyAfterTask, EachInTurn) {
  constexpr unsigned kMoves = 16;
  enterGame(m_dice.below(2) == 0 ? giveEverything : RoleChange());
  for (uint32_t task = 1; task <= the<TaskControl>().getMaxTaskID(); ++task) {
    changeRole([task](server::Role& role) {
      *role.mutable_task() = server::taskRecord(task, vmsg::TASK_COMMITTABLE);
    });
    the<TaskControl>().sendCommitTaskRqst();
    letMonkeyPlay(kMoves * Dice::rounds());
    takeHome();
  }
}

}  // namespace
