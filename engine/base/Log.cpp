/*
 * Formats printf-style calls into finished lines and hands each to standard output and to one
 * listener. A call builds its text first, without the lock, then writes it under the lock, so
 * lines from several threads do not mix and the listener is called by one thread at a time.
 */
#include "engine/base/Log.h"

#include <algorithm>
#include <cstdarg>
#include <cstdio>
#include <mutex>
#include <unordered_set>

namespace eng {
namespace {

constexpr size_t kUsualLength = 200;  // a longer line is written twice

struct LogState {
  std::recursive_mutex mutex;  // a listener may log
  std::function<void(std::string_view)> listener;
  std::unordered_set<std::string> said;
  bool toConsole = true;
};

// Never destroyed: objects that die at exit still log.
LogState& state() {
  static LogState* const instance = new LogState;
  return *instance;
}

[[gnu::format(printf, 1, 0)]] std::string formatted(const char* format, va_list arguments) {
  va_list again;
  va_copy(again, arguments);
  std::string line(kUsualLength, '\0');
  // A line of 250 bytes is cut to 200 here but reports its length as 250; the string grows to that
  // and the second pass fills it from the copied list, since the first has used up its own. A
  // negative length, from a failed format, leaves an empty line.
  const int length = std::vsnprintf(line.data(), line.size() + 1, format, arguments);
  line.resize(std::max(length, 0));
  if (line.size() > kUsualLength) std::vsnprintf(line.data(), line.size() + 1, format, again);
  va_end(again);
  return line;
}

void write(std::string_view line) {
  LogState& log = state();
  const std::scoped_lock lock(log.mutex);
  if (log.toConsole) {
    std::fwrite(line.data(), 1, line.size(), stdout);
    std::fputc('\n', stdout);
    std::fflush(stdout);
  }
  // Called through a copy, so a listener that replaces itself does not destroy the function that
  // is running.
  if (const auto listener = log.listener) listener(line);
}

}  // namespace

void log(const char* format, ...) {
  va_list arguments;
  va_start(arguments, format);
  const std::string line = formatted(format, arguments);
  va_end(arguments);
  write(line);
}

void logOnce(const char* format, ...) {
  va_list arguments;
  va_start(arguments, format);
  const std::string line = formatted(format, arguments);
  va_end(arguments);
  {
    const std::scoped_lock lock(state().mutex);
    if (!state().said.insert(line).second) return;
  }
  write(line);
}

void setLogListener(std::function<void(std::string_view)> listener) {
  const std::scoped_lock lock(state().mutex);
  state().listener = std::move(listener);
}

void setLogToConsole(bool on) {
  const std::scoped_lock lock(state().mutex);
  state().toConsole = on;
}

void reportFailedAssert(const char* text, const char* file, const char* operation) {
  log("[fetal error]Assert failed: %s.[%s][%s]", text, file, operation);
}

}  // namespace eng
