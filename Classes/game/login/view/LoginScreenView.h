#pragma once
// The login screen: the current server, and the buttons around it.

#include "Classes/basic/panel/BaseLayout.h"

class LoginScreenView : public BaseLayout {
public:
  // The server list has come, or another server was picked.
  void updateUI() {}
  void closeLoading() {}
  // The account service says who the player is: connects and logs in.
  void onLoginInfoDone(const std::string& /*loginInfo*/) {}
};
