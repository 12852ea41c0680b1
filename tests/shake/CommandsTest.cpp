// Every command with values that no game sends, from roles that are logged in. A handler may
// refuse; it may not throw anything else or make an answer that cannot be sent, both of which the
// log would tell. Nothing may be gained for free, and the game must still get along with the roles.
#include <fstream>
#include <regex>
#include <set>

#include "Classes/basic/net/Backlog.h"
#include "Classes/basic/panel/UIBoxLayer.h"
#include "Classes/game/city/AutoPopControl.h"
#include "Classes/game/city/CityScene.h"
#include "Classes/game/task/TaskControl.h"
#include "Classes/rules/Commands.h"
#include "Classes/rules/Defence.h"
#include "Classes/rules/Growth.h"
#include "engine/app/Clock.h"
#include "server/Feature.h"
#include "server/Lists.h"
#include "server/ZoneState.pb.h"
#include "server/features/guild/Guilds.h"
#include "server/roles/Progress.h"
#include "server/roles/Rivals.h"
#include "tests/player/Belongings.h"
#include "tests/player/PlayerTest.h"
#include "tests/shake/Nonsense.h"

namespace server {
namespace {

using namespace vmsg;

// These may bring something without a price in the same turn: a claim, or the end of a fight. Sent
// once more they may not.
constexpr uint32_t kGivers[] = {
    CMD_PLAYER_SIGN_IN, CMD_PLAYER_GET_MONTH_CARD_AWARD, CMD_PLAYER_GET_VIP_DAILY_AWARD,
    CMD_PLAYER_LOTTERY_DRAW, CMD_PLAYER_GET_FREE_MANUAL, CMD_PLAYER_CLAIM_STORED_MANUAL,
    CMD_TASK_COMMIT, CMD_TASK_COMMIT_DAILY, CMD_TASK_COMMIT_MILESTONE, CMD_WAR_MAP_END,
    CMD_WAR_MAP_END_ELITE, CMD_WAR_MAP_SWEEP_ELITE, CMD_WAR_MAP_CLAIM_STAR_AWARD, CMD_ENDLESS_END,
    CMD_TOWER_END, CMD_ARENA_END_FIGHT, CMD_ARENA_GET_AWARD, CMD_MAIL_GET_ATTACHMENTS,
    CMD_FRIEND_RECEIVE_MANUAL, CMD_WEAPON_SOUL_FLOP, CMD_COUPON_CLAIM,
    CMD_COUPON_CLAIM_FIRST_CHARGE, CMD_COUPON_CLAIM_SPRING_PACKAGE, CMD_BOSS_REPORT_DAMAGE,
    // What the stand-in and the defence have earned comes with these.
    CMD_ACTIVITY_QUERY, CMD_BOSS_ATTEND_OR_LEAVE, CMD_BOSS_DELEGATE, CMD_SCENE_CHANGE,
    // Whoever leaves the war by these is paid his last revival back.
    CMD_LOGIN, CMD_PLAYER_REGISTER, CMD_PLAYER_ROLE_LOGIN, CMD_PLAYER_QUICK_LOGIN};

// These take things from the bag, but no second one would be a mistake.
constexpr uint32_t kQuickTakers[] = {CMD_BAG_CONSUME_ITEM};

// These name several, and do what can be done for some although the others are refused.
constexpr uint32_t kDoneInPart[] = {CMD_MAIL_GET_ATTACHMENTS, CMD_FRIEND_ADD_ALL,
                                    CMD_GUILD_REPLY_JOIN};

// A little more than the richest honest request of that command can bring of a thing of that kind.
int64_t mostAtOnce(uint32_t command, uint32_t kind) {
  switch (kind) {
    case vmsg::THING_COIN:
      return command == CMD_TOWER_END ? 2'200'000 : 400'000;
    case vmsg::THING_GOLD:
      return command == CMD_GOLD_BUY_STORE ? 7000 : 200;
    case vmsg::THING_EXP:
      return 500'000;  // as wealthOf() counts ten levels
    case vmsg::THING_MANUAL:
      return 500;
    case vmsg::THING_WEAPON:
    case vmsg::THING_EQUIPMENT:
      return 10;
    default:
      return command == CMD_BAG_BUY_ITEM ? 999 : 200;
  }
}

// How much a role has of each thing; all weapons count as one thing, and so does all equipment.
using Wealth = std::map<std::pair<uint32_t, uint32_t>, int64_t>;

Wealth wealthOf(const Role& role) {
  Wealth wealth;
  for (const uint32_t kind :
       {vmsg::THING_COIN, vmsg::THING_GOLD, vmsg::THING_MANUAL, vmsg::THING_ARENA_COIN})
    wealth[{kind, 0}] = static_cast<int64_t>(held(role, kind));
  wealth[{vmsg::THING_EXP, 0}] =
      role.player().level() * 50'000 + static_cast<int64_t>(role.player().exp());
  wealth[{vmsg::THING_MANUAL, 0}] -= role.player().level() * 20;  // which would hide a price
  wealth[{vmsg::THING_WEAPON, 0}] = role.weapons().weapons_size();
  wealth[{vmsg::THING_EQUIPMENT, 0}] = role.worn_size();
  for (const CSBagCellInfo& cell : role.bag().celllst()) {
    wealth[{cell.type(), cell.iteminfo().itemcfgid()}] +=
        cell.has_equipinfo() ? 1 : cell.iteminfo().itemcnt();
  }
  for (const auto& each : role.fragments().debrisinfos())
    wealth[{vmsg::THING_FRAGMENT, each.debriscfgid()}] = each.debriscnt();
  for (const auto& each : role.parts().items())
    wealth[{vmsg::THING_PART, each.dotaitemid()}] = each.dotaitemcnt();
  return wealth;
}

// The things of which there is more than before, and how much more.
Wealth gains(const Role& before, const Role& after) {
  Wealth had = wealthOf(before), more;
  for (const auto& [thing, count] : wealthOf(after)) {
    if (count > had[thing]) more[thing] = count - had[thing];
  }
  return more;
}

bool isSame(const Role& one, const Role& other) {
  return one.SerializeAsString() == other.SerializeAsString();
}

// Nonsense would hardly get this far by itself.
void pamper(Role& role) {
  giveEverything(role);
  role.mutable_gold()->set_totalgoldbymoney(8000);
  role.mutable_player()->mutable_monthcardinfo()->set_endtime(INT32_MAX);
  role.set_stored_stamina(9);
  count(role, DAILY_TARGET_STAGE, 3);
  give(role, item(20041, 3));
  give(role, {vmsg::THING_ARENA_COIN, 0, 500});
  for (uint32_t part = 101; part <= 106; ++part) give(role, {vmsg::THING_PART, part, 9});
  inHand(role).set_level(rules::levelCap(rules::gearOf(inHand(role))));
  wear(role, kVest, 10);
  Refit& refit = *role.add_refits();
  for (uint32_t part = 101; part <= 106; ++part) refit.add_mounted(part);
  for (uint32_t stage = 1; stage <= 15; ++stage) {
    CSWarMapInfo& won = *role.add_stages();
    won.set_score(3);
    won.set_fightcnt(0);
    won.set_boughtcnt(0);
    won.set_totalcnt(10);
  }
  role.set_newest_elite_stage(10);
}

// Eve is in a guild of the rivals, and Bob leads one to which others have applied.
void seat(Turn& turn, uint32_t bob, uint32_t eve) {
  admit(turn, *turn.zone().mutable_guilds(0), eve);
  Guild& guild = *turn.zone().mutable_guilds(1);
  guild.mutable_members(0)->set_privilege(GUILD_OFFICER);
  admit(turn, guild, bob, GUILD_CHAIRMAN);
  for (const uint32_t rival : {0, 1}) {
    Guild::Application& application = *guild.add_applications();
    application.set_uin(rivalUin(rival));
    application.set_time(now());
  }
}

std::set<uint32_t> allCommands() {
  std::set<uint32_t> commands;
  for (const Feature& feature : allFeatures()) {
    for (const Command& command : feature.commands) commands.insert(command.id);
  }
  return commands;
}

Request arrivalIn(uint32_t scene) {
  Request request;
  request.mutable_sceneosdrequest()->mutable_playerchangescene_rqst()->set_newsceneid(scene);
  return request;
}

class CommandsTest : public PlayerTest {
protected:
  CommandsTest() {
    expectComplaint("refused: 100108");
    m_fruitless.erase(CMD_DEVICE_TOKEN_REPORT);  // the one that is only heard
  }

