#include "Classes/game/login/EvtLogControl.h"

#include <string>

#include "engine/base/Log.h"

void EvtLogControl::log(int eventID, int value) {
  const std::string text = value < 1 ? "" : std::to_string(value);
  eng::log("[trace]EvtLogControl::log,evt id [%d][%s]", eventID, text.c_str());
}
