#include "Classes/game/login/UserObj.h"

#include "engine/base/Log.h"

void UserObj::resetOnConnClose() {
  eng::log("[trace]UserObj,reset data on connection close.");
  info = UserInfo{.zoneID = info.zoneID, .zoneName = info.zoneName};
}
