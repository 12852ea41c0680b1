// The longest names, numbers and texts find room on the screens.
#include "Classes/CfgMaster/DebrisCfgMaster.h"
#include "Classes/CfgMaster/DotaItemCfgMaster.h"
#include "Classes/CfgMaster/EquipmentCfgMaster.h"
#include "Classes/CfgMaster/ItemCfgMaster.h"
#include "Classes/CfgMaster/StoryCfgMaster.h"
#include "Classes/CfgMaster/WarMapCfgMaster.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/basic/panel/UIBoxLayer.h"
#include "Classes/basic/widget/Thing.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/bag/EquipInfoPanel.h"
#include "Classes/game/bag/ItemInfoPanel.h"
#include "Classes/game/firearms/CWeaponLibControl.h"
#include "Classes/game/firearms/info/WeaponInfoPanel.h"
#include "Classes/game/plot/PlotControl.h"
#include "Classes/game/tips/TipControl.h"
#include "Classes/game/warmap/CLevelControl.h"
#include "Classes/game/warmap/CLevelEnterPanel.h"
#include "tests/kit/Proofreader.h"
#include "tests/player/Belongings.h"
#include "tests/player/PlayerTest.h"

namespace {

// The role is made as long and rich as the tests need it. They then fill one panel after another
// from the tables and have the running scene proofread each time. Panels are closed in between
// where they would pile up, since the whole scene is judged and not one panel.
class FullestTest : public PlayerTest {
protected:
  FullestTest() {
    enterOpenCity([](server::Role& role) {
      role.mutable_player()->set_nick("Maximilian_Wondermaker");
      role.mutable_player()->set_level(60);
      role.mutable_player()->set_viplv(10);
      // Ten digits, and more than a signed 32-bit number can hold.
      role.mutable_player()->set_coin(4'000'000'000);
      role.mutable_player()->set_remainmanual(2000);
      role.mutable_gold()->set_gold(99'999'999);
    });
  }

  // The id only names the case in the report. A failure does not stop the loop, so one run tells
  // of every text that finds no room.
  static void expectRoomFor(uint32_t id) {
    EXPECT_THAT(kit::proofread(*BaseScene::running()), testing::IsEmpty()) << id;
  }

  static void closeAll() { UIBoxLayer::running()->removeAllBoxes(); }

  // Items, fragments and parts, each with a count of seven digits. Equipment and weapons have
  // panels of their own and are gone through in another test.
  static Things allThings() {
    constexpr unsigned kMany = 9'999'999;
    Things things;
    for (const auto& row : the<CItemCfgMaster>().rows())
      things.push_back({vmsg::THING_ITEM, row.itemid(), kMany});
    for (const auto& row : the<CDebrisCfgMaster>().rows())
      things.push_back({vmsg::THING_FRAGMENT, row.debrisid(), kMany});
    for (const auto& row : the<DotaItemCfgMaster>().rows())
      things.push_back({vmsg::THING_PART, row.dotaitemid(), kMany});
    return things;
  }
};

}  // namespace

TEST_F(FullestTest, AVeteranLooksAtHimself) {
  game.savePicture("city_veteran.png");
  openEntry(ENTRY_ROLE);
  settle();
  // This turns from the bag to the detailed values, which are what is pictured and proofread.
  game.tap("bag_toggle_btn");
  game.savePicture("role_veteran.png");
  expectRoomFor(ENTRY_ROLE);
}

TEST_F(FullestTest, EveryThingIsExplained) {
  for (const Thing& thing : allThings()) {
    // The list of places changes what the tip must hold, so each thing is shown without it and
    // with it.
    for (const bool withPlaces : {false, true}) {
      the<TipControl>().showItemTipPanel(thing.type, thing.cfgID, thing.count, withPlaces);
      game.step();
      expectRoomFor(thing.cfgID);
      closeAll();
    }
    the<BagControl>().getItemInfoPanel().open();
    the<BagControl>().getItemInfoPanel().updateInfo(thing.cfgID, thing.type, false, 1, 0);
    expectRoomFor(thing.cfgID);
    closeAll();
  }
  the<TipControl>().showItemTipPanel(vmsg::THING_ITEM, kBolt, 1, true);
  game.savePicture("role_where_to_find.png");
}

TEST_F(FullestTest, EveryWeaponAndPieceIsShown) {
  // One panel is opened once and filled anew for each row, so nothing has to be closed between
  // them.
  EquipInfoPanel& piece = the<BagControl>().getEquipInfoPanel();
  piece.open();
  for (const auto& row : the<CEquipmentCfgMaster>().rows()) {
    piece.updateSimpleEquipInfo(row.equipcfgid());
    expectRoomFor(row.equipcfgid());
  }
  WeaponInfoPanel& weapon = the<CWeaponLibControl>().getWeaponInfoPanel();
  weapon.open();
  for (const auto& row : the<CWeaponCfgMaster>().rows()) {
    weapon.updateWeaponInfo(row.cfgid(), 0);
    expectRoomFor(row.cfgid());
  }

  constexpr uint32_t kBestSunbeam = 751;  // no element has a longer name, and none is stronger
  uint64_t guid = 0;
  // The rows above are shown with 0 for a guid, as nobody owns them. Here the weapon is given to
  // the role first, and the guid that addWeapon() returns leads the panel to that very piece. It
  // is needed after the call, hence the capture by reference.
  changeRole([&](server::Role& role) { guid = addWeapon(role, kBestSunbeam, 60); });
  weapon.updateWeaponInfo(kBestSunbeam, guid);
  game.tap("detail_info_btn");
  game.savePicture("weapon_details_fullest.png");
}

TEST_F(FullestTest, EveryStageIsOffered) {
  CLevelEnterPanel& entry = the<CLevelControl>().getEnterPanel();
  entry.open();
  for (const uint32_t chapter : {1, 2}) {
    // One panel serves all stages. It is drawn after each change, before the texts are judged.
    for (const auto* stage : the<CWarMapCfgMaster>().getWarChapter(chapter)) {
      entry.setLevelID(stage->id());
      game.stepper().draw();
      expectRoomFor(stage->id());
    }
  }
}

TEST_F(FullestTest, EveryLineOfAStoryFitsThePlate) {
  // A single story is started only to bring up the plate. Its label is then given every line of
  // all stories, which spares playing them.
  the<PlotControl>().setStoryID(1);
  the<PlotControl>().showDialog();
  game.run(3);
  // The reference is used through the whole loop, so the plate must stay open until the end.
  auto& words = dynamic_cast<eng::ui::Label&>(*game.find("words_txt"));
  for (const auto& story : the<StoryCfgMaster>().rows()) {
    for (const auto& line : story.storydialogs()) {
      words.setText(line.words());
      // All lines of a story are reported under the same id.
      expectRoomFor(story.storyid());
    }
  }
}
