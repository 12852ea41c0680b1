#pragma once
// Asks the server to let fights begin. So far that is the tutorial of a new role.

#include "Classes/basic/net/QBaseProxy.h"

class CFightProxy : public QBaseProxy {
public:
  CFightProxy();

  // The hero's values for the fight; the reply opens its scene.
  void sendQueryPlayerFightInfo() { request(vmsg::CMD_PLAYER_QUERY_FIGHT_DETAIL); }
};
