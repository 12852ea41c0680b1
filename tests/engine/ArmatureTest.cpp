// Movements and their events, which the fights run on: none may be lost, doubled or late.
#include "engine/armature/Armature.h"

#include <gmock/gmock.h>

#include "engine/app/Director.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "tests/kit/Game.h"

namespace {

using eng::Armature;
using eng::director;
using eng::make;
using eng::MovementEvent;
using eng::Point;
using eng::Ref;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// Plays the movements of a small made-up figure and checks which events are heard, in what order
// and at what time. The fixture writes this file to a temporary folder, loads it and makes a
// fighter whose handlers note down what they hear and then pass it to react, with which a test
// interferes from within an event. Movements run at 60 frames a second, so attack lasts 0.5 s and
// its frame 12 comes at 0.2 s. Tests call play first and then after, which forgets the old events
// and returns the new ones.
constexpr const char* kFighter = R"({"name": "fighter", "bones": [
  {"name": "hand", "x": 10, "y": 60, "displays": [{"frame": ""}]},
  {"name": "hurt", "x": 0, "y": 60, "displays":
    [{"contours": [[[-30, 50], [-30, -50], [30, -50], [30, 50]], [[1, 2]]]}]}],
 "movements": [
  {"name": "attack", "frames": 30, "bones": [
    {"bone": "hurt", "keys": [{"frame": 0, "event": "begin"}, {"frame": 12, "event": "hurt12"}]},
    {"bone": "hand", "keys": [{"frame": 12, "x": 6, "event": "hit_key;shake_screen"},
                              {"frame": 24, "x": 12}, {"frame": 30, "event": "last"}]}]},
  {"name": "run", "frames": 10, "loop": true, "bones": [
    {"bone": "hand", "keys": [{"frame": 0, "event": "left"}, {"frame": 5, "event": "right"}]}]},
  {"name": "slow", "frames": 30, "speed": 0.5, "bones": [{"bone": "hand", "keys": [{"frame": 0}]}]},
  {"name": "empty", "frames": 30},
  {"name": "still", "bones": [{"bone": "hand", "keys": [{"event": "once"}]}]}]})";

class ArmatureTest : public testing::Test {
protected:
  ArmatureTest() {
    // The listener points into the fixture and the log is shared, so the destructor has to take it
    // away again.
    eng::setLogListener([this](std::string_view line) { log.emplace_back(line); });
    eng::files().start(folder.path(), folder.path());
    folder.put("fighter.ExportJson", kFighter);
    eng::armatures().load("fighter.ExportJson");
    fighter = makeFighter();
  }
  ~ArmatureTest() override { eng::setLogListener({}); }

  // Also used to replace a fighter that a test has destroyed. What it makes reports to the same
  // list.
  Ref<Armature> makeFighter() {
    auto made = make<Armature>("fighter");
    made->onFrame([this](Armature&, const eng::FrameEvent& event) {
      heard.push_back(event.text);
      // Comes after the event has been noted, so the event is on record even if react destroys the
      // fighter.
      if (react) react(event.text);
    });
    made->onMovement([this](Armature&, MovementEvent event, const std::string& name) {
      heard.push_back((event == MovementEvent::Complete ? "complete " : "looped ") + name);
      if (react) react(heard.back());
    });
    return made;
  }

  // Time is split into equal updates, which lets a test compare one long step with many short
  // ones. The fighter is looked up anew for each update, so react must not drop it while more are
  // to come.
  std::vector<std::string> after(float seconds, int updates = 1) {
    heard.clear();
    for (int i = 0; i < updates; ++i) fighter->advance(seconds);
    return heard;
  }

  kit::TemporaryFolder folder;
  std::vector<std::string> log;
  std::vector<std::string> heard;
  std::function<void(const std::string&)> react;
  Ref<Armature> fighter;
};

