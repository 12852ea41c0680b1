#pragma once
// The way into every kind of scene, for the tests that do the same thing everywhere.
//
//   class NapTest : public PlacesTest, public testing::WithParamInterface<Place> {};
//
//   TEST_P(NapTest, NothingHappens) {
//     goTo(GetParam(), giveEverything);
//     game.run(60);
//   }
//   INSTANTIATE_TEST_SUITE_P(, NapTest, testing::ValuesIn(PlacesTest::places()),
//                            testing::PrintToStringParamName());

#include <ostream>
#include <vector>

#include "tests/player/NewcomerTest.h"

class PlacesTest;

struct Place {
  const char* name;
  vmsg::SCENE_TYPE sceneType;
  void (PlacesTest::*start)();         // brings the player to where the way begins
  unsigned entry = 0;                  // of the city, opened first
  std::vector<const char*> taps = {};  // then these widgets, each as soon as it is in reach

  bool isFight() const;
  friend void PrintTo(const Place& place, std::ostream* out) { *out << place.name; }
};

class PlacesTest : public NewcomerTest {
public:
  static const std::vector<Place>& places();
  static const Place& placeCalled(std::string_view name);

protected:
  // The three steps below. Whoever makes his role on the title screen is not changed.
  void goTo(const Place& place, const RoleChange& change = {});

  void prepareFor(const Place& place, const RoleChange& change = {});
  // Ends with the last tap: its answer and the loading are still to come.
  void setOutFor(const Place& place);
  // Until he is there and, in a fight, the hero obeys.
  void arriveAt(const Place& place);

private:
  // --- Where ways begin
  void atTitle();
  void atTitleWithRole();
  void inFirstLesson();
  void asNewcomer();
  void inNewcomersGuide();
  void withTaskDone();
  void inCity();
  void atWarMap();
  void afterFirstChapter();
  void inGuild();
  void atEndOfFloor();

  RoleChange m_change;
};
