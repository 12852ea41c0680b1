// What a fight earns.
#include <gmock/gmock.h>

#include "Classes/ProtoDescCpp/Macros.pb.h"
#include "Classes/game/fight/StageRules.h"

// Checks the rules of what a fight earns on plain values, without a scene: the run of kills, the
// stars, the hidden awards and the sorting of a daily instance's awards.
TEST(FightTally, KillsInARowEndWithALongBreak) {
  FightTally tally;
  const struct {
    // Gaps of 2.5 and 0.6 seconds carry the run on, while the gap of 4.4 before 7.9 ends it. The
    // kill that comes too late sets the run to 0 and does not count as 1; the one at 20 starts the
    // next. The longest run stays 3.
    float time;
    uint32_t combo, longest;
  } kills[] = {{0.4f, 1, 1}, {2.9f, 2, 2}, {3.5f, 3, 3}, {7.9f, 0, 3}, {20, 1, 3}};
  for (const auto& [time, combo, longest] : kills) {
    tally.countKill(time);
    EXPECT_EQ(tally.combo, combo) << time;
    EXPECT_EQ(tally.maxCombo, longest) << time;
  }
}

TEST(StageRules, StarsGoByTheTime) {
  const struct {
    // A limit itself still counts, so 120 earns the second star, and fractions are dropped, so
    // 60.9 passes 60. With one limit the result is 1 or 3, and without limits it is 3.
    std::vector<uint32_t> times;
    float seconds;
    uint32_t stars;
  } cases[] = {{{120, 60}, 130, 1}, {{120, 60}, 120, 2}, {{120, 60}, 60.9f, 3},
               {{120}, 130, 1},     {{120}, 90, 3},      {{}, 999, 3}};
  for (const auto& [times, seconds, stars] : cases)
    EXPECT_EQ(StageRules{.starTimes = times}.starsFor(seconds), stars) << seconds;
}

TEST(StageRules, HiddenAwardsGoByHowTheHeroCameOut) {
  StageOutcome outcome{.hpLeft = 0.5, .fightTime = 120, .tally = {}};
  outcome.tally.bulletRefills = 1;
  // Health is compared in ten-thousandths: 0.5 meets 5000 but not 5001. The time must be below the
  // value, so 120 seconds meet 121 but not 120. The single refill fails its award, and the unknown
  // type 9 is never met.
  const struct {
    uint32_t type, value;
    bool isMet;
  } cases[] = {{WAR_HIDDEN_AWARD_HP_LEFT, 5000, true}, {WAR_HIDDEN_AWARD_HP_LEFT, 5001, false},
               {WAR_HIDDEN_AWARD_FAST, 121, true},     {WAR_HIDDEN_AWARD_FAST, 120, false},
               {WAR_HIDDEN_AWARD_NO_HEALING, 0, true}, {WAR_HIDDEN_AWARD_NO_REFILL, 0, false},
               {WAR_HIDDEN_AWARD_NO_RELIVE, 0, true},  {9, 0, false}};
  for (const auto& [type, value, isMet] : cases)
    EXPECT_EQ(IsAchieveHideAward(type, value, outcome), isMet) << type << " " << value;
}

TEST(CFightObj, ADailyInstancesCoinsAndExperienceAreNoDrops) {
  vmsg::CSDailyInstancePassRsp reply;
  // The 500 of type 4 become coins and the 2000 of type 1 experience, so type 3 alone remains in
  // the pack.
  for (const auto& [type, count] : {std::pair{4u, 500u}, {1u, 2000u}, {3u, 2u}}) {
    vmsg::CSAwardElement& award = *reply.add_awardlst();
    award.set_elementtype(type);
    award.set_elementcnt(count);
  }
  CFightObj fight;
  fight.setDailyEndInfo(reply);
  EXPECT_EQ(fight.getAwardInfo().awardcoin(), 500u);
  EXPECT_EQ(fight.getAwardInfo().awardexp(), 2000u);
  ASSERT_EQ(fight.getAwardInfo().packawards_size(), 1);
  EXPECT_EQ(fight.getAwardInfo().packawards(0).elementtype(), 3u);
}
