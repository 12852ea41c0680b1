#pragma once
// A player in the city, with a server of the test's own: for tests that play a feature. Game and
// server go in step, as fast as the processor allows, from a Wednesday noon on and with the same
// random numbers each time. The test fails when something was missing meanwhile: a picture, a
// widget, a text, a command's handler.
//
//   class MailTest : public PlayerTest {};
//
//   TEST_F(MailTest, TheFirstMailBringsCoins) {
//     enterGame([](server::Role& role) { role.mutable_player()->set_level(20); });
//     the<MailControl>().getMailUIPanel().open();
//     waitForReply(vmsg::CMD_MAIL_QUERY);
//     game.tap("get_all_btn");

#include <functional>
#include <list>
#include <optional>

#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/game/city/EntryID.h"
#include "app/Hands.h"
#include "server/Role.pb.h"
#include "tests/kit/OnlineGame.h"
#include "tests/kit/Stage.h"
#include "tests/player/Player.h"

class SteppedServer;

// What must stand before the game starts.
class Surroundings {
protected:
  Surroundings();
  const kit::DirectoryResources m_resources;
};

class PlayerTest : private Surroundings, public Stage {
protected:
  using RoleChange = server::Change;

  explicit PlayerTest(eng::Size frame = kit::usualFrame());
  ~PlayerTest() override;

  // --- The way in. What goes wrong here or in a wait ends the test.
  // The role is a new one called Max, and what the test makes of it.
  void enterGame(const RoleChange& change = {});
  // The same for a role of level 20 that has done all tasks: every module is open, and no guide or
  // offer comes in the way.
  void enterOpenCity(const RoleChange& change = {});
  // With a role that is stored already.
  void enterGameAs(uint32_t uin);
  // As a player who starts the program.
  void showTitle();

  // --- By taps alone
  // From the city, by the settings. `next` is the role that logIn() will enter.
  void logOut(uint32_t next);
  // From the title, with the role that logOut() has named. Its account must have no other.
  void logIn();
  // By the back key.
  void closePanels();
  // As soon as a finger can reach it.
  void tapWhenInReach(std::string_view widget);
  // Until a finger can tap it, and it stands still.
  void waitForReach(std::string_view widget);

  // Taps through the city's screen to a feature (EntryID.h): unfolds the bar and opens the group
  // where that is needed.
  void openEntry(unsigned entryID);
  // Taps the first of these widgets that a finger can reach. False when there is none.
  bool tapAny(std::initializer_list<std::string> names);
  // Taps through the story that is being told, or is about to be.
  void hearStory();
  // Turns down the offers that pop up after a task, and taps the new module that comes then.
  void acceptNewModule();
  // Waits until the guide points at something, and taps there.
  void followGuide();
  // To the end of the guide that is about to start: goes where it points, and hears what it tells.
  void followWholeGuide();
  // Those behind the city's notice button: what the features have told on arrival.
  static void forgetNotices();

  // --- Waiting
  // Until the answer is handled, and then a moment more: panels turn in, lists lay themselves out.
  // Each answer is waited for once.
  void waitForReply(uint32_t command);
  // Until the server has refused it; answers the reason.
  uint32_t waitForRefusal(uint32_t command);
  void waitForScene(unsigned sceneID);
  // Until all that was asked so far is answered.
  void settle();
  // Both clocks jump, and both sides notice.
  void advance(int64_t seconds);
  // How often the game has sent it since game.forget().
  int timesSent(uint32_t command) const;

  // --- The server's side
  server::World& world();
  // As it is stored now.
  server::Role storedRole(uint32_t uin);
  server::Role storedRole();
  // The game hears of it as of any other change.
  void changeRole(const RoleChange& change);
  // A new role of that name, logged in.
  server::Player& otherPlayer(const std::string& name, const RoleChange& change = {});
  // One who has left comes back, or a stored role comes.
  server::Player& otherPlayer(uint32_t uin);

  // --- What the city shows
  // Whether that entry bears a mark.
  static bool isMarked(unsigned entry);
  // Where a guide lets the player tap.
  std::optional<eng::Rect> guideHole();

  // --- Mishaps
  void cutLink();
  // As if killed. Other players are gone with it.
  void restartServer();
  // Answers the dialog about the lost link, and the one that says that it is back.
  void reconnect();
  // For a test that keeps the server in step by itself.
  void stepServer();
  // A line about something missing, or about an answer "not open yet", with this in it is no fault.
  void expectComplaint(std::string part) { m_expected.push_back(std::move(part)); }

private:
  uint32_t addRole(const std::string& name, const RoleChange& change);
  std::string waitForLine(const std::string& begin, bool isWhole);

  const Hands m_hands;
  std::list<server::Player> m_others;  // they still hear the server end
  std::unique_ptr<SteppedServer> m_server;
  std::vector<std::string> m_expected;
  size_t m_linesRead = 0;
};
