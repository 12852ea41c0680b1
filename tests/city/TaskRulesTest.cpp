// The server's side of daily tasks, milestones and daily awards.
#include "Classes/rules/Elements.h"
#include "server/roles/Progress.h"
#include "tests/player/WorldTest.h"

namespace server {
namespace {

using TaskRulesTest = WorldTest;

// Carries nothing but the task's ID; whether the task is done, the server decides from the role it
// has stored.
Request dailyTask(uint32_t id) {
  Request request;
  request.mutable_taskrequest()->set_commitdailytaskrqst(id);
  return request;
}

Request milestone(uint32_t id) {
  Request request;
  request.mutable_taskrequest()->set_commitmilestonerqst(id);
  return request;
}

TEST_F(TaskRulesTest, ADailyTaskIsClaimedOnceADay) {
  Player& max = join("Max");
  // Two stages are one short of the target. The count() below without a number adds the third.
  max.change([](Role& role) { count(role, vmsg::DAILY_TARGET_STAGE, 2); });
  EXPECT_EQ(max.refusal(vmsg::CMD_TASK_COMMIT_DAILY, dailyTask(1)), Reason::MISSING);
  max.change([](Role& role) { count(role, vmsg::DAILY_TARGET_STAGE); });
  // Reads the newest notify each time it is called, so it shows the state the server last sent,
  // not one kept from before.
  const auto stateOfFirst = [&] {
    return max.last(vmsg::CMD_TASK_DAILY_NOTIFY)
        .taskrespond()
        .dailytaskstatnotify()
        .dailytasks(0)
        .taskstat();
  };
  EXPECT_EQ(stateOfFirst(), vmsg::TASK_COMMITTABLE);

  max.ask(vmsg::CMD_TASK_COMMIT_DAILY, dailyTask(1));
  // The reward has to arrive with the claim: its experience is enough to leave level 1.
  EXPECT_GT(max.role().player().level(), 1u);
  // A task already claimed is MISSING, while an ID that doesn't exist is FAILED.
  EXPECT_EQ(max.refusal(vmsg::CMD_TASK_COMMIT_DAILY, dailyTask(1)), Reason::MISSING);
  EXPECT_EQ(max.refusal(vmsg::CMD_TASK_COMMIT_DAILY, dailyTask(99)), Reason::FAILED);

  advance(kSecondsOfDay);
  // Moving the clock sends nothing by itself. This query makes the server notice the new day and
  // send the tasks with their counts started over.
  max.ask(vmsg::CMD_TASK_QUERY_MILESTONES);
  EXPECT_EQ(stateOfFirst(), vmsg::TASK_IN_PROGRESS);
}

TEST_F(TaskRulesTest, MilestonesAreClaimedInTheOrderOfTheirChain) {
  Player& max = join("Max", [](Role& role) { role.mutable_player()->set_level(12); });
  // Level 12 is enough for the second milestone too, but it can't be claimed before the first.
  EXPECT_EQ(max.refusal(vmsg::CMD_TASK_COMMIT_MILESTONE, milestone(2)), Reason::MISSING);
  const uint32_t gold = max.role().gold().gold();
  // The answer names the next one in the chain, ready to be claimed since the level already
  // suffices.
  const vmsg::CSTask next = max.ask(vmsg::CMD_TASK_COMMIT_MILESTONE, milestone(1))
                                .taskrespond()
                                .commitmilestonersp()
                                .milestones(0);
  EXPECT_EQ(max.role().gold().gold(), gold + 10);
  EXPECT_EQ(next.taskid(), 2u);
  EXPECT_EQ(next.taskstat(), vmsg::TASK_COMMITTABLE);
  EXPECT_EQ(max.refusal(vmsg::CMD_TASK_COMMIT_MILESTONE, milestone(1)), Reason::MISSING);
}

TEST_F(TaskRulesTest, AMilestoneOnceReachedStaysReached) {
  Player& max = join("Max");
  max.change([](Role& role) { role.mutable_player()->mutable_nothinglandinfo()->set_floor(10); });
  // A change of its own, so the server has seen floor 10 before the value falls back to 0.
  max.change([](Role& role) { role.mutable_player()->mutable_nothinglandinfo()->set_floor(0); });
  // refusal() sends the claim as well, and no reason in return means that it was accepted.
  EXPECT_EQ(max.refusal(vmsg::CMD_TASK_COMMIT_MILESTONE, milestone(11)), std::nullopt);
}

TEST_F(TaskRulesTest, ADailyTaskThatNamesAStageCountsOnlyItsFights) {
  Player& max = join("Max", [](Role& role) { role.mutable_player()->set_newestwarmapid(5); });
  // The claim is refused before each of the four fights, also after two at stage 4 and one at
  // stage 5; the second at stage 5 completes it. Starting a fight is enough, as no result is ever
  // sent.
  for (const uint32_t stage : {4, 4, 5, 5}) {
    EXPECT_EQ(max.refusal(vmsg::CMD_TASK_COMMIT_DAILY, dailyTask(12)), Reason::MISSING);
    Request start;
    start.mutable_warmaprequest()->mutable_warmapstart_rqst()->set_warmapid(stage);
    max.ask(vmsg::CMD_WAR_MAP_START, start);
  }
  max.ask(vmsg::CMD_TASK_COMMIT_DAILY, dailyTask(12));
}

TEST_F(TaskRulesTest, WhoHasNothingLeftToStrengthenHasDoneThatTask) {
  constexpr uint32_t kInYourElement = 8;
  Player& max = join("Max");
  const auto reach = [&](uint32_t level) {
    max.change([&](Role& role) {
      auto& levels = *role.mutable_elements();
      for (auto* const side : {levels.mutable_atkmagics(), levels.mutable_defmagics()}) {
        // One slot more than there are elements, and all of them are filled, so attack and defence
        // stand at the same level throughout.
        side->Resize(rules::kElements + 1, 0);
        std::fill(side->begin(), side->end(), level);
      }
    });
  };
  reach(1);
  EXPECT_EQ(max.refusal(vmsg::CMD_TASK_COMMIT_DAILY, dailyTask(kInYourElement)), Reason::MISSING);
  // Climbs until there is no next level, so the test finds the top in the table itself and still
  // holds if levels are added.
  uint32_t top = 1;
  while (rules::nextElementLevel(vmsg::ELEMENT_ATTACK, top)) ++top;
  reach(top);
  max.ask(vmsg::CMD_TASK_COMMIT_DAILY, dailyTask(kInYourElement));
}

TEST_F(TaskRulesTest, DailyAwardsComeOnceADayToWhoHasEarnedThem) {
  Player& max = join("Max");
  EXPECT_EQ(max.refusal(vmsg::CMD_PLAYER_GET_MONTH_CARD_AWARD), Reason::NOT_OPEN);
  EXPECT_EQ(max.refusal(vmsg::CMD_PLAYER_GET_VIP_DAILY_AWARD), Reason::FAILED);
  max.change([](Role& role) {
    role.mutable_player()->set_viplv(2);
    // Ends exactly two days from now. The loop claims on both days and moves on a day after each,
    // so the card is over at the very second of its end.
    role.mutable_player()->mutable_monthcardinfo()->set_endtime(
        static_cast<int32_t>(now() + 2 * kSecondsOfDay));
  });
  for (int day = 0; day < 2; ++day, advance(kSecondsOfDay)) {
    for (const uint32_t claim :
         {vmsg::CMD_PLAYER_GET_MONTH_CARD_AWARD, vmsg::CMD_PLAYER_GET_VIP_DAILY_AWARD}) {
      max.ask(claim);
      EXPECT_EQ(max.refusal(claim), Reason::TOMORROW);
    }
  }
  EXPECT_EQ(max.refusal(vmsg::CMD_PLAYER_GET_MONTH_CARD_AWARD), Reason::NOT_OPEN);
  // Gold that comes from awards must not be counted as gold bought with money.
  EXPECT_EQ(max.role().gold().totalgoldbymoney(), 0u);
}

}  // namespace
}  // namespace server
