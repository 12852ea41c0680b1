/*
 * Takes a new role through the tutorial, by touch or by keys. The first lesson is a loop:
 * waitForOrder() reads from the screen what is wanted, obey() does it, and the map scene ends the
 * orders. The second lesson is a fight, which is left to fightUntil().
 */
#include "tests/player/NewcomerTest.h"

#include <filesystem>

#include "Classes/game/login/UserObj.h"
#include "Classes/game/tutorial/Lesson.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Pointer.h"

namespace {

constexpr double kPatience = 20;  // seconds of the game
constexpr int kFireFinger = 1;
constexpr int kStickFinger = 2;

bool isIn(unsigned sceneID) {
  // Between two scenes, when none is running, the answer is no.
  return BaseScene::running() && BaseScene::running()->getSceneID() == sceneID;
}

}  // namespace

void NewcomerTest::makeRole() {
  showTitle();
  for (const char* const button : {"ok_btn", "login_btn", "create_btn"}) tapWhenInReach(button);
  waitForScene(lesson::kFirstScene);
}

void NewcomerTest::passLessons(With with) {
  passFirstLesson(with);
  // Played by touch whichever way was chosen, since Ace has only fingers.
  passSecondLesson();
}

std::string NewcomerTest::remark() const {
  if (!game.has("remark_img")) return "";
  const auto& picture = dynamic_cast<const eng::ui::Image&>(*game.find("remark_img"));
  // A picture named "img/up_and_shoot.png" gives the order "up_and_shoot".
  return std::filesystem::path(picture.pictureName()).stem();
}

std::string NewcomerTest::waitForOrder() {
  const auto wantsSomething = [this] {
    // A dialog counts only once it can be touched, or the tap that answers it would be lost.
    const eng::ui::Widget* const talk = game.find("dialog_layout");
    return isIn(lesson::kMapScene) || (talk && eng::ui::isInReach(*talk)) ||
           game.has("guide_layout");
  };
  if (!game.waitFor(wantsSomething, kPatience)) throw std::runtime_error("the lesson stands still");
  if (isIn(lesson::kMapScene)) return "";
  if (game.has("dialog_layout")) return "talk";
  game.run(0.5);  // a new button comes out of its sparkle
  return remark();
}

void NewcomerTest::obey(const std::string& order, With with) {
  const bool byKeys = with == With::KEYS;
  const auto tap = [&](const char* key, const char* widget) {
    if (byKeys)
      game.hit(key);
    else
      game.tap(widget);
  };
  if (order == "talk") return tap("Return", "dialog_layout");
  if (order == "special_skill") return tap("K", "trick_layout/skill_button");

  // Whatever is neither talk nor the special skill means to fire, and these two also steer.
  const bool steers = order == "up_and_shoot" || order == "down_and_shoot";
  const std::string way = order == "up_and_shoot" ? "W" : "S";
  if (byKeys) {
    game.press("Space");
    if (steers) game.press(way);
  } else {
    game.hold(kFireFinger, "fire_button");
    if (steers) game.hold(kStickFinger, "guide_stick");
  }
  // The lesson's fire button goes away when the wave is cleared, so everything is held until then.
  if (!game.waitFor([this] { return !game.has("fire_button"); }, kPatience))
    throw std::runtime_error(order + " does not clear the wave");
  if (byKeys) {
    game.release("Space");
    if (steers) game.release(way);
  } else {
    game.lift(kFireFinger);
    if (steers) game.lift(kStickFinger);
  }
}

void NewcomerTest::passFirstLesson(With with, const std::string& until) {
  constexpr int kMostOrders = 30;
  for (int orders = 0; orders < kMostOrders; ++orders) {
    const std::string order = waitForOrder();
    // Compared before it is obeyed, so the test finds that order still waiting.
    if (order == until) return;
    obey(order, with);
  }
  throw std::runtime_error("the first lesson goes round in circles");
}

void NewcomerTest::passSecondLesson() {
  waitForFight();
  // Leaving the map scene is the sign that the lesson is over.
  if (!fightUntil([] { return !isIn(lesson::kMapScene); }, 120))
    throw std::runtime_error("the second lesson does not end");
  // The scene's id is read only now, after the lesson.
  waitForScene(the<UserObj>().info.sceneID);
}
