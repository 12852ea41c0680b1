#pragma once
// Runs the content tool as the build does.

#include <array>
#include <cstdio>
#include <string>

// What the command said; nothing when all was well.
inline std::string runTool(const std::string& arguments) {
  std::string output;
  std::array<char, 4096> buffer;
  FILE* const pipe = popen((VONDU_CONTENT_TOOL " " + arguments + " 2>&1").c_str(), "r");
  while (fgets(buffer.data(), buffer.size(), pipe)) output += buffer.data();
  pclose(pipe);
  return output;
}
