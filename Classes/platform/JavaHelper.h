#pragma once
// Calls into the phone application's own Java class. Where that class is missing, as on a desktop,
// a log line in the caller's name says so and nothing comes back.
//
//   callJavaHelper("GameInf::doSDKExit", "doSDKExit", "(I)V", {code});

#include <optional>
#include <string>
#include <vector>

#include "engine/platform/Java.h"

std::optional<std::string> callJavaHelper(const char* caller, const char* method,
                                          const char* signature,
                                          const std::vector<eng::JavaValue>& arguments = {});
