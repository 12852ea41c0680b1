// Level maps, and the scene that loads and scrolls them.
#include "Classes/CfgMaster/CCfgLoader.h"
#include "Classes/ProtoDescCpp/MapBin.pb.h"
#include "Classes/basic/map/CBaseMapScene.h"
#include "Classes/basic/map/MapBinReader.h"
#include "engine/app/View.h"
#include "tests/kit/Stage.h"

using namespace eng;
using testing::Contains;
using testing::HasSubstr;

namespace {

constexpr unsigned kDustyRoad = 10101;

// Three screens of 1280 side by side. The tests below add what they need to it or spoil one of its
// sizes.
CMapBin emptyMap() {
  CMapBin bin;
  bin.set_mapw(3840);
  bin.set_maph(720);
  bin.set_sceenw(1280);
  bin.set_gridw(40);
  bin.set_gridh(40);
  return bin;
}

// The expected stages fit x / 1920 + 1 in whole numbers: 1919 is still in stage 1, 1920 begins
// stage 2, and 3840, the map's right edge, already counts as stage 3.
TEST(LevelMap, WhatLiesOnTheGroundBelongsToTheStageOfItsPlace) {
  CMapBin bin = emptyMap();
  bin.add_proplist()->set_x(1919);
  bin.add_bufflist()->set_x(1920);
  bin.add_traplist()->set_x(3840);
  const LevelMap map = LevelMap::of(bin).value();
  EXPECT_EQ(map.ItemData.at(0).Stage, 1);
  EXPECT_EQ(map.FloorBuffData.at(0).Stage, 2);
  EXPECT_EQ(map.TrapData.at(0).Stage, 3);
}

// Two marks of a kind share the same key here, so the value found under key 0 tells which of them
// was kept: 100 is the first, 200 the last.
TEST(LevelMap, OfRepeatedMarksTheFirstBeginLineAndTheLastOfTheOthersHold) {
  CMapBin bin = emptyMap();
  for (const unsigned x : {100, 200}) {
    bin.add_beginlist()->set_x(x);
    bin.add_touchlist()->set_x(x);
    bin.add_npclist()->set_x(x);
  }
  const LevelMap map = LevelMap::of(bin).value();
  EXPECT_EQ(map.beginLines.at(0).X, 100);
  EXPECT_EQ(map.touchPoints.at(0), 200);
  EXPECT_EQ(map.npcPoints.at(0).x, 200);
}

TEST(LevelMap, WithoutASizeItIsNoMap) {
  // Pointers to the setters let one loop spoil a single field at a time, while the others keep
  // their good values. Zero and the largest number must both be refused.
  for (const auto set : {&CMapBin::set_mapw, &CMapBin::set_sceenw, &CMapBin::set_gridh}) {
    for (const uint32_t size : {0u, UINT32_MAX}) {
      CMapBin bin = emptyMap();
      (bin.*set)(size);
      EXPECT_FALSE(LevelMap::of(bin));
    }
  }
}

TEST(LevelMap, AFileThatLacksAFieldOrIsNotThereFailsAsAWhole) {
  const kit::Game game;
  const kit::TemporaryFolder folder;
  // The partial form writes the message without checking for required fields, which emptyMap()
  // does not fill in completely. The reader has to notice that and answer -1, as for a file that
  // is not there.
  folder.put("half.bin", emptyMap().SerializePartialAsString());
  CMapBin bin;
  EXPECT_EQ(MapBinReader::Init(bin, (folder.path() / "half.bin").c_str()), -1);
  EXPECT_EQ(MapBinReader::Init(bin, "map/mapres/nowhere.bin"), -1);
  EXPECT_EQ(MapBinReader::Init(bin, "map/mapres/harbour.bin"), 0);
}

// Runs each test once for every screen size listed at the end of the file.
class MapSceneTest : public testing::TestWithParam<Size> {
protected:
  // The tables come first, since the scene looks up its map by id. Then its resources are loaded
  // to the end before the scene is entered, and two frames let it settle.
  MapSceneTest() {
    CCfgLoader().LoadAllCfg();
    scene->loadCfg(kDustyRoad);
    scene->loadRes();
    // Each call loads a part and answers true once nothing is left, so the loop needs no body.
    while (!scene->loadNextRes()) {
    }
    SceneManager::sharedSceneManager().enterScene(scene, true, false);
    game.step(2);
  }

  // Declared before the scene, so the game is up when the scene is made and still there when the
  // scene is released.
  kit::Game game{kit::makeVondu, GetParam()};
  const Ref<CBaseMapScene> scene = make<CBaseMapScene>();
};

TEST_P(MapSceneTest, EveryLayerSpansTheScreenWhereverTheViewJumps) {
  const Rect screen = view().visibleRect();
  const auto& layers = scene->getLayer(LAYER_ID_GAME)->children();
  // An ASSERT, because front() below needs a list that is not empty.
  ASSERT_EQ(layers.size(), 5u);
  scene->setViewBounds({0, 0, 40000, 310});
  for (const float x : {0.f, 39990.f, 700.f, 5000.f}) {
    // No frame runs between the jump and the checks, so the layers must be in place as soon as
    // this call returns. The jumps go far forward and back again, which a layer that shifts by one
    // tile at a time would not survive.
    scene->setViewpointCenter({x, 0});
    for (const Node* const layer : layers) {
      EXPECT_LE(layer->worldRect().x, screen.x + 0.01f) << x;
      EXPECT_GE(layer->worldRect().right(), screen.right()) << x;
    }
  }
  EXPECT_NEAR(layers.front()->worldRect().top(), screen.top(), 0.01f);
  EXPECT_NEAR(scene->getSceneForeground()->worldRect().y, screen.y, 0.01f);
  EXPECT_THAT(soundsOf(game, "music"), Contains(HasSubstr("plains.ogg")));
}

// The point is put in the middle unless that would show ground beyond the bounds. With a shown
// width of 1280, point 2880 gives a left edge of 2240, while 3800 is held at 3840 - 1280 = 2560.
// Bounds narrower than the screen keep their left edge.
TEST_P(MapSceneTest, TheViewFollowsAPointAsFarAsItsBoundsAllow) {
  const float width = scene->getShownGround().width;
  const struct {
    Rect bounds;
    float point, left;
  } cases[] = {
      {{1920, 0, 1920, 310}, 0, 1920},
      {{1920, 0, 1920, 310}, 2880, 2880 - width / 2},
      {{1920, 0, 1920, 310}, 3800, 3840 - width},
      {{0, 0, 900, 310}, 890, 0},  // narrower than the screen
  };
  for (const auto& each : cases) {
    scene->setViewBounds(each.bounds);
    scene->setViewpointCenter({each.point, 100});
    EXPECT_FLOAT_EQ(scene->getShownGround().x, each.left);
  }
}

INSTANTIATE_TEST_SUITE_P(Screens, MapSceneTest,
                         testing::Values(Size{1280, 720}, Size{2400, 1080}, Size{1024, 768}),
                         [](const auto& screen) {
                           // Names of test instances must be unique and made of letters, digits
                           // and underscores, so the width alone serves; the three widths differ.
                           return std::to_string(static_cast<int>(screen.param.width));
                         });

}  // namespace
