/*
 * Starts a program with its output led into a pipe, and learns from the lines there how far it has
 * come. Waiting consumes the lines, so a second wait finds a later one. Memory is read from /proc
 * for the program and its direct children, while they still run.
 */
#include "bench/start/Program.h"

#include <fcntl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <csignal>
#include <fstream>
#include <map>
#include <sstream>
#include <stdexcept>
#include <vector>

namespace {

namespace fs = std::filesystem;

constexpr unsigned kLongestLife = 30;  // seconds: one that never says what is waited for ends

std::vector<fs::path> withChildren(pid_t parent) {
  std::vector<fs::path> family{"/proc/" + std::to_string(parent)};
  for (const fs::directory_entry& process : fs::directory_iterator("/proc")) {
    std::ifstream status(process.path() / "status");
    for (std::string line; std::getline(status, line);) {
      // Compares the whole line, so that parent 12 does not match 123.
      if (line == "PPid:\t" + std::to_string(parent)) family.push_back(process);
    }
  }
  return family;
}

// In kilobytes.
struct Mapping {
  std::string source;  // the file and the place in it
  double resident = 0;
  double own = 0;
};

std::vector<Mapping> mappingsOf(const fs::path& process) {
  std::vector<Mapping> mappings;
  std::ifstream table(process / "smaps");
  for (std::string line; std::getline(table, line);) {
    std::istringstream words(line);
    std::string first, rights, offset, device, file;
    words >> first;
    // These lines follow the heading of their mapping, which is the last one added.
    if (first == "Rss:") words >> mappings.back().resident;
    if (first == "Anonymous:") words >> mappings.back().own;
    if (first.ends_with(':')) continue;
    words >> rights >> offset >> device >> file;
    // Built without the address, which may differ between processes, so that memory can recognise
    // the same part of a file in each of them.
    mappings.push_back({.source = device + ' ' + file + ' ' + offset + ' ' + rights});
  }
  return mappings;
}

}  // namespace

Program::Program(const fs::path& file, const char* argument) {
  int ends[2];
  if (pipe2(ends, O_CLOEXEC) != 0 || (m_process = fork()) < 0)
    throw std::runtime_error("no process for " + file.string());
  if (m_process == 0) {
    // By name: the loader takes a blank in a path for its end.
    setenv("LD_LIBRARY_PATH", VONDU_WITNESS_FOLDER, 1);
    setenv("LD_PRELOAD", VONDU_WITNESS, 1);
    dup2(ends[1], STDOUT_FILENO);
    dup2(ends[1], STDERR_FILENO);
    alarm(kLongestLife);
    execl(file.c_str(), file.c_str(), argument, nullptr);
    // Reached only if the program could not be started; the pipe then ends and waiting throws.
    _exit(127);
  }
  // Otherwise the pipe would never end for the reader.
  close(ends[1]);
  m_console = fdopen(ends[0], "r");
}

Program::~Program() {
  kill(m_process, SIGTERM);
  // Empties the pipe until all who write to it are gone, so that none of them hangs on a full pipe
  // while it ends.
  while (std::fgetc(m_console) != EOF) {
  }
  std::fclose(m_console);
  waitpid(m_process, nullptr, 0);
}

void Program::waitForLine(std::string_view part) {
  for (char line[1024]; std::fgets(line, sizeof line, m_console);) {
    if (std::string_view(line).find(part) != std::string_view::npos) return;
  }
  throw std::runtime_error("the program has ended without saying " + std::string(part));
}

double Program::waitForPicture() {
  waitForLine("[shown]");
  return std::chrono::duration<double>(std::chrono::steady_clock::now() - m_start).count();
}

Program::Memory Program::memory() const {
  Memory memory;
  std::map<std::string, double> shared;
  for (const fs::path& process : withChildren(m_process)) {
    for (const Mapping& mapping : mappingsOf(process)) {
      memory.residentSum += mapping.resident / 1024;
      memory.held += mapping.own / 1024;
      // Of what is not a process's own, only the largest share counts. A mapping of 2048 kB
      // resident in two processes, none of it their own, adds 4 MB to the sum but 2 MB to what is
      // held.
      shared[mapping.source] = std::max(shared[mapping.source], mapping.resident - mapping.own);
    }
  }
  for (const auto& [source, kilobytes] : shared) memory.held += kilobytes / 1024;
  return memory;
}
