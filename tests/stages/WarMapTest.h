/*
 * Drives the stage map through its widgets and reads back what they show. enterWith() prepares the
 * stored role, logs in and leaves the map open with known stars; tapCell(), waitForStage(),
 * endStage() and backInCity() then follow one fight in that order. endStage() writes the outcome
 * into the shared CFightObj and sends it through the fight proxy, so a fight must have begun
 * before it.
 */
#pragma once
// A player who goes from the city into a stage and back, by taps. What happens inside a stage is
// the fight's matter: here its end is reported at once.

#include "Classes/CfgMaster/WarMapCfgMaster.h"
#include "Classes/game/city/AutoPopControl.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/city/EntryID.h"
#include "Classes/game/fight/CFightControl.h"
#include "Classes/game/fight/CFightObj.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/warmap/WarMapControl.h"
#include "Classes/game/warmap/WarMapPanel.h"
#include "tests/player/Belongings.h"
#include "tests/player/PlayerTest.h"

class WarMapTest : public PlayerTest {
protected:
  // The shops' offers would come first.
  WarMapTest() { the<AutoPopControl>().clear(); }

  // The stages have three, two and one star in turn.
  void enterWith(uint32_t newestStage, const RoleChange& more = {}) {
    enterGame([&](server::Role& role) {
      winStages(role, newestStage);
      setItems(role, vmsg::ITEM_ID_SWEEP_CARD, 6);
      role.mutable_player()->set_remainmanual(100);
      if (more) more(role);
    });
    openMap();
    // The role must already hold one stage for each win, since mutable_stages(i) needs an existing
    // entry. 3 - i % 3 gives 3, 2, 1, 3 and so on; the map is reopened afterwards so that it shows
    // them.
    changeRole([&](server::Role& role) {
      for (int i = 0; i < static_cast<int>(newestStage); ++i)
        role.mutable_stages(i)->set_score(static_cast<uint32_t>(3 - i % 3));
    });
    tap("WarMapPanel/close_btn");
    openMap();
  }

  // As the portal does.
  void openMap() {
    the<EntryControl>().enter(ENTRY_WAR_MAP);
    pause();
  }

  void pause() {
    settle();
    game.run(0.4);
    settle();
  }

  void tap(std::string_view widget) {
    game.tap(widget);
    pause();
  }

  // Of the page that is shown.
  void tapCell(const std::string& name) {
    // Names that start with elite are looked up in the elite pages. The index in a name counts
    // from 0 within its page.
    const bool isElite = name.starts_with("elite");
    auto& pages = map().widget<eng::ui::PageView>(isElite ? "elite_war_page" : "war_page");
    game.tap(*pages.page(static_cast<size_t>(pages.currentPage()))->find(name));
    pause();
  }

  void waitForStage(uint32_t stage) {
    waitForScene(the<CWarMapCfgMaster>().GetWarMapCfgByID(stage)->mapid());
  }

  void backInCity() {
    waitForScene(the<UserObj>().info.sceneID);
    game.run(1);
    pause();
  }

  void endStage(uint32_t stars, const std::vector<uint32_t>& conditionsMet = {}) {
    CFightObj& fight = the<CFightObj>();
    fight.setScore(stars);
    fight.setTotalTime(83);
    fight.setWarHideCondition(conditionsMet);
    // The score is set here as well because the normal request carries this check info, while the
    // elite one takes the stars as an argument.
    fight.getCheckInfo().set_score(stars);
    CFightProxy& proxy = the<CFightControl>().getFightProxy();
    if (fight.getFightType() == FightType::ELITE_STAGE)
      proxy.sendEndEliteWarMapRqst(fight.getFightMapID(), 0, stars);
    else
      proxy.sendWarMapEndRqst(fight.getCheckInfo());
  }

  bool appears(std::string_view widget) {
    // Gives false when the time is up, so a caller that goes on to use the widget should assert
    // the result.
    return game.waitFor([&] { return game.has(widget); }, 15);
  }

  std::string dialog() const { return game.textOf("CommonDialog/desc_txt"); }
  std::string pictureOf(std::string_view image) const {
    // dynamic_cast of a null pointer gives null, so a missing widget and one of another kind both
    // read as an empty name.
    const auto* const found = dynamic_cast<eng::ui::Image*>(game.find(image));
    return found ? found->pictureName() : "";
  }
  size_t rowsOf(std::string_view list) const {
    const auto* const found = dynamic_cast<eng::ui::ListView*>(game.find(list));
    return found ? found->items().size() : 0;
  }
  static WarMapPanel& map() { return the<WarMapControl>().getWarMapPanel(); }
};
