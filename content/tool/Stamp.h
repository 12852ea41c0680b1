#pragma once
// Tells the build that a command is done, which files it has read, and which it has made.

#include <filesystem>
#include <set>

namespace content {

using Files = std::set<std::filesystem::path>;

// Lists what was made below the resources in the stamp, and removes what only the last run made: a
// renamed picture must not stay behind. "STAMP.d" holds the files that the stamp depends on, in the
// form that make and ninja know: those read, and those made, as one that is gone is to be made
// again. Nothing is written before a mistake could be found: no stamp would tell of it.
void leaveStamp(const std::filesystem::path& stamp, const std::filesystem::path& resources,
                const Files& read, const Files& made);

}  // namespace content
