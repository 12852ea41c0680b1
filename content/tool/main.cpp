// Turns the descriptions in content/ into the files that the game opens. The build runs it; only
// the overviews are for people.

#include <algorithm>
#include <cstdio>
#include <vector>

#include "content/tool/Commands.h"
#include "content/tool/WholeFile.h"
#include "content/tool/text/Source.h"

namespace {

// For files that the client opens as they stand.
int copy(content::Arguments args) {
  // The source is read to its end before the target is opened for writing. A source that cannot be
  // opened throws, and main prints the mistake.
  writeWhole(args[1], content::readWhole(args[0]));
  return 0;
}

struct Command {
  std::string_view name;
  // One argument for each word, with a single blank between them: countOf counts these words and
  // main prints them as help.
  std::string_view takes;
  int (*run)(content::Arguments);
};

constexpr Command kCommands[] = {
    {"sheet", "CONTENT RESOURCES NAME STAMP", content::makeSheet},
    {"images", "CONTENT RESOURCES NAME STAMP", content::makeImages},
    {"figures", "CONTENT RESOURCES NAME STAMP", content::makeFigures},
    {"figure-overview", "CONTENT RESOURCES NAME MOVES PICTURE", content::makeFigureOverview},
    {"layouts", "FROM TO STAMP", content::makeLayouts},
    {"copy", "FILE COPY", copy},
    {"sounds", "CONTENT RESOURCES NAME STAMP", content::makeSounds},
    {"overview", "WHAT PICTURE", content::makeOverview},
};

// Blanks plus one, so "FROM TO STAMP" has two blanks and gives 3.
size_t countOf(std::string_view takes) {
  return static_cast<size_t>(std::count(takes.begin(), takes.end(), ' ')) + 1;
}

}  // namespace

int main(int count, char** values) {
  const std::vector<std::string> args(values + 1, values + count);
  for (const Command& command : kCommands) {
    // One more than the command takes, as args[0] is its name: "copy" needs 3. The size is tested
    // first, so args[0] is not read when there are no arguments.
    if (args.size() != countOf(command.takes) + 1 || args[0] != command.name) continue;
    try {
      return command.run(content::Arguments(args).subspan(1));
    } catch (const std::exception& mistake) {
      std::fprintf(stderr, "%s\n", mistake.what());
      return 1;
    }
  }
  for (const auto& [name, takes, run] : kCommands) {
    std::fprintf(stderr, "content_tool %s %s\n", name.data(), takes.data());
  }
  // 2 tells a wrong call, an unknown name or a wrong number of arguments, from a command that
  // failed, which is 1.
  return 2;
}
