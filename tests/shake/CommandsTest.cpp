// Every command with values that no game sends, from roles that are logged in. A handler may
// refuse; it may not throw anything else or make an answer that cannot be sent, both of which the
// log would tell. Nothing may be gained for free, and the game must still get along with the roles.
#include <fstream>
#include <regex>
#include <set>

#include "Classes/basic/panel/UIBoxLayer.h"
#include "Classes/game/city/AutoPopControl.h"
#include "Classes/game/city/CityScene.h"
#include "Classes/game/task/TaskControl.h"
#include "Classes/rules/Growth.h"
#include "engine/app/Clock.h"
#include "server/Feature.h"
#include "server/Lists.h"
#include "server/ZoneState.pb.h"
#include "server/features/guild/Guilds.h"
#include "server/roles/Rivals.h"
#include "tests/arsenal/Belongings.h"
#include "tests/player/PlayerTest.h"
#include "tests/shake/Nonsense.h"

namespace server {
namespace {

using namespace vmsg;

// These may bring something without a price in the same turn: a claim, or the end of a fight. Sent
// once more they may not.
constexpr uint32_t kGivers[] = {
    CMD_PLAYER_SIGN_IN,        CMD_PLAYER_GET_MONTH_CARD_AWARD, CMD_PLAYER_GET_VIP_DAILY_AWARD,
    CMD_PLAYER_LOTTERY_DRAW,   CMD_PLAYER_GET_FREE_MANUAL,      CMD_PLAYER_CLAIM_STORED_MANUAL,
    CMD_TASK_COMMIT,           CMD_TASK_COMMIT_DAILY,           CMD_TASK_COMMIT_MILESTONE,
    CMD_WAR_MAP_END,           CMD_WAR_MAP_END_ELITE,           CMD_WAR_MAP_SWEEP_ELITE,
    CMD_WAR_MAP_CLAIM_STAR_AWARD, CMD_ENDLESS_END,              CMD_TOWER_END,
    CMD_ARENA_END_FIGHT,       CMD_ARENA_GET_AWARD,             CMD_MAIL_GET_ATTACHMENTS,
    CMD_FRIEND_RECEIVE_MANUAL, CMD_WEAPON_SOUL_FLOP,            CMD_COUPON_CLAIM,
    CMD_COUPON_CLAIM_FIRST_CHARGE, CMD_COUPON_CLAIM_SPRING_PACKAGE, CMD_BOSS_REPORT_DAMAGE,
    // What the stand-in and the defence have earned comes with these.
    CMD_ACTIVITY_QUERY, CMD_BOSS_ATTEND_OR_LEAVE, CMD_BOSS_DELEGATE, CMD_SCENE_CHANGE};
// More than the whole tower can give.
constexpr int64_t kMostAtOnce = 3'000'000;

// How much a role has of each thing; all weapons count as one thing, and so does all equipment.
using Wealth = std::map<std::pair<uint32_t, uint32_t>, int64_t>;

Wealth wealthOf(const Role& role) {
  Wealth wealth;
  for (const uint32_t kind : {vmsg::THING_COIN, vmsg::THING_GOLD, vmsg::THING_MANUAL, vmsg::THING_ARENA_COIN})
    wealth[{kind, 0}] = static_cast<int64_t>(held(role, kind));
  wealth[{vmsg::THING_EXP, 0}] = role.player().level() * 50'000 + static_cast<int64_t>(role.player().exp());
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

// The most that has come of any one thing.
int64_t gain(const Role& before, const Role& after) {
  Wealth had = wealthOf(before);
  int64_t most = 0;
  for (const auto& [thing, count] : wealthOf(after)) most = std::max(most, count - had[thing]);
  return most;
}

bool isSame(const Role& one, const Role& other) {
  return one.SerializeAsString() == other.SerializeAsString();
}

// Nonsense would hardly get this far by itself, and uses up what it has.
void pamper(Role& role) {
  if (freeCells(role) < 50) role.mutable_bag()->clear_celllst();
  if (freeWeaponPlaces(role) < 50) {
    eraseIf(*role.mutable_weapons()->mutable_weapons(),
            [](const CSWeapon& weapon) { return weapon.state() == WEAPON_STATE_IDLE; });
  }
  role.mutable_player()->set_coin(0);
  makeRich(role);
  give(role, {vmsg::THING_ARENA_COIN, 0, 500});
  for (uint32_t part = 101; part <= 106; ++part) give(role, {vmsg::THING_PART, part, 9});
  inHand(role).set_level(rules::levelCap(rules::gearOf(inHand(role))));
  if (role.worn().empty()) wear(role, kVest, 10);
  if (role.refits().empty()) {
    Refit& refit = *role.add_refits();
    for (uint32_t part = 101; part <= 106; ++part) refit.add_mounted(part);
  }
  for (CSWarMapInfo& stage : *role.mutable_stages()) stage.set_score(3);
  role.set_newest_elite_stage(10);
  if (role.friend_requests().empty() && !has(role.friends(), rivalUin(0)))
    role.add_friend_requests(rivalUin(0));
}

std::set<uint32_t> allCommands() {
  std::set<uint32_t> commands;
  for (const Feature& feature : allFeatures()) {
    for (const Command& command : feature.commands) commands.insert(command.id);
  }
  return commands;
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
  }

  // Each feature gets a volley from one player, so that ends follow starts, and then time passes.
  void shakeOnce(bool (*isWanted)(const Feature&, const std::set<uint32_t>& fruitless)) {
    for (const Feature& feature : allFeatures()) {
      if (!isWanted(feature, m_fruitless)) continue;
      Player& player = *m_dice.oneOf(m_players);
      for (size_t n = 3 * feature.commands.size(); n > 0 && !HasFailure(); --n)
        send(player, m_dice.oneOf(feature.commands).id);
      pass(m_dice.below(40) == 0 ? m_dice.below(2 * kSecondsOfDay) : m_dice.below(8));
    }
    expectSoundWorld();
    m_dice.oneOf(std::array{m_players[0], m_players[1]})->change(pamper);
    game.forget();
  }

  void shake(unsigned rounds) {
    for (unsigned round = 0; round < rounds * Dice::rounds() && !HasFailure(); ++round)
      shakeOnce([](const Feature&, const auto&) { return true; });
  }

  // With no guide or offer in the way.
  void enterWith(Player& player) {
    player.change(
        [](Role& role) { role.mutable_task()->set_taskid(the<TaskControl>().getMaxTaskID() + 1); 
                         role.mutable_task()->set_taskstat(TASK_RECEIVABLE); });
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

  void pass(size_t seconds) {
    eng::clock().advance(static_cast<double>(seconds));
    world().tick();
  }

  void send(Player& player, uint32_t command) {
    const Request request = m_nonsense.from(player.session, world().store());
    SCOPED_TRACE("command " + std::to_string(command));
    sendChecked(player, command, request, has(kGivers, command));
    if (has(kGivers, command) || m_dice.below(4) == 0) sendChecked(player, command, request, false);
  }

  void sendChecked(Player& player, uint32_t command, const Request& request, bool mayGive) {
    Player& other = *m_players[&player == m_players[0]];
    for (Player* const each : {&player, &other}) each->change([](Role&) {});  // what time brings
    const Role before = player.role(), otherBefore = other.role();
    other.forget();
    const bool isRefused = player.refusal(command, request).has_value();
    const Role after = player.role();

    if (isRefused)
      EXPECT_TRUE(isSame(before, after));
    else if (!player.heard().empty() || !other.heard().empty() || !isSame(before, after))
      m_fruitless.erase(command);

    const bool hasPaid = gain(after, before) > 0 || command == CMD_GOLD_BUY_STORE;
    EXPECT_LE(gain(before, after), hasPaid || mayGive ? kMostAtOnce : 0);
    EXPECT_EQ(gain(other.role(), otherBefore), 0) << "another has lost something";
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
  Dice m_dice{1};
  Nonsense m_nonsense{m_dice};
};

TEST_F(CommandsTest, NonsenseGetsIntoEveryHandlerAndBreaksNothing) {
  gather();
  shake(3);
  for (int round = 0; round < 300 && !m_fruitless.empty() && !HasFailure(); ++round) {
    shakeOnce([](const Feature& feature, const auto& fruitless) {
      const auto isLeft = [&](const Command& command) { return fruitless.contains(command.id); };
      // What some need is brought about by others: a scene, a guild, a purchase.
      return std::ranges::any_of(feature.commands, isLeft) || feature.leave || feature.start;
    });
  }
  EXPECT_THAT(m_fruitless, testing::IsEmpty());
  enterWith(*m_players[0]);
  lookAround();
}

TEST_F(CommandsTest, ANewRoleEntersAfterItsNonsense) {
  gather();
  m_players = {m_players[2], m_players[1], m_players[2], m_players[2]};
  shake(1);
  enterWith(*m_players[0]);
  EXPECT_TRUE(dynamic_cast<CityScene*>(BaseScene::running()));
}

// The server passes on what players do and say without understanding it.
TEST_F(CommandsTest, TheGameBearsTheNonsenseOfItsNeighbours) {
  constexpr uint32_t kPassedOn[] = {
      CMD_SCENE_MOVE,      CMD_SCENE_SET_POSITION, CMD_SCENE_START_ATTACK, CMD_SCENE_STOP_ATTACK,
      CMD_SCENE_USE_SKILL, CMD_CHAT_SEND,          CMD_WEAPON_CHANGE};
  enterOpenCity();
  gather();
  Request arrival;
  arrival.mutable_sceneosdrequest()->mutable_playerchangescene_rqst()->set_newsceneid(
      storedRole().player().sceneid());
  for (Player* const player : m_players) player->ask(CMD_SCENE_CHANGE, arrival);
  openEntry(ENTRY_CHAT);
  for (unsigned n = 300 * Dice::rounds(); n > 0 && !HasFailure(); --n) {
    send(*m_dice.oneOf(m_players), m_dice.oneOf(kPassedOn));
    game.run(0.1);
    if (n % 100 == 0) game.forget();
  }
  settle();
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

TEST(Commands, TheServerHandlesAllThatTheClientSendsAndNoOthers) {
  EXPECT_THAT(allCommands(), testing::ContainerEq(sentByTheClient()));
}

}  // namespace
}  // namespace server
