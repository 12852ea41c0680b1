/*
 * Builds one line from a level and a printf format and hands it to eng::log. LogError, LogWarning
 * and LogInfo only collect their arguments for VLog, which first asks whether the logger is on and
 * the filter has the level's bit. It then puts the bracketed parts chosen by m_format before the
 * text and the source position behind it. The two setters make these bits from words through
 * flagsOf.
 */
#include "Classes/CVLib/CVLog.h"

#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <string>
#include <string_view>

#include "Classes/CVLib/CVStringUtils.h"
#include "Classes/CVLib/CVTime.h"
#include "engine/app/Clock.h"
#include "engine/base/Log.h"

namespace CVLib {
namespace {

constexpr size_t kLongestLine = 8191;

struct Word {
  std::string_view name;
  uint32_t flag;
};

// The log ends every line itself, so the newline flag is only kept.
enum FormatFlag : uint32_t { TIME = 1, PID = 2, TID = 4, NEW_LINE = 8, TYPE = 16, FILE_LINE = 128 };

constexpr Word kFormatWords[] = {{"time", TIME},        {"pid", PID},   {"tid", TID},
                                 {"newline", NEW_LINE}, {"type", TYPE}, {"fileline", FILE_LINE}};

constexpr Word kFilterWords[] = {{"fatal", LOG_FATAL},     {"error", LOG_ERROR},
                                 {"warning", LOG_WARNING}, {"info", LOG_INFO},
                                 {"debug", LOG_DEBUG},     {"trace", LOG_TRACE}};

// Words stand between bars; all but letters is ignored, so " Time | TYPE" names two.
template <size_t Size>
uint32_t flagsOf(const char* text, const Word (&words)[Size]) {
  // Bars around both the list and the word let only whole words match: "datetime" does not switch
  // on "time".
  std::string list = "|" + std::string(text) + "|";
  // Lowering must come first, since RemoveNot would drop capitals. Both change list itself.
  CVStringUtils::RemoveNot(CVStringUtils::MakeLower(list), "abcdefghijklmnopqrstuvwxyz|");
  uint32_t flags = 0;
  for (const Word& word : words) {
    if (list.find("|" + std::string(word.name) + "|") != std::string::npos) flags |= word.flag;
  }
  return flags;
}

const char* levelName(uint32_t level) {
  switch (level) {
    case LOG_FATAL:
      return "fatal";
    case LOG_ERROR:
      return "error";
    case LOG_WARNING:
      return "warn";
    case LOG_INFO:
      return "info";
    case LOG_DEBUG:
      return "debug";
    case LOG_TRACE:
      return "trace";
    default:
      return "";
  }
}

std::string inBrackets(const std::string& text) { return "[" + text + "]"; }

}  // namespace

template <class Mutex>
void CVLogT<Mutex>::SetFormatByStr(const char* words) {
  if (words) m_format = flagsOf(words, kFormatWords);
}

template <class Mutex>
void CVLogT<Mutex>::SetFilterByStr(const char* words) {
  // A null keeps the old filter, while a list without a known word makes it 0, and VLog then
  // writes nothing.
  if (words) m_filter = flagsOf(words, kFilterWords);
}

template <class Mutex>
void CVLogT<Mutex>::LogError(const char* format, ...) {
  va_list arguments;
  va_start(arguments, format);
  VLog(LOG_ERROR, format, arguments);
  va_end(arguments);
}

template <class Mutex>
void CVLogT<Mutex>::LogWarning(const char* format, ...) {
  va_list arguments;
  va_start(arguments, format);
  VLog(LOG_WARNING, format, arguments);
  va_end(arguments);
}

template <class Mutex>
void CVLogT<Mutex>::LogInfo(const char* format, ...) {
  va_list arguments;
  va_start(arguments, format);
  VLog(LOG_INFO, format, arguments);
  va_end(arguments);
}

template <class Mutex>
void CVLogT<Mutex>::VLog(uint32_t level, const char* format, va_list arguments) {
  if (!m_isOn || !format || !(m_filter & level)) return;
  const std::scoped_lock lock(m_mutex);

  std::string line;
  if (m_format & TIME) line += inBrackets(CVTime(eng::clock().now()).Format("%Y-%m-%d %H:%M:%S"));
  if (m_format & PID) line += inBrackets(std::to_string(getpid()));
  if (m_format & TID) line += inBrackets(std::to_string(getpid()));
  if (m_format & TYPE) line += inBrackets(levelName(level));

  char text[kLongestLine + 1];
  // vsnprintf cuts a text that is too long. An empty or failed one adds nothing, but the parts
  // before it are still logged.
  if (std::vsnprintf(text, sizeof text, format, arguments) > 0) line += text;
  if ((m_format & FILE_LINE) && m_file) {
    line += " (" + std::string(m_file) + ":" + std::to_string(m_line) + ")";
  }
  // The bracketed parts come on top of a text that may fill the limit alone, so the end is cut,
  // the source position first.
  line.resize(std::min(line.size(), kLongestLine));
  // Passed as an argument, because a percent sign in the line would otherwise be read as a
  // conversion.
  eng::log("%s", line.c_str());
}

template class CVLogT<CVNullMutex>;

}  // namespace CVLib
