// The players' way from the login into the game, and back after a while.
#include <algorithm>

#include "Classes/CfgMaster/OSDCfgMaster.h"
#include "server/Refusal.h"
#include "tests/server/ServerTest.h"

namespace {

using server::Reason;
using testing::ElementsAre;
using testing::HasSubstr;

// Clients connect to a running server and go the whole way: log in, register or choose a role,
// then ask. Refusals reach them as bare numbers, so code() turns a Reason into one for comparison.
// namesOf() needs a login, playerOf() a role in play as well. A client's uid is what it claims to
// be; tests set it by hand to return with a key or to pose as somebody else. Restarting the server
// in between shows what was really kept.
uint32_t code(Reason reason) { return static_cast<uint32_t>(reason); }

std::vector<std::string> namesOf(Client& client) {
  std::vector<std::string> names;
  // Held in a variable because the loop below runs over a part of it; a temporary would be gone
  // before the first round.
  const auto answer = client.ask(vmsg::CMD_PLAYER_QUERY_ROLES);
  for (const auto& role : answer.playerrespond().rolelst_rsp().rolelst()) {
    names.push_back(role.nick());
  }
  return names;
}

// Returned by value, as the answer it is taken from ends with the statement.
vmsg::CSPlayerInfo playerOf(Client& client) {
  return client.ask(vmsg::CMD_PLAYER_QUERY).playerrespond().queryplayerinfo_rsp().playerinfo();
}

// The key travels in the head of the message. The body does no more than say which kind of request
// it is.
vmsg::VCli2LogicSvrMsg withKey(uint64_t key) {
  vmsg::VCli2LogicSvrMsg request;
  request.mutable_msg_head()->set_quickloginkey(key);
  request.mutable_playerrequest()->mutable_quicklogin_rqst()->set_needosdcast(0);
  return request;
}

TEST_F(ServerTest, ANewPlayerGetsWhatTheFirstScreensAskFor) {
  Client client = connect();
  client.login("u1");
  EXPECT_THAT(namesOf(client), ElementsAre());
  const uint32_t role = client.registerRole("Max", 2);
  // The lower 21 bits are left for the role: 3 * 2'097'152 is 6'291'456, and the uins from there
  // up to 8'388'607 give 3.
  EXPECT_EQ(role >> 21, 3u) << "the upper bits name the zone";

  // All at once, as the client does; the answers keep the order.
  const uint32_t commands[] = {vmsg::CMD_HEARTBEAT,
                               vmsg::CMD_PLAYER_QUERY,
                               vmsg::CMD_GOLD_QUERY,
                               vmsg::CMD_PLAYER_QUERY_DETAIL,
                               vmsg::CMD_DEVICE_TOKEN_REPORT,
                               vmsg::CMD_BAG_QUERY,
                               vmsg::CMD_MAIL_QUERY,
                               vmsg::CMD_FRIEND_QUERY,
                               vmsg::CMD_ACTIVITY_QUERY,
                               vmsg::CMD_WEAPON_QUERY_BAG,
                               vmsg::CMD_PLAYER_QUERY_LOTTERY,
                               vmsg::CMD_PLAYER_QUERY_FIGHT_DETAIL,
                               vmsg::CMD_SCENE_QUERY_PLAYERS,
                               vmsg::CMD_TASK_QUERY,
                               vmsg::CMD_PLAYER_QUERY_MANUAL,
                               vmsg::CMD_PLAYER_QUERY_BUY_MANUAL,
                               vmsg::CMD_TASK_QUERY_MILESTONES,
                               vmsg::CMD_PLAYER_QUERY_EVOLUTION,
                               vmsg::CMD_PART_QUERY_BAG,
                               vmsg::CMD_ARENA_QUERY,
                               vmsg::CMD_WEAPON_SOUL_QUERY,
                               vmsg::CMD_WAR_MAP_QUERY};
  for (const uint32_t command : commands) client.send(command);
  for (const uint32_t command : commands) {
    // This report gets no answer. Waiting for one would hold the next answer against the wrong
    // command.
    if (command == vmsg::CMD_DEVICE_TOKEN_REPORT) continue;
    // The server may send news between the answers, and those are passed over. An error does not
    // count as news, so a refused command fails the comparison below and is not waited past.
    const auto isNews = [&commands](uint32_t id) {
      return id != vmsg::CMD_ERROR && std::ranges::count(commands, id) == 0;
    };
    // The loop after this one also ends once the test has failed, so a lost connection cannot keep
    // it running.
    auto answer = client.receive();
    while (isNews(answer.msg_head().msgid()) && !HasFailure()) answer = client.receive();
    EXPECT_EQ(answer.msg_head().msgid(), command);
    EXPECT_EQ(answer.msg_head().uid(), role);
  }

  const vmsg::CSPlayerInfo player = playerOf(client);
  EXPECT_EQ(player.nick(), "Max");
  EXPECT_EQ(player.showid(), 2u);
  // The client looks the scene up in this table, so a new role has to stand in one that is listed
  // there.
  EXPECT_NE(the<OSDCfgMaster>().getOSDCfgByID(player.sceneid()), nullptr);
}

TEST_F(ServerTest, ARoleOfTodayIsThereTomorrow) {
  // Key and uid are all that is carried out of the block. The client ends with it, and its
  // connection is closed before the server stops.
  uint64_t key = 0;
  uint64_t uid = 0;
  {
    Client client = connect();
    client.login("u1");
    client.registerRole("Max");
    vmsg::VCli2LogicSvrMsg settings;
    settings.mutable_playerrequest()->mutable_setsettingparam_rqst()->set_settingparam("0110");
    const auto answer = client.ask(vmsg::CMD_PLAYER_SET_SETTINGS, settings);
    // Success is a bare answer with no body.
    EXPECT_FALSE(answer.has_playerrespond());
    key = playerOf(client).quickloginkey();
    uid = client.uid;
  }
  stop();
  start();

  Client returned = connect();
  // No login with an account here: the uid and the key have to be enough.
  returned.uid = uid;
  const auto answer = returned.ask(vmsg::CMD_PLAYER_QUICK_LOGIN, withKey(key));
  // A key lets him in once and is replaced in the answer, which is why the thief below comes too
  // late with the old one.
  EXPECT_NE(answer.playerrespond().quicklogin_rsp().quickkey(), key);
  EXPECT_EQ(playerOf(returned).settingparam(), "0110");

  Client thief = connect();
  thief.uid = uid;
  EXPECT_EQ(thief.refusal(vmsg::CMD_PLAYER_QUICK_LOGIN, withKey(key)), code(Reason::LOG_IN_AGAIN));
  EXPECT_EQ(thief.refusal(vmsg::CMD_PLAYER_QUICK_LOGIN, withKey(0)), code(Reason::LOG_IN_AGAIN));

  Client again = connect();
  again.login("u1");
  EXPECT_THAT(namesOf(again), ElementsAre("Max"));
  // The head holds 64 bits, while a role is named by 32.
  again.loginRole(static_cast<uint32_t>(uid));
  EXPECT_EQ(returned.refusal(vmsg::CMD_BAG_QUERY), code(Reason::LOG_IN_AGAIN))
      << "a role plays once at a time";
}

TEST_F(ServerTest, NobodyPlaysForOthers) {
  Client owner = connect();
  owner.login("u1");
  const uint32_t role = owner.registerRole("Max");

  Client other = connect();
  EXPECT_EQ(other.refusal(vmsg::CMD_PLAYER_QUERY_ROLES), code(Reason::LOG_IN_AGAIN));
  other.login("u2");
  EXPECT_THAT(namesOf(other), ElementsAre());
  // The role exists but belongs to another account, and the answer does not tell the two cases
  // apart.
  EXPECT_EQ(other.refusal(vmsg::CMD_PLAYER_ROLE_LOGIN, withRole(role)), code(Reason::NO_ROLE));
  // An account is logged in but no role is in play, and that is not enough for a bag.
  EXPECT_EQ(other.refusal(vmsg::CMD_BAG_QUERY), code(Reason::LOG_IN_AGAIN));
  other.uid = role;
  EXPECT_EQ(other.refusal(vmsg::CMD_PLAYER_QUERY), code(Reason::LOG_IN_AGAIN));
  other.registerRole("Ruby");
  // Registering has set the uid to Ruby's, so it is claimed once more. The case differs from the
  // one above: now a role of his own is in play, and it may not open the door to another.
  other.uid = role;
  EXPECT_EQ(other.refusal(vmsg::CMD_PLAYER_QUERY), code(Reason::LOG_IN_AGAIN));

  vmsg::VCli2LogicSvrMsg unsignedLogin;
  unsignedLogin.mutable_msg_head()->mutable_loginrqst()->set_logininfo("{}");
  unsignedLogin.mutable_msg_head()->mutable_loginrqst()->set_time(1000);
  // A sign that was not made from the login's text and time.
  unsignedLogin.mutable_msg_head()->mutable_loginrqst()->set_sign(1);
  EXPECT_EQ(other.refusal(vmsg::CMD_LOGIN, unsignedLogin), code(Reason::LOG_IN_AGAIN));
}

TEST_F(ServerTest, NewRolesHaveANameOfTheirOwn) {
  Client client = connect();
  client.login("u1");
  client.registerRole("Max");
  // A name in use, none at all, one with a space, one of 23 letters and a hero that does not
  // exist. They are tried while the account still has room, or the full account could be the
  // reason.
  const struct {
    const char* name;
    uint32_t hero;
    Reason reason;
  } cases[] = {
      {"Max", 1, Reason::NAME_TAKEN},    {"", 1, Reason::NAME_UNFIT},
      {"Max II", 1, Reason::NAME_UNFIT}, {"ABCDEFGHIJKLMNOPQRSTUVW", 1, Reason::NAME_UNFIT},
      {"Ruby", 99, Reason::FAILED},
  };
  for (const auto& [name, hero, reason] : cases) {
    EXPECT_EQ(client.refusal(vmsg::CMD_PLAYER_REGISTER, withName(name, hero)), code(reason))
        << name;
  }
  // 22 letters, the longest name that fits; the refused one above has one more.
  client.registerRole("ABCDEFGHIJKLMNOPQRSTUV");
  // Signs that mean something in SQL are a name like any other, and the list below must give them
  // back unchanged.
  client.registerRole("';--");
  // The name is fit and free, so the three roles he has are the one reason left.
  EXPECT_EQ(client.refusal(vmsg::CMD_PLAYER_REGISTER, withName("Luna")),
            code(Reason::TOO_MANY_ROLES));
  EXPECT_THAT(namesOf(client), ElementsAre("Max", "ABCDEFGHIJKLMNOPQRSTUV", "';--"));
}

TEST_F(ServerTest, TheFirstTaskAndTheFirstDayBringTheirAwards) {
  Client client = connect();
  client.login("u1");
  client.registerRole("Max");
  const vmsg::CSPlayerInfo before = playerOf(client);
  EXPECT_EQ(before.dailyreginfo().canreg(), 1u);

  EXPECT_EQ(client.refusal(vmsg::CMD_TASK_COMMIT), code(Reason::MISSING));
  // State 3 is that of a task ready to be handed in: the first one asks for nothing further, and
  // the next line can commit it at once.
  EXPECT_EQ(client.ask(vmsg::CMD_TASK_RECEIVE).taskrespond().receivetaskrsp().taskstat(), 3u);
  const auto next = client.ask(vmsg::CMD_TASK_COMMIT).taskrespond().committaskrsp();
  EXPECT_EQ(next.taskid(), 2u);
  // The next task comes in state 1 and has to be received first, as the refused commit above shows
  // for the first one.
  EXPECT_EQ(next.taskstat(), 1u);
  EXPECT_EQ(client.ask(vmsg::CMD_PLAYER_SIGN_IN).playerrespond().dailyreg_rsp().regcnt(), 1u);
  EXPECT_EQ(client.refusal(vmsg::CMD_PLAYER_SIGN_IN), code(Reason::TOMORROW));

  const vmsg::CSPlayerInfo after = playerOf(client);
  EXPECT_GT(after.coin(), before.coin());
  // A pair compares the level first and the experience after it. Experience alone could fall when
  // the level rises: level 2 with 0 is more than level 1 with 90.
  EXPECT_GT(std::pair(after.level(), after.exp()), std::pair(before.level(), before.exp()));
  const auto bag = client.ask(vmsg::CMD_BAG_QUERY).bagrespond().querybaginfo_rsp().baginfo();
  EXPECT_EQ(bag.celllst_size(), 2);
}

TEST_F(ServerTest, AWonStageOpensTheNextAndEndsTheTask) {
  Client client = connect();
  client.login("u1");
  client.registerRole("Max");
  client.ask(vmsg::CMD_TASK_RECEIVE);
  client.ask(vmsg::CMD_TASK_COMMIT);
  // The second task stays in state 2 after it is received, as it waits for the stage to be won.
  EXPECT_EQ(client.ask(vmsg::CMD_TASK_RECEIVE).taskrespond().receivetaskrsp().taskstat(), 2u);

  // One request holds the parts for the start and for the end, and the command decides which of
  // them is read.
  const auto stage = [](uint32_t id, uint32_t stars) {
    vmsg::VCli2LogicSvrMsg request;
    request.mutable_warmaprequest()->mutable_warmapstart_rqst()->set_warmapid(id);
    auto& end = *request.mutable_warmaprequest()->mutable_warmapend_rqst();
    end.set_warmapid(id);
    end.set_bossid(0);
    end.set_evolutionusecnt(0);
    end.set_score(stars);
    end.add_hidenawardcell(1);
    return request;
  };
  EXPECT_EQ(client.refusal(vmsg::CMD_WAR_MAP_START, stage(2, 3)), code(Reason::NOT_OPEN));
  // Stage 1 is open but was not started, so there is no fight that could end.
  EXPECT_EQ(client.refusal(vmsg::CMD_WAR_MAP_END, stage(1, 3)), code(Reason::FAILED));
  client.ask(vmsg::CMD_WAR_MAP_START, stage(1, 3));
  // More stars than there are. The stage is won all the same, and the map below shows 3.
  const auto won = client.ask(vmsg::CMD_WAR_MAP_END, stage(1, 99)).warmaprespond().warmapend_rsp();
  EXPECT_GT(won.packawards_size(), 0);
  EXPECT_EQ(won.hidenawards_size(), 1);
  // The win has used up the start. Otherwise the awards could be fetched again and again.
  EXPECT_EQ(client.refusal(vmsg::CMD_WAR_MAP_END, stage(1, 3)), code(Reason::FAILED));

  vmsg::VCli2LogicSvrMsg all;
  all.mutable_warmaprequest()->mutable_warmapquery_rqst()->set_fromid(0);
  // The highest number there is, so the range takes in all stages.
  all.mutable_warmaprequest()->mutable_warmapquery_rqst()->set_toid(~0u);
  const auto map = client.ask(vmsg::CMD_WAR_MAP_QUERY, all).warmaprespond().warmapquery_rsp();
  EXPECT_EQ(map.newestwarmapid(), 1u);
  EXPECT_EQ(map.infos(0).score(), 3u);
  // The two refused ends have not been counted.
  EXPECT_EQ(map.infos(0).fightcnt(), 1u);
  EXPECT_EQ(client.ask(vmsg::CMD_TASK_COMMIT).taskrespond().committaskrsp().taskid(), 3u);
}

TEST_F(ServerTest, BoughtGoldArrives) {
  Client client = connect();
  client.login("u1");
  client.registerRole("Max");
  const auto order = [](const std::string& text) {
    vmsg::VCli2LogicSvrMsg request;
    request.mutable_goldrequest()->mutable_buyrmbstorerqst()->set_str(text);
    return request;
  };
  const auto store = client.ask(vmsg::CMD_GOLD_QUERY_STORE).goldrespond().queryrmbstorersp();
  // Refers into the answer above, which therefore stays in a variable. The type is checked next,
  // because the sums below hold for a product that brings gold.
  const vmsg::CSRMBStoreProductInfo& gold = store.products(1);
  EXPECT_EQ(gold.elmttype(), 5u);
  const auto before = client.ask(vmsg::CMD_GOLD_QUERY).goldrespond().querygoldrsp();
  // The id goes in as text within quotes, which gives {"productId":"7"} for a 7. The bare number
  // among the bad orders below is refused.
  const std::string wish = R"({"productId":")" + gold.channelproductid() + R"("})";
  EXPECT_THAT(
      client.ask(vmsg::CMD_GOLD_BUY_STORE, order(wish)).goldrespond().buyrmbstorersp().str(),
      HasSubstr("orderId"));
  const auto after = client.ask(vmsg::CMD_GOLD_QUERY).goldrespond().querygoldrsp();
  // The first purchase of a product brings its extra too: 60 and an extra of 30 make 90 more.
  EXPECT_EQ(after.gold(), before.gold() + gold.elmtcnt() + gold.firstextracnt());
  EXPECT_EQ(playerOf(client).viplv(), 1u);

  // Empty text, an array in place of an object, a number in place of text, and a product that is
  // not on offer.
  for (const char* const bad : {"", "[]", R"({"productId":2})", R"({"productId":"99"})"}) {
    EXPECT_EQ(client.refusal(vmsg::CMD_GOLD_BUY_STORE, order(bad)), code(Reason::FAILED)) << bad;
  }
}

TEST_F(ServerTest, TenPlayersMeetInTheCity) {
  std::vector<std::thread> players;
  std::vector<Client> clients;
  // All clients are made before the first thread starts. The threads hold references into this
  // vector, and growing it would move the clients away under them.
  for (int i = 0; i < 10; ++i) clients.push_back(connect());
  for (int i = 0; i < 10; ++i) {
    // The client is taken by reference and i by value, since i goes on counting while the thread
    // runs.
    players.emplace_back([&client = clients[i], i] {
      client.login("u" + std::to_string(i));
      client.registerRole("Player" + std::to_string(i));
      vmsg::VCli2LogicSvrMsg enter;
      enter.mutable_sceneosdrequest()->mutable_playerchangescene_rqst()->set_newsceneid(1001);
      client.send(vmsg::CMD_SCENE_CHANGE, enter);
      vmsg::VCli2LogicSvrMsg stand;
      auto& place = *stand.mutable_sceneosdrequest()->mutable_playersetpos_rqst();
      place.set_uin(1);  // somebody else; nobody is fooled
      place.mutable_direct()->set_xpos(1);
      place.mutable_direct()->set_ypos(0);
      place.mutable_scenepoint()->set_xpos(100 * i);
      place.mutable_scenepoint()->set_ypos(50);
      client.send(vmsg::CMD_SCENE_SET_POSITION, stand);
      // Nobody waits for the answers to the two messages before. Answers keep the order, so once
      // this one is here both have been dealt with, and after the joins all ten stand in the city.
      client.ask(vmsg::CMD_HEARTBEAT);
    });
  }
  for (std::thread& player : players) player.join();

  const auto others = clients[0].ask(vmsg::CMD_SCENE_QUERY_PLAYERS);
  const auto& places = others.sceneosdrespond().queryplayersceneosdinfo_rsp().playerspos();
  // The one who asks is not in his own list, which leaves nine of ten.
  EXPECT_EQ(places.size(), 9);
  for (const auto& place : places) EXPECT_THAT(place.comm().nick(), HasSubstr("Player"));

  // Who goes is seen to go.
  const uint64_t gone = clients[9].uid;
  clients.pop_back();
  // News of the others' arrivals and steps may still be waiting, so it reads on until the right
  // one is reported gone. The assertion ends the loop if receiving fails.
  while (true) {
    const auto news = clients[0].receive().sceneosdrespond().syncplayerosdinfo_push();
    ASSERT_FALSE(HasFailure());
    if (news.playerosdinfos(0).playerleavesceneuin() == gone) break;
  }
}

}  // namespace
