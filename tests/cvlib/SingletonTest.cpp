/*
 * Checks that there is one singleton for each class and number, and in which order
 * releaseSingletons destroys them.
 */
#include "Classes/CVLib/CVSingleton.h"

#include <gmock/gmock.h>

#include <string>
#include <vector>

namespace {

using testing::ElementsAre;

std::vector<std::string> died;

struct Sound {
  ~Sound() { died.push_back("sound"); }
};

struct Panel {
  Panel() { the<Sound>(); }
  ~Panel() { died.push_back("panel"); }
};

// Asks at its end for one that is gone already.
struct Music {
  ~Music() {
    the<Panel>();
    died.push_back("music");
  }
};

TEST(SingletonTest, OneForEachClassAndNumber) {
  EXPECT_EQ(&the<Sound>(), &the<Sound>());
  EXPECT_NE((CVLib::CVSingleton<Sound, 0>::Instance()), (CVLib::CVSingleton<Sound, 1>::Instance()));
}

TEST(SingletonTest, WhatOthersAreMadeOfGoesLast) {
  CVLib::releaseSingletons();
  died.clear();
  the<Music>();
  the<Panel>();
  CVLib::releaseSingletons();
  // Panel's constructor asks for Sound, so Sound is complete first. Made as music, sound, panel,
  // they go in reverse.
  EXPECT_THAT(died, ElementsAre("panel", "sound", "music"));
}

}  // namespace
