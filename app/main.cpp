// Starts the game in a window, or without one when there is no display or a picture is asked for.
#include <pwd.h>
#include <unistd.h>

#include <chrono>
#include <cstdio>
#include <cstdlib>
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
#include "app/Options.h"
#include "app/Terminal.h"
#include "engine/app/Director.h"

namespace {

namespace fs = std::filesystem;

constexpr double kUsualSeconds = 5;

// Past the news and the login to the first scene, with a new role or the one that is there. This is
// what happens without a display when nobody asks for anything else.
constexpr char kWayIn[] = "ok_btn,login_btn,create_btn,enter_btn";
constexpr double kSecondsIn = 15;

bool hasDisplay() { return std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY"); }

// build/<preset>, which holds the program and the content.
fs::path buildFolder() { return fs::read_symlink("/proc/self/exe").parent_path().parent_path(); }

fs::path homeFolder() {
  const char* const home = std::getenv("HOME");
  if (home && *home) return home;
  const passwd* const user = getpwuid(getuid());
  return user ? user->pw_dir : fs::temp_directory_path();
}

fs::path userFolder() {
  const char* const data = std::getenv("XDG_DATA_HOME");
  const bool isSet = data && fs::path(data).is_absolute();
  return (isSet ? fs::path(data) : homeFolder() / ".local/share") / "vondu";
}

// Another player at the same server, with settings and a window's title of his own.
void playAs(const std::string& account, eng::Setup& setup) {
  localChannel().uid = account;
  localChannel().loginInfo = R"({"channel":"local","uid":")" + account + R"("})";
  setup.writable /= fs::path("accounts") / account;
  setup.title += " - " + account;
}

void tellUntapped(const Finger& finger, const Terminal& terminal) {
  std::string names;
  for (const std::string& name : finger.untapped()) names += " " + name;
  if (!names.empty()) terminal.tell("Not tapped:" + names);
}

// In real time, since the game may talk to a server meanwhile.
int runWithoutWindow(const eng::Setup& setup, const eng::MakeApplication& make,
                     const Options& options, const Terminal& terminal) {
  using Time = std::chrono::steady_clock;
  eng::Stepper stepper(setup, make);
  if (!stepper.launched()) return 1;
  Finger finger(options.isForPicture() ? options.tap : kWayIn);
  const double seconds =
      options.after.value_or(options.isForPicture() ? kUsualSeconds : kSecondsIn);
  const auto interval = std::chrono::duration<double>(eng::director().animationInterval());
  const Time::time_point start = Time::now();
  const int frames = static_cast<int>(seconds / interval.count());
  for (int frame = 1; frame <= frames && !eng::director().hasEnded(); ++frame) {
    finger.move(static_cast<float>(interval.count()));
    stepper.step(static_cast<float>(interval.count()));
    std::this_thread::sleep_until(start +
                                  std::chrono::duration_cast<Time::duration>(frame * interval));
  }
  if (eng::director().wantsRestart()) return eng::kRestartCode;
  stepper.draw();
  const fs::path picture = options.shot.value_or(buildFolder() / "vondu.png");
  if (!stepper.savePicture(picture)) return 1;
  if (const BaseScene* const scene = BaseScene::running())
    terminal.tell("The game stands in scene " + std::to_string(scene->getSceneID()) + ".");
  if (options.isForPicture()) tellUntapped(finger, terminal);
  terminal.tell("The picture is " + picture.string());
  return 0;
}

int play(const Options& options, const eng::Setup& setup, const Terminal& terminal) {
  LocalServer localServer(setup.resources, userFolder());
  const Hands hands;
  const eng::MakeApplication make = [&localServer] {
    localServer.waitUntilReady();
    return std::make_unique<GameApplication>();
  };
  if (!options.isForPicture()) {
    const std::optional<int> result = hasDisplay() ? eng::run(setup, make) : std::nullopt;
    if (result) return *result;
    terminal.tell("Without a display the game runs unseen for a while and leaves a picture.");
  }
  return runWithoutWindow(setup, make, options, terminal);
}

int start(const Options& options) {
  eng::Setup setup{
      .title = "Vondu", .resources = buildFolder() / "resources", .writable = userFolder()};
  if (!options.account.empty()) playAs(options.account, setup);
  const Terminal terminal(setup.writable, options.verbose);
  try {
    return play(options, setup, terminal);
  } catch (const std::exception& problem) {
    terminal.tellFailure(problem.what());
    return 1;
  }
}

}  // namespace

int main(int count, char** arguments) try {
  const std::optional<Options> options = Options::parse(count, arguments);
  if (!options || options->help) {
    std::fputs(Options::kUsage, options ? stdout : stderr);
    return options ? 0 : 2;
  }
  const int result = start(*options);
  // An update has brought new code: the program takes its own place.
  if (result == eng::kRestartCode) execv(fs::read_symlink("/proc/self/exe").c_str(), arguments);
  return result;
} catch (const std::exception& problem) {
  std::fprintf(stderr, "%s\n", problem.what());
  return 1;
}
