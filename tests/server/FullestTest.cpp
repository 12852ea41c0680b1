// The fullest answers fit their frame: one that does not is refused, which fails these tests. The
// friends' is in tests/social.
#include "Classes/CfgMaster/DebrisCfgMaster.h"
#include "Classes/CfgMaster/DotaItemCfgMaster.h"
#include "Classes/rules/Arena.h"
#include "Classes/rules/Defence.h"
#include "Classes/rules/Limits.h"
#include "server/Limits.h"
#include "server/ZoneState.pb.h"
#include "server/features/arena/Standing.h"
#include "server/features/guild/Guilds.h"
#include "server/roles/Mails.h"
#include "server/roles/NewRole.h"
#include "tests/player/Belongings.h"
#include "tests/player/Requests.h"
#include "tests/player/WorldTest.h"

namespace server {
namespace {

using namespace vmsg;

// Fills roles, guilds, rankings and scenes up to their limits and then asks for each answer that
// grows with them. makeGreat raises a role's numbers, and hoard builds on it to fill everything
// that max owns. The others are put into the store by storeOne, or join and gather in one scene
// through crowd. Most tests also count the rows of an answer, since one that was accepted but only
// half full would prove little. As a varint this number takes five bytes, where a small one takes
// a single byte.
constexpr uint32_t kHuge = INT32_MAX;

// Every role here passes through this, while hoard adds belongings for max alone.
void makeGreat(Role& role) {
  role.mutable_player()->set_level(60);
  role.mutable_player()->set_viplv(10);
  role.mutable_player()->set_newestwarmapid(30);
  role.set_arena_score(9999);
  role.set_best_endless_score(kHuge);
  give(role, {coins(kHuge), gold(kHuge), stamina(kHuge)});
}

// Equipment takes more bytes than items do.
void hoard(Role& role) {
  makeGreat(role);
  role.set_last_thing(1'000'000'000);
  role.mutable_player()->set_settingparam(std::string(kLongestSettings, 'x'));
  // The capacity has to grow before the loop, which stops as soon as no place is free.
  role.mutable_weapons()->set_capacity(kMostWeapons);
  while (freeWeaponPlaces(role) > 0) addWeapon(role, kPistolAtTheTop, 60, kHuge);
  for (CSWeapon& weapon : *role.mutable_weapons()->mutable_weapons()) weapon.set_exp(kHuge);
  // The stacks come before the equipment, which then takes all cells but one.
  give(role, {item(ITEM_ID_SWEEP_CARD, kHuge), item(kBolt, kHuge)});
  while (freeCells(role) > 1) carry(role, kCoinThreeStars, 60);
  for (CSBagCellInfo& cell : *role.mutable_bag()->mutable_celllst()) {
    // Cells with items are skipped, because mutable_equipinfo would create the missing part and
    // turn them into something that is neither.
    if (!cell.has_equipinfo()) continue;
    cell.mutable_equipinfo()->set_exp(kHuge);
    cell.mutable_equipinfo()->set_totalexp(kHuge);
  }
  for (const uint32_t piece : {2310, 3310, 4310}) wear(role, piece, 60);
  // One entry for each row of the table, so no role can have more kinds of fragments; the parts
  // below follow the same rule.
  for (const auto& row : the<CDebrisCfgMaster>().rows())
    give(role, {vmsg::THING_FRAGMENT, row.debrisid(), kHuge});
  for (const auto& row : the<DotaItemCfgMaster>().rows())
    give(role, {vmsg::THING_PART, row.dotaitemid(), kHuge});
  // Earlier mails would take places from these, which all have the longest title and two things
  // attached.
  role.clear_mails();
  for (int i = 0; i < rules::kMostMails; ++i)
    sendMail(role, std::string(kLongestMailTitle, 'W'), "Text", {gold(1), coins(1)});
}

class FullestTest : public WorldTest {
protected:
  // Writes a role straight into the store without joining it, which is enough for rankings and
  // guilds. The number makes the name, so callers count upwards to keep the names apart.
  uint32_t storeOne(int number) {
    Role role = newRole(1, widestName(number));
    makeGreat(role);
    return store().add("crowd", widestName(number), role).value();
  }

  // All of them stand at the far end of that scene.
  std::vector<Player*> crowd(uint32_t scene) {
    // One request carries the parts for both commands, and each command reads its own.
    Request request;
    auto& asked = *request.mutable_sceneosdrequest();
    asked.mutable_playerchangescene_rqst()->set_newsceneid(scene);
    CSPlayerSetPosInScene& place = *asked.mutable_playersetpos_rqst();
    place.set_uin(0);
    place.mutable_scenepoint()->set_xpos(-1);
    place.mutable_scenepoint()->set_ypos(-1);
    place.mutable_direct()->set_xpos(-1);
    place.mutable_direct()->set_ypos(-1);

    std::vector<Player*> players;
    // Twice as many as one player is shown, so the list is full even though the asker is one of
    // them.
    for (int i = 1; i <= 2 * kMostPlayersSeen; ++i) {
      players.push_back(&join(widestName(i), makeGreat));
      // The scene is changed first, because the position that follows is meant for the new one.
      players.back()->ask(CMD_SCENE_CHANGE, request);
      players.back()->ask(CMD_SCENE_SET_POSITION, request);
    }
    return players;
  }

  // Joined anew for each test, before its body runs.
  Player& max = join(widestName(), hoard);
};

TEST_F(FullestTest, AllThatARoleCanHave) {
  // The parts for different commands sit side by side in one request, so a single loop can send it
  // under each of them.
  Request request;
  request.mutable_playerrequest()->set_queryotherplayerrqst(max.uin);
  request.mutable_bagrqst()->mutable_wearequip_rqst()->set_cellidx(5);
  CSWarMapRequest& map = *request.mutable_warmaprequest();
  map.mutable_warmapquery_rqst()->set_fromid(1);
  map.mutable_warmapquery_rqst()->set_toid(kHuge);
  for (const uint32_t command :
       {CMD_PLAYER_QUERY, CMD_PLAYER_QUERY_OTHER, CMD_BAG_QUERY, CMD_BAG_WEAR_EQUIP,
        CMD_WEAPON_QUERY_BAG, CMD_FRAGMENT_QUERY_BAG, CMD_PART_QUERY_BAG, CMD_MAIL_QUERY,
        CMD_WAR_MAP_QUERY, CMD_ARENA_QUERY_STORE, CMD_PLAYER_GET_VIP_DAILY_AWARD})
    max.ask(command, request);

  const Role role = max.role();
  // A mail's id has the owner's uin in its upper 32 bits and the mail's number in the lower ones:
  // uin 5 and number 3 make 21474836483. The uin is widened first, since a 32-bit value cannot be
  // shifted by 32.
  for (const Mail& mail : role.mails())
    request.MergeFrom(asks::takeMail(uint64_t{max.uin} << 32 | mail.number()).request);
  const Message taken = max.ask(CMD_MAIL_GET_ATTACHMENTS, request);
  // All mails are emptied by one request, so the answer lists as many ids as the box can hold.
  EXPECT_EQ(taken.mailrespond().getattachrsp().mailidlst_size(), rules::kMostMails);
}

TEST_F(FullestTest, ASweepOfAllFightsThatADayCanHave) {
  constexpr uint32_t kStage = 28;  // with the most drops
  Request request;
  CSWarMapRequest& map = *request.mutable_warmaprequest();
  map.mutable_warmapquery_rqst()->set_fromid(kStage);
  map.mutable_warmapquery_rqst()->set_toid(kStage);
  map.mutable_buyinstance_rqst()->set_warid(kStage);
  map.mutable_buyinstance_rqst()->set_count(1);
  // Buys one fight at a time until the server refuses. The bound of 99 turns an endless loop into
  // a failure.
  for (int bought = 0; !max.refusal(CMD_WAR_MAP_BUY_FIGHTS, request); ++bought)
    ASSERT_LT(bought, 99) << "he may buy them without end";
  const auto stages = max.ask(CMD_WAR_MAP_QUERY, request).warmaprespond().warmapquery_rsp();
  // Read only after the buying, so that the bought fights are in the total.
  const uint32_t fights = stages.infos(0).totalcnt();
  map.mutable_sweepwar_rqst()->set_warmapid(kStage);
  map.mutable_sweepwar_rqst()->set_sweepround(fights);
  const auto sweep = max.ask(CMD_WAR_MAP_SWEEP, request).warmaprespond().sweepwar_rsp();
  // Each fight has its own entry in the answer.
  EXPECT_EQ(static_cast<uint32_t>(sweep.awardlst_size()), fights);
}

TEST_F(FullestTest, RankingsAndArenaRecords) {
  // Ten more than a ranking shows, so that its limit is what ends the list. Each of them also has
  // a fight with max booked, which fills his records.
  for (int i = 1; i <= kMostRankingRows + 10; ++i) {
    const uint32_t uin = storeOne(i);
    world().run([&](Turn& turn) {
      arena::bookFight(turn, turn.roleOf(uin), &turn.roleOf(max.uin), {false});
    });
  }
  max.ask(CMD_ARENA_QUERY_RECORDS);

  Request request;
  auto& board = *request.mutable_rankrequest()->mutable_rankqueryrqst();
  board.set_startpos(0);
  // The range reaches far beyond the last row, and the server has to cut it.
  board.set_stoppos(kHuge);
  for (const uint32_t type : {RANK_FIRST, RANK_ENDLESS, RANK_WAR_MAP, RANK_FOURTH, RANK_ARENA}) {
    board.set_ranktype(type);
    EXPECT_EQ(max.ask(CMD_RANK_QUERY, request).rankrespond().rankqueryrsp().infos_size(),
              kMostRankingRows);
  }
  auto& level = *request.mutable_rankrequest()->mutable_rankqueryarenaarmyrankrqst();
  // The range runs backwards and the count is huge, yet the answer must have exactly its fixed
  // number of rows.
  level.set_start(kHuge);
  level.set_stop(0);
  level.set_cnt(kHuge);
  const Message places = max.ask(CMD_RANK_QUERY_ARENA_LEVEL, request);
  EXPECT_EQ(places.rankrespond().rankqueryarenaarmyrankrsp().infos_size(), rules::kArenaRankRows);
}

TEST_F(FullestTest, GuildsTheirMembersAndApplicants) {
  world().run([&](Turn& turn) {
    Guild* guild = nullptr;
    int people = 0;
    // The loop runs once more than guilds are listed. The last guild is led by max, and the
    // pointer still refers to it afterwards, so the members and applicants below join his guild.
    for (int i = 0; i <= kMostGuildsListed; ++i) {
      guild = turn.zone().add_guilds();
      guild->set_id(100 + i);
      guild->set_name(widestName(i));
      guild->set_notice(std::string(rules::kLongestGuildNotice, 'W'));
      // The counter moves on only when somebody is stored, and it runs on through the loops below,
      // so no name comes twice.
      admit(turn, *guild, i < kMostGuildsListed ? storeOne(++people) : max.uin, GUILD_CHAIRMAN);
    }
    while (guild->members_size() < int{rules::kGuildSize}) admit(turn, *guild, storeOne(++people));
    while (guild->applications_size() < kMostWaitingRequests) {
      Guild::Application& application = *guild->add_applications();
      application.set_uin(storeOne(++people));
      application.set_time(now());
    }
  });
  const auto ask = [&](uint32_t command) { return max.ask(command).guildrespond(); };
  EXPECT_EQ(ask(CMD_GUILD_QUERY_LIST).queryguildlstrsp().guildlst_size(), kMostGuildsListed);
  EXPECT_EQ(ask(CMD_GUILD_QUERY).guildinforsp().guildmemberlst_size(), int{rules::kGuildSize});
  EXPECT_EQ(ask(CMD_GUILD_QUERY_REQUESTS).allguildreqrsp().guildreqlst_size(),
            kMostWaitingRequests);
}

TEST_F(FullestTest, ACrowdedCity) {
  // The crowd gathers where max already stands, and the one who came last asks.
  const Message seen = crowd(max.role().player().sceneid()).back()->ask(CMD_SCENE_QUERY_PLAYERS);
  EXPECT_EQ(seen.sceneosdrespond().queryplayersceneosdinfo_rsp().playerspos_size(),
            kMostPlayersSeen);
}

TEST_F(FullestTest, ACrowdedDefenceWithAMonsterInEveryLane) {
  const std::vector<Player*> players = crowd(rules::kDefenceScene);
  // Everybody asks once before the time moves on.
  for (Player* const player : players) player->ask(CMD_SCENE_QUERY_PLAYERS);
  // The time passes in three steps of 30 seconds, not in one leap of 90.
  for (int wave = 0; wave < 3; ++wave) advance(30);
  const Message seen = players[0]->ask(CMD_SCENE_QUERY_PLAYERS);
  // Each player who is shown brings a monster in every lane, so the two limits multiply.
  EXPECT_EQ(seen.sceneosdrespond().queryplayersceneosdinfo_rsp().monsterosdinfos_size(),
            kMostPlayersSeen * int{rules::kDefenceLanes});

  // What is passed on is longer than what was told.
  Request request;
  auto& hits = *request.mutable_cvzrequest()->mutable_hitmonsterrqst();
  hits.set_mp(0);
  for (uint32_t i = 0; i < 2600; ++i) {
    CSCVZMonsterHurt& hit = *hits.add_monsterhurt();
    // The ids run from 1 to 100 and start again, so 2600 hits strike each of them 26 times.
    hit.set_monsterid(1 + i % 100);
    hit.set_hurt(1);
  }
  players[0]->ask(CMD_DEFENCE_HIT_MONSTER, request);
}

}  // namespace
}  // namespace server
