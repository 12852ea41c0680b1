#pragma once
// A program that is started and watched: what it writes, when it shows a picture, and the memory
// that it holds together with its children. It ends with this object.

#include <sys/types.h>

#include <chrono>
#include <cstdio>
#include <filesystem>
#include <string_view>

class Program {
public:
  // In megabytes.
  struct Memory {
    double held = 0;         // a file that several of the processes map counts once
    double residentSum = 0;  // it counts for each of them
  };

  explicit Program(const std::filesystem::path& file, const char* argument = nullptr);
  ~Program();
  Program(const Program&) = delete;
  Program& operator=(const Program&) = delete;

  // Both throw std::runtime_error when the program ends first.
  void waitForLine(std::string_view part);
  // Answers the seconds since the start.
  double waitForPicture();

  Memory memory() const;

private:
  const std::chrono::steady_clock::time_point m_start = std::chrono::steady_clock::now();
  pid_t m_process = -1;
  std::FILE* m_console = nullptr;
};
