#pragma once
// A player who is given nothing, and does what the screen suggests: he hears each story, follows
// each guide, taps the task and fights by pad and buttons. Beaten, he grows (Growing.cpp) and
// tries again. Where he cannot go on, the test ends, road_given_up.png shows where he stood,
// and the log's lines with "[road]" tell how he came there.

#include "tests/player/NewcomerTest.h"

class Traveller : public NewcomerTest {
protected:
  using Taps = std::vector<std::string>;
  static constexpr uint32_t kStagesOfAChapter = 15;
  static constexpr int kMostDefeats = 5;  // in one task, or in one mode

  static const vmsg::CSTask& task();
  // Until the next one has come.
  void doTask();

  // --- Getting about
  // For a scene, or for the server.
  static bool isWaiting();
  // Each as soon as it can be reached.
  void tapThrough(const Taps& widgets);
  // Until all is answered and at rest.
  void pause();
  // From wherever he is, until he stands in the city with nothing before him.
  void goHome();
  // With the next day his stamina and his fights are back.
  void sleep();
  [[noreturn]] void giveUp(const std::string& why);

  // --- Fighting
  // Until the fight is over or he falls, a panel opens, or so many seconds have passed.
  void fight(double seconds);

  // --- Growing
  void grow();
  static bool isVIP();
  void fetchGold();

private:
  bool answerScreen();
  void moveOnInTask();
  void followTask();
  bool needsSleep();
  bool isAnythingComing();

  void putOnWhatHeHas();
  void repeatWhileItCosts(const Taps& widgets);

  int m_defeats = 0;  // in this task
  bool m_feelsWeak = false;
};
