#pragma once
// Lines of the log that have a level, a time and a source position; most others call eng::log.
// There are two loggers: 0 writes into the same log, 1 nowhere. Use the macros at the end of this
// file.

#include <cstdarg>
#include <cstdint>
#include <mutex>

#include "Classes/CVLib/CVSingleton.h"

namespace CVLib {

enum ELogFilterTag : uint32_t {
  LOG_FATAL = 1,
  LOG_ERROR = 2,
  LOG_WARNING = 4,
  LOG_INFO = 8,
  LOG_DEBUG = 16,
  LOG_TRACE = 32,
};

struct CVNullMutex {
  void lock() {}
  void unlock() {}
};

template <class Mutex>
class CVLogT : public Lasting {
public:
  // Until it is switched on a logger says nothing.
  void Init(bool isOn) { m_isOn = isOn; }

  // What each line holds besides its text, such as "time|pid|type|fileline".
  void SetFormatByStr(const char* words);
  // The levels that are written, such as "fatal|error|warning".
  void SetFilterByStr(const char* words);
  uint32_t GetFormat() const { return m_format; }
  uint32_t GetFilter() const { return m_filter; }

  // The position that the next lines show.
  void SetSource(const char* file, int line) {
    m_file = file;
    m_line = line;
  }

  void LogError(const char* format, ...) __attribute__((format(printf, 2, 3)));
  void LogWarning(const char* format, ...) __attribute__((format(printf, 2, 3)));
  void LogInfo(const char* format, ...) __attribute__((format(printf, 2, 3)));
  void VLog(uint32_t level, const char* format, va_list arguments)
      __attribute__((format(printf, 3, 0)));

private:
  Mutex m_mutex;
  bool m_isOn = false;
  uint32_t m_filter = 63;
  uint32_t m_format = 25;
  const char* m_file = nullptr;
  int m_line = 0;
};

extern template class CVLogT<CVNullMutex>;

template <int N>
CVLogT<CVNullMutex>* logger(const char* file, int line) {
  auto* const log = CVSingleton<CVLogT<CVNullMutex>, N>::Instance();
  log->SetSource(file, line);
  return log;
}

}  // namespace CVLib

#define CV_LOG_ERROR(...)                                       \
  (CVLib::logger<1>(__FILE__, __LINE__)->LogError(__VA_ARGS__), \
   CVLib::logger<0>(__FILE__, __LINE__)->LogError(__VA_ARGS__))
#define CV_LOG_WARNING(...) CVLib::logger<0>(__FILE__, __LINE__)->LogWarning(__VA_ARGS__)
#define CV_LOG_INFO(...) CVLib::logger<0>(__FILE__, __LINE__)->LogInfo(__VA_ARGS__)
