/*
 * Lets a test act for a player who has no client, and leads the real client from the city into a
 * fight. The free functions build requests, and those that take a player also send them. The
 * fixture's ways in both go through openActivities(), so the city must be on the screen and the
 * event must be open, or its button is not there. Each way ends only when the wanted scene has
 * come.
 */
#pragma once
// What the tests of the daily events share: the requests of a player on the wire, and the ways into
// the two shared fights by taps.

#include <gmock/gmock.h>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/bosswar/CBossWarFightScene.h"
#include "Classes/game/city/EntryID.h"
#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/role/CEnemy.h"
#include "Classes/game/role/CMainHero.h"
#include "Classes/rules/Defence.h"
#include "tests/player/FightTest.h"
#include "tests/player/Hours.h"

namespace events {

// With the default of 1 the player joins the war.
inline server::Request attend(uint32_t attends = 1) {
  server::Request request;
  request.mutable_bosschallengerqst()->set_attendorleave(attends);
  return request;
}

// The report always carries uid 7 and the nick "Impostor", whoever sends it. Only the damage is
// the caller's.
inline server::Request hit(uint32_t damage) {
  server::Request request;
  auto& report = *request.mutable_bosschallengerqst()->mutable_damagereport()->mutable_mydamage();
  report.set_uid(7);
  report.set_nick("Impostor");
  report.set_damage(damage);
  report.set_skillid(0);
  return request;
}

inline void hitBoss(server::Player& player, uint32_t damage) {
  player.ask(vmsg::CMD_BOSS_REPORT_DAMAGE, hit(damage));
}

inline void goTo(server::Player& player, unsigned scene) {
  server::Request request;
  request.mutable_sceneosdrequest()->mutable_playerchangescene_rqst()->set_newsceneid(scene);
  player.ask(vmsg::CMD_SCENE_CHANGE, request);
}

inline void hitMonster(server::Player& player, uint32_t id, uint32_t hurt) {
  server::Request request;
  auto& hits = *request.mutable_cvzrequest()->mutable_hitmonsterrqst();
  // The request can hold many hits, and this one holds a single monster's.
  hits.set_mp(0);
  vmsg::CSCVZMonsterHurt& hit = *hits.add_monsterhurt();
  hit.set_monsterid(id);
  hit.set_hurt(hurt);
  player.ask(vmsg::CMD_DEFENCE_HIT_MONSTER, request);
}

class EventsTest : public FightTest {
protected:
  void openActivities() {
    openEntry(ENTRY_DAILY_ACTS);
    // The buttons of the list follow the server's answer, so nobody may tap them before it is
    // here.
    waitForReply(vmsg::CMD_ACTIVITY_QUERY);
  }
  void enterDefence() {
    openActivities();
    game.tap("activity_1/dummy_btn");
    waitForScene(rules::kDefenceScene);
  }
  void enterBossWar() {
    openActivities();
    game.tap("activity_3/dummy_btn");
    waitForScene(CBossWarFightScene::kSceneID);
  }
  // The city has no fixed number here: it is the scene in the player's own data, which the shared
  // fights leave as it is.
  void waitForCity() { waitForScene(the<UserObj>().info.sceneID); }

  // Empty while none is open.
  std::string dialog() const {
    // Asks first whether the dialog is open, so tests can wait for a question with
    // !dialog().empty().
    return the<CommonDialog>().isOpen() ? game.textOf("CommonDialog/desc_txt") : "";
  }
};

}  // namespace events