  // Ann and Bob have everything, Eve has nothing.
  void gather() {
    m_players = {&otherPlayer("Ann", pamper), &otherPlayer("Bob", pamper), &otherPlayer("Eve")};
    world().run([this](Turn& turn) { seat(turn, m_players[1]->uin, m_players[2]->uin); });
    m_firstRoles = world().store().all();
    m_firstZone = world().store().zone();
  }

  // Nonsense uses up what there is, and leaves the guilds in ruins.
  void startAnew() {
    for (Role& role : m_firstRoles) {
      role.mutable_daily()->set_day(today());
      world().store().save(static_cast<uint32_t>(role.player().uin()), role);
    }
    world().store().save(m_firstZone);
  }

  // From one player, so that ends follow starts. Then time passes.
  void volley(const Feature& feature, Player& player) {
    for (size_t n = 3 * feature.commands.size(); n > 0 && !HasFailure(); --n) {
      const uint32_t drawn = m_dice.oneOf(feature.commands).id;
      send(player, m_fruitless.contains(drawn) ? drawn : m_dice.oneOf(feature.commands).id);
    }
    const size_t longest = m_dice.below(40) == 0 ? 2 * kSecondsOfDay : 8;
    eng::clock().advance(static_cast<double>(m_dice.below(longest)));
    world().tick();
    game.forget();
  }

