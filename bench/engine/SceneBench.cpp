// A full screen of a fight: 60 moving figures of 2,000 sprites in all, and 300 widgets, beside
// giving the same quads to SDL. A frame in which nothing new comes may allocate nothing.
#include <SDL.h>
#include <benchmark/benchmark.h>

#include <filesystem>
#include <fstream>

#include "bench/Limits.h"
#include "bench/engine/Allocations.h"
#include "bench/engine/Submission.h"
#include "engine/app/Director.h"
#include "engine/app/View.h"
#include "engine/armature/Armature.h"
#include "engine/files/Files.h"
#include "engine/ui/Controls.h"
#include "engine/ui/TouchGroup.h"

namespace {

namespace fs = std::filesystem;
using eng::make;

constexpr bench::Limit kLimits[] = {{"times_bare", 1.1}, {"allocations", 0}};

constexpr int kFigures = 60;
constexpr int kSprites = 2000;
constexpr int kWidgets = 300;
constexpr float kFrame = 1.0f / 60;

// The sheet that all pictures come from, as the game's share sheet is.
SDL_Surface* drawSheet() {
  SDL_Surface* const sheet =
      SDL_CreateRGBSurfaceWithFormat(0, 256, 256, 32, SDL_PIXELFORMAT_ARGB8888);
  // Eight tiles to a row, each inset by 2 pixels in its 32 by 32 place: tile 9 starts at 34, 34.
  // The largest colour added, 63 * 0x030507, stays below 0x01000000, so the alpha of 0xff is left
  // as it is.
  for (int i = 0; i < 64; ++i) {
    const SDL_Rect tile{i % 8 * 32 + 2, i / 8 * 32 + 2, 28, 28};
    SDL_FillRect(sheet, &tile, 0xff000000u | static_cast<uint32_t>(i) * 0x030507u);
  }
  return sheet;
}

void writeFiles(const fs::path& folder) {
  fs::create_directories(folder);
  std::ofstream(folder / "sheet.plist")
      << R"({"frames": {"limb": {"x": 0, "y": 0, "w": 32, "h": 32},)"
         R"("cell": {"x": 32, "y": 0, "w": 96, "h": 64}}})";
  std::ofstream figure(folder / "figure.ExportJson");
  // 2000 / 60 is cut to 33, and the one added makes 34 bones for each figure, so the 60 figures
  // have 2,040 sprites: the rounding gives no fewer than kSprites.
  constexpr int kBones = kSprites / kFigures + 1;
  figure << R"({"name": "figure", "bones": [)";
  for (int i = 0; i < kBones; ++i) {
    figure << (i ? "," : "") << R"({"name": "b)" << i << R"(", "x": )" << i % 6 * 12 << R"(, "y": )"
           << i / 6 * 20 << R"(, "displays": [{"frame": "limb"}]})";
  }
  figure << R"(], "movements": [{"name": "run", "frames": 40, "loop": true, "bones": [)";
  for (int i = 0; i < kBones; ++i) {
    // Every bone moves, odd ones by turning and even ones by shifting, so none can be skipped as
    // unchanged. The key at 40 says the same as that at 0, so the loop closes without a jump.
    figure << (i ? "," : "") << R"({"bone": "b)" << i
           << R"(", "keys": [{"frame": 0}, {"frame": 20, )"
           << (i % 2 ? R"("rotation": 40)" : R"("y": 9)") << R"(}, {"frame": 40}]})";
  }
  figure << "]}]}";
}

void fill(eng::Scene& scene) {
  for (int i = 0; i < kFigures; ++i) {
    const auto figure = make<eng::Armature>("figure");
    figure->setPosition(40 + static_cast<float>(i % 12) * 100,
                        60 + static_cast<float>(i / 12) * 110);
    if (i % 2) figure->setScaleX(-1);
    figure->play("run");
    scene.add(figure);
  }
  const auto screen = make<eng::ui::TouchGroup>();
  scene.add(screen, 1);
  // Each round makes three widgets, the cell with its icon and its label, so 100 rounds give the
  // 300. The last cell, 99, is placed at 1140, 660, still within the 1280 by 720 of the picture.
  for (int i = 0; i < kWidgets / 3; ++i) {
    const eng::Point place{60 + static_cast<float>(i % 10) * 120,
                           30 + static_cast<float>(i / 10) * 70};
    const auto cell = make<eng::ui::Image>("cell");
    const auto icon = make<eng::ui::Image>("limb");
    const auto count = make<eng::ui::Label>(std::to_string(i));
    cell->setPosition(place);
    cell->add(icon);
    cell->add(count);
    screen->add(cell);
  }
}

enum Renderer { kSoftware, kWindow };

class Stage {
public:
  explicit Stage(Renderer kind) {
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    if (kind == kSoftware) {
      m_renderer = SDL_CreateSoftwareRenderer(m_picture);
    } else if (SDL_Init(SDL_INIT_VIDEO) == 0) {
      m_window = SDL_CreateWindow("", 0, 0, 1280, 720, 0);
      m_renderer = SDL_CreateRenderer(m_window, -1, SDL_RENDERER_ACCELERATED);
    }
    // Without a renderer the stage stays empty. The caller must ask renderer() before it calls
    // frame(); the destructor copes with both cases.
    if (!m_renderer) return;
    m_canvas = std::make_unique<eng::Canvas>(m_renderer);
    const fs::path folder = fs::temp_directory_path() / "vondu_bench";
    // The order counts: the files have to be there before they are loaded by name, and the sheet
    // and the armature have to be loaded before fill() makes figures and images from them.
    writeFiles(folder);
    const std::unique_ptr<char, decltype(&SDL_free)> programs(SDL_GetBasePath(), &SDL_free);
    eng::files().start(fs::path(programs.get()) / "../resources", folder);
    eng::files().addSearchPath(folder);
    eng::frames().addSheet("sheet.plist", make<eng::Texture>(drawSheet(), ""));
    eng::armatures().load("figure.ExportJson");
    const auto scene = make<eng::Scene>();
    fill(*scene);
    eng::director().run(scene);
    // What is set up or grows in the first frames is done here, so that it does not count as
    // allocations of the measured ones.
    for (int i = 0; i < 10; ++i) frame();
  }
  // Takes down in the reverse order of use: first what the engine holds, then the canvas, then the
  // renderer that both draw with. The picture goes last, as the software renderer draws into it.
  ~Stage() {
    eng::director().reset();
    eng::armatures().unloadAll();
    eng::frames().removeAll();
    m_canvas.reset();
    if (m_renderer) SDL_DestroyRenderer(m_renderer);
    if (m_window) SDL_DestroyWindow(m_window);
    SDL_FreeSurface(m_picture);
  }

