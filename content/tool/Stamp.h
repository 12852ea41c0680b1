#pragma once
// How the build learns that a command is done, and which files it looked at on its way.

#include <filesystem>
#include <set>

namespace content {

// Touches the stamp and writes "STAMP.d" with the files read, in the form that make and ninja know.
void leaveStamp(const std::filesystem::path& stamp, const std::set<std::filesystem::path>& read);

}  // namespace content
