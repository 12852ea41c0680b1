/*
 * Reads the arguments once from left to right into an Options. The first one that is unknown,
 * lacks its value or has an unfit one makes the whole result empty, even after --help; a repeated
 * option replaces its earlier value.
 */
#include "app/Options.h"

#include <algorithm>
#include <cctype>
#include <charconv>
#include <string_view>
#include <system_error>

const char Options::kUsage[] =
    "vondu [--account NAME] [--shot FILE] [--tap WIDGET,WIDGET...] [--after SECONDS] [--verbose]\n"
    "  --account  plays as somebody else: letters, digits, - and _, 32 at most\n"
    "  --shot     runs without a window and leaves a picture\n"
    "  --tap      what to tap meanwhile, each as soon as it is there\n"
    "  --after    how long it runs until the picture (5 when not given)\n"
    "  --verbose  shows everything that game and server say, instead of keeping it in a file\n"
    "  --help     shows this\n";

namespace {

constexpr size_t kLongestAccount = 32;
constexpr double kLongestRun = 24 * 60 * 60;

// It becomes a folder's name and a part of a JSON text.
bool isFitAccount(std::string_view name) {
  // Unsigned, because isalnum is undefined for the negative values that a plain char may have.
  const auto isFit = [](unsigned char letter) {
    return std::isalnum(letter) || letter == '-' || letter == '_';
  };
  return !name.empty() && name.size() <= kLongestAccount && std::ranges::all_of(name, isFit);
}

std::optional<double> secondsIn(std::string_view text) {
  double seconds = 0;
  const char* const end = text.data() + text.size();
  const auto [rest, problem] = std::from_chars(text.data(), end, seconds);
  // from_chars stops at the first character that does not fit: "5s" yields 5 with rest at the "s",
  // and is refused here.
  const bool isNumber = problem == std::errc() && rest == end;
  // Negated as a whole so that "nan", which from_chars accepts, fails too: its comparisons are
  // false.
  if (!isNumber || !(seconds >= 0 && seconds <= kLongestRun)) return {};
  return seconds;
}

}  // namespace

std::optional<Options> Options::parse(int count, char** arguments) {
  Options options;
  for (int i = 1; i < count; ++i) {
    const std::string_view name = arguments[i];
    if (name == "--help") {
      options.help = true;
      continue;
    }
    if (name == "--verbose") {
      options.verbose = true;
      continue;
    }
    if (++i == count) return {};
    const std::string_view value = arguments[i];
    if (name == "--account" && isFitAccount(value)) {
      options.account = value;
    } else if (name == "--shot") {
      options.shot = value;
    } else if (name == "--tap") {
      options.tap = value;
    } else if (name == "--after" && secondsIn(value)) {
      // The condition asks whether there is a number, not whether it differs from zero, so "0"
      // passes.
      options.after = secondsIn(value);
    } else {
      return {};
    }
  }
  return options;
}
