#pragma once
// Runs the benchmarks of a program and compares what they count with its limits. The program fails
// when a limit is exceeded, or when something could not be measured.
//
//   constexpr bench::Limit kLimits[] = {{"times_bare", 1.2}};
//   int main(int count, char** arguments) { return bench::run(count, arguments, kLimits); }

#include <span>

namespace bench {

struct Limit {
  const char* counter;
  double most;
};

// Answers the exit code.
int run(int count, char** arguments, std::span<const Limit> limits);

}  // namespace bench
