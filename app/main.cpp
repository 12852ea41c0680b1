// Starts the game in a window, or without one when there is no display or a picture is asked for.
#include <algorithm>
#include <cctype>
#include <charconv>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <exception>
#include <filesystem>
#include <optional>
#include <string>
#include <thread>

#include "Classes/GameApplication.h"
#include "Classes/basic/scene/BaseScene.h"
#include "Classes/platform/local/LocalChannel.h"
#include "app/Finger.h"
#include "app/Hands.h"
#include "app/LocalServer.h"
#include "engine/app/Director.h"

namespace {

namespace fs = std::filesystem;

constexpr size_t kLongestAccount = 32;

constexpr char kUsage[] =
    "vondu [--account NAME] [--shot FILE] [--tap WIDGET,WIDGET...] [--after SECONDS]\n"
    "  --account  plays as somebody else: letters, digits, - and _, 32 at most\n"
    "  --shot     runs without a window and leaves a picture\n"
    "  --tap      what to tap meanwhile, each as soon as it is there\n"
    "  --after    how long it runs until the picture (5 when not given)\n";

struct Options {
  std::string account;
  std::optional<fs::path> shot;
  std::string tap;
  double after = 5;
};

// Past the news and the login to the first scene, with a new role or the one that is there. This is
// what happens without a display when nobody asks for anything else.
const Options kWayIn{.tap = "ok_btn,login_btn,create_btn,enter_btn", .after = 15};

// It becomes a folder's name and a part of a JSON text.
bool isFitAccount(const std::string& name) {
  const auto isFit = [](unsigned char letter) {
    return std::isalnum(letter) || letter == '-' || letter == '_';
  };
  return !name.empty() && name.size() <= kLongestAccount && std::ranges::all_of(name, isFit);
}

// Nothing when the arguments make no sense.
std::optional<Options> parse(int count, char** arguments) {
  Options options;
  for (int i = 1; i < count; i += 2) {
    const char* const value = arguments[i + 1];  // null after the last argument
    if (!value) return {};
    if (std::strcmp(arguments[i], "--account") == 0 && isFitAccount(value)) {
      options.account = value;
    } else if (std::strcmp(arguments[i], "--shot") == 0) {
      options.shot = value;
    } else if (std::strcmp(arguments[i], "--tap") == 0) {
      options.tap = value;
    } else if (std::strcmp(arguments[i], "--after") == 0) {
      const char* const end = value + std::strlen(value);
      if (std::from_chars(value, end, options.after).ptr != end || !(options.after >= 0)) return {};
    } else {
      return {};
    }
  }
  return options;
}

bool hasDisplay() { return std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY"); }

// build/<preset>, which holds the program and the content.
fs::path buildFolder() { return fs::read_symlink("/proc/self/exe").parent_path().parent_path(); }

fs::path userFolder() {
  const char* const data = std::getenv("XDG_DATA_HOME");
  if (data && fs::path(data).is_absolute()) return fs::path(data) / "vondu";
  const char* const home = std::getenv("HOME");
  return (home ? fs::path(home) / ".local/share" : fs::temp_directory_path()) / "vondu";
}

// Another player at the same server, with settings and a window's title of his own.
void playAs(const std::string& account, eng::Setup& setup) {
  localChannel().uid = account;
  localChannel().loginInfo = R"({"channel":"local","uid":")" + account + R"("})";
  setup.writable /= fs::path("accounts") / account;
  setup.title += " - " + account;
}

// In real time, since the game may talk to a server meanwhile.
int runWithoutWindow(const eng::Setup& setup, const eng::MakeApplication& make,
                     const Options& options) {
  using Time = std::chrono::steady_clock;
  eng::Stepper stepper(setup, make);
  Finger finger(options.tap);
  const auto interval = std::chrono::duration<double>(eng::director().animationInterval());
  const Time::time_point start = Time::now();
  const int frames = static_cast<int>(options.after / interval.count());
  for (int frame = 1; frame <= frames && !eng::director().hasEnded(); ++frame) {
    finger.move(static_cast<float>(interval.count()));
    stepper.step(static_cast<float>(interval.count()));
    std::this_thread::sleep_until(start +
                                  std::chrono::duration_cast<Time::duration>(frame * interval));
  }
  stepper.draw();
  const fs::path picture = options.shot.value_or(buildFolder() / "vondu.png");
  if (!stepper.savePicture(picture)) return 1;
  if (const BaseScene* const scene = BaseScene::running())
    std::printf("The game stands in scene %u.\n", scene->getSceneID());
  std::printf("The picture is %s\n", picture.c_str());
  return 0;
}

}  // namespace

int main(int count, char** arguments) try {
  const std::optional<Options> options = parse(count, arguments);
  if (!options) return std::fputs(kUsage, stderr), 2;

  eng::Setup setup{
      .title = "Vondu", .resources = buildFolder() / "resources", .writable = userFolder()};
  const LocalServer localServer(setup.resources, setup.writable);
  if (!options->account.empty()) playAs(options->account, setup);
  const Hands hands;
  const eng::MakeApplication make = [&localServer] {
    localServer.waitUntilReady();
    return std::make_unique<GameApplication>();
  };
  if (!options->shot && hasDisplay()) return eng::run(setup, make);
  const bool asksNothing = count == (options->account.empty() ? 1 : 3);
  return runWithoutWindow(setup, make, asksNothing ? kWayIn : *options);
} catch (const std::exception& problem) {
  std::fprintf(stderr, "%s\n", problem.what());
  return 1;
}