TEST_F(ArmatureTest, EventsComeWhenTheirFrameIsReached) {
  fighter->play("attack");
  EXPECT_THAT(after(0.1f), ElementsAre("begin"));
  // Both lie on frame 12. The hand is heard first although the movement lists the hurt bone first,
  // and a text with a semicolon arrives in one piece.
  EXPECT_THAT(after(0.1f), ElementsAre("hit_key;shake_screen", "hurt12"));
  EXPECT_THAT(after(0.1f, 2), IsEmpty());
  EXPECT_EQ(fighter->currentMovement(), "attack");
  // The key on the last frame is still heard, and before the end of the movement.
  EXPECT_THAT(after(0.1f), ElementsAre("last", "complete attack"));
  EXPECT_THAT(after(0.1f, 9), IsEmpty());
}

TEST_F(ArmatureTest, NoFrameRateLosesOrDoublesAnEvent) {
  for (const float step : {0.001f, 1.0f / 60, 1.0f / 45, 0.07f, 0.25f, 3.0f}) {
    fighter->play("attack");
    // Enough updates to pass the 0.5 s of the attack: a step of 0.07 s gives 8 + 1 = 9 of them, or
    // 0.63 s, and one of 3 s gives a single update.
    EXPECT_THAT(after(step, static_cast<int>(0.6f / step) + 1),
                ElementsAre("begin", "hit_key;shake_screen", "hurt12", "last", "complete attack"))
        << step;
    fighter->play("run");
    after(step, static_cast<int>(3.0f / step + 0.5f));
    // A round of 10 frames takes a sixth of a second, so 3 s hold 18. Rounding of the steps may
    // shift that by one.
    EXPECT_NEAR(std::count(heard.begin(), heard.end(), "looped run"), 18, 1) << step;
    EXPECT_NEAR(std::count(heard.begin(), heard.end(), "right"), 18, 1) << step;
    // Counting alone would miss a swap. The three events must take turns strictly, even where a
    // single update spans several rounds.
    for (size_t i = 0; i < heard.size(); ++i)
      EXPECT_EQ(heard[i], (std::array{"left", "right", "looped run"}[i % 3])) << step << " " << i;
  }
}

TEST_F(ArmatureTest, SpeedsMultiply) {
  fighter->setSpeed(2);
  fighter->play("slow");  // at half its speed
  // 2 times 0.5 is normal speed, so the 30 frames take 0.5 s: not yet over at 0.49, but at 0.51.
  EXPECT_THAT(after(0.49f), IsEmpty());
  EXPECT_THAT(after(0.02f), ElementsAre("complete slow"));
  // Without a usable speed the figure stands on its first frame. That frame's event is still
  // heard, but nothing after it.
  for (const float none : {0.0f, -1.0f, std::nanf("")}) {
    fighter->setSpeed(none);
    fighter->play("run");
    EXPECT_THAT(after(1), ElementsAre("left"));
  }
}

TEST_F(ArmatureTest, WhatIsOverHasNoNameButKeepsItsPose) {
  fighter->play("attack");
  react = [this](const std::string& event) {
    if (event != "complete attack") return;
    // The name is already gone when the end is told, so a handler can see that nothing is playing
    // any more.
    EXPECT_EQ(fighter->currentMovement(), "");
    EXPECT_TRUE(fighter->isComplete());
  };
  after(1);
  EXPECT_FALSE(fighter->isPlaying());
  EXPECT_EQ(fighter->currentFrame(), 30);
  // The rest position alone: 10 + 0.
  EXPECT_EQ(fighter->bone("hand")->transform().tx, 10);  // the last key frame names no offset
  fighter->play("attack");
  EXPECT_FALSE(fighter->isComplete());
  fighter->advance(0.3f);
  // 0.3 s is frame 18, so the offset is 9 and the sum 10 + 9 = 19.
  EXPECT_NEAR(fighter->bone("hand")->transform().tx, 19, 0.01f);  // half way from 6 to 12
  EXPECT_EQ(fighter->bone("hand")->restPosition(), (Point{10, 60}));
}

