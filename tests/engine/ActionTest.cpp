// Actions on a node: exact times, and what stopping them from within lets through.
#include <gmock/gmock.h>

#include "engine/actions/Actions.h"
#include "engine/app/Director.h"
#include "tests/kit/Shapes.h"

namespace {

using eng::Call;
using eng::Delay;
using eng::director;
using eng::forever;
using eng::make;
using eng::MoveBy;
using eng::Node;
using eng::Point;
using eng::Ref;
using eng::repeat;
using eng::sequence;
using testing::ElementsAre;

// Runs actions on one node in a running scene and drives the director by hand, so that a frame
// lasts exactly as long as a test says. A new scene takes over only in the next frame, which is
// why the constructor spends one before the node is added. Instant steps made by tell write to
// story, whose order shows what ran. The destructor clears the director while story still exists,
// as the actions point back to the fixture.
class ActionTest : public testing::Test {
protected:
  ActionTest() {
    const auto scene = make<eng::Scene>();
    director().run(scene);
    director().frame(0.01f);
    node = make<Node>();
    scene->add(node);
  }
  ~ActionTest() override {
    node.reset();
    director().reset();
  }
  // Keeps only the pointer, so the text must outlive the action; literals do.
  Ref<eng::Action> tell(const char* what) {
    return make<Call>([this, what] { story.emplace_back(what); });
  }
  Ref<Node> node;
  std::vector<std::string> story;
};

TEST_F(ActionTest, StepsLoseNoTime) {
  node->run(
      repeat(sequence({make<MoveBy>(0.03f, Point{3, 0}), make<MoveBy>(0.07f, Point{0, 7})}), 3));
  director().frame(0.165f);  // one and a half rounds and a half second step
  // A round takes 0.1 s. After 0.165 s the first has given (3, 7), the second its whole x step and
  // 0.035 of 0.07 s upward: 3 + 3 = 6 and 7 + 3.5 = 10.5.
  EXPECT_NEAR(node->position().x, 6, 0.001f);
  EXPECT_NEAR(node->position().y, 10.5f, 0.001f);
  director().frame(1);
  EXPECT_EQ(node->position(), (Point{9, 21}));
  EXPECT_EQ(node->actionCount(), 0u);
}

TEST_F(ActionTest, WhatStopsAllStillLetsItsOwnStepFinish) {
  // The stopped sequence still runs through steps that take no time, even a delay of 0, and ends
  // at the first that does. The action added after it is dropped before its turn.
  node->run(sequence({make<Call>([this] { node->stopAllActions(); }), tell("done"),
                      make<Delay>(0.0f), tell("told"), make<Delay>(0.01f), tell("never")}));
  node->run(tell("nor this"));
  director().frame(0.1f);
  director().frame(0.1f);
  EXPECT_THAT(story, ElementsAre("done", "told"));
}

TEST_F(ActionTest, AnActionMayStartItselfAnew) {
  Ref<eng::Action> again;
  int rounds = 0;
  // The same object is run again from within its own last step, so stopping it must neither
  // destroy nor block it.
  again = sequence({make<Delay>(0.01f), make<Call>([&] {
                      node->stopAllActions();
                      if (++rounds < 3) node->run(again);
                    })});
  node->run(again);
  for (int i = 0; i < 10; ++i) director().frame(0.02f);
  EXPECT_EQ(rounds, 3);
  again.reset();
}

TEST_F(ActionTest, ForeverTakesBreathInEveryFrame) {
  // A step without length would repeat endlessly within one frame if forever did not stop after a
  // round.
  node->run(forever(tell("beat")));
  director().frame(0.1f);
  director().frame(0.1f);
  EXPECT_THAT(story, ElementsAre("beat", "beat"));
}

TEST_F(ActionTest, ActionsEndExactly) {
  node->run(make<eng::Eased>(eng::Ease::ElasticOut, make<eng::MoveTo>(0.3f, Point{10, 20})));
  node->run(make<eng::Blink>(0.2f, 3));
  node->run(make<eng::FadeOut>(0.3f));
  director().frame(0.05f);
  node->run(make<eng::CardTurn>(0.1f, 0.0f, 90.0f));
  // By now 0.35 s have passed, beyond the longest action. Overshoot, blinking and the turned card
  // must leave no trace.
  director().frame(0.3f);
  EXPECT_EQ(node->position(), (Point{10, 20}));
  EXPECT_TRUE(node->isVisible());
  EXPECT_EQ(node->opacity(), 0);
  EXPECT_EQ(node->scaleX(), 1);
}

TEST_F(ActionTest, TilesCoverFromTheCornerAndUncoverTowardTheOther) {
  eng::Tiles tiles{
      .columns = 21, .rows = 12, .order = eng::TileOrder::TowardTopRight, .gone = 0.5f};
  // Half way through, the corner where the order starts is wholly gone and the opposite one,
  // column 20 and row 11, is untouched. The other order swaps them.
  EXPECT_EQ(tiles.shown(0, 0), 0);
  EXPECT_EQ(tiles.shown(20, 11), 1);
  tiles.order = eng::TileOrder::TowardBottomLeft;
  EXPECT_EQ(tiles.shown(0, 0), 1);
  EXPECT_EQ(tiles.shown(20, 11), 0);
}

}  // namespace
