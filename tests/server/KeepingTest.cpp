// Roles are kept whatever players send, and whatever happens to their file.
#include <sqlite3.h>

#include <fstream>

#include "server/Feature.h"
#include "server/Limits.h"
#include "server/roles/Awards.h"
#include "server/roles/Profile.h"
#include "server/roles/Rivals.h"
#include "tests/player/WorldTest.h"

namespace server {
namespace {

using testing::ElementsAre;

// The server runs on a real database file here, and what survives a restart, a copy or damage is
// read back through the store, through players' answers and through raw SQL. The fixture starts
// the world on m_file; sql() reaches the same file by a connection of its own. A typical test lets
// a player do something, interferes with the file, then restarts or asks again. Players are logged
// in anew after a restart. The last two tests use the plain WorldTest, as they need no file to
// interfere with.
class KeepingTest : public WorldTest {
protected:
  // Members are set before the constructor's body runs, so m_file is ready here, and the base
  // class has made m_folder before that.
  KeepingTest() { restart(m_file); }

  // Behind the server's back. The first column of the last row.
  std::string sql(const std::string& statement) const {
    sqlite3* database = nullptr;
    sqlite3_open(m_file.c_str(), &database);
    std::string value;
    // sqlite3_exec takes a plain function pointer, so the lambda captures nothing and gets the
    // string through the void pointer. It runs once a row and overwrites the value, which is why
    // the last row wins and no row leaves it empty.
    const auto keep = [](void* where, int, char** columns, char**) {
      *static_cast<std::string*>(where) = columns[0];
      // Anything but 0 would abort the statement and fail the expectation below.
      return 0;
    };
    EXPECT_EQ(sqlite3_exec(database, statement.c_str(), keep, &value, nullptr), SQLITE_OK);
    sqlite3_close(database);
    return value;
  }