TEST_F(ArmatureTest, PlayingSomethingElseDropsTheRest) {
  fighter->play("attack");
  react = [this](const std::string& event) {
    if (event == "hit_key;shake_screen") fighter->play("slow");
  };
  // hurt12 on the same frame is dropped along with the later events.
  EXPECT_THAT(after(1), ElementsAre("begin", "hit_key;shake_screen"));
  EXPECT_EQ(fighter->currentMovement(), "slow");
  // The rest of the second is not spent on the new movement, which still stands at its beginning.
  EXPECT_EQ(fighter->currentFrame(), 0);

  react = [this](const std::string& event) {
    if (event == "begin") fighter->stopAnimation();
  };
  fighter->play("attack");
  // Stopping is not completing, so no end is told.
  EXPECT_THAT(after(1), ElementsAre("begin"));
  EXPECT_EQ(fighter->currentMovement(), "");
}

TEST_F(ArmatureTest, TheSameMovementBeginsAnew) {
  fighter->play("attack");
  after(0.3f);
  fighter->play("attack");
  // Had the old movement gone on from 0.3 s, nothing would be heard here, as its next event lies
  // at 0.5 s.
  EXPECT_THAT(after(0.1f), ElementsAre("begin"));
  react = [this](const std::string& event) {
    if (event == "complete attack") fighter->play("attack");
  };
  // 0.1 + 0.45 = 0.55 s, which is 0.05 s beyond the end. The restarted attack does not inherit
  // this surplus.
  after(0.45f);
  EXPECT_EQ(fighter->currentFrame(), 0);
  EXPECT_THAT(after(0.1f), ElementsAre("begin"));
}

TEST_F(ArmatureTest, MovementsWithoutLengthOrKeysAreOverAtOnce) {
  // Looping makes no difference: a round without length could otherwise repeat endlessly within
  // one update.
  for (const auto loop : {Armature::Loop::Once, Armature::Loop::Forever}) {
    fighter->play("empty", loop);
    // An update without time does not end it; the smallest step does.
    EXPECT_THAT(after(0), IsEmpty());
    EXPECT_THAT(after(0.01f), ElementsAre("complete empty"));
    fighter->play("still", loop);
    EXPECT_THAT(after(0.01f), ElementsAre("once", "complete still"));
  }
}

TEST_F(ArmatureTest, AnEventMayEndItsSender) {
  for (const std::string last : {"begin", "complete attack"}) {
    react = [&](const std::string& event) {
      if (event == last) fighter.reset();
    };
    // A plain pointer, since the handler gives up the only Ref. The armature has to keep itself
    // alive until advance returns; afterwards gone must not be used.
    Armature* const gone = fighter;
    gone->play("attack");
    heard.clear();
    gone->advance(1);
    EXPECT_EQ(heard.back(), last);
    EXPECT_EQ(fighter, nullptr);
    fighter = makeFighter();
  }
  // Also when a sole owner deletes it, with its data gone from the cache.
  auto* const owned = new Armature("fighter");
  owned->onFrame([owned](Armature&, const eng::FrameEvent&) {
    eng::armatures().unloadAll();
    delete owned;
  });
  owned->play("attack");
  owned->advance(1);
}

TEST_F(ArmatureTest, OffTheStageNothingIsHeard) {
  director().run(make<eng::Scene>());
  director().frame(0.1f);
  eng::Scene& scene = *director().runningScene();
  react = [this](const std::string& event) {
    if (event == "hit_key;shake_screen") fighter->removeFromParent();
  };
  scene.add(fighter);
  fighter->play("attack");
  director().setTimeScale(0.5f);
  director().frame(0.2f);
  // 0.2 s at half speed are 0.1 s, or frame 6.
  EXPECT_EQ(fighter->currentFrame(), 6);
  // Time enough to reach the end, but the figure leaves the stage at frame 12. The frame after
  // that must not move it at all.
  director().frame(1);
  director().frame(1);
  EXPECT_THAT(heard, ElementsAre("begin", "hit_key;shake_screen"));
  // hurt12, which was due on the frame where it left, has been kept and comes first.
  scene.add(fighter);  // goes on where it stood
  director().frame(1);
  EXPECT_THAT(heard,
              ElementsAre("begin", "hit_key;shake_screen", "hurt12", "last", "complete attack"));
  // The scene and the time scale belong to the shared director and would otherwise reach the next
  // test.
  director().reset();
}

