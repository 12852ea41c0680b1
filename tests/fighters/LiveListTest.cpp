/*
 * Tests what a walk over a LiveList sees when the list changes under it, and when a Watched handle
 * lets go of its node. Nodes are told apart by their tags.
 */
#include "Classes/basic/tool/LiveList.h"

#include <gmock/gmock.h>

#include "Classes/basic/tool/Watched.h"
#include "engine/nodes/Node.h"

using namespace eng;
using testing::ElementsAre;

namespace {

Ref<Node> tagged(int tag) {
  const Ref<Node> node = make<Node>();
  node->setTag(tag);
  return node;
}

TEST(LiveListTest, WhatIsRemovedDuringAWalkIsSkippedAndWhatIsAddedWaits) {
  LiveList<Node> list;
  for (const int tag : {1, 2, 3}) list.add(tagged(tag));
  std::vector<int> seen;
  for (Node& node : list) {
    if (node.tag() == 1)
      list.remove(*list.find([](const Node& other) { return other.tag() == 2; }));
    // Visits to 1 and 3 add 11 and 13, which this walk must not reach. With 2 gone the list ends
    // at 3 - 1 + 2 = 4.
    list.add(tagged(node.tag() + 10));
    seen.push_back(node.tag());
  }
  EXPECT_THAT(seen, ElementsAre(1, 3));
  EXPECT_EQ(list.size(), 4u);
}

TEST(LiveListTest, WhatAnInnerWalkRemovesLivesUntilTheOuterOneIsOver) {
  LiveList<Node> list;
  for (const int tag : {1, 2}) list.add(tagged(tag));
  std::weak_ptr<void> life;
  for (Node& node : list) {
    life = node.life();
    // The inner walk empties the list, the outer walk's current node included, so the outer body
    // runs once.
    for (Node& inner : list) list.remove(inner);
    EXPECT_FALSE(life.expired());
    EXPECT_FALSE(list.contains(node));
  }
  EXPECT_TRUE(life.expired());
}

TEST(LiveListTest, AWatchedNodeIsGoneOnceItLeavesItsParent) {
  Node map;
  Ref<Node> node = tagged(1);
  map.add(node);
  const Watched<Node> watched(node);
  EXPECT_EQ(watched.get(), node.get());
  node->removeFromParent();
  EXPECT_FALSE(watched);
  node.reset();
  EXPECT_FALSE(watched);
}

}  // namespace
