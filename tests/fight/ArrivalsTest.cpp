// When and how the placements of a map release their monsters.
#include "Classes/game/fight/scene/Arrivals.h"

#include "Classes/CfgMaster/MonsterCfgMaster.h"
#include "Classes/basic/table/ConstHelper.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/fight/scene/Section.h"
#include "tests/player/FightTest.h"

using namespace eng;

// These cases fill an emptied map with their own placements, start section 1 and step the game
// while counting the monsters that are alive. SetUp() clears the map's placements and items and
// leaves one touch line before it builds the section, and each test adds its placements before
// begin(). Time is counted from begin(), and playTo() takes a second of the section, not a
// duration, so successive calls continue one timeline. The section belongs to the fixture, which
// has to drive it by hand.
class ArrivalsTest : public FightTest {
protected:
  static constexpr int kLine = 7;
  static constexpr int kLineX = 500;

  void SetUp() override {
    enterField();
    hero().setIsInvincible(true);
    LevelMap& map = scene().getMap();
    map.MonsterData.clear();
    map.ItemData.clear();
    map.touchPoints = {{kLine, kLineX}};
    scene().loader().loadFigure("monster", Arrivals::kCar);
    m_section.emplace(scene());
  }

  // The returned reference lets a test change a further field, such as Time, Id or X, which must
  // happen before begin(). The map's list holds pointers, so the reference stays good when more
  // placements are added.
  CEnemyData& place(MONSTER_APPEAR_TYPE type, int count, int every = 0, int line = 0) {
    CEnemyData& placement = *scene().getMap().MonsterData.emplace_back(make<CEnemyData>());
    placement.Id = 101;
    placement.X = 1000;
    placement.Y = static_cast<int>(scene().placeOf(0, 100).y);
    placement.Stage = 1;
    placement.Type = type;
    placement.Num = count;
    placement.Inter = every;
    placement.TouchId = line;
    return placement;
  }

  void begin() {
    m_start = scene().fightTime();
    m_section->begin(1);
  }
  float time() const { return scene().fightTime() - m_start; }
  // Answers how many monsters are alive at that second of the section.
  size_t playTo(float second) {
    // A second that has already passed runs no frame, and the call then just counts. Otherwise the
    // last frame may end slightly after the second asked for, which is why the tests leave a
    // margin around each expected moment.
    while (time() < second) {
      m_section->brushMonster(time());
      m_section->checkBrushSceneItem();
      game.step();
    }
    return monsters().size();
  }
  void walkTo(float x) { hero().SetEnityPosition({x, 200}); }

  std::optional<Section> m_section;
  float m_start = 0;
};

TEST_F(ArrivalsTest, ATimedPlacementKeepsItsDelayAndItsInterval) {
  // With a Time of 3 the first monster comes between 1.9 and 2.1, so about second 2, and the
  // second one 5 later, about second 7. Num is 2, so nothing more follows up to second 20.
  place(MONSTER_APPEAR_TIMED, 2, 5).Time = 3;
  begin();
  EXPECT_EQ(playTo(1.9f), 0u);
  EXPECT_EQ(playTo(2.1f), 1u);
  EXPECT_EQ(playTo(6.9f), 1u);
  EXPECT_EQ(playTo(7.2f), 2u);
  EXPECT_EQ(playTo(20), 2u);
}

TEST_F(ArrivalsTest, OneWithoutAWayOfItsOwnComesOutOfAFlashUnlessThatIsCalledOff) {
  const auto& rows = the<CMonsterCfgMaster>().rows();
  const auto plain = std::ranges::find_if(
      rows, [](const vo::MonsterCfg& row) { return row.actions().emerge() == "null"; });
  ASSERT_NE(plain, rows.end());
  scene().loader().loadMonsterResByCfg(*plain);
  place(MONSTER_APPEAR_TIMED, 2, 3).Id = static_cast<int>(plain->id());
  begin();
  EXPECT_EQ(playTo(0.05f), 0u);
  EXPECT_EQ(playTo(2), 1u);
  // The second monster is due at 3 but is still on its way at 3.1: it is counted as coming and not
  // yet as a monster.
  EXPECT_EQ(playTo(3.1f), 1u);
  ASSERT_EQ(scene().arrivals().countComing(), 1u);
  // This drops the one that is on its way, so the count at second 5 is still 1.
  scene().arrivals().clear();
  EXPECT_EQ(playTo(5), 1u);
}

