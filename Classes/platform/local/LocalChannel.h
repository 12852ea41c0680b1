#pragma once
// What the local account service knows and answers. Tests change it to play other channels,
// refusals and failures:
//
//   localChannel().buyCode = 13;  // purchases fail, and bring nothing

#include <string>

struct LocalChannel {
  std::string name = "local";
  std::string uid = "u1";
  std::string payToken = "t1";

  int loginCode = 0;
  std::string loginInfo = R"({"channel":"local"})";
  int buyCode = 0;

  // The player leaves the game by the service's own question.
  static void exit(int code);
};

LocalChannel& localChannel();
