// The login's screens one by one.
#include "Classes/CfgMaster/CCfgLoader.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/login/LoginControl.h"
#include "Classes/game/login/view/CreateRolePanel.h"
#include "Classes/game/login/view/KalvineLoginPanel.h"
#include "Classes/game/login/view/NoticePanel.h"
#include "tests/kit/HttpServer.h"
#include "tests/kit/OnlineGame.h"
#include "tests/kit/Stage.h"

namespace {

// Tests the login's panels apart from the full way in. CreateRole and AccountChoice open a panel
// straight on an empty stage, and the constructor here loads the tables first and gives the panel
// half a second to settle. The notice's line breaking is checked as a plain function. The tests of
// the server list need a whole game, which asks a local HttpServer for its directory; what that is
// to answer is stored before the game is made.
class CreateRole : public Stage {
protected:
  CreateRole() {
    CCfgLoader().LoadAllCfg();
    the<LoginControl>().getCreateRolePanel().open();
    game.run(0.5);
  }
  std::string hero() const { return game.textOf("role_name_txt"); }
};

}  // namespace

TEST_F(CreateRole, TheHeroesRideRoundAndRound) {
  EXPECT_EQ(hero(), "Max");
  game.tap("right_flip_btn");
  EXPECT_EQ(hero(), "Ruby");
  // Both taps count although the wheel has not come to rest: from Ruby back to Max, and on to
  // Luna.
  game.tap("left_flip_btn");  // while they still turn
  game.tap("left_flip_btn");
  EXPECT_EQ(hero(), "Luna");
  game.run(2);
  // A drag to the left goes one forward, like the right button, and from Luna that closes the ring
  // at Max.
  game.drag({900, 300}, {700, 300});
  EXPECT_EQ(hero(), "Max");
}

TEST_F(CreateRole, TheChosenHeroShowsWhatItCan) {
  // True while the dump tells of fewer than three that play "stand". The nested searches look for
  // a third one behind the first two.
  const auto othersStand = [&] {
    const std::string stage = game.dump();
    const size_t first = stage.find("plays stand");
    return stage.find("plays stand", stage.find("plays stand", first + 1) + 1) == stage.npos;
  };
  EXPECT_FALSE(othersStand());
  // Gives the chosen hero up to 200 frames to begin something else.
  for (int frame = 0; frame < 200 && !othersStand(); ++frame) game.step();
  EXPECT_TRUE(othersStand());
}

TEST_F(CreateRole, ANameMustFit) {
  // The limit lies between 22 and 23 plain letters. Twelve accented ones are already too many, so
  // such a letter counts for more than one. The blanks of the third name are the non-breaking kind
  // and are refused like the usual one.
  const struct {
    std::string name;
    int noun;  // of the complaint; 0 when the server is asked
  } names[] = {{"", 2033},
               {"a b", 2034},
               {"\u00A0\u00A0", 2034},
               {std::string(23, 'a'), 2035},
               {"ééééééééééé"
                "é",
                2035},
               {std::string(22, 'a'), 0}};
  for (const auto& each : names) {
    // Emptied directly, so that each name is typed into a blank field.
    dynamic_cast<eng::ui::TextField&>(*game.find("role_name_input_txt")).setText("");
    game.tap("role_name_input_txt");
    game.type(each.name);
    game.tap("create_btn");
    EXPECT_EQ(BasePanel::getIsInLoading(), each.noun == 0) << each.name;
    // The accepted name opens no complaint that would have to be closed. It stands last, as the
    // panel then waits for the server.
    if (each.noun == 0) continue;
    EXPECT_EQ(game.textOf("desc_txt"), NounStr(each.noun));
    game.tap("yes_btn");
  }
}

class AccountChoice : public Stage {};

TEST_F(AccountChoice, CannotBeTappedAway) {
  KalvineLoginPanel& panel = the<LoginControl>().getKalvineLoginPanel();
  panel.open();
  // A tap near the corner must leave the panel open.
  game.tap(eng::Point{20, 20});
  EXPECT_TRUE(panel.isOpen());
  game.savePicture("login_accounts.png");
}