TEST_F(ArmatureTest, LivingFiguresOutlastTheirFile) {
  eng::armatures().unload("fighter.ExportJson");
  EXPECT_EQ(Armature::find("fighter"), nullptr);
  fighter->play("attack");
  // begin, the two of frame 12, last and the end: the fighter still holds the data it was made
  // with.
  EXPECT_EQ(after(1).size(), 5);
  // Made without data, it can still be used: it has no bones or movements, but a size above 0.
  const auto missing = make<Armature>("fighter");
  missing->play("attack");
  missing->advance(1);
  EXPECT_FALSE(missing->hasMovement("attack"));
  EXPECT_EQ(missing->bone("hurt"), nullptr);
  EXPECT_GT(missing->size().width, 0);
  // One line for the armature and one for the movement. Asking for a bone or a movement adds none.
  EXPECT_THAT(log, ElementsAre("[engine]no armature fighter",
                               "[engine]armature fighter has no movement attack"));
}

TEST_F(ArmatureTest, OnlyWholeContoursCount) {
  const auto& contours = fighter->bone("hurt")->contours();
  // The second contour in the file has only one point and is left out, whereas the first keeps its
  // four in their order.
  ASSERT_EQ(contours.size(), 1);
  EXPECT_EQ(contours[0][3], (Point{30, 50}));
  EXPECT_THAT(fighter->bone("hand")->contours(), IsEmpty());
}

TEST_F(ArmatureTest, BrokenFilesGiveOneLineAndNoArmature) {
  for (const std::string content :
       {"", "{", "[1]", R"({"name": 5})", R"({"name": "x", "bones": [)"}) {
    folder.put("broken.ExportJson", content);
    log.clear();
    EXPECT_FALSE(eng::armatures().load("broken.ExportJson")) << content;
    EXPECT_LE(log.size(), 1) << content;
  }
  // A million open brackets would exhaust the stack of a parser that calls itself for each level
  // without a limit.
  const std::string deep(1'000'000, '[');
  folder.put("deep.ExportJson", R"({"name": "deep", "bones": )" + deep);
  EXPECT_FALSE(eng::armatures().load("deep.ExportJson"));
  EXPECT_FALSE(eng::armatures().load("nowhere.ExportJson"));
  EXPECT_THAT(log.back(), HasSubstr("nowhere.ExportJson is missing"));
}

TEST_F(ArmatureTest, NonsenseInAFileDoesNoHarm) {
  folder.put("odd.ExportJson", R"({"name": "odd", "sheets": [1, "none.plist"],
    "bones": [7, {"name": "a", "x": 1e300, "displays": [{"contours": [[1, 2, 3, 4]]}, null]},
              {"name": "a"}],
    "movements": [null, {"name": "m", "frames": -1, "speed": -3, "bones": [
      {"bone": "nobody", "keys": [{"event": "x"}]},
      {"bone": "a", "keys": [{"frame": 99, "display": 1000000, "event": "late"},
                             {"frame": -5, "opacity": 700, "scale": "big", "event": "early"}]},
      {"bone": "a", "keys": [{"event": "twice"}]}]}]})");
  ASSERT_TRUE(eng::armatures().load("odd.ExportJson"));
  // Made without makeFighter, so its events go to a list of this test. The handler refers to that
  // local list, so the fighter must not be advanced after the test.
  fighter = make<Armature>("odd");
  std::vector<std::string> events;
  fighter->onFrame([&](Armature&, const eng::FrameEvent& event) { events.push_back(event.text); });
  fighter->play("m", Armature::Loop::Forever);
  fighter->advance(1e9f);
  fighter->advance(1);
  // With a length below zero the movement is over at once, in spite of the loop. Its keys are
  // heard in the order of the file, 99 before -5, and neither the unknown bone nor the second
  // entry for the same bone is heard.
  EXPECT_THAT(events, ElementsAre("late", "early"));
}

}  // namespace
