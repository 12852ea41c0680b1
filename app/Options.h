#pragma once
// The options of the program's command line.

#include <filesystem>
#include <optional>
#include <string>

struct Options {
  static const char kUsage[];

  // Nothing when the arguments make no sense.
  static std::optional<Options> parse(int count, char** arguments);

  // Whether the game is to run without a window until it leaves a picture.
  bool isForPicture() const { return shot || !tap.empty() || after; }

  bool help = false;
  bool verbose = false;
  std::string account;
  std::optional<std::filesystem::path> shot;
  std::string tap;
  std::optional<double> after;
};
