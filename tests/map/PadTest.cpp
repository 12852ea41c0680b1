// The direction pad under a finger.
#include "Classes/basic/map/HudLayer.h"
#include "tests/kit/Stage.h"

using namespace eng;

namespace {

constexpr Point kHome{150, 150};

// The test is itself the pad's delegate and notes down what it is told: the last change of
// direction, the direction held, and the number of releases.
class PadTest : public Stage, public HudLayerDelegate {
protected:
  PadTest() {
    pad->setDelegate(this);
    BaseScene::running()->add(pad);
  }
  // A scene may hold the pad longer than this object lives, so the pad must forget its delegate
  // first.
  ~PadTest() override { pad->setDelegate(nullptr); }

  void didChangeDirectionTo(HudLayer&, Point direction) override { told = direction; }
  void isHoldingDirection(HudLayer&, Point direction) override { held = direction; }
  void simpleDPadTouchEnded(HudLayer&) override { ++releases; }

  // What the next frame reports.
  Point holding() {
    // Cleared first, so that a zero afterwards means that the frame reported nothing, and not that
    // an old value was left over.
    held = {};
    game.step();
    return held;
  }

  const Ref<HudLayer> pad = HudLayer::HudLayerWithCenter(kHome, 60, false);
  Point told, held;
  int releases = 0;
};

// An eighth is 45 degrees, with half of it on either side of its axis. So 22 degrees still means
// right and 23 already the diagonal. The angles run clockwise, which is why 68 points down, to y =
// -1.
TEST(Pad, EachDirectionHasAnEighthOfTheCircle) {
  const std::pair<float, Point> cases[] = {
      {0, {1, 0}},     {22, {1, 0}},   {23, {1, -1}},   {68, {0, -1}},
      {113, {-1, -1}}, {158, {-1, 0}}, {-180, {-1, 0}}, {-157, {-1, 1}},
      {-112, {0, 1}},  {-67, {1, 1}},  {-22, {1, 0}},
  };
  for (const auto& [clockwise, direction] : cases)
    EXPECT_EQ(HudLayer::directionOf(Point::ofAngle(clockwise) * 40), direction) << clockwise;
}

TEST_F(PadTest, ItSteersForAsLongAsTheFirstFingerStays) {
  touches().began(1, kHome + Point{30, 0});
  EXPECT_EQ(told, (Point{1, 0}));
  // The finger may leave the ring once it has begun inside; only its direction from the centre
  // counts. The second finger neither steers nor ends anything, and the ring stays where it is.
  touches().moved(1, kHome + Point{400, 400});
  touches().began(2, kHome + Point{-30, 0});
  touches().ended(2, kHome);
  EXPECT_EQ(holding(), (Point{1, 1}));
  EXPECT_EQ(pad->baseCentre(), kHome);

  touches().cancelled(1);
  EXPECT_EQ(releases, 1);
  EXPECT_EQ(holding(), Point());

  // The ring has a radius of 60, so a touch 70 away from the centre must not begin to steer.
  touches().began(1, kHome + Point{70, 0});
  EXPECT_EQ(holding(), Point()) << "beside the ring";
}

TEST_F(PadTest, AFollowingRingIsDraggedAlongWithinItsCorner) {
  pad->setIsFollowRole(true);
  touches().began(1, {350, 150});
  // The centre stays one radius behind the finger: 350 - 60 = 290.
  EXPECT_EQ(pad->baseCentre(), (Point{290, 150}));
  EXPECT_EQ(holding(), (Point{1, 0}));
  touches().moved(1, {1200, 150});
  // To the right the ring's edge stops at a third of the screen's width, so its centre goes no
  // further than 426.67 - 60 = 366.67.
  EXPECT_NEAR(pad->baseCentre().x, 1280 / 3.f - 60, 0.01f);
  touches().moved(1, {1200, 700});
  EXPECT_GT(pad->baseCentre().y, 300) << "beside the medicine";
  // Downwards and to the left the home position is the limit.
  touches().moved(1, {0, 0});
  EXPECT_EQ(pad->baseCentre(), kHome);
}

TEST_F(PadTest, AnInactivePadLetsGoInSilenceAndDoesNotWakeUpHeld) {
  touches().began(1, kHome + Point{30, 0});
  pad->Inactive();
  // This finger comes down while the pad is inactive. It must not be taken up on waking either, or
  // the hero would start to walk by himself.
  touches().began(2, kHome + Point{30, 0});
  pad->Active();
  EXPECT_EQ(holding(), Point());
  EXPECT_EQ(releases, 0);
}

}  // namespace
