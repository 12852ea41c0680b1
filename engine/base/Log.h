#pragma once
// The console log: one call, one line of any length, from any thread. What comes from players, the
// server or files is always an argument, never the format. Tests listen to the finished lines.

#include <functional>
#include <string>
#include <string_view>

namespace eng {

void log(const char* format, ...) __attribute__((format(printf, 1, 2)));

// Writes the line only the first time that this very text comes: for names that art or tables get
// wrong and that are asked for every frame.
void logOnce(const char* format, ...) __attribute__((format(printf, 1, 2)));

// Called with every line, on the thread that wrote it. An empty listener removes the old one.
void setLogListener(std::function<void(std::string_view line)> listener);

// Whether lines also go to the process's standard output (on at the start).
void setLogToConsole(bool on);

// Logs "[fetal error]Assert failed: ..." when the condition does not hold; execution goes on.
void reportFailedAssert(const char* text, const char* file, const char* operation);

}  // namespace eng

#define ENG_ASSERT(condition, text) \
  ((condition) ? void() : eng::reportFailedAssert(text, __FILE__, __func__))
