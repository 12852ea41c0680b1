/*
 * Writes numbered events to the log and passes JSON texts on to ClickStream, two separate ways
 * out. Both log methods and logByLv end in the variant that takes a text, which sees to it that
 * the device is described first.
 */
#include "Classes/game/login/EvtLogControl.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/login/ClickStream.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/platform/JavaHelper.h"
#include "engine/base/Log.h"

namespace {

constexpr int kHighestNewLevel = 3;

}  // namespace

void EvtLogControl::log(int eventID, int value) {
  // 0 and negative values become an empty text, so 0 cannot be told from no value in the log.
  log(eventID, value < 1 ? std::string() : std::to_string(value));
}

void EvtLogControl::log(int eventID, const std::string& text) {
  initSysInfo();
  eng::log("[trace]EvtLogControl::log,evt id [%d][%s]", eventID, text.c_str());
}

void EvtLogControl::logByLv(int eventID, const std::string& text) {
  // Level 3 is still included.
  if (the<UserObj>().info.level <= kHighestNewLevel) log(eventID, text);
}

void EvtLogControl::sendEvtID(const std::string& event) {
  eng::log("[trace]EvtLogControl::sendEvtID,%s", event.c_str());
  the<ClickStream>().send(event);
}

// The device is told once, ahead of the first event.
void EvtLogControl::initSysInfo() {
  if (m_isSysInfoKnown) return;
  // Set before the call, so a call that brings no answer is not repeated with every event.
  m_isSysInfoKnown = true;
  const std::optional<std::string> device =
      callJavaHelper("EvtLogControl::initSysInfo", "doAction",
                     "(Ljava/lang/String;Ljava/lang/String;)Ljava/lang/String;",
                     {std::string("vondu_key"), std::string("vondu_val")});
  if (device) eng::log("[trace]EvtLogControl::initSysInfo,sysinfo=%s", device->c_str());
}
