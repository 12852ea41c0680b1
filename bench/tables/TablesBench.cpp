// Loading all tables, beside reading and parsing the same files with bare protobuf; and looking up
// rows, which may allocate nothing.
#include <benchmark/benchmark.h>

#include <chrono>
#include <filesystem>
#include <map>
#include <memory>

#include "AllSets.h"
#include "Classes/CfgMaster/CCfgLoader.h"
#include "Classes/CfgMaster/ItemCfgMaster.h"
#include "bench/Limits.h"
#include "bench/engine/Allocations.h"
#include "bench/tables/TableWriter.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"

namespace {

namespace fs = std::filesystem;
using Clock = std::chrono::steady_clock;

constexpr bench::Limit kLimits[] = {{"times_bare", 1.15}, {"allocations", 0}};

using AnySet = std::unique_ptr<google::protobuf::MessageLite>;

template <class Set>
AnySet parse(const std::string& bytes) {
  auto set = std::make_unique<Set>();
  // A failed parse gives null, which loadAllTables reports as an error.
  return set->ParseFromString(bytes) ? std::move(set) : nullptr;
}

// Pairs a table's name with the function that parses its type. As the result is held by the common
// base MessageLite, one loop can handle tables of different types.
struct Table {
  const char* name;
  AnySet (*parse)(const std::string& bytes);
};

constexpr Table kTables[] = {
#include "AllSets.inc"
};

// The two that the full load leaves to the guide.
bool isOfGuide(std::string_view name) { return name.starts_with("Guide"); }

// Writes the tables at the first call.
void useTables() {
  // The initializer of a static local runs once, so both benchmarks can call this and share the
  // files. The tables must be written before anything loads them.
  static const bool written = [] {
    const fs::path folder = fs::temp_directory_path() / "tables_bench";
    fs::create_directories(folder / "xlscfg");
    writeTables(folder / "xlscfg");
    eng::files().start(folder, folder);
    eng::setLogToConsole(false);
    return true;
  }();
  (void)written;
}

template <class Work>
double secondsOf(Work work) {
  const auto start = Clock::now();
  work();
  return std::chrono::duration<double>(Clock::now() - start).count();
}

void loadAllTables(benchmark::State& state) {
  useTables();
  double bare = 0, ours = 0;
  std::map<std::string, AnySet> sets;  // kept like the game's own
  for (auto _ : state) {
    bare += secondsOf([&] {
      for (const Table& table : kTables) {
        if (isOfGuide(table.name)) continue;
        const auto bytes = eng::files().read("xlscfg/" + std::string(table.name) + ".cfg");
        // From the second iteration on, this also destroys the set of the iteration before, so
        // that cost counts as bare time.
        AnySet& set = sets[table.name] = table.parse(*bytes);
        if (!set) state.SkipWithError(table.name);
      }
    });
    ours += secondsOf([&] {
      if (CCfgLoader().LoadAllCfg() != 0) state.SkipWithError("a table does not load");
    });
  }
  // Both sums cover the same iterations: 2.3 seconds of ours to 2.0 bare give 1.15.
  state.counters["times_bare"] = ours / bare;
}
BENCHMARK(loadAllTables)->Unit(benchmark::kMillisecond)->MinTime(3);

void lookUp(benchmark::State& state) {
  useTables();
  CCfgLoader().LoadAllCfg();
  const auto& items = the<CItemCfgMaster>();
  uint32_t id = 0;
  // Read after the tables are loaded, so that loading does not count as an allocation of the
  // lookups.
  const size_t before = bench::allocations();
  // Runs through the ids 1 to 3000 and starts again, which fits the 3000 rows that TableWriter
  // gives ItemCfg.
  for (auto _ : state) benchmark::DoNotOptimize(items.GetItemCfgByID(id++ % 3000 + 1));
  state.counters["allocations"] = static_cast<double>(bench::allocations() - before);
}
BENCHMARK(lookUp);

}  // namespace

int main(int count, char** arguments) { return bench::run(count, arguments, kLimits); }
