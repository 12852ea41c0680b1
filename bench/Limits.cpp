/*
 * Hands the benchmark library a console reporter that, beside printing the usual table, holds the
 * counters of each run against the limits. One bad run is enough to turn the exit code to 1.
 * Arguments that the library does not know give 2 before anything is measured.
 */
#include "bench/Limits.h"

#include <benchmark/benchmark.h>

#include <cstdio>

namespace bench {
namespace {

class Judge : public benchmark::ConsoleReporter {
public:
  explicit Judge(std::span<const Limit> limits) : ConsoleReporter(OO_None), m_limits(limits) {}

  void ReportRuns(const std::vector<Run>& runs) override {
    ConsoleReporter::ReportRuns(runs);
    for (const Run& run : runs) judge(run);
  }
  bool isContent() const { return m_isContent; }

private:
  void judge(const Run& run) {
    // Each of our benchmarks counts something, unless it was given up.
    if (run.counters.empty()) m_isContent = false;
    for (const auto& [counter, most] : m_limits) {
      const auto counted = run.counters.find(counter);
      // A counter that this run lacks passes, and so does one equal to its limit: with 0 allowed,
      // 0 passes and 1 fails. NaN fails, as it compares false.
      if (counted == run.counters.end() || counted->second <= most) continue;
      std::printf("%s: %s is %g, and may be %g\n", run.benchmark_name().c_str(), counter,
                  counted->second.value, most);
      m_isContent = false;
    }
  }

  const std::span<const Limit> m_limits;
  bool m_isContent = true;
};

}  // namespace

int run(int count, char** arguments, std::span<const Limit> limits) {
  benchmark::Initialize(&count, arguments);
  if (benchmark::ReportUnrecognizedArguments(count, arguments)) return 2;
  Judge judge(limits);
  benchmark::RunSpecifiedBenchmarks(&judge);
  benchmark::Shutdown();
  return judge.isContent() ? 0 : 1;
}

}  // namespace bench
