// From the start of the game to its title picture, and the memory of game and server then, beside
// those of a bare window with one picture. Needs a display.
#include <benchmark/benchmark.h>

#include <algorithm>
#include <cmath>

#include "bench/Limits.h"
#include "bench/start/Program.h"
#include "tests/kit/OnlineGame.h"
#include "tests/kit/OwnAddress.h"

namespace {

namespace fs = std::filesystem;

constexpr bench::Limit kLimits[] = {{"times_bare", 1.5}, {"memory_times_bare", 1.5}};

constexpr int kRounds = 12;
constexpr char kTitleComes[] = "LoginScreenView::onEnter";

fs::path program(const char* name) { return kit::builtResources().replace_filename("bin") / name; }

// The game with an address and a player of its own: one that is being played must not serve it.
class Installation {
public:
  Installation() {
    fs::create_directory(m_folder.path() / "bin");
    for (const char* name : {"vondu", "vondu_server"})
      fs::copy(program(name), m_folder.path() / "bin");
    fs::create_symlink(m_resources.path(), m_folder.path() / "resources");
    setenv("XDG_DATA_HOME", m_folder.path().c_str(), 1);
  }
  fs::path game() const { return m_folder.path() / "bin/vondu"; }

private:
  const kit::DirectoryResources m_resources{"http://" + kit::ownAddress() + ":8080/dir"};
  const kit::TemporaryFolder m_folder;
};

// The shortest time of all rounds, and the memory of the last, taken a picture later.
struct Start {
  double seconds = INFINITY;
  Program::Memory memory;
};

void startBareWindow(Start& best) {
  Program window(program("bare_window"));
  best.seconds = std::min(best.seconds, window.waitForPicture());
  window.waitForPicture();
  best.memory = window.memory();
}

void startGame(const Installation& installation, Start& best) {
  Program game(installation.game(), "--verbose");
  game.waitForLine(kTitleComes);
  best.seconds = std::min(best.seconds, game.waitForPicture());
  game.waitForPicture();
  best.memory = game.memory();
}

void BM_StartToTitle(benchmark::State& state) {
  if (!std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY"))
    return state.SkipWithError("there is no display");
  const Installation installation;
  Start bare, game;
  for ([[maybe_unused]] auto _ : state) {
    for (int round = 0; round < kRounds; ++round) {
      startBareWindow(bare);
      startGame(installation, game);
    }
    state.SetIterationTime(game.seconds);
  }
  state.counters = {{"ms_bare", bare.seconds * 1000},
                    {"times_bare", game.seconds / bare.seconds},
                    {"mb_bare", bare.memory.held},
                    {"mb", game.memory.held},
                    {"mb_resident_sum", game.memory.residentSum},
                    {"memory_times_bare", game.memory.held / bare.memory.held}};
}
BENCHMARK(BM_StartToTitle)->Iterations(1)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace

int main(int count, char** arguments) { return bench::run(count, arguments, kLimits); }