TEST_F(ArrivalsTest, NoMoreThanTheLimitAreOnTheStage) {
  const size_t limit = ConstHelper(CONST_MONSTERS_ON_STAGE);
  place(MONSTER_APPEAR_TIMED, 30);
  begin();
  EXPECT_EQ(playTo(2), limit);
  // A death makes room for one of those held back, so the number returns to the limit and does not
  // stay one below it.
  kill(*monsters().front());
  EXPECT_EQ(playTo(5), limit);
}

TEST_F(ArrivalsTest, ALineStartsItsMonstersAndPropsOnceAndForAll) {
  place(MONSTER_APPEAR_TIMED, 2, 2, kLine);
  scene().getMap().ItemData.push_back({.X = 900, .Y = 600, .Id = 1, .TouchId = kLine, .Stage = 1});
  begin();
  // Taken before the line is crossed, so that the later count shows just what the crossing added.
  const size_t onTheGround = scene().getSceneForeground()->childCount();
  EXPECT_EQ(playTo(5), 0u);

  walkTo(kLineX);
  EXPECT_EQ(playTo(5.5f), 1u);
  EXPECT_EQ(scene().getSceneForeground()->childCount(), onTheGround + 2);
  // He goes back from the line after the first monster, yet the second still comes after its
  // interval of 2: one crossing is enough.
  walkTo(100);
  EXPECT_EQ(playTo(8), 2u);
}

TEST_F(ArrivalsTest, SleepersWakeAtTheirLine) {
  place(MONSTER_APPEAR_SLEEPING, 1, 0, kLine);
  begin();
  playTo(3);
  // The sleeper is already on the stage before the line is touched, but its AI does not steer it
  // yet.
  EXPECT_FALSE(monsters().at(0)->GetIsControlledByAI());
  walkTo(kLineX);
  playTo(6);
  EXPECT_TRUE(monsters().at(0)->GetIsControlledByAI());
}

TEST_F(ArrivalsTest, TwoCarsBringAllTheirMonsters) {
  place(MONSTER_APPEAR_DROPPED, 1, 0, kLine);
  place(MONSTER_APPEAR_DROPPED, 4, 0, kLine).X = 800;
  begin();
  walkTo(kLineX);
  playTo(2.4f);
  game.savePicture("fight_cars.png");
  // The two placements hold 1 and 4 monsters, and each of the 5 must have got out.
  EXPECT_EQ(playTo(10), 5u);
}

TEST_F(ArrivalsTest, WalkersComeFromBeyondTheScreenAndCannotBeHurtOnTheWay) {
  place(MONSTER_APPEAR_FROM_LEFT, 1);
  place(MONSTER_APPEAR_FROM_RIGHT, 1);
  begin();
  playTo(0.05f);
  // The indices rely on the order of placing: 0 is the one from the left, 1 the one from the
  // right.
  EXPECT_LT(monsters().at(0)->position().x, 0);
  EXPECT_GT(monsters().at(1)->position().x, scene().getShownGround().right());
  EXPECT_TRUE(monsters().at(0)->getIsInvincible());

  playTo(4);
  for (const CEnemy* const monster : monsters()) {
    EXPECT_FALSE(monster->getIsInvincible());
    EXPECT_TRUE(scene().getShownGround().contains(monster->position()));
  }
}

TEST_F(ArrivalsTest, OneThatComesBackWaitsFromItsDeath) {
  place(MONSTER_APPEAR_ONE_BY_ONE, 1, 4);
  begin();
  ASSERT_EQ(playTo(10), 1u);
  CEnemy& first = *monsters().front();
  kill(first);
  // The section learns of a death through this call. Killed at about second 10 with an interval of
  // 4, the next one is due at about 14, so 13.9 still finds nobody.
  m_section->countKill(first, time());
  EXPECT_EQ(playTo(13.9f), 0u);
  EXPECT_EQ(playTo(14.3f), 1u);
}

TEST_F(ArrivalsTest, ThoseThatCanNeverComeAreNotWaitedFor) {
  place(MONSTER_APPEAR_TIMED, 3);
  place(MONSTER_APPEAR_SLEEPING, 2, 0, kLine);  // one sleeps there
  place(MONSTER_APPEAR_ONE_BY_ONE, 1);
  place(MONSTER_APPEAR_WITH_BOSS, 1);
  // The map has the single line kLine, so this line can never be crossed.
  place(MONSTER_APPEAR_TIMED, 1, 0, kLine + 1);
  place(MONSTER_APPEAR_TIMED, 1).Id = 987654;
  begin();
  // The placements ask for 9 monsters in sum, but 4 are waited for. At second 2 there are 5 alive,
  // so a monster can be on the stage without being one the section waits for.
  EXPECT_EQ(m_section->monstersLeft(), 4u);
  EXPECT_EQ(playTo(2), 5u);
}
