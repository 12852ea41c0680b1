/*
 * Joins the server on duty for a file of roles, or starts one as a child whose standard output is
 * a pipe. The ports are read from the locks that Duty keeps; the pipe's first line only tells when
 * to look there again, or why there is nothing. That line is read once and kept, and reading it is
 * what makes ports(), directory() and problem() wait.
 */
#include "server/process/ServerProcess.h"

#include <fcntl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <vector>

namespace server {
namespace {

// It lies beside the program that runs here.
std::string programPath() {
  return std::filesystem::read_symlink("/proc/self/exe").replace_filename("vondu_server");
}

std::vector<std::string> argumentsOf(const Settings& settings) {
  std::vector<std::string> arguments = {programPath(),
                                        "--address",
                                        settings.address,
                                        "--http",
                                        std::to_string(settings.httpPort),
                                        "--game",
                                        std::to_string(settings.gamePort),
                                        "--until-alone"};
  const auto add = [&arguments](const char* name, const std::filesystem::path& path) {
    if (!path.empty()) arguments.insert(arguments.end(), {name, path.string()});
  };
  add("--roles", settings.roles);
  add("--packages", settings.packages);
  return arguments;
}

// What it says first: its directory, or why there is none.
std::string readLine(int descriptor) {
  std::string line;
  for (char sign; read(descriptor, &sign, 1) == 1 && sign != '\n';) line += sign;
  return line;
}

}  // namespace

ServerProcess::ServerProcess(const Settings& settings)
    : m_settings(settings), m_duty(settings.roles) {
  // Before the look at the ports: a server cannot lock up while this is held, so one that is found
  // does not end for want of players.
  m_duty.play();
  if (!m_duty.ports()) start();
}

void ServerProcess::start() {
  // Everything is built before fork(), so that the child has only system calls left to make.
  std::vector<std::string> arguments = argumentsOf(m_settings);
  std::vector<char*> words;
  for (std::string& argument : arguments) words.push_back(argument.data());
  words.push_back(nullptr);
  int ends[2];
  // Without a pipe m_console stays -1: reading fails at once and the first line is empty.
  if (pipe2(ends, O_CLOEXEC) != 0) return;

  m_process = fork();
  if (m_process == 0) {
    setsid();  // Ctrl+C and the terminal's end are for this game, and others may still play
    if (dup2(ends[1], STDOUT_FILENO) >= 0) execv(words[0], words.data());
    _exit(127);
  }
  // If this end stayed open here, a child that died silently would never bring the pipe to its
  // end.
  close(ends[1]);
  m_console = ends[0];
}

// The last one waits for its server. That of somebody who has left before ends by itself.
ServerProcess::~ServerProcess() {
  if (m_duty.lockUp() && m_process > 0) {
    kill(m_process, SIGTERM);
    waitpid(m_process, nullptr, 0);
  }
  if (m_console >= 0) close(m_console);
}

bool ServerProcess::hasEnded() {
  if (m_process > 0 && waitpid(m_process, nullptr, WNOHANG) != 0) m_process = -1;
  // A child that lost the duty to another game's server has ended too, but then that server's
  // ports are there.
  return m_process < 0 && !m_duty.ports();
}

const std::string& ServerProcess::firstLine() const {
  if (!m_firstLine) m_firstLine = readLine(m_console);
  return *m_firstLine;
}

std::optional<Ports> ServerProcess::ports() const {
  if (const std::optional<Ports> told = m_duty.ports()) return told;
  firstLine();
  return m_duty.ports();
}

std::string ServerProcess::directory() const {
  const std::optional<Ports> told = ports();
  return told ? directoryAt(m_settings.address, *told) : "";
}

std::string ServerProcess::problem() const {
  if (ports()) return "";
  return firstLine().empty() ? programPath() + " has not said why" : firstLine();
}

}  // namespace server