  const std::filesystem::path m_file = m_folder.path() / "roles.db";
};

TEST_F(KeepingTest, ACopyOfTheFileHoldsEverything) {
  join("Max");
  // Copied while the server still has the file in use, so what was saved must already be in this
  // one file and not in a journal beside it.
  std::filesystem::copy_file(m_file, m_folder.path() / "copy.db");
  restart(m_folder.path() / "copy.db");
  EXPECT_EQ(store().all().size(), kRivals + 1);
}

TEST_F(KeepingTest, RivalsFollowTheTablesOfANewVersion) {
  const uint32_t rival = rivalUin(10);
  Role old = store().load(rival).value();
  // The power is computed from the role, so it has to be taken before the levels change.
  const uint64_t power = detailInfo(old).fightpower();
  for (vmsg::CSEquipInfo& piece : *old.mutable_worn()) piece.set_level(60);
  store().save(rival, old);
  restart(m_file);
  EXPECT_EQ(detailInfo(store().load(rival).value()).fightpower(), power);
}

// The answer to one of them holds the key that lets him in again.
TEST_F(KeepingTest, OnlyDeedsLeaveReceipts) {
  Player& max = join("Max");
  for (const Feature& feature : allFeatures()) {
    for (const Command& command : feature.commands) {
      const std::string& name = vmsg::CS_CMD_ID_Name(static_cast<vmsg::CS_CMD_ID>(command.id));
      // The schema's names tell questions from deeds. What lacks _QUERY in its name is passed
      // over.
      if (name.find("_QUERY") == name.npos) continue;
      advance(kSecondsOfDay);  // which changes the role as soon as he asks
      // Sent without any fields, a question may well be refused. The result does not matter, as
      // neither outcome may leave a receipt.
      max.refusal(command.id);
    }
  }
  EXPECT_EQ(sql("SELECT count(*) FROM receipts"), "0");
  max.ask(vmsg::CMD_PLAYER_SIGN_IN);
  EXPECT_EQ(sql("SELECT count(*) FROM receipts"), "1");
}

TEST_F(KeepingTest, TheNextRevivalOfAFightCostsWhatWasSaidBeforeTheRestart) {
  Player& max = join("Max", [](Role& role) { give(role, gold(1'000)); });
  const uint32_t uin = max.uin;
  max.ask(vmsg::CMD_PLAYER_QUERY_FIGHT_DETAIL);
  Request byGold;
  byGold.mutable_warmaprequest()->mutable_relive_rqst()->set_isuseitem(0);
  // The first revival's answer names the price of the next one, and the second revival is held to
  // it after the restart.
  const uint32_t price =
      max.ask(vmsg::CMD_WAR_MAP_RELIVE, byGold).warmaprespond().relive_rsp().nextrelivecost();
  restart(m_file);
  Player& again = logIn("Max");
  again.logIn(uin);
  // Read after the login and right before the deed, so that nothing but the price lies between the
  // two readings.
  const uint64_t before = again.role().gold().gold();
  again.ask(vmsg::CMD_WAR_MAP_RELIVE, byGold);
  EXPECT_EQ(again.role().gold().gold(), before - price);
}

TEST_F(KeepingTest, ADamagedRoleIsToldAndKept) {
  // A copy of the good record, taken before the damage, because Ruby is made from it below.
  Role other = join("Max").role();
  sql("UPDATE roles SET record = 'rubbish' WHERE name = 'Max'");
  Player& owner = logIn("Max");
  EXPECT_EQ(owner.refusal(vmsg::CMD_PLAYER_QUERY_ROLES), Reason::DAMAGED);
  EXPECT_THAT(owner.heard(), ElementsAre(vmsg::CMD_ERROR)) << "no list that asks for a new role";
  // The damaged role is left out of all(), though its row is still in the table.
  EXPECT_EQ(store().all().size(), kRivals);

  // A second, readable role on the same account. The damage is still told, but now the list comes
  // too, with this one role in it.
  store().add("Max", "Ruby", other);
  EXPECT_EQ(owner.refusal(vmsg::CMD_PLAYER_QUERY_ROLES), Reason::DAMAGED);
  EXPECT_EQ(owner.last(vmsg::CMD_PLAYER_QUERY_ROLES).playerrespond().rolelst_rsp().rolelst_size(),
            1);
  EXPECT_EQ(sql("SELECT record FROM roles WHERE name = 'Max'"), "rubbish");
}

TEST_F(KeepingTest, ADamagedPageIsTold) {
  join("Max");
  const int page = std::stoi(sql("SELECT rootpage FROM sqlite_master WHERE name = 'roles'"));
  const int pageSize = std::stoi(sql("PRAGMA page_size"));
  // Pages count from 1, so page 3 of 4096 bytes begins at byte 8192. An fstream opens for reading
  // and writing and keeps the rest of the file, where an ofstream would empty it. The temporary
  // closes at the end of the statement, so the bytes are written before the restart.
  std::fstream(m_file).seekp((page - 1) * pageSize) << "rubbish";
  restart(m_file);
  EXPECT_EQ(logIn("Max").refusal(vmsg::CMD_PLAYER_QUERY_ROLES), Reason::DAMAGED);
}

TEST_F(KeepingTest, WhatCannotBeSavedIsToldAndNotGiven) {
  Player& max = join("Max");
  std::filesystem::rename(m_file, m_folder.path() / "elsewhere.db");
  EXPECT_EQ(max.refusal(vmsg::CMD_PLAYER_SIGN_IN), Reason::CANNOT_SAVE);
  EXPECT_THAT(max.heard(), ElementsAre(vmsg::CMD_ERROR));
  std::filesystem::rename(m_folder.path() / "elsewhere.db", m_file);
  // A second sign-in on one day is refused, so this one also shows that the failed attempt was not
  // counted.
  max.ask(vmsg::CMD_PLAYER_SIGN_IN);
}

TEST_F(WorldTest, ARoleOfAnEarlierVersionPlaysOn) {
  Player& max = join("Max", [](Role& role) {
    role.clear_daily();
    role.mutable_bag()->set_capacity(50);
    role.mutable_player()->set_settingparam(std::string(16'330, 'x'));
    Role counts;
    // ParsePartial accepts a message without its required fields. MergeFrom then lays the parsed
    // fields over the role and leaves the others as they are.
    counts.ParsePartialFromString("\x68\x02\x70\x05\x78\x05");  // fields 13 to 15
    role.MergeFrom(counts);
  });
  max.ask(vmsg::CMD_PLAYER_QUERY);
  EXPECT_EQ(max.role().bag().capacity(), kBagCells);
}

TEST_F(WorldTest, SettingsAndMonthCardsHaveAnEnd) {
  Player& max = join("Max");
  Request request;
  auto& settings = *request.mutable_playerrequest()->mutable_setsettingparam_rqst();
  settings.set_settingparam(std::string(kLongestSettings + 1, 'x'));
  EXPECT_EQ(max.refusal(vmsg::CMD_PLAYER_SET_SETTINGS, request), Reason::FAILED);

  request.mutable_goldrequest()->mutable_buyrmbstorerqst()->set_str(R"({"productId":"1"})");
  // Where in these 200 purchases the refusals begin is left open; the two expectations below fix
  // that there is an end, and that it lies more than ten years away.
  for (int i = 0; i < 200; ++i) max.refusal(vmsg::CMD_GOLD_BUY_STORE, request);
  EXPECT_EQ(max.refusal(vmsg::CMD_GOLD_BUY_STORE, request), Reason::HAVE_ALREADY);
  EXPECT_GT(max.role().player().monthcardinfo().endtime(), now() + 10 * 365 * kSecondsOfDay);
}

}  // namespace
}  // namespace server
