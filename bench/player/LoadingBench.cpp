// The way from the city into a stage, until its first picture is drawn, beside the bare reading of
// the same files and the decoding of their pictures and JSON. Sounds are left out on both sides.

#include <SDL_image.h>
#include <dlfcn.h>
#include <rapidjson/document.h>

#include <cstdio>
#include <fstream>
#include <set>
#include <sstream>

#include "Classes/GameApplication.h"
#include "Classes/game/warmap/CLevelControl.h"
#include "bench/player/Rounds.h"
#include "bench/player/TimedPlayer.h"

namespace {

constexpr uint32_t kStages[] = {1, 15, 30};
constexpr double kFrame = 1000 * GameApplication::kFrameInterval;

std::set<std::string>* s_opened = nullptr;

void readAndDecode(const std::string& path) {
  std::ostringstream content;
  content << std::ifstream(path, std::ios::binary).rdbuf();
  const std::string bytes = std::move(content).str();
  if (path.ends_with(".png") || path.ends_with(".jpg"))
    SDL_FreeSurface(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1));
  if (path.ends_with(".plist") || path.ends_with(".ExportJson"))
    rapidjson::Document().Parse(bytes.c_str());
}

class Traveller : public TimedPlayer {
public:
  Figures goTo(uint32_t stage) {
    enterOpenCity([stage](server::Role& role) {
      role.mutable_player()->set_level(60);
      role.mutable_player()->set_newestwarmapid(stage - 1);
    });
    frame();

    Figures figures;
    std::set<std::string> files;
    s_opened = &files;
    for (double time = frame([stage] { the<CLevelControl>().enterStage(stage); });;
         time = frame()) {
      figures["work"] += time;
      figures["wait"] += std::max(time, kFrame);
      if (CBaseFightScene::running()) break;
    }
    s_opened = nullptr;
    figures["files"] = static_cast<double>(files.size());
    figures["bare"] = processorMilliseconds([&] { std::ranges::for_each(files, readAndDecode); });
    return figures;
  }
};

}  // namespace

// The standard library opens its files by this.
extern "C" std::FILE* fopen64(const char* path, const char* mode) {
  static const auto open = reinterpret_cast<decltype(&fopen64)>(dlsym(RTLD_NEXT, "fopen64"));
  if (s_opened) s_opened->insert(path);
  return open(path, mode);
}

int main() {
  std::puts(
      "stage  files  bare ms  loading ms  times bare  the player waits ms (on one processor)");
  for (const uint32_t stage : kStages) {
    Figures of = lowestOfRounds([stage] { return Traveller().goTo(stage); });
    std::printf("%5u %6.0f %8.0f %11.0f %11.2f %20.0f\n", stage, of["files"], of["bare"],
                of["work"], of["work"] / of["bare"], of["wait"]);
  }
}