  void shake(const std::vector<Player*>& players) {
    for (unsigned round = 1; round <= Dice::rounds() && !HasFailure(); ++round) {
      if (round % 20 == 0) startAnew();
      joinDefence(*m_dice.oneOf(players));
      for (const Feature& feature : allFeatures()) volley(feature, *m_dice.oneOf(players));
      expectSoundWorld();
    }
  }

  static void joinCity(Player& player) {
    player.ask(CMD_SCENE_CHANGE, arrivalIn(player.role().player().sceneid()));
  }

  // The defence hears only those who are in its scene, and only while there are monsters.
  void joinDefence(Player& player) {
    player.ask(CMD_SCENE_CHANGE, arrivalIn(rules::kDefenceScene));
    player.ask(CMD_SCENE_QUERY_PLAYERS);
    eng::clock().advance(30);
    world().tick();
  }

  void bearNonsense(std::span<const uint32_t> commands) {
    for (unsigned n = 300 * Dice::rounds(); n > 0 && !HasFailure(); --n) {
      send(*m_dice.oneOf(m_players), m_dice.oneOf(commands));
      game.run(0.1);
      if (n % 100 == 0) game.forget();
    }
    settle();
  }

  // With no guide or offer in the way.
  void enterWith(Player& player) {
    player.change([](Role& role) {
      role.mutable_task()->set_taskid(the<TaskControl>().getMaxTaskID() + 1);
      role.mutable_task()->set_taskstat(TASK_RECEIVABLE);
    });
    the<AutoPopControl>().clear();
    const uint32_t uin = player.uin;
    player.leave();
    enterGameAs(uin);
  }

  void lookAround() {
    for (const unsigned entry : {ENTRY_ROLE, ENTRY_MAIL, ENTRY_TASKS, ENTRY_SETTINGS, ENTRY_CHAT,
                                 ENTRY_RANKINGS, ENTRY_WEAPON_ARRAY, ENTRY_FRIENDS, ENTRY_GUILD}) {
      openEntry(entry);
      settle();
      EXPECT_TRUE(UIBoxLayer::isAnyPanelOpen()) << entry;
      BaseScene::running()->cleanUI();
      game.run(0.5);
    }
  }

  void send(Player& player, uint32_t command) {
    const Request request = m_nonsense.from(player.session, world().store());
    SCOPED_TRACE("command " + std::to_string(command));
    sendChecked(player, command, request, has(kGivers, command));
    const bool mayKillTheBoss = command == CMD_BOSS_REPORT_DAMAGE;
    if (has(kGivers, command) || m_dice.below(4) == 0)
      sendChecked(player, command, request, mayKillTheBoss);
  }

