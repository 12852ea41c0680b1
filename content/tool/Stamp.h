#pragma once
// Tells the build that a command is done, which files it has read, and which it has made.

#include <filesystem>
#include <set>

namespace content {

using Files = std::set<std::filesystem::path>;

// Lists what was made in the stamp, and removes what only the last run made: a renamed picture must
// not stay behind. "STAMP.d" holds the files read, in the form that make and ninja know.
void leaveStamp(const std::filesystem::path& stamp, const Files& read, const Files& made);

}  // namespace content