  SDL_Renderer* renderer() const { return m_renderer; }

  void frame() {
    eng::director().frame(kFrame);
    m_canvas->begin();
    eng::director().draw(*m_canvas);
    m_canvas->end();
    SDL_RenderPresent(m_renderer);
    eng::emptyReleasePool();
  }

  // Replays the recorded calls in place of the director's work. It begins the canvas and presents
  // as frame() does, so these costs are on both sides of the comparison.
  void bareFrame(const bench::Submission& submission) {
    m_canvas->begin();
    submission.submit(m_renderer);
    SDL_RenderPresent(m_renderer);
  }

private:
  SDL_Surface* m_picture =
      SDL_CreateRGBSurfaceWithFormat(0, 1280, 720, 32, SDL_PIXELFORMAT_ARGB8888);
  SDL_Window* m_window = nullptr;
  SDL_Renderer* m_renderer = nullptr;
  std::unique_ptr<eng::Canvas> m_canvas;
};

double secondsOf(const auto& work) {
  const uint64_t start = SDL_GetPerformanceCounter();
  work();
  return static_cast<double>(SDL_GetPerformanceCounter() - start) /
         static_cast<double>(SDL_GetPerformanceFrequency());
}

// Both in turns, so that whatever else the machine does meets both alike.
void BM_SceneAgainstBareSubmission(benchmark::State& state) {
  Stage stage(static_cast<Renderer>(state.range(0)));
  if (!stage.renderer()) return state.SkipWithError("no display");
  bench::Submission submission;
  // One frame is recorded and then replayed in every iteration, while the engine's own frames move
  // on. The recording keeps plain texture pointers, so the stage must live for as long as it is
  // replayed.
  submission.record();
  stage.frame();
  submission.stop();

  double engine = 0, bare = 0;
  size_t allocations = 0;
  for ([[maybe_unused]] auto _ : state) {
    // Read again before bareFrame() runs, so only the engine's half counts. The sum over all
    // iterations is compared with the limit of 0, so a single allocation in any frame fails the
    // run.
    const size_t before = bench::allocations();
    const double seconds = secondsOf([&] { stage.frame(); });
    allocations += bench::allocations() - before;
    bare += secondsOf([&] { stage.bareFrame(submission); });
    engine += seconds;
    // Only the engine's seconds become the reported time, which needs UseManualTime() below. The
    // bare ones show only in the ratio.
    state.SetIterationTime(seconds);
  }
  state.counters["times_bare"] = engine / bare;
  state.counters["allocations"] = static_cast<double>(allocations);
  state.counters["quads"] = static_cast<double>(submission.quads());
}
BENCHMARK(BM_SceneAgainstBareSubmission)
    ->Arg(kSoftware)
    ->Arg(kWindow)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);

}  // namespace

int main(int count, char** arguments) { return bench::run(count, arguments, kLimits); }