  void sendChecked(Player& player, uint32_t command, const Request& request, bool mayGive) {
    Player& other = *m_players[&player == m_players[0]];
    for (Player* const each : {&player, &other}) each->change([](Role&) {});  // what time brings
    const Role before = player.role(), otherBefore = other.role();
    other.forget();
    const bool isRefused = player.refusal(command, request).has_value();
    const Role after = player.role();

    if (isRefused)
      EXPECT_TRUE(isSame(before, after) || has(kDoneInPart, command));
    else if (!player.heard().empty() || !other.heard().empty() || !isSame(before, after))
      m_fruitless.erase(command);

    const bool hasPaid = !gains(after, before).empty() || command == CMD_GOLD_BUY_STORE;
    if (hasPaid && !has(kQuickTakers, command)) {
      Request sent;
      sent.mutable_msg_head()->set_msgid(command);
      EXPECT_TRUE(Backlog::isDeed(sent)) << "the player could pay twice";
    }
    EXPECT_FALSE(hasPaid && rules::isQuestion(command)) << "it may be repeated at will";
    for (const auto& [thing, count] : gains(before, after))
      EXPECT_LE(count, hasPaid || mayGive ? mostAtOnce(command, thing.first) : 0) << thing.first;
    EXPECT_TRUE(gains(other.role(), otherBefore).empty()) << "another has lost something";
    if (player.session.uin != player.uin) player.logIn(player.uin);
  }

  void expectSoundWorld() {
    ZoneState zone = world().store().zone();
    for (const Role& role : world().store().all()) {
      SCOPED_TRACE(role.player().nick());
      const uint64_t uin = role.player().uin();
      for (const uint32_t other : role.friends()) {
        EXPECT_EQ(std::ranges::count(storedRole(other).friends(), uin), 1);
      }
      for (Guild& guild : *zone.mutable_guilds())
        EXPECT_EQ(findMember(guild, uin) != nullptr, guild.id() == role.player().guildid());
      expectEachThingOnce(role);
    }
    for (const Guild& guild : zone.guilds())
      EXPECT_EQ(std::ranges::count(guild.members(), GUILD_CHAIRMAN, &Guild::Member::privilege), 1);
  }

  static void expectEachThingOnce(const Role& role) {
    std::multiset<uint64_t> guids = {role.weapons().playerweapon().weaponguid()};
    for (const CSWeapon& weapon : role.weapons().weapons()) {
      guids.insert(weapon.weaponguid());
      EXPECT_EQ(std::ranges::count(role.weapon_array(), weapon.weaponguid()),
                weapon.state() == WEAPON_STATE_IN_ARRAY);
    }
    for (const CSEquipInfo& piece : role.worn()) guids.insert(piece.equipguid());
    for (const CSBagCellInfo& cell : role.bag().celllst()) {
      if (cell.has_equipinfo()) guids.insert(cell.equipinfo().equipguid());
    }
    EXPECT_EQ(std::ranges::adjacent_find(guids), guids.end());
  }

