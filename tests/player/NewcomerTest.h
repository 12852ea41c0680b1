#pragma once
// Somebody who has never played: he makes a role on the title screen and passes the lessons by
// doing what the screen tells him.
//
//   TEST_F(WholeGameTest, FromTheStart) {
//     makeRole();
//     passLessons();  // he stands in the city, and its guide begins

#include "tests/player/FightTest.h"

class NewcomerTest : public FightTest {
protected:
  using FightTest::FightTest;
  enum class With { KEYS, FINGERS };

  // From the title to the first word of the first lesson.
  void makeRole();
  void passLessons(With with = With::KEYS);

  // --- Their parts
  // Until the lesson wants something. Answers what: "talk", the name of the remark
  // ("up_and_shoot"), or nothing when the second lesson has come.
  std::string waitForOrder();
  // Does it until it is done.
  void obey(const std::string& order, With with);
  // Obeys until that order comes; without one, until the second lesson does.
  void passFirstLesson(With with, const std::string& until = "");
  void passSecondLesson();

  // On the screen now; empty when there is none.
  std::string remark() const;
};
