#pragma once
// Runs commands of the content build.

#include <array>
#include <cstdio>
#include <string>

// What a command said; nothing when all was well.
inline std::string outputOf(const std::string& command) {
  std::string output;
  std::array<char, 4096> buffer;
  FILE* const pipe = popen((command + " 2>&1").c_str(), "r");
  while (fgets(buffer.data(), buffer.size(), pipe)) output += buffer.data();
  pclose(pipe);
  return output;
}

inline std::string runTool(const std::string& arguments) {
  return outputOf("'" VONDU_CONTENT_TOOL "' " + arguments);
}
