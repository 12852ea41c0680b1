/*
 * Runs the work in a forked child for each round and brings its figures back through a pipe, one
 * line of number and name for each. The parent reads until the pipe ends, merges the lines into
 * the lowest figures, and then collects the child, whose failure ends the whole measurement.
 */
#include "bench/player/Rounds.h"

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <memory>
#include <stdexcept>

#include "engine/base/Log.h"

namespace {

constexpr int kRounds = 3;

[[noreturn]] void playAndTell(const std::function<Figures()>& work, int pipe) {
  eng::setLogToConsole(false);
  setenv("TMPDIR", "/dev/shm", 0);  // the server's saving need not wait for a disk
  try {
    for (const auto& [name, figure] : work()) dprintf(pipe, "%f %s\n", figure, name.c_str());
  } catch (const std::exception& problem) {
    std::fprintf(stderr, "%s\n", problem.what());
    _exit(1);
  }
  _exit(0);
}

}  // namespace

Figures lowestOfRounds(const std::function<Figures()>& work) {
  Figures lowest;
  for (int round = 0; round < kRounds; ++round) {
    int ends[2];
    // Text still buffered would be copied into the child, and a flush there would write it a
    // second time.
    std::fflush(nullptr);
    const pid_t process = pipe(ends) == 0 ? fork() : -1;
    if (process < 0) throw std::runtime_error("no process for a round");
    if (process == 0) playAndTell(work, ends[1]);
    // While the parent held a writing end itself, the reading below would never come to an end.
    close(ends[1]);

    const std::unique_ptr<std::FILE, int (*)(std::FILE*)> told(fdopen(ends[0], "r"), &std::fclose);
    char name[200];
    for (double figure; std::fscanf(told.get(), "%lf %199[^\n]", &figure, name) == 2;) {
      double& kept = lowest.try_emplace(name, figure).first->second;
      kept = std::min(kept, figure);
    }
    int status = 0;
    waitpid(process, &status, 0);
    if (status != 0) throw std::runtime_error("a round has failed");
  }
  return lowest;
}

double processorMilliseconds(const std::function<void()>& work) {
  const std::clock_t start = std::clock();
  work();
  return 1000.0 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
}
