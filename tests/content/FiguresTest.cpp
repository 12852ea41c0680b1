/*
 * Plays the built figures in the engine and runs the figure tool on small texts of its own. The
 * first test walks the built resources, puts each figure on the stage and lets it go through its
 * movements while the log is watched. The others share a fixture that writes a rig, a colour table
 * and the given figures into a temporary folder and returns what the tool says, where an empty
 * answer means success. One of them loads the result into the engine and compares bones and keys,
 * and the other expects complaints that name the line.
 */
#include <gmock/gmock.h>

#include <fstream>

#include "engine/app/Director.h"
#include "engine/armature/Armature.h"
#include "tests/content/Tool.h"
#include "tests/kit/Game.h"

namespace {

namespace fs = std::filesystem;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

TEST(FiguresTest, EveryFigurePlaysAllItsMovements) {
  kit::Game game;
  size_t count = 0;
  for (const auto& entry : fs::recursive_directory_iterator(kit::builtResources())) {
    const fs::path& file = entry.path();
    const std::string name = file.stem();
    // A figure lies in a folder of its own name. This passes over the layouts, which have the same
    // extension.
    if (file.extension() != ".ExportJson" || file.parent_path().filename() != name) continue;
    // The log is emptied for each figure, so that a complaint is put down to the one that caused
    // it.
    game.forget();
    ASSERT_TRUE(eng::armatures().load(fs::relative(file, kit::builtResources()).string()));
    const auto figure = eng::Armature::find(name);
    ASSERT_TRUE(figure) << name;
    eng::director().runningScene()->add(figure);
    for (const std::string& movement : figure->movementNames()) {
      figure->play(movement);
      game.step(2);
    }
    EXPECT_GT(figure->size().width, 0) << name;
    EXPECT_THAT(game.log(), Not(Contains(HasSubstr("[engine]")))) << name;
    figure->removeFromParent();
    ++count;
  }
  // Without this the test would also pass if the walk found no figures at all.
  EXPECT_GT(count, 150u);
}

// Two bones, one hanging on the other, and a movement with an event.
constexpr const char* kRig =
    "rig arm\n"
    "  bone arm at=0,-50\n"
    "    box -5 -5 10 10\n"
    "  bone hand on=arm at=20,0\n"
    "    touch -4 -6 8 12\n"
    "  move wave 20\n"
    "    arm turn 0:0 10:-90\n"
    "    on 10 hit_key\n";

class FigureToolTest : public testing::Test {
protected:
  std::string make(const std::string& figures) const {
    m_folder.put("figures/rigs/arm.rig", kRig);
    m_folder.put("figures/monster/all.figures", figures);
    m_folder.put("pictures/parts/colours.art", "colour ink 000000\ncolour white ffffff\n");
    const std::string path = m_folder.path().string();
    return runTool("figures " + path + " " + path + " monster/all " + path + "/stamp");
  }

  const kit::TemporaryFolder m_folder;
};

TEST_F(FigureToolTest, WhatHangsOnATurningArmIsCarriedAlong) {
  ASSERT_EQ(make("figure waver rig=arm size=2\n"), "");
  kit::Game game(kit::makeEmpty, {1280, 720}, m_folder.path());
  ASSERT_TRUE(eng::armatures().load("monster/waver/waver.ExportJson"));
  const auto data = eng::armatures().find("waver");

  const eng::BoneData& hand = data->bones.at(1);
  // The arm sits at 0,-50 and the hand 20 to its right, which makes 20,-50. Turned upwards and
  // doubled that is 40,100.
  EXPECT_EQ(hand.rest, (eng::Point{40, 100}));  // y upwards, twice as large
  EXPECT_EQ(hand.displays.at(0).contours.at(0)[0], (eng::Point{-8, 12}));

  const eng::MovementData& wave = data->movements.at(0);
  const eng::KeyFrame& raised = wave.bones.at(1).keys.back();
  // At frame 10 the arm has turned by -90 and the hand is at 0,140 instead of 40,100. Keys hold
  // the distance from the rest, hence -40 and 40.
  EXPECT_NEAR(raised.offset.x, -40, 0.1);  // above the shoulder
  EXPECT_NEAR(raised.offset.y, 40, 0.1);
  // The hand has no turn of its own in the rig and takes over that of the arm.
  EXPECT_NEAR(raised.rotation, -90, 0.1);
  // The event belongs to the movement as a whole, but it is kept in the keys of the first bone.
  EXPECT_THAT(wave.bones.at(0).keys,
              Contains(testing::AllOf(testing::Field(&eng::KeyFrame::frame, 10),
                                      testing::Field(&eng::KeyFrame::event, "hit_key"))));
}

TEST_F(FigureToolTest, AMistakeStopsTheBuildWithItsPlace) {
  const struct {
    const char* figures;
    const char* complaint;
  } cases[] = {
      {"figure a rig=leg\n", "all.figures:1: expected a rig from above, not \"leg\""},
      {"figure a rig=arm\n  bone nose on=face\n", ":2: expected a bone from above, not \"face\""},
      {"figure a rig=arm\n  without leg\n", ":2: expected a bone, not \"leg\""},
      {"figure a rig=arm\n  move nod 20\n    head turn 0:5\n", ":3: expected a bone, not \"head\""},
      {"figure a rig=arm\n  move nod 20\n    arm tilt 0:5\n", ":3: expected x, y, turn"},
      {"figure a rig=arm\n  move nod 20\n    on 30 hit_key\n",
       ":3: expected a frame of the movement"},
      {"figure a rig=arm\n  move nod like=wink\n", ":2: expected a movement from above"},
      {"figure a rig=arm\n  bone arm\n    box 0 0 9 9 fill=pink\n", ":3: expected a colour"},
  };
  // Each case writes the figures anew, so the lines in the complaints count from the start of its
  // own text.
  for (const auto& wrong : cases) EXPECT_THAT(make(wrong.figures), HasSubstr(wrong.complaint));
}

}  // namespace
