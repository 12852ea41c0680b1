// Places of nodes, and their lives: who may remove, delete or outlive whom.
#include "engine/nodes/Node.h"

#include <gmock/gmock.h>

#include "engine/actions/Actions.h"
#include "engine/app/Director.h"
#include "engine/base/Log.h"
#include "tests/kit/Shapes.h"

namespace {

using eng::director;
using eng::make;
using eng::Node;
using eng::Point;
using eng::Ref;
using eng::Scene;
using testing::ElementsAre;

// Puts nodes through placing, ordering, adding, removing and destruction, with the director
// turning real frames. The fixture runs a fresh scene and turns one frame, so that nodes added to
// it are on the stage at once. Many tests end a node from inside its own callbacks or steps, or
// drop the last reference to it, and then turn further frames to see that nothing still reaches
// for it. A frame lasts 1/45 second, about 0.022, which decides how many frames a timed action
// takes.
constexpr float kFrame = 1.0f / 45;

class NodeTest : public testing::Test {
protected:
  NodeTest() {
    scene = make<Scene>();
    director().run(scene);
    director().frame(kFrame);
  }
  ~NodeTest() override {
    scene.reset();
    director().reset();
  }
  Ref<Scene> scene;
};

void expectNear(Point actual, Point expected) {
  EXPECT_NEAR(actual.x, expected.x, 0.001f);
  EXPECT_NEAR(actual.y, expected.y, 0.001f);
}

TEST_F(NodeTest, ChildrenFollowTheirParentsPlace) {
  const auto parent = make<Node>();
  const auto child = make<Node>();
  scene->add(parent);
  parent->add(child);
  parent->setSize({100, 50});
  parent->setPosition(200, 100);
  child->setPosition(10, 0);
  expectNear(child->toWorld({}), {210, 100});
  // The middle now stands at 200,100, so the lower left corner is at 200 - 50, 100 - 25 = 150,75,
  // and the child at x 10 comes to 160,75.
  parent->setAnchor({0.5f, 0.5f});
  expectNear(child->toWorld({}), {160, 75});  // from the lower left corner
  // Children are now measured from the anchor point itself: 200 + 10 = 210.
  parent->setChildrenFromAnchor(true);
  expectNear(child->toWorld({}), {210, 100});
  // The child's 10 becomes -20, giving 200 - 20 = 180.
  parent->setScaleX(-2);
  expectNear(child->toWorld({}), {180, 100});
  parent->setScale(1);
  // Turns the child's offset of 10,0 into 0,-10, hence 200,90; toLocal() leads the same way back.
  parent->setRotation(90);  // clockwise
  expectNear(child->toWorld({}), {200, 90});
  expectNear(child->toLocal({200, 90}), {});
}

TEST(PointTest, ADirectionOfNoLengthStaysANumber) {
  // Dividing by a length of 0 would give NaN; the zero vector is returned as it is.
  EXPECT_EQ(Point{}.unit(), Point{});
  EXPECT_FLOAT_EQ((Point{3, 4}.unit().dot({0, 1})), 0.8f);
}

TEST_F(NodeTest, ChildrenStandByZThenByAge) {
  const Ref<Node> nodes[] = {make<Node>(), make<Node>(), make<Node>(), make<Node>()};
  for (const Ref<Node>& node : nodes) scene->add(node, 1);
  nodes[3]->setZ(0);
  // Going to 2 and back to 1 does not cost nodes[0] its place: among equal z the order is that of
  // adding, not of the last setZ().
  nodes[0]->setZ(2);
  nodes[0]->setZ(1);
  EXPECT_THAT(scene->children(), ElementsAre(nodes[3], nodes[0], nodes[1], nodes[2]));
}

TEST_F(NodeTest, ANodeHasOneParentAndNoLoops) {
  std::vector<std::string> lines;
  eng::setLogListener([&](std::string_view line) { lines.emplace_back(line); });
  const auto parent = make<Node>();
  const auto child = make<Node>();
  parent->add(child);
  scene->add(child);
  // The parent already stands above the child, so this would close a loop and has to be refused.
  child->add(parent);
  // The listener writes into the local lines, so it must be gone before they are.
  eng::setLogListener({});
  EXPECT_EQ(child->parent(), parent.get());
  EXPECT_EQ(scene->childCount(), 0u);
  EXPECT_EQ(child->childCount(), 0u);
  EXPECT_THAT(lines, ElementsAre(testing::HasSubstr("already has a parent"),
                                 testing::HasSubstr("below itself")));
}

TEST_F(NodeTest, ChildrenOutliveTheirParent) {
  const auto panel = make<Node>();
  auto layer = make<Node>();
  layer->add(panel);
  scene->add(layer);
  // Once the frame has passed, neither the old scene nor the layer has an owner here. The panel,
  // held by the test, has to be left with no parent and ready to be added again.
  director().run(make<Scene>());
  layer.reset();
  scene.reset();
  director().frame(kFrame);
  EXPECT_EQ(panel->parent(), nullptr);
  EXPECT_FALSE(panel->onStage());
  director().runningScene()->add(panel);
  EXPECT_TRUE(panel->onStage());
}

// A controller as the game has many: it holds its panel by value.
class Controller : public eng::Object {
public:
  Node panel;
};

TEST_F(NodeTest, ObjectsHeldByValueOrBySoleOwnersLeaveTheStageWhenTheyDie) {
  auto controller = std::make_unique<Controller>();
  const auto badge = make<Node>();
  controller->panel.add(badge);
  int ticks = 0;
  controller->panel.schedule(0, {&controller->panel, [&] { ++ticks; }});
  // The scene gets the address of a member, whose life ends with the controller whatever
  // references are held to it. Its destructor therefore has to take it out of the scene, the
  // schedule and the running actions.
  scene->add(&controller->panel);
  controller->panel.run(make<eng::Delay>(10.0f));
  director().frame(kFrame);
  controller.reset();
  director().frame(kFrame);
  // The one tick comes from the frame before the controller died.
  EXPECT_EQ(ticks, 1);
  EXPECT_EQ(scene->childCount(), 0u);
  EXPECT_FALSE(badge->onStage());
  EXPECT_EQ(badge->parent(), nullptr);
}

TEST_F(NodeTest, CallbacksMayEndWhateverCalledThem) {
  // Each way lets a callback on the node end the node itself; the sanitizers judge.
  const std::function<void(Node*)> ends[] = {
      [](Node* node) { node->removeFromParent(); },
      [this](Node*) { scene->removeAll(); },
      [](Node* node) { delete node; },  // the way of a sole owner
      [](Node*) {
        director().run(make<Scene>());
        director().frame(kFrame);
      },
  };
  // The three places a callback can run from: a schedule, an action alone, and an action in the
  // middle of a sequence that still has a step to go.
  const std::function<void(Node*, std::function<void()>)> calls[] = {
      [](Node* node, auto end) {
        node->schedule(0, {node, [end] { end(); }});
      },
      [](Node* node, auto end) { node->run(make<eng::Call>([end] { end(); })); },
      [](Node* node, auto end) {
        node->run(eng::sequence(
            {make<eng::Delay>(0.01f), make<eng::Call>([end] { end(); }), make<eng::Delay>(1.0f)}));
      },
  };
  for (const auto& end : ends) {
    for (const auto& call : calls) {
      // Needed in every round, since the last way of ending leaves another scene running.
      director().run(scene);
      director().frame(kFrame);
      auto* const node = new Node;
      scene->add(node);
      // A neighbour, so that there is something left to go on to when the first node vanishes.
      scene->add(make<Node>());
      // Functions cannot be compared, but end refers into the array, so its address tells which
      // one it is.
      const bool soleOwner = &end == &ends[2];
      // Leaves the scene as owner, so that removal destroys the node. The way that deletes the
      // node itself needs no release.
      if (!soleOwner) node->release();
      call(node, [&end, node] { end(node); });
      // The delay of 0.01 ends within the first frame; the second would stumble over anything
      // still pointing to the node.
      director().frame(kFrame);
      director().frame(kFrame);
      scene->removeAll();
    }
  }
}

// Removes something in one of its steps.
class Restless : public Node {
public:
  std::function<void()> entering, entered, leaving;
  void onEnter() override {
    Node::onEnter();
    if (entering) entering();
  }
  void onEntered() override {
    Node::onEntered();
    if (entered) entered();
  }
  void onLeave() override {
    if (leaving) leaving();
    Node::onLeave();
  }
};

TEST_F(NodeTest, StepsMayAddAndRemove) {
  const auto parent = make<Node>();
  for (int i = 0; i < 3; ++i) {
    const auto child = make<Restless>();
    // A raw pointer, because a closure holding a reference to the node that stores it would keep
    // that node alive forever.
    Restless* const restless = child;
    if (i == 0) restless->entering = [restless] { restless->removeFromParent(); };
    // Empties the parent during its children's own steps; the third child then asks to be removed
    // while it is already leaving.
    if (i == 1) restless->entered = [&] { parent->removeAll(); };
    if (i == 2) restless->leaving = [restless] { restless->removeFromParent(); };
    parent->add(child);
  }
  scene->add(parent);
  EXPECT_EQ(parent->childCount(), 0u);
  EXPECT_TRUE(parent->onStage());

  int entered = 0;
  const auto late = make<Restless>();
  const auto host = make<Restless>();
  late->entered = [&] { ++entered; };
  // Here late joins while host is still entering, and must be told onEntered() once, not by both
  // the add and the walk over the children.
  host->entering = [&] { host->add(late); };
  scene->add(host);
  EXPECT_EQ(entered, 1);
}

TEST_F(NodeTest, TheDeadAreNotCalled) {
  int calls = 0;
  auto target = std::make_unique<Controller>();
  // The handler is tied to the life of its target: once that is gone, calling it does nothing and
  // it tests false.
  const eng::Handler<> handler(target.get(), [&] { ++calls; });
  handler();
  target.reset();
  handler();
  EXPECT_EQ(calls, 1);
  EXPECT_FALSE(handler);
}

}  // namespace
