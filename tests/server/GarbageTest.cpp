// What the server makes of bytes that no game sends, and of the files that it serves.
#include <random>

#include "tests/server/ServerTest.h"

namespace {

using namespace std::string_literals;

// Talks to a running server over real connections, some with raw bytes and some with proper
// requests. The tests look for two things: that the sender gets the fitting answer or is cut off,
// and that others are served as before. For the latter a second client, logged in beforehand, asks
// something after the damage is done. The last test turns to the web side and needs a restart
// between its halves, because the folder of packages is a setting.
TEST_F(ServerTest, SurvivesAnyBytes) {
  Client bystander = connect();
  bystander.login("u1");
  // A frame starts with its length in two bytes, high byte first, and the length counts those two
  // bytes as well: 00 03 is followed by a single byte. The suffix s keeps the zero bytes, at which
  // a plain literal would end. The text is cut off because its "GE" reads as a length of 18245.
  const struct {
    const char* what;
    std::string bytes;
    bool ends;
  } cases[] = {
      {"a length that does not hold itself", "\x00\x01"s, true},
      {"a length that no frame has", "\xFF\xFF"s, true},
      {"text", "GET / HTTP/1.1\r\n\r\n", true},
      {"a frame without an end", "\x00\x20\x0A"s, false},
      {"a body of one byte", "\x00\x03\x00"s, false},
      {"no request", "\x00\x0A\xFF\xFF\xFF\xFF\x00\x00\x00\x00"s, false},
      {"a nested message without an end", "\x00\x0A\x0A\x7F\x08\x02\x00\x00\x00\x00"s, false},
  };
  for (const auto& [what, bytes, ends] : cases) {
    Client client = connect();
    client.sendBytes(bytes);
    if (ends) {
      EXPECT_TRUE(client.isCutOff()) << what;
    }
    bystander.ask(vmsg::CMD_HEARTBEAT);
  }

  // The fixed seed makes every run send the same bytes.
  std::mt19937 chance(1);
  for (int i = 0; i < 200; ++i) {
    Client client = connect();
    for (int frame = 0; frame < 10; ++frame) {
      // The size is between 4 and 63, so it fits into the low byte of the length. With a true
      // length in front, the random rest gets past the framing and reaches what reads the message.
      std::string bytes(4 + chance() % 60, '\0');
      for (char& byte : bytes) byte = static_cast<char>(chance());
      bytes[0] = 0;
      bytes[1] = static_cast<char>(bytes.size());
      client.sendBytes(bytes);
    }
  }
  bystander.ask(vmsg::CMD_HEARTBEAT);
}

TEST_F(ServerTest, RefusesWhatArrivesDamaged) {
  const std::string cases[] = {
      "\x00\x0B\x0A\x03\x08\xF4\x03\x00\x00\x00\x00"s,  // a head that holds the command alone
      "\x00\x13\x0A\x0B\x08\xF4\x03\x10\x00\x18\x01\x20\x01\x28\x01\x00\x00\x00\x00"s,  // a wrong
                                                                                        // check
                                                                                        // value
  };
  for (const std::string& bytes : cases) {
    Client client = connect();
    client.sendBytes(bytes);
    const auto answer = client.receive();
    EXPECT_EQ(answer.msg_head().msgid(), vmsg::CMD_ERROR);
    // The command was still read from the damaged head, so the error can name the request that it
    // answers.
    EXPECT_EQ(answer.errmsg().rqstcmdid(), vmsg::CMD_PLAYER_QUERY);
    EXPECT_EQ(answer.errmsg().errorcode(), 100001u);
  }
}

TEST_F(ServerTest, AStepWithoutAPlaceDoesNotSpoilTheCityForOthers) {
  vmsg::VCli2LogicSvrMsg city;
  city.mutable_sceneosdrequest()->mutable_playerchangescene_rqst()->set_newsceneid(1001);
  Client max = connect(), ann = connect();
  for (const auto& [client, name] : {std::pair(&max, "Max"), std::pair(&ann, "Ann")}) {
    client->login(name);
    client->registerRole(name);
    client->send(vmsg::CMD_SCENE_CHANGE, city);
  }
  // The step is sent without a body and therefore without a place. Ann asks only afterwards, when
  // a bad place kept for Max would spoil her list.
  EXPECT_NE(max.refusal(vmsg::CMD_SCENE_MOVE), 0u);
  EXPECT_EQ(ann.refusal(vmsg::CMD_SCENE_QUERY_PLAYERS), 0u);
}

TEST_F(ServerTest, WhoNeverReadsIsDropped) {
  Client deaf = connect();
  deaf.login("u1");
  deaf.registerRole("Max");
  vmsg::VCli2LogicSvrMsg stages;
  stages.mutable_warmaprequest()->mutable_warmapquery_rqst()->set_fromid(1);
  // The highest number asks for all stages, which makes each answer long. They pile up unread
  // until the server gives the connection up.
  stages.mutable_warmaprequest()->mutable_warmapquery_rqst()->set_toid(~0u);
  for (int i = 0; i < 20'000; ++i) deaf.send(vmsg::CMD_WAR_MAP_QUERY, stages);
  EXPECT_TRUE(deaf.isCutOff());
}

TEST_F(ServerTest, TellsTheZonesAndServesPackages) {
  EXPECT_EQ(get("/dir"), R"(200 {"zones":[{"zoneid":"3","name":"Local","ip":")" +
                             m_settings.address +
                             R"(","status":"1"}],"cdn":"","notification":"","isstop":"0",)"
                             R"("whitelist":""})");
  // Without a folder of packages there is no address to tell, but the answer is still a success.
  EXPECT_EQ(get("/dir/cdnurl"), "200 ");
  EXPECT_THAT(get("/cdn/roles.db"), testing::StartsWith("404"));

  // The server is stopped before its settings change and starts again with the new ones.
  stop();
  m_settings.packages = m_folder.path() / "packages";
  m_folder.put("packages/version.json", "[]");
  m_folder.put("packages/empty.zip", "");
  start();
  EXPECT_THAT(get("/dir/cdnurl"), testing::MatchesRegex("200 http://.*/cdn/"));
  EXPECT_EQ(get("/cdn/version.json"), "200 []");
  // An empty file is found and has an empty body, which differs from a 404.
  EXPECT_EQ(get("/cdn/empty.zip"), "200 ");
  // The folder itself, a missing file and each way out of the folder get the same answer: dots,
  // dots in percent signs, and a second slash that would begin an absolute path.
  for (const char* const path : {"/cdn/", "/cdn/none.zip", "/cdn/../roles.db",
                                 "/cdn/%2e%2e/roles.db", "/cdn//etc/hostname", "/"}) {
    EXPECT_THAT(get(path), testing::StartsWith("404")) << path;
  }
}

}  // namespace
