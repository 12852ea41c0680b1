#pragma once
// Brings the player back after a lost link, and asks the phone for its services.
//
// A lost link shows a dialog. Its button connects again and, two seconds later, resumes the game by
// the key that the server gave at the login; after ten seconds without success the player is back
// on the login screen, where he reads why. Closing the dialog leads there at once.

#include <string>

#include "engine/base/Object.h"

class GameInf : public eng::Object {
public:
  // A notification: the link is back, and the server has forgotten which scene the player is in.
  static constexpr char RECONNECTED_EVENT[] = "reconnected_event";

  // --- The chosen server
  int GetZoneID() const;
  // Where this channel's directory of servers is; empty when nobody knows.
  std::string getDirURL() const;
  // Tells the player that no server answers.
  void showHttpFail();

  // --- A lost link
  // Whether there is a game to come back to.
  bool isPlaying() const;
  void DoConnectionClose();
  // Called while there is no link: shows the dialog again when something else has closed it.
  void remindOfLostLink();
  void doQuickLoginSuccess(bool serverRemembers);
  void doQuickLoginFail(const std::string& reason);
  // Back to the login screen, where the player reads why.
  void giveUp(const std::string& reason);
  // The player leaves, by a log-out or for want of a link: back to the login screen, where nothing
  // is kept of him.
  void onClickClose();

  // --- The phone
  std::string getUmengDeviceToken() const;  // of the push service; empty without one
  void doSDKExit(int code) const;
  void doSDKLogout() const;
  // Where there is no phone the program starts itself anew.
  void doRestartGame() const;
  // A message outside of the game, below the game's name.
  void sendSysNotify(const std::string& first, const std::string& second, int number) const;

private:
  bool isReconnecting();
  void showReconnectTip();
  void onClickToReconnect();
  void connect();
  void doAfterConnect();
  void doAfterTimeout();
};