  std::vector<Player*> m_players;
  // The commands that have never yet been answered, been told to another or changed a role.
  std::set<uint32_t> m_fruitless = allCommands();
  std::vector<Role> m_firstRoles;
  ZoneState m_firstZone;
  Dice m_dice{1};
  Nonsense m_nonsense{m_dice};
};

TEST_F(CommandsTest, NonsenseGetsIntoEveryHandler) {
  gather();
  for (const Feature& feature : allFeatures()) {
    const auto isLeft = [&](const Command& command) { return m_fruitless.contains(command.id); };
    for (int tries = 0; tries < 400 && !HasFailure(); ++tries) {
      if (std::ranges::none_of(feature.commands, isLeft)) break;
      Player& player = *m_dice.oneOf(m_players);
      startAnew();
      const bool isDefence = feature.commands[0].id == CMD_DEFENCE_HIT_MONSTER;
      for (Player* const each : m_players) {
        if (isDefence)
          joinDefence(*each);
        else
          joinCity(*each);
      }
      volley(feature, player);
    }
  }
  EXPECT_THAT(m_fruitless, testing::IsEmpty());
}

TEST_F(CommandsTest, ARichRoleEntersAfterItsNonsense) {
  gather();
  shake({m_players[0], m_players[0], m_players[1]});
  enterWith(*m_players[0]);
  lookAround();
}

TEST_F(CommandsTest, ANewRoleEntersAfterItsNonsense) {
  gather();
  shake({m_players[2]});
  enterWith(*m_players[2]);
  EXPECT_TRUE(dynamic_cast<CityScene*>(BaseScene::running()));
}

// The server passes on what players do and say without understanding it.
constexpr uint32_t kPassedOn[] = {
    CMD_SCENE_MOVE,      CMD_SCENE_SET_POSITION, CMD_SCENE_START_ATTACK, CMD_SCENE_STOP_ATTACK,
    CMD_SCENE_USE_SKILL, CMD_CHAT_SEND,          CMD_WEAPON_CHANGE};

TEST_F(CommandsTest, TheGameBearsTheNonsenseOfItsNeighbours) {
  enterOpenCity();
  gather();
  for (Player* const player : m_players) joinCity(*player);
  openEntry(ENTRY_CHAT);
  bearNonsense(kPassedOn);
}

TEST_F(CommandsTest, TheGameBearsTheNonsenseOfItsFellowDefenders) {
  constexpr uint32_t kPassedOnInTheDefence[] = {CMD_SCENE_MOVE,       CMD_SCENE_START_ATTACK,
                                                CMD_SCENE_USE_SKILL,  CMD_DEFENCE_HIT_MONSTER,
                                                CMD_DEFENCE_HIT_SELF, CMD_DEFENCE_SUBMIT_MONSTERS};
  enterOpenCity();
  gather();
  openEntry(ENTRY_DAILY_ACTS);
  settle();
  game.tap("activity_1/dummy_btn");
  waitForScene(rules::kDefenceScene);
  for (Player* const player : m_players) joinDefence(*player);
  bearNonsense(kPassedOnInTheDefence);
}

// The commands that stand in a call of request() somewhere in the client.
std::set<uint32_t> sentByTheClient() {
  const std::regex command("CMD_[A-Z_]+");
  std::set<uint32_t> sent;
  for (const auto& file : std::filesystem::recursive_directory_iterator(VONDU_CLIENT_SOURCES)) {
    std::ifstream source(file.path());
    for (std::string line; file.is_regular_file() && std::getline(source, line);) {
      const size_t call = line.find("request(");
      if (call == line.npos || line.starts_with("//")) continue;
      for (std::sregex_iterator name(line.begin(), line.end(), command), end; name != end; ++name) {
        CS_CMD_ID id{};
        EXPECT_TRUE(name->str() == "CMD_LOGIN" || CS_CMD_ID_Parse(name->str(), &id)) << line;
        sent.insert(name->str() == "CMD_LOGIN" ? uint32_t{CMD_LOGIN} : id);
      }
    }
  }
  return sent;
}

// No screen sends these, and the server refuses them as not open yet. Whoever opens one takes it
// off this list.
constexpr uint32_t kNotOpen[] = {CMD_BAG_ENLARGE,
                                 CMD_PLAYER_CHANGE_ARMOR,
                                 CMD_PLAYER_ROLE_LOGOUT,
                                 CMD_PLAYER_GET_VIP_AWARD,
                                 CMD_PLAYER_TALK_WITH_NPC,
                                 CMD_PLAYER_FETCH_RANK_AWARD,
                                 CMD_TASK_REFRESH_DAILY,
                                 CMD_STORE_BUY,
                                 CMD_GUILD_ASSIGN_CHAIRMAN,
                                 CMD_GUILD_QUERY_OWN_REQUESTS,
                                 CMD_FRIEND_ADD_BLACK,
                                 CMD_FRIEND_CLEAR_BLACK,
                                 CMD_MAIL_DELETE,
                                 CMD_FRIEND_RECEIVE_ALL_MANUAL,
                                 CMD_GOLD_BUY,
                                 CMD_GOLD_APP_ORDER,
                                 CMD_GOLD_APP_ORDER_DONE};

TEST(Commands, TheServerHandlesAllThatTheClientSendsAndNoOthers) {
  std::set<uint32_t> sent = sentByTheClient();
  for (const uint32_t command : kNotOpen) EXPECT_EQ(sent.erase(command), 1u) << command;
  EXPECT_THAT(allCommands(), testing::ContainerEq(sent));
}

}  // namespace
}  // namespace server
