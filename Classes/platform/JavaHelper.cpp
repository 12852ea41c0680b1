#include "Classes/platform/JavaHelper.h"

#include "engine/base/Log.h"

std::optional<std::string> callJavaHelper(const char* caller, const char* method,
                                          const char* signature,
                                          const std::vector<eng::JavaValue>& arguments) {
  constexpr char type[] = "com/game/vondu/JavaHelper";
  if (!eng::java().has(type, method, signature)) {
    eng::log("[error]%s,get jni method fail!!!", caller);
    return {};
  }
  // Before the call: a restart of the game does not come back.
  eng::log("[trace]%s,get jni method success.", caller);
  return eng::java().call(type, method, signature, arguments);
}