TEST(Notice, LongLinesAreBroken) {
  const std::string line(26, 'x');
  // 60 letters at a width of 26 make two full lines and a rest of 8.
  EXPECT_EQ(NoticePanel::limitWidth(line + line + "12345678", 26),
            line + "\n" + line + "\n12345678");
  // A line of exactly the width gets no break, not even an empty line behind it.
  EXPECT_EQ(NoticePanel::limitWidth(line, 26), line);
  // A break that is already there starts the count anew.
  EXPECT_EQ(NoticePanel::limitWidth("short\n" + line, 26), "short\n" + line);
}

TEST(ServerChoice, EveryServerCanBeReached) {
  kit::HttpServer directory;
  std::string zones;
  for (int zone = 1; zone <= 12; ++zone) {
    const std::string number = std::to_string(zone);
    // The brackets join the number to the first piece before anything else, since two bare
    // literals cannot be added.
    zones += (zone > 1 ? "," : "") + ("{\"zoneid\":\"" + number) + "\",\"name\":\"Zone " + number +
             (zone == 12 ? " of the Farthest Northern Islands" : "") +
             "\",\"ip\":\"127.0.0.1\",\"status\":\"1\"}";
  }
  directory.put("/dir/cdnurl", "");
  directory.put("/dir", "{\"zones\":[" + zones +
                            R"(],"isstop":"1","notification":"1\n2\n3\n4\n5\n6\nseven"})");
  kit::OnlineGame game(directory.url() + "dir");
  ASSERT_TRUE(game.waitFor([&] { return game.has("ok_btn"); }));
  game.savePicture("login_stopped.png");
  game.tap("yes_btn");
  game.tap("ok_btn");
  EXPECT_THAT(game.textOf("svr_name_val_txt"), testing::StartsWith("Zone 12 "));  // the newest
  game.savePicture("login_long_name.png");
  game.tap("svr_list_btn");
  game.run(0.5);
  game.tap("yes_btn");
  game.run(0.5);
  game.savePicture("login_servers.png");
  game.drag({700, 300}, {700, 500});
  game.run(1);
  // The list runs from the newest down: cell 0 is zone 12, so cell 11 is zone 1, which had to be
  // dragged into view.
  game.tap("svr_cell11");
  EXPECT_EQ(game.textOf("svr_name_val_txt"), "Zone 1");
}

// A directory on another machine may keep silent for long, and the game stands still for it.
TEST(ServerChoice, WhoAsksFarAwaySeesThatHeWaits) {
  kit::HttpServer directory;
  directory.put("/dir/cdnurl", "");
  directory.put("/dir", R"({"zones":[{"zoneid":"1","name":"Far Shore","ip":"127.0.0.1"}]})");
  // Keeps the tail from the last colon on, such as ":5000/", to put it behind another host.
  const std::string port = directory.url().substr(directory.url().rfind(':'));
  kit::OnlineGame game("http://0.0.0.0" + port + "dir");  // leads here, but does not look so
  ASSERT_TRUE(game.waitFor([&] { return game.has("svr_list_btn"); }));
  // The sign of waiting must be up as soon as the button is there, and gone once the answer has
  // been taken in.
  EXPECT_TRUE(BasePanel::getIsInLoading());
  game.run(0.5);
  EXPECT_FALSE(BasePanel::getIsInLoading());
  EXPECT_EQ(game.textOf("svr_name_val_txt"), "Far Shore");
  game.tap("ok_btn");
  // Opening the list asks the directory again: first the sign of waiting without any cell, then
  // the cells without the sign.
  game.tap("svr_list_btn");
  EXPECT_TRUE(BasePanel::getIsInLoading());
  EXPECT_FALSE(game.has("svr_cell0"));
  game.run(0.5);
  EXPECT_FALSE(BasePanel::getIsInLoading());
  EXPECT_TRUE(game.has("svr_cell0"));
}
