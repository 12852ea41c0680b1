// The two lessons of a new role.
#include "Classes/game/fight/CFightObj.h"
#include "Classes/game/fight/SectionFightScene.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/tutorial/CFightGuideControl.h"
#include "Classes/game/tutorial/Lesson.h"
#include "engine/app/Director.h"
#include "tests/player/NewcomerTest.h"

using testing::ElementsAre;

namespace {

// Plays both lessons of a new role to their ends, and through the ways they can be disturbed:
// lifted fingers, a missed skill, a lost link, defeat and giving up. Each test first calls one of
// the enter functions, which log in and start a lesson directly through the guide control. The
// first lesson is a series of orders that are awaited and obeyed one by one, the second a fight
// that the test steers. The second is left through expectCity(), however it ends.
class LessonTest : public NewcomerTest {
protected:
  void enterFirstLesson() {
    enterGame();
    the<CFightGuideControl>().enterFightGuideScene();
    waitForScene(lesson::kFirstScene);
  }
  void enterSecondLesson() {
    enterGame();
    the<CFightGuideControl>().enterGuideNormalScene();
    waitForFight();
  }
  static SectionFightScene& road() { return dynamic_cast<SectionFightScene&>(scene()); }
  void expectCity() {
    waitForScene(the<UserObj>().info.sceneID);
    // Checks that the lesson leaves the game's clock at normal speed, and that its fight was not
    // reported to the server as a stage.
    EXPECT_EQ(eng::director().timeScale(), 1);
    EXPECT_EQ(timesSent(vmsg::CMD_WAR_MAP_END), 0);
  }
};

TEST_F(LessonTest, TheFirstIsPassedByFingers) {
  enterFirstLesson();
  std::vector<std::string> orders;
  // An empty order ends the loop. The limit of 20 keeps a lesson that repeats itself from running
  // on for ever; the expected list has 10.
  for (std::string order; orders.size() < 20 && !(order = waitForOrder()).empty();) {
    orders.push_back(order);
    game.savePicture("lesson_" + std::to_string(orders.size()) + ".png");
    obey(order, With::FINGERS);
  }
  EXPECT_THAT(orders, ElementsAre("talk", "talk", "hold_to_shoot", "talk", "up_and_shoot",
                                  "down_and_shoot", "talk", "special_skill", "talk", "talk"));
  EXPECT_EQ(eng::director().timeScale(), 1);
}

TEST_F(LessonTest, TheOverlayComesBackUntilBothFingersStay) {
  enterFirstLesson();
  passFirstLesson(With::KEYS, "up_and_shoot");
  const float startY = hero().position().y;
  // Fire alone makes him shoot, but the overlay stays.
  game.press("Space");
  game.run(0.2);
  EXPECT_TRUE(hero().isShooting());
  EXPECT_TRUE(game.has("guide_layout"));
  game.release("Space");
  // The way alone is not enough either: the overlay stays and he does not move.
  game.press("W");
  game.run(0.5);
  EXPECT_TRUE(game.has("guide_layout"));
  EXPECT_EQ(hero().position().y, startY);

  game.press("Space");
  game.run(0.2);
  EXPECT_FALSE(game.has("guide_layout"));
  EXPECT_EQ(remark(), "keep_shooting");
  game.savePicture("lesson_held.png");
  // With one finger gone he stops at once. The order is back within 0.3 seconds, and he has not
  // drifted meanwhile.
  game.release("W");
  const float stoppedY = hero().position().y;
  EXPECT_GT(stoppedY, startY);
  game.run(0.3);
  EXPECT_EQ(remark(), "up_and_shoot");
  EXPECT_EQ(hero().position().y, stoppedY);

  // He never lets go of the fire, and takes the next key before he leaves the last.
  game.press("W");
  ASSERT_TRUE(game.waitFor([this] { return remark() == "down_and_shoot"; }, 15));
  // S goes down before W comes up, so for a moment both ways are held.
  game.press("S");
  game.release("W");
  EXPECT_TRUE(game.waitFor([this] { return game.has("dialog_layout"); }, 15));
}

TEST_F(LessonTest, AMissedSkillAndALostLinkAreNoDeadEnds) {
  enterFirstLesson();
  passFirstLesson(With::KEYS, "special_skill");
  // The reference keeps the enemy alive for the later calls, even if the fight lets go of it.
  const eng::Ref<CEnemy> survivor = monsters().front();
  // Makes the skill miss: the enemy outlives it, so the same order must be given again.
  survivor->setIsInvincible(true);
  game.hit("K");
  ASSERT_EQ(waitForOrder(), "special_skill");
  EXPECT_EQ(monsters().size(), 1u);
  survivor->setIsInvincible(false);
  // The link is lost while the lesson waits for the skill, and the order must still stand
  // afterwards.
  cutLink();
  reconnect();
  game.step();
  game.hit("K");

  obey(waitForOrder(), With::KEYS);
  ASSERT_EQ(waitForOrder(), "talk");
  cutLink();
  game.hit("Return");  // the request for the second lesson is lost
  reconnect();
  waitForScene(lesson::kMapScene);
}

TEST_F(LessonTest, TheSecondScrollsOnToItsBossAndEndsInTheCity) {
  enterSecondLesson();
  game.savePicture("lesson_road_1.png");
  ASSERT_TRUE(fightUntil([] { return road().section().monstersLeft() == 0; }, 60));
  game.savePicture("lesson_road_2.png");

  // The view never jumps, and leaves the first section behind for good.
  float shown = scene().getShownGround().x;
  bool hasWarned = false;
  // Checks while it waits: each call compares the view with the call before and allows a shift of
  // 20. It also notes the warning, which may come and go during the scrolling.
  const auto isBehind = [&] {
    hasWarned = hasWarned || game.has("boss_warning");
    EXPECT_NEAR(scene().getShownGround().x, shown, 20);
    shown = scene().getShownGround().x;
    return scene().getViewBounds().x > 0;
  };
  steer({1, 0});  // his gun reaches ahead: standing he would win before the first section is gone
  ASSERT_TRUE(game.waitFor(isBehind, 30));
  steer({});
  EXPECT_EQ(road().currentStage(), 2u);
  // Fights on for the warning only if it was not already seen on the way.
  EXPECT_TRUE(hasWarned || fightUntil([this] { return game.has("boss_warning"); }, 10));
  game.savePicture("lesson_road_3.png");
  ASSERT_TRUE(fightUntil([] { return scene().isFightOver(); }, 60));
  EXPECT_GT(hero().getHP(), 0u);
  game.run(1);
  game.savePicture("lesson_road_4.png");
  expectCity();
}

TEST_F(LessonTest, WhoFallsInTheSecondComesToTheCity) {
  enterSecondLesson();
  // Defeat takes the same way out as victory, and is not reported either.
  kill(hero());
  expectCity();
}

TEST_F(LessonTest, WhoGivesUpTheSecondComesToTheCity) {
  enterSecondLesson();
  game.hit("Escape");
  tapWhenInReach("giveup_btn");
  expectCity();
}

}  // namespace
