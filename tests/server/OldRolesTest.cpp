// Roles of an earlier version hold what the tables no longer know. They lose that and nothing else,
// and spoil nothing for others.
#include "Classes/rules/Runs.h"
#include "Classes/rules/Stages.h"
#include "server/Feature.h"
#include "server/roles/Mails.h"
#include "tests/player/Belongings.h"
#include "tests/player/WorldTest.h"

namespace server {
namespace {

using namespace vmsg;
// Roles are spoilt with an id or number that no table has, and the server must mend them when it
// starts on their file. Each row of kOldRoles pairs one kind of damage with a check of the mended
// role. The test at the end stores such a role beside a friend's, restarts, compares the mended
// role with the one in the backup, and then lets both play on. The second restart is the step that
// mends, so the roles must be stored before it.
constexpr uint32_t kGone = 99'999;

// The name serves as trace and as file name, so it has to be unique and fit for a path. hold does
// the damage to a new role. isRight must be true for the mended role and false for the damaged
// one, since the test asks it about both. It is a plain function pointer, so its lambdas capture
// nothing.
struct OldRole {
  const char* name;
  Change hold;
  bool (*isRight)(const Role&);
};

// The new weapon's guid goes to the next free place of the array, and its state is set on the last
// weapon of the bag, so addWeapon() has to append. Two calls on a role without an array fill the
// places 0 and 1.
uint64_t putInArray(Role& role, uint32_t weapon) {
  role.add_weapon_array(addWeapon(role, weapon));
  role.mutable_weapons()->mutable_weapons()->rbegin()->set_state(WEAPON_STATE_IN_ARRAY);
  return role.weapon_array().rbegin()[0];
}

// Numbers that are too high come down to the highest one known, so level 99'999 becomes 60, while
// an unknown hero becomes the first one. Things without a substitute are taken away, and what lies
// beside them must stay.
const OldRole kOldRoles[] = {
    {"Hero", [](Role& role) { role.set_hero(kGone); },
     [](const Role& role) { return role.hero() == 1 && role.player().showid() == 1; }},
    {"Looks", [](Role& role) { role.mutable_player()->set_showid(kGone); },
     [](const Role& role) { return role.player().showid() == 1; }},
    {"Level", [](Role& role) { role.mutable_player()->set_level(kGone); },
     [](const Role& role) { return role.player().level() == 60; }},
    {"VipLevel", [](Role& role) { role.mutable_player()->set_viplv(kGone); },
     [](const Role& role) { return role.player().viplv() == 10; }},
    {"Stage", [](Role& role) { role.mutable_player()->set_newestwarmapid(kGone); },
     [](const Role& role) { return rules::openEliteChapters(role.player().newestwarmapid()) > 1; }},
    {"HiddenBox",
     [](Role& role) {
       CSWarMapInfo& stage = *role.add_stages();
       stage.set_score(0);
       stage.set_fightcnt(0);
       stage.set_totalcnt(1);
       stage.set_boughtcnt(0);
       CSWarMapHidenAwardElmt& box = *stage.add_hidenawards();
       // The box itself is kept and gets a package that exists, so the stage does not lose its
       // award.
       box.set_packageid(kGone);
       box.set_pacakcestatus(0);
     },
     [](const Role& role) { return role.stages(0).hidenawards(0).packageid() == 41001; }},
    {"City", [](Role& role) { role.mutable_player()->set_sceneid(kGone); },
     [](const Role& role) { return role.player().sceneid() == 1001; }},
    {"Task",
     [](Role& role) {
       role.mutable_task()->set_taskid(0);  // the first row has gone
       role.mutable_task()->set_taskstat(TASK_IN_PROGRESS);
     },
     [](const Role& role) {
       // Progress in a lost task counts for nothing: he gets a task that he has yet to receive.
       return role.task().taskid() == 1 && role.task().taskstat() == TASK_RECEIVABLE;
     }},
    {"LastTask",
     [](Role& role) {
       // This id lies behind the last row, where the 0 above lies before the first. The check asks
       // just for the state and leaves open which task he gets.
       role.mutable_task()->set_taskid(kGone);
       role.mutable_task()->set_taskstat(TASK_IN_PROGRESS);
     },
     [](const Role& role) { return role.task().taskstat() == TASK_RECEIVABLE; }},
    {"OnlyWeapon", [](Role& role) { inHand(role).set_cfgid(kGone); },
     [](const Role& role) { return role.weapons().playerweapon().cfgid() == kPistol; }},
    {"WeaponInHand",
     [](Role& role) {
       // A pistol lies in the bag, a revolver stands in the array, and the weapon in hand is
       // unknown. The one from the array must take its place, though the pistol came first.
       addWeapon(role, kPistol);
       putInArray(role, kRevolver);
       inHand(role).set_cfgid(kGone);
     },
     [](const Role& role) {
       // The revolver leaves the bag and the array when it comes to hand, so one weapon and an
       // empty place remain. The player's own weaponcfgid has to follow, or others would see the
       // lost weapon.
       return role.weapons().playerweapon().cfgid() == kRevolver &&
              role.player().weaponcfgid() == kRevolver && role.weapons().weapons_size() == 1 &&
              role.weapon_array(0) == 0;
     }},
    {"WeaponInArray",
     [](Role& role) {
       putInArray(role, kRevolver);
       putInArray(role, kRifle);
       role.mutable_weapons()->mutable_weapons(0)->set_cfgid(kGone);
     },
     [](const Role& role) {
       // The first place becomes 0 and is not removed, so the rifle keeps the second one. In the
       // bag the rifle does move up, from 1 to 0, which is why the guid is compared and not the
       // index.
       return role.weapons().weapons_size() == 1 && role.weapon_array(0) == 0 &&
              role.weapon_array(1) == role.weapons().weapons(0).weaponguid();
     }},
    {"Worn",
     [](Role& role) {
       wear(role, kVest);
       wear(role, kCoin);
       role.mutable_worn(0)->set_equipid(kGone);
     },
     [](const Role& role) { return role.worn_size() == 1 && role.worn(0).equipid() == kCoin; }},
    {"Bag",
     [](Role& role) {
       // An empty bag makes the cells predictable: vest 0, bolt 1, coin 2, thread 3. Clearing also
       // drops the capacity, so it is set again before anything is put in.
       role.clear_bag();
       role.mutable_bag()->set_capacity(120);
       carry(role, kVest);
       give(role, item(kBolt));
       carry(role, kCoin);
       give(role, item(kThread));
       // One piece of equipment and one item are spoilt. The other one of each kind must stay,
       // which leaves two cells.
       role.mutable_bag()->mutable_celllst(0)->mutable_equipinfo()->set_equipid(kGone);
       role.mutable_bag()->mutable_celllst(1)->mutable_iteminfo()->set_itemcfgid(kGone);
     },
     [](const Role& role) {
       return role.bag().celllst_size() == 2 && heldItems(role, kThread) == 1;
     }},
    {"Stocks",
     [](Role& role) {
       // One known fragment and one known part go in first, so a repair that empties the whole
       // list would fail as well.
       give(role, {{THING_FRAGMENT, 1001, 3}, {THING_PART, 101, 2}});
       auto& fragment = *role.mutable_fragments()->add_debrisinfos();
       fragment.set_debriscfgid(kGone);
       fragment.set_debriscnt(1);
       auto& part = *role.mutable_parts()->add_items();
       part.set_dotaitemid(kGone);
       part.set_dotaitemcnt(1);
     },
     [](const Role& role) {
       return role.fragments().debrisinfos_size() == 1 && role.parts().items_size() == 1;
     }},
    {"Mail",
     [](Role& role) {
       // Without the mails of a new role, the one sent next is surely mails(0). Its gold must
       // outlast the lost item.
       role.clear_mails();
       sendMail(role, "Old", "", {item(kGone), gold(10)});
     },
     [](const Role& role) { return role.mails(0).things_size() == 1; }},
    {"LentWeapon",
     [](Role& role) {
       role.add_bought_gens(rules::kRandomGen);
       role.add_bought_gens(2);
       // What the random gen turned into: a weapon on loan that is gone. The random gen has to go
       // with it, and gen 2, bought as well, stays.
       CSGen& gen = *role.mutable_drawn_gen();
       gen.set_type(GEN_WEAPON);
       gen.set_param1(kGone);
       gen.set_param2(10);
       gen.set_cnt(1);
       gen.set_costcoin(0);
     },
     [](const Role& role) { return role.bought_gens_size() == 1 && role.bought_gens(0) == 2; }},
    {"Gen", [](Role& role) { role.add_bought_gens(kGone); },
     [](const Role& role) { return role.bought_gens().empty(); }},
    {"Floor",
     [](Role& role) { role.mutable_player()->mutable_nothinglandinfo()->set_floor(kGone); },
     [](const Role& role) { return role.player().nothinglandinfo().floor() == rules::topFloor(); }},
    {"Colour",
     [](Role& role) {
       inHand(role).set_quality(kGone);
       wear(role, kVest);
       role.mutable_worn(0)->set_quality(kGone);
     },
     [](const Role& role) {
       return role.weapons().playerweapon().quality() == 5 && role.worn(0).quality() == 5;
     }},
    {"Evolution", [](Role& role) { role.set_evolution(kGone); },
     [](const Role& role) { return role.evolution() == 48; }},
    {"Skill",
     [](Role& role) {
       CSPlayerEvolutionSkillInfo& skills = *role.mutable_evolution_skills();
       // Skill 301 is known and the other is not. The suffix gives both values one type, which the
       // braced list needs.
       for (const uint32_t id : {301u, kGone}) {
         CSEvolutionSkill& skill = *skills.add_skills();
         skill.set_startskillid(id);
         skill.set_level(1);
         skill.set_exp(0);
       }
       // Points at the lost skill. Once that has gone one skill is left, index 1 would lie past
       // the end, and so it must fall back to 0.
       skills.set_useskillidx(1);
     },
     [](const Role& role) {
       return role.evolution_skills().skills_size() == 1 &&
              role.evolution_skills().useskillidx() == 0;
     }},
    {"Elements",
     [](Role& role) {
       // Six entries in each list. The attack is too high and comes down to 30, while the defence
       // of 1 is valid and may not change.
       for (int i = 0; i <= 5; ++i) {
         role.mutable_elements()->add_atkmagics(kGone);
         role.mutable_elements()->add_defmagics(1);
       }
     },
     [](const Role& role) {
       return role.elements().atkmagics(1) == 30 && role.elements().defmagics(1) == 1;
     }},
    {"Refit",
     [](Role& role) {
       // Two calls, two refits: the first has the unknown level, the second the unknown part that
       // the check looks for.
       role.add_refits()->set_level(kGone);
       role.add_refits()->add_mounted(kGone);
     },
     [](const Role& role) { return role.refits(1).mounted().empty(); }},
};

// How each question of a client is answered that needs no more than its name.
std::map<std::string, std::optional<Reason>> answersTo(Player& player) {
  // Sorted by name, so the answers of two players can be compared as a whole. An empty reason
  // stands for a question that was answered.
  std::map<std::string, std::optional<Reason>> answers;
  for (const Feature& feature : allFeatures()) {
    for (const Command& command : feature.commands) {
      const std::string& name = CS_CMD_ID_Name(static_cast<CS_CMD_ID>(command.id));
      if (name.find("_QUERY") != name.npos) answers[name] = player.refusal(command.id);
    }
  }
  return answers;
}

TEST_F(WorldTest, WhatNoTableKnowsAnyMoreGoesAndSpoilsNothing) {
  for (const OldRole& each : kOldRoles) {
    SCOPED_TRACE(each.name);
    const std::filesystem::path file = m_folder.path() / each.name;
    // The first start creates the file. The roles are added afterwards, so the server meets them
    // as old ones at the second start.
    restart(file);
    const uint32_t old = addRole(store(), "Old", each.hold);
    // Ann counts the old role among her friends, so her questions make the server read him too.
    const uint32_t other = addRole(store(), "Ann", [=](Role& role) { role.add_friends(old); });
    restart(file);
    EXPECT_TRUE(each.isRight(store().load(old).value()));
    // The server leaves a copy of the file as it was before the repair. The role in it must still
    // be wrong, which also proves that the check can tell the two apart.
    EXPECT_FALSE(each.isRight(Store(file.string() + "-before.db").load(old).value()));

    Player& ann = logIn("Ann");
    ann.logIn(other);
    EXPECT_EQ(ann.ask(CMD_FRIEND_QUERY).friendrespond().friendqueryrsp().friendlst_size(), 1);
    Request byPower;
    byPower.mutable_rankrequest()->mutable_rankquerymyrankrqst()->set_ranktype(RANK_FIRST);
    EXPECT_GE(ann.ask(CMD_RANK_QUERY_OWN, byPower).rankrespond().rankquerymyrankrsp().rank(), 0);
    // Counted as a difference, since Ann may have mails already. One bad role must not keep the
    // evening's award from the others.
    const int mails = ann.role().mails_size();
    advance(kSecondsOfDay);
    EXPECT_EQ(ann.role().mails_size(), mails + 1) << "the evening's award";

    Player& max = logIn("Old");
    max.logIn(old);
    // Ann's role was never spoilt, so her answers are the measure. A question refused to one of
    // them and not to the other fails here, with its name.
    EXPECT_EQ(answersTo(max), answersTo(ann));
    max.ask(CMD_PLAYER_SIGN_IN);
  }
}

}  // namespace
}  // namespace server
