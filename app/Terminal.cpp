#include "app/Terminal.h"

#include <fcntl.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <string>

#include "engine/base/Log.h"

namespace {

constexpr std::string_view kProblem = "[engine]";  // begins what is missing, broken or impossible

// A program that crashes can do no more than write what lies ready.
int s_problems = STDERR_FILENO;
std::string s_lastWords;

void tellCrash(int signal) {
  // The answer changes nothing any more, but the system insists on being listened to.
  [[maybe_unused]] const ssize_t told = write(s_problems, s_lastWords.data(), s_lastWords.size());
  raise(signal);  // the second time it takes its usual course
}

void listenForCrashes() {
  struct sigaction once {};
  once.sa_handler = tellCrash;
  once.sa_flags = static_cast<int>(SA_RESETHAND);
  for (const int crash : {SIGSEGV, SIGBUS, SIGFPE, SIGILL, SIGABRT})
    sigaction(crash, &once, nullptr);
}

void writeLine(int descriptor, std::string_view line) {
  dprintf(descriptor, "%.*s\n", static_cast<int>(line.size()), line.data());
}

}  // namespace

Terminal::Terminal(const std::filesystem::path& folder, bool isVerbose)
    : m_output(fcntl(STDOUT_FILENO, F_DUPFD_CLOEXEC, 0)),
      m_problems(fcntl(STDERR_FILENO, F_DUPFD_CLOEXEC, 0)) {
  if (isVerbose) return;
  m_log.emplace(folder);
  dup2(m_log->descriptor(), STDOUT_FILENO);
  dup2(m_log->descriptor(), STDERR_FILENO);
  eng::setLogListener([this](std::string_view line) {
    if (line.starts_with(kProblem)) writeLine(m_problems, line.substr(kProblem.size()));
    m_log->bound();
  });
  s_problems = m_problems;
  s_lastWords = "The game has crashed. What it did last is in " + m_log->path().string() + "\n";
  listenForCrashes();
}

Terminal::~Terminal() {
  eng::setLogListener({});
  dup2(m_output, STDOUT_FILENO);
  dup2(m_problems, STDERR_FILENO);
}

void Terminal::tell(std::string_view line) const { writeLine(m_output, line); }

void Terminal::tellFailure(std::string_view reason) const {
  writeLine(m_problems, reason);
  if (m_log) writeLine(m_problems, "What the game did until then is in " + m_log->path().string());
}
