// The rules of a frame that fights and panels lean on: the order, the time that is reported,
// timers.
#include <gmock/gmock.h>

#include "engine/actions/Actions.h"
#include "engine/app/Director.h"
#include "engine/app/Scheduler.h"
#include "engine/app/View.h"
#include "engine/armature/Armature.h"
#include "engine/files/Files.h"
#include "tests/kit/Game.h"

namespace {

using eng::director;
using eng::make;
using eng::Node;
using eng::Ref;
using eng::Scene;
using testing::ElementsAre;
using testing::FloatNear;

// Drives the shared director frame by frame at 45 frames a second and checks what happens in a
// frame, in which order and with how much time. The fixture puts a plain scene on stage, spends
// the frame in which it enters, and then clears story. Handlers and scenes write to story, which
// lies outside the fixture because scenes still write to it while they are being destroyed. The
// director is reset after each test of the fixture, which also ends the scene.
constexpr float kFrame = 1.0f / 45;

std::vector<std::string> story;

// Tells its steps, its end, and whether a scene runs meanwhile.
class TellingScene : public Scene {
public:
  explicit TellingScene(std::string name) : m_name(std::move(name)) {}
  // Holds at a change of scenes as well as at the reset: the old scene is no longer the running
  // one when it dies, and the next is not yet.
  ~TellingScene() override {
    tell("dies");
    EXPECT_EQ(director().runningScene(), nullptr);
  }
  void onEnter() override {
    tell("enters");
    Scene::onEnter();
  }
  void onEntered() override {
    tell("entered");
    Scene::onEntered();
  }
  void onLeave() override {
    tell("leaves");
    Scene::onLeave();
  }
  void onCleanUp() override {
    tell("cleans up");
    Scene::onCleanUp();
  }

private:
  void tell(const char* what) const { story.push_back(m_name + " " + what); }
  std::string m_name;
};

class FrameTest : public testing::Test {
protected:
  FrameTest() {
    director().setAnimationInterval(1.0 / 45);
    scene = make<Scene>();
    director().run(scene);
    director().frame(kFrame);
    story.clear();
  }
  ~FrameTest() override { director().reset(); }

