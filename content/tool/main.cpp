// Turns the descriptions in content/ into the files that the game opens. The build runs it; only
// "overview" is for people.

#include <cstdio>
#include <cstring>
#include <vector>

#include "content/tool/Commands.h"
#include "content/tool/text/Source.h"

namespace {

struct Command {
  const char* name;
  size_t arguments;
  int (*run)(content::Arguments);
};

constexpr Command kCommands[] = {
    {"sheet", 4, content::makeSheet},
    {"images", 4, content::makeImages},
    {"figures", 4, content::makeFigures},
    {"figure-overview", 5, content::makeFigureOverview},
    {"layouts", 3, content::makeLayouts},
    {"sounds", 4, content::makeSounds},
    {"overview", 2, content::makeOverview},
};

}  // namespace

int main(int count, char** values) {
  const std::vector<std::string> args(values + 1, values + count);
  for (const Command& command : kCommands) {
    if (args.empty() || args[0] != command.name || args.size() != command.arguments + 1) continue;
    try {
      return command.run(content::Arguments(args).subspan(1));
    } catch (const std::exception& mistake) {
      std::fprintf(stderr, "%s\n", mistake.what());
      return 1;
    }
  }
  std::fputs("content/tool/Commands.h lists the commands and what they take\n", stderr);
  return 2;
}
