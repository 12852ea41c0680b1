// Who gets which finger.
#include <gmock/gmock.h>

#include "engine/app/Director.h"
#include "engine/nodes/Layer.h"

namespace {

using eng::Touch;
using eng::touches;
using testing::ElementsAre;
using testing::IsEmpty;

// Checks how touches() hands fingers to handlers: in which order they are asked, who keeps a
// finger, and what happens when handlers come, go or change in the middle of a dispatch. A Hand
// writes what it hears into the shared story, and the tests compare the whole story with the
// expected order. The fixture empties the story first, because it outlives a single test. The last
// test uses a Layer on a running scene instead, so that leaving the stage is what takes the finger
// away.
std::vector<std::string> story;

class Hand : public eng::TouchHandler {
public:
  explicit Hand(std::string name, bool claims = true) : m_name(std::move(name)), m_claims(claims) {}

  std::function<void()> onBegan, onEnded;
  bool touchBegan(const Touch& touch) override {
    tell("began", touch);
    // Copied before the callback: onBegan may destroy this Hand, after which no member can be
    // read. The callback is copied for the same reason, so that the closure outlives the object
    // while it runs.
    const bool claims = m_claims;
    if (const auto call = onBegan) call();  // which may delete us
    return claims;
  }
  void touchMoved(const Touch& touch) override { tell("moved", touch); }
  void touchEnded(const Touch& touch) override {
    tell("ended", touch);
    if (onEnded) onEnded();
  }
  void touchCancelled(const Touch& touch) override { tell("cancelled", touch); }

private:
  void tell(const char* what, const Touch& touch) const {
    story.push_back(m_name + " " + what + " " + std::to_string(touch.finger));
  }
  std::string m_name;
  bool m_claims;
};

class InputTest : public testing::Test {
protected:
  InputTest() { story.clear(); }
};

TEST_F(InputTest, SmallPrioritiesFirstAndTheLaterOneAmongEquals) {
  Hand map("map"), pad("pad"), idle("idle", false), tip("tip");
  touches().add(map, 100, true);
  touches().add(pad, 98, false);
  touches().add(idle, 98, true);
  touches().add(tip, 101, true);
  // The order is 98, 100, 101. Of the two at 98, idle was added later and is asked first; it
  // refuses, so it hears no move. The map claims and swallows, so tip is not asked.
  touches().began(1, {5, 5});
  touches().moved(1, {6, 6});
  EXPECT_THAT(story, ElementsAre("idle began 1", "pad began 1", "map began 1", "pad moved 1",
                                 "map moved 1"));
}

TEST_F(InputTest, FingersAreHeldSideBySide) {
  Hand fire("fire"), pad("pad");
  touches().add(pad, 2, true);
  touches().began(1, {});
  // Finger 1 stays with pad although fire now stands before it. Finger 2 goes to fire, which
  // swallows it.
  touches().add(fire, 1, true);
  touches().began(2, {});
  touches().ended(1, {});
  touches().ended(2, {});
  // Nobody holds finger 2 any more, so this adds no line.
  touches().ended(2, {});
  EXPECT_THAT(story, ElementsAre("pad began 1", "fire began 2", "pad ended 1", "fire ended 2"));
}

TEST_F(InputTest, TheSwallowFlagMayChangeWhileAFingerIsAsked) {
  Hand below("below"), above("above");
  touches().add(below, 2, true);
  touches().add(above, 1, true);
  // Clears the flag from inside the handler's own began, so it has to be read after the handler
  // returns.
  above.onBegan = [&] { touches().setSwallow(above, false); };
  touches().began(1, {});
  EXPECT_THAT(story, ElementsAre("above began 1", "below began 1"));
}

TEST_F(InputTest, HandlersComeAndGoDuringADispatch) {
  auto old = std::make_unique<Hand>("old");
  Hand other("other"), late("late");
  touches().add(*old, 1, false);
  touches().add(other, 2, false);
  // With priority 0, late would stand before old, but it joins too late to be asked about finger
  // 1.
  old->onBegan = [&] { touches().add(late, 0, false); };
  touches().began(1, {});
  // Here other still holds finger 1, yet it is removed before its turn and hears no end.
  old->onEnded = [&] { touches().remove(other); };
  touches().ended(1, {});
  EXPECT_THAT(story, ElementsAre("old began 1", "other began 1", "old ended 1"));

  story.clear();
  old->onBegan = [&] { old.reset(); };
  touches().began(2, {});
  EXPECT_THAT(story, ElementsAre("late began 2", "old began 2"));
}

TEST_F(InputTest, WhoLeavesWithAFingerIsTold) {
  class Pad : public eng::Layer {
  public:
    bool touchBegan(const Touch&) override { return true; }
    void touchCancelled(const Touch&) override { story.emplace_back("stand still"); }
  };
  const auto scene = eng::make<eng::Scene>();
  const auto pad = eng::make<Pad>();
  pad->setTouchEnabled(true);
  scene->add(pad);
  eng::director().run(scene);
  eng::director().frame(0.02f);
  touches().began(1, {});
  pad->removeFromParent();
  EXPECT_THAT(story, ElementsAre("stand still"));
  scene->add(pad);
  touches().began(1, {});
  // The pad holds the finger again; replacing its scene has to cancel it a second time.
  eng::director().run(eng::make<eng::Scene>());
  eng::director().frame(0.02f);
  EXPECT_EQ(story.size(), 2u);
  eng::director().reset();
}

}  // namespace