  void frames(int count) {
    for (int i = 0; i < count; ++i) director().frame(kFrame);
  }
  Ref<Scene> scene;
};

TEST_F(FrameTest, EverythingHasItsPlaceInTheFrame) {
  // Each handler is owned by the scene, so one call makes a handler for a timer as well as for
  // every frame.
  const auto tells = [this](const char* what) {
    return eng::OwnedHandler<float>(scene.get(), [what] { story.emplace_back(what); });
  };
  const kit::TemporaryFolder folder;
  folder.put("fighter.ExportJson", R"({"name": "fighter", "movements": [{"name": "stand"}]})");
  eng::files().start(folder.path(), folder.path());
  eng::armatures().load("fighter.ExportJson");
  const auto fighter = make<eng::Armature>("fighter");
  fighter->onMovement([] { story.emplace_back("armature"); });
  // stand has neither length nor keys, so its end comes with the very first update and marks the
  // armature's place in the frame.
  fighter->play("stand");
  scene->add(fighter);
  // Shorter than a frame of about 0.022 s, so it is due in the one frame that is run.
  scene->schedule(0.01f, tells("timer"));
  eng::scheduler().everyFrame(tells("hero"));
  eng::scheduler().everyFrame(tells("fight"));
  scene->run(make<eng::Call>([] { story.emplace_back("action"); }));
  director().setLoopCallback([] { story.emplace_back("loop"); });
  frames(1);
  // Nearly the reverse of the order in which they were registered, so that does not decide. Only
  // hero and fight, which are of the same kind, keep it.
  EXPECT_THAT(story, ElementsAre("loop", "action", "hero", "fight", "timer", "armature"));
}

TEST_F(FrameTest, TheOldSceneIsGoneBeforeTheNextOneEnters) {
  director().run(make<TellingScene>("city"));
  frames(1);
  story.clear();
  director().run(make<TellingScene>("fight"));
  // run only notes the next scene. The change comes with the next frame, so code in the old scene
  // can ask for it and still finish.
  EXPECT_TRUE(story.empty());
  frames(1);
  EXPECT_THAT(story, ElementsAre("city leaves", "city cleans up", "city dies", "fight enters",
                                 "fight entered"));
}

TEST_F(FrameTest, APushedSceneLeavesTheOneBelowWhole) {
  int ticks = 0;
  scene->schedule(kFrame, {scene.get(), [&] { ++ticks; }});
  director().push(make<Scene>());
  frames(3);
  EXPECT_EQ(ticks, 0);
  EXPECT_NE(director().runningScene(), scene.get());
  director().popTo(1);
  frames(3);
  EXPECT_EQ(director().runningScene(), scene.get());
  // The lower scene is back in the first of the three frames already, so that one counts too.
  EXPECT_EQ(ticks, 3);
}

TEST_F(FrameTest, LoadingAndPhoneCallsCostOneInterval) {
  const auto interval = FloatNear(kFrame, 1e-7f);
  EXPECT_THAT(director().timeStep(0.1), interval);  // the scene is new
  EXPECT_THAT(director().timeStep(0.1), FloatNear(0.1f, 1e-7f));
  // A gap this long counts as loading, not as play, so the fight does not jump ahead by it.
  EXPECT_THAT(director().timeStep(0.26), interval);
  director().stopAnimation();
  frames(1);
  director().startAnimation();
  EXPECT_THAT(director().timeStep(0.2), interval);
  director().run(make<Scene>());
  // The new scene has not entered yet, but its coming is enough.
  EXPECT_THAT(director().timeStep(0.2), interval);
}

TEST_F(FrameTest, TimersKeepToTheirFrames) {
  struct Case {
    float interval;
    int frames;
    int calls;
  };
  // What is left over is carried on: at 0.05 s, due every third frame, 45 frames would give only
  // 15 calls without it, not 20. A timer shorter than a frame is called once a frame, so 0.02 s
  // gives 45 calls and not 50. The last case shows that ten minutes bring no drift.
  for (const Case& c : {Case{1, 44, 0}, Case{1, 45, 1}, Case{1, 89, 1}, Case{1, 90, 2},
                        Case{1, 450, 10}, Case{10, 449, 0}, Case{10, 450, 1}, Case{0.02f, 45, 45},
                        Case{0.05f, 45, 20}, Case{1, 45 * 600, 600}}) {
    int calls = 0;
    float told = 0;
    const eng::OwnedHandler<float> timer(scene.get(), [&](float seconds) {
      ++calls;
      told += seconds;
    });
    scene->schedule(c.interval, timer);
    frames(c.frames);
    // The handler refers to the counters of this round and must be gone before they are.
    scene->unschedule(timer);
    EXPECT_EQ(calls, c.calls) << c.interval << " s over " << c.frames << " frames";
    // 45 calls at 0.02 s make 0.9 s, while a whole second has been told, hence the wider limit.
    // Otherwise the sum is off by about a frame at most.
    EXPECT_NEAR(told, static_cast<float>(calls) * c.interval, c.interval < kFrame ? 0.2f : 0.03f);
  }
}

// An object and its method can be named again later, which is how the scheduler knows that it is
// the same timer.
class Counter : public eng::Object {
public:
  void tick() { ++ticks; }
  int ticks = 0;
};

TEST_F(FrameTest, SchedulingAgainKeepsTheTimeThatHasPassed) {
  Counter counter;
  eng::scheduler().every(1, {&counter, &Counter::tick});
  frames(40);
  // Changes the interval but keeps the 40 frames: 40 + 49 = 89 is one short of the 90 that make 2
  // s.
  eng::scheduler().every(2, {&counter, &Counter::tick});
  frames(49);
  EXPECT_EQ(counter.ticks, 0);
  frames(1);
  EXPECT_EQ(counter.ticks, 1);

  frames(40);
  // Cancelling does forget the time, so the new timer needs its full 45 frames.
  eng::scheduler().cancel({&counter, &Counter::tick});
  eng::scheduler().every(1, {&counter, &Counter::tick});
  frames(44);
  EXPECT_EQ(counter.ticks, 1);
  frames(1);
  EXPECT_EQ(counter.ticks, 2);
}

TEST_F(FrameTest, PausesReachAsFarAsTheyShould) {
  Counter own, child, global;
  const auto layer = make<Node>();
  scene->add(layer);
  scene->schedule(kFrame, {scene.get(), [&] { own.tick(); }});
  layer->schedule(kFrame, {layer.get(), [&] { child.tick(); }});
  eng::scheduler().everyFrame({&global, &Counter::tick});

  scene->pause();  // a paused fight holds a running countdown
  frames(1);
  // Pausing a node stops only its own timers, not those of its children or of the scheduler.
  EXPECT_THAT((std::vector{own.ticks, child.ticks, global.ticks}), ElementsAre(0, 1, 1));
  scene->resume();

  director().pause();
  int loops = 0;
  director().setLoopCallback([&] { ++loops; });
  const auto panel = make<Node>();
  scene->add(panel);
  EXPECT_TRUE(panel->onStage());
  frames(1);
  // A paused director stops all three, but still calls the loop, and panels can be put on stage
  // meanwhile.
  EXPECT_THAT((std::vector{own.ticks, child.ticks, global.ticks, loops}), ElementsAre(0, 1, 1, 1));
  director().resume();

  // With false the timers are kept: they rest while the layer is away and go on when it is back.
  layer->removeFromParent(false);
  frames(1);
  scene->add(layer);
  frames(1);
  EXPECT_THAT((std::vector{own.ticks, child.ticks, global.ticks}), ElementsAre(2, 2, 3));
  // Without the argument the layer is cleaned up and its timer is lost for good, even after it is
  // added again.
  layer->removeFromParent();
  scene->add(layer);
  frames(1);
  EXPECT_EQ(child.ticks, 2);
}

TEST_F(FrameTest, TheTimeScaleStretchesAllButTheLoop) {
  float passed = 0;
  // An interval of 0 means every frame, with that frame's scaled time: 45 frames are a second, and
  // half of it arrives.
  scene->schedule(0, {scene.get(), [&](float seconds) { passed += seconds; }});
  director().setTimeScale(0.5f);
  frames(45);
  EXPECT_NEAR(passed, 0.5f, 1e-5f);
}

TEST(ViewTest, TheDesignCoversTheFrame) {
  struct Case {
    eng::Size frame, design, visible;
    eng::Point origin;
  };
  eng::View view;
  // The larger of the two scales wins, so the design fills the frame and is cut on one side. 2400
  // / 1600 = 1.5 beats 1080 / 900 = 1.2, so 1080 / 1.5 = 720 of the 900 are visible, starting (900
  // - 720) / 2 = 90 up.
  for (const Case& c : {Case{{2400, 1080}, {1600, 900}, {1600, 720}, {0, 90}},
                        Case{{800, 480}, {1280, 768}, {1280, 768}, {0, 0}}}) {
    view.setFrameSize(c.frame);
    view.setDesignSize(c.design);
    EXPECT_NEAR(view.visibleSize().width, c.visible.width, 0.01f);
    EXPECT_NEAR(view.visibleSize().height, c.visible.height, 0.01f);
    EXPECT_NEAR(view.visibleOrigin().y, c.origin.y, 0.01f);
    // Pixels count from the top and the design from the bottom, so pixel 0 lies at 90 + 720 = 810.
    const eng::Point top = view.fromPixels({0, 0});
    EXPECT_NEAR(top.y, c.origin.y + c.visible.height, 0.01f);
  }
}

}  // namespace
