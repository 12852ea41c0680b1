#pragma once
// Keeps the terminal readable. The game, its server and their libraries write hundreds of lines:
// they go to a file in the player's folder, and only problems are shown. A verbose terminal shows
// them all.

#include <filesystem>
#include <optional>
#include <string_view>

#include "app/LogFile.h"

class Terminal {
public:
  // From now on the standard output and error of this process, and of those that it starts, are the
  // file's. Throws std::system_error when the folder cannot be written to.
  Terminal(const std::filesystem::path& folder, bool isVerbose);
  ~Terminal();

  void tell(std::string_view line) const;
  // The game cannot go on: why, and where more is to be read.
  void tellFailure(std::string_view reason) const;

private:
  // The terminal's own, wherever the standard ones go.
  int m_output;
  int m_problems;
  std::optional<LogFile> m_log;
};
