// The guides through the screens of weapons and equipment, with what the tasks have brought by
// then.
#include "Classes/CfgMaster/GuideStepCfgMaster.h"
#include "Classes/game/equiplib/EquipLibControl.h"
#include "Classes/game/equiplib/EquipSelPanel.h"
#include "Classes/game/guide/GuideControl.h"
#include "Classes/game/task/TaskControl.h"
#include "server/roles/Progress.h"
#include "tests/arsenal/ArsenalTest.h"

namespace {

using server::Role;

// Takes a role from a finished task to the end of the guide which that task opens. The module that
// arrives starts the guide, so the tests call finishTask first and follow afterwards; followGuide
// carries out one step at a time.
class GuidesTest : public ArsenalTest {
protected:
  // The task opens a module, which flies in and starts its guide.
  void finishTask(uint32_t task, const RoleChange& change = {}) {
    enterGame([&](Role& role) {
      *role.mutable_task() = server::taskRecord(task, vmsg::TASK_COMMITTABLE);
      role.mutable_player()->set_level(10);
      // Runs after the task and the level are set, so a test can add to them or override them. The
      // check lets callers leave the argument out.
      if (change) change(role);
    });
    the<TaskControl>().sendCommitTaskRqst();
    acceptNewModule();
    ASSERT_TRUE(game.waitFor([] { return the<GuideControl>().isGuideDuring(); }, 10));
  }

  void follow(int steps) {
    // Step ids count from 1 without gaps: follow(9) expects 1 to 9 in turn and then no guide at
    // all, so a guide with more or fewer steps fails here.
    for (int step = 1; step <= steps; ++step) {
      ASSERT_EQ(the<GuideControl>().getStepID(), static_cast<unsigned>(step));
      game.run(1);
      game.savePicture("guide_" + std::to_string(the<GuideControl>().getGuideID()) + "_" +
                       std::to_string(step) + ".png");
      followGuide();
    }
    EXPECT_FALSE(the<GuideControl>().isGuideDuring());
  }
};

TEST_F(GuidesTest, TheFirstWeaponGainsALevel) {
  finishTask(2);
  follow(9);
  EXPECT_EQ(storedRole().weapons().playerweapon().level(), 2u);
}

TEST_F(GuidesTest, TheFirstPieceOfEquipmentGainsALevel) {
  finishTask(3, [](Role& role) { server::give(role, server::drawPackage(40002)); });
  follow(9);
  // The nine steps have put the piece on and fed it until no kThread is left, which brings it to
  // level 2.
  EXPECT_TRUE(the<EquipLibControl>().getEquipLibObj().getAllEquips().at(0).isWorn);
  EXPECT_EQ(heldItems(storedRole(), kThread), 0u);
  EXPECT_EQ(the<EquipLibControl>().getEquipLibObj().owned().at(0).level, 2u);
}

TEST_F(GuidesTest, ASecondWeaponGoesIntoTheArray) {
  finishTask(4);
  follow(5);
  EXPECT_EQ(storedRole().weapons().weapons(0).state(), vmsg::WEAPON_STATE_IN_ARRAY);
}

TEST_F(GuidesTest, WhoHasSoldTheMaterialIsOfferedMoreAndLedOn) {
  finishTask(3);
  // Seven steps here and two after the panel is closed make the same nine as with the material, so
  // the lack must not end the guide or skip a step.
  for (int step = 0; step < 7; ++step) followGuide();
  finish();
  game.savePicture("guide_4_without_material.png");
  tap("ItemLackPanel/close_btn");
  for (int step = 7; step < 9; ++step) followGuide();
  EXPECT_FALSE(the<GuideControl>().isGuideDuring());
}

// No table's guide does so yet.
TEST_F(GuidesTest, AStepMayPointIntoTheChoiceOfEquipment) {
  enterGame([](Role& role) {
    wear(role, kCoin);
    carry(role, kVest);
  });
  vo::GuideStepCfgSet steps;
  vo::GuideStepCfg& step = *steps.add_guidestepcfg();
  // A copy of a real step, so that fields which are not set below keep usable values.
  step = *the<GuideStepCfgMaster>().getSteps(3).front();
  step.set_viewtype(GUIDE_UI_EQUIP_SEL);
  step.set_viewname("first_equip_item");
  step.set_isforced(0);
  const kit::TemporaryFolder folder;
  folder.put("steps.cfg", steps.SerializeAsString());
  // From here on the master holds only this one step, so the guide ends after a single
  // followGuide, which also closes the panel it points into.
  ASSERT_EQ(the<GuideStepCfgMaster>().Init((folder.path() / "steps.cfg").c_str()), 0);

  the<GuideControl>().startGuide(3);
  openFirstPiece();
  the<EquipLibControl>().getEquipSelPanel().open();
  followGuide();
  EXPECT_FALSE(the<GuideControl>().isGuideDuring());
  EXPECT_FALSE(game.has("EquipSelPanel"));
}

}  // namespace
