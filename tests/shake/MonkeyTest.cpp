// A monkey is let loose in every kind of scene, behind every entry of the city and in every guide.
// Nothing may crash, go missing or stand still, and there must always be a way back.
#include "Classes/CfgMaster/DotaItemCfgMaster.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/task/TaskControl.h"
#include "Classes/rules/Evolution.h"
#include "Classes/rules/Refit.h"
#include "server/Clock.h"
#include "server/roles/Awards.h"
#include "server/roles/Belongings.h"
#include "server/roles/Progress.h"
#include "tests/shake/Keeper.h"
#include "tests/social/Requests.h"

namespace {

constexpr int64_t kDay = 24 * 3600;
constexpr unsigned kEntries[] = {
    ENTRY_ROLE,           ENTRY_EQUIPMENT,    ENTRY_RANKINGS,      ENTRY_GOLD_STORE,
    ENTRY_LOTTERY,        ENTRY_SOUL_CARDS,   ENTRY_CHAT,          ENTRY_MAIL,
    ENTRY_TASKS,          ENTRY_SIGN_IN,      ENTRY_BUY_COINS,     ENTRY_DAILY_ACTS,
    ENTRY_SETTINGS,       ENTRY_REFIT,        ENTRY_LIMITED_STORE, ENTRY_ACTIVITIES,
    ENTRY_DAILY_DUNGEONS, ENTRY_WAYS_TO_GROW, ENTRY_WAR_MAP,       ENTRY_FIRST_CHARGE,
    ENTRY_WEAPON_LIB,     ENTRY_WEAPON_ARRAY, ENTRY_EVOLUTION,     ENTRY_ELEMENTS,
    ENTRY_GENES,          ENTRY_FRIENDS,      ENTRY_GUILD,         ENTRY_ARENA,
    ENTRY_TOWER,          ENTRY_ELITE_STAGES, ENTRY_OUTSKIRTS,     ENTRY_BLACK_MARKET,
    ENTRY_FRAGMENTS,      ENTRY_SECRET_CHAT,  ENTRY_DAILY_AWARD};

// Much waits to be claimed, mounted or advanced: those screens are beyond a monkey's own means.
void makeVeteran(server::Role& role) {
  using namespace server;
  makeRich(role);
  role.clear_stages();
  for (uint32_t stage = 0; stage < role.player().newestwarmapid(); ++stage) {
    vmsg::CSWarMapInfo& record = *role.add_stages();
    record.set_score(3);
    record.set_fightcnt(stage % 3 == 0 ? 0 : 99);  // most have no fights left today
    record.set_boughtcnt(0);
    record.set_totalcnt(1);
  }
  role.set_newest_elite_stage(5);
  role.set_evolution(2 * rules::kStepsOfPage);
  role.set_arena_coins(50'000);
  role.set_stored_stamina(50);
  role.mutable_player()->mutable_monthcardinfo()->set_endtime(
      static_cast<int32_t>(now() + 30 * kDay));
  role.mutable_gold()->set_totalgoldbymoney(1000);
  vmsg::CSWeapon& inHand = *role.mutable_weapons()->mutable_playerweapon() = newWeapon(role, 310);
  inHand.set_level(10);
  role.mutable_player()->set_weaponcfgid(inHand.cfgid());
  role.clear_weapon_array();
  for (const uint32_t id : {920, 1120, 720}) {
    give(role, {vmsg::THING_WEAPON, id, 1});
    role.add_weapon_array(role.last_thing());
  }
  role.clear_worn();
  vmsg::CSEquipInfo& piece = *role.add_worn() = newEquipment(role, 1110);
  piece.set_level(10);
  for (const auto& part : the<DotaItemCfgMaster>().rows()) {
    if (part.dotaitemcolor() == 1) give(role, {vmsg::THING_PART, part.dotaitemid(), 20});
  }
  role.clear_refits();
  Refit& weapon = *role.add_refits();
  for (const auto& need : rules::refitStep(rules::PART_WEAPON, 0)->dotalvupneeds())
    weapon.add_mounted(need.dotaitemid());
  for (int type = vmsg::DAILY_TARGET_TYPE_MIN; type <= vmsg::DAILY_TARGET_TYPE_MAX; ++type)
    count(role, static_cast<vmsg::DAILY_TARGET_TYPE>(type), 1);
}

// --- In every kind of scene

class MonkeyInPlace : public KeeperTest, public testing::WithParamInterface<Place> {
protected:
  void play(const RoleChange& change) {
    constexpr unsigned kMoves = 48;
    goTo(GetParam(), change);
    letMonkeyPlay(kMoves * Dice::rounds());
    takeHome();
  }
};

TEST_P(MonkeyInPlace, New) { play({}); }
TEST_P(MonkeyInPlace, Rich) { play(makeVeteran); }

INSTANTIATE_TEST_SUITE_P(, MonkeyInPlace, testing::ValuesIn(PlacesTest::places()),
                         testing::PrintToStringParamName());

// --- Behind every entry

class MonkeyBehindEntry : public KeeperTest, public testing::WithParamInterface<unsigned> {
protected:
  // Whenever he has found his way out, he is put in again.
  void play() {
    constexpr unsigned kLooks = 8, kMovesOfALook = 8;
    for (unsigned round = 0; round < Dice::rounds(); ++round) {
      for (unsigned look = 0; look < kLooks; ++look) {
        if (isAtHome()) the<EntryControl>().enter(GetParam());
        letCompanyApply();
        letMonkeyPlay(kMovesOfALook);
      }
      takeHome();
    }
  }

  // They ask to be friends, and whisper.
  void bringCompany() {
    for (const char* const name : {"Ann", "Bob", "Cem"}) {
      server::Player& other = otherPlayer(name, makeRich);
      accepted(other, asks::befriend("Max"));
      accepted(other, asks::whisper(the<UserObj>().info.uin, "Hello!"));
      m_company.push_back(&other);
    }
  }

private:
  // To his guild, whichever it is by now. They may well be refused.
  void letCompanyApply() {
    const uint64_t guild = the<UserObj>().info.guildID;
    if (guild == 0 || m_company.empty()) return;
    const asks::Ask ask = asks::applyTo(guild);
    m_dice.oneOf(m_company)->refusal(ask.command, ask.request);
  }

  std::vector<server::Player*> m_company;
};

TEST_P(MonkeyBehindEntry, PoorAndThenRich) {
  enterOpenCity();
  play();
  changeRole(makeVeteran);
  bringCompany();
  takeHome();
  play();
}

INSTANTIATE_TEST_SUITE_P(, MonkeyBehindEntry, testing::ValuesIn(kEntries),
                         testing::PrintToStringParamName());

// --- In the stories and guides that follow a task

class MonkeyAfterTask : public KeeperTest {};

TEST_F(MonkeyAfterTask, EachInTurn) {
  constexpr unsigned kMoves = 16;
  enterGame(m_dice.below(2) == 0 ? makeRich : RoleChange());
  for (uint32_t task = 1; task <= the<TaskControl>().getMaxTaskID(); ++task) {
    changeRole([task](server::Role& role) {
      *role.mutable_task() = server::taskRecord(task, vmsg::TASK_COMMITTABLE);
    });
    the<TaskControl>().sendCommitTaskRqst();
    letMonkeyPlay(kMoves * Dice::rounds());
    takeHome();
  }
}

}  // namespace
