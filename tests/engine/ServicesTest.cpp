// What is heard, stored, drawn by lot and announced.
#include <gmock/gmock.h>

#include <cmath>
#include <cstdlib>

#include "engine/app/Notifications.h"
#include "engine/app/Random.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/platform/Java.h"
#include "engine/sound/Limiter.h"
#include "engine/sound/Sound.h"
#include "tests/kit/Game.h"

namespace {

using eng::sound;
using testing::ElementsAre;

// --- Sound

class SoundTest : public testing::Test {
protected:
  // The listener captures this and writes each call down as its kind, a blank and its id, which is
  // the form that the tests compare with.
  SoundTest() {
    folder.put("sound/hit.ogg", "");
    folder.put("sound/rain.ogg", "");
    eng::files().start(folder.path(), folder.path() / "writable");
    sound().start(true);
    sound().setListener([this](const eng::SoundCall& call) {
      calls.push_back(call.kind + " " + std::to_string(call.id));
    });
  }
  // The sound service is shared by all tests, so the listener has to go before the calls it writes
  // to are destroyed.
  ~SoundTest() override {
    sound().setListener({});
    sound().end();
  }
  kit::TemporaryFolder folder;
  std::vector<std::string> calls;
};

TEST_F(SoundTest, TheOldestShortEffectGivesWay) {
  const int rain = sound().playEffect("sound/rain.ogg", true);
  const int first = sound().playEffect("sound/hit.ogg");
  // A new effect must get an id other than 0 even when many are playing: room is made by ending an
  // old one, not by refusing the new one.
  for (int i = 0; i < 40; ++i) EXPECT_NE(sound().playEffect("sound/hit.ogg"), 0);
  calls.clear();
  // The first hit was already ended to make room, so stopping it reports nothing. The rain is
  // older still but was started with true, so it is still there to be stopped.
  sound().stopEffect(first);
  sound().stopEffect(rain);
  EXPECT_THAT(calls, ElementsAre("stop " + std::to_string(rain)));
}

// An id of 0 means that nothing plays. The listener must stay silent for the paths that name no
// file, while for a missing file only the result is checked.
TEST_F(SoundTest, WhatIsNoSoundIsSilent) {
  for (const char* path : {"", "null", "sound/null", "sound/"}) {
    EXPECT_EQ(sound().playEffect(path), 0);
    sound().preload(path);
  }
  EXPECT_TRUE(calls.empty());
  EXPECT_EQ(sound().playEffect("sound/missing.ogg"), 0);
  sound().playMusic("sound/missing.mp3", true);
  EXPECT_FALSE(sound().isMusicPlaying());
  // The fixture's destructor ends the sound once more, so a second end must do no harm.
  sound().end();
  EXPECT_EQ(sound().playEffect("sound/hit.ogg"), 0);
}

TEST(LimiterTest, NothingIsCutOffAndTheRestIsLeftAlone) {
  eng::Limiter limiter;
  std::vector<float> quiet = {0.1f, -0.5f, 0.9f, -0.9f};
  limiter.limit(quiet);
  EXPECT_THAT(quiet, ElementsAre(0.1f, -0.5f, 0.9f, -0.9f));

  std::vector<float> loud(44100);
  // The wave peaks at 3.7 and repeats about every 126 samples, so the limiter has to hold the
  // volume down throughout.
  for (size_t i = 0; i < loud.size(); ++i) loud[i] = 3.7f * std::sin(0.05f * static_cast<float>(i));
  limiter.limit(loud);
  EXPECT_LE(*std::ranges::max_element(loud), 0.99f);
  EXPECT_GE(*std::ranges::min_element(loud), -0.99f);

  // The limiter carries its state from one call to the next. Bringing 3.7 down to 0.99 takes a
  // factor of about 0.27, so the first 0.5 comes out near 0.13. By the last sample the factor must
  // be back at exactly 1.
  std::vector<float> after(44100, 0.5f);
  limiter.limit(after);
  EXPECT_LT(after.front(), 0.2f);  // still turned down
  EXPECT_EQ(after.back(), 0.5f);
}

// --- Settings

TEST(SettingsTest, SettingsOutliveTheGameAndBrokenFiles) {
  const kit::TemporaryFolder folder;
  eng::files().start(folder.path(), folder.path());
  EXPECT_TRUE(eng::settings().getBool("music", true));
  eng::settings().setBool("music", false);
  eng::settings().setInt("server", -7);
  eng::settings().setText("role", "\"Åsa\"\n战");
  eng::settings().flush();
  // This 8 is set after the flush, and drop forgets what is only in memory, so the next read takes
  // -7 from the file.
  eng::settings().setInt("server", 8);
  eng::settings().drop();
  EXPECT_FALSE(eng::settings().getBool("music", true));
  EXPECT_EQ(eng::settings().getInt("server"), -7);
  EXPECT_EQ(eng::settings().getText("role"), "\"Åsa\"\n战");

  using std::filesystem::perms;
  constexpr perms kMine = perms::owner_all;
  // Each text must lead to the default of 3 instead of an error, even the last, where a bare 5
  // stands under the key.
  const std::pair<const char*, perms> broken[] = {{"", kMine},
                                                  {"{\"server\":", kMine},
                                                  {"{", perms::none},
                                                  {"[1]", kMine},
                                                  {"{\"server\": 5}", kMine}};
  for (const auto& [text, allowed] : broken) {
    folder.put("settings.json", text);
    std::filesystem::permissions(folder.path() / "settings.json", allowed);
    // Without the drop the values in memory would answer and the new file would not be read.
    eng::settings().drop();
    EXPECT_EQ(eng::settings().getInt("server", 3), 3) << text;
  }
  // A broken file is kept under a numbered name, not overwritten: "[1]" is the fourth in the table
  // and so ends up as number 4.
  EXPECT_EQ(eng::files().read((folder.path() / "settings-broken-4.json").string()), "[1]");
}

// --- Chance

TEST(RandomTest, EachNumberComesAsOftenAndInTheSameOrderFromTheSameSeed) {
  const auto throwDice = [] {
    std::vector<int> thrown(6000);
    eng::random().seed(1234567);
    for (int& number : thrown) number = eng::random().oneTo(6);
    return thrown;
  };
  const std::vector<int> thrown = throwDice();
  // Of 6000 throws each number should get about 1000. The spread is about 29, so 150 leaves ample
  // room, and the fixed seed makes every run alike.
  for (int number = 1; number <= 6; ++number)
    EXPECT_NEAR(std::ranges::count(thrown, number), 1000, 150) << number;
  EXPECT_TRUE(throwDice() == thrown);

  // The given values become a remainder plus one: 5 % 6 + 1 is 6, and 6 % 6 + 1 is 1. With no
  // numbers to choose from, the answer is 0.
  eng::random().setNext({5, 6});
  EXPECT_EQ(eng::random().oneTo(6), 6);
  EXPECT_EQ(eng::random().oneTo(6), 1);
  EXPECT_EQ(eng::random().oneTo(0), 0);
}

TEST(RandomTest, GamesThatStartTogetherDiffer) {
  eng::Random one;
  eng::Random other;
  const std::pair drawn{one.next(), one.next()};
  EXPECT_NE(drawn, std::pair(other.next(), other.next()));
}

// --- Notifications

class Listener : public eng::Object {
public:
  std::function<void()> heard;
  int times = 0;
  void hear() {
    ++times;
    if (heard) heard();
  }
};

TEST(NotificationsTest, ObserversComeAndGoDuringAPost) {
  Listener first, late;
  auto gone = std::make_unique<Listener>();
  auto& posts = eng::notifications();
  // Observing twice with the same object and method must count once, or first.times would be 2
  // after the first post.
  posts.observe("fight_over", {&first, &Listener::hear});
  posts.observe("fight_over", {&first, &Listener::hear});
  posts.observe("fight_over", {gone.get(), &Listener::hear});
  // While the post is still going round, this destroys an observer whose turn has not come, adds a
  // new one and removes the one being called. The dead one must be skipped, and the new one hears
  // only the next post.
  first.heard = [&] {
    gone.reset();
    posts.observe("fight_over", {&late, &Listener::hear});
    posts.stop(first, "fight_over");
  };
  posts.post("fight_over");
  EXPECT_EQ(first.times, 1);
  EXPECT_EQ(late.times, 0);
  posts.post("fight_over");
  EXPECT_EQ(first.times, 1);
  EXPECT_EQ(late.times, 1);
}

TEST(NotificationsTest, DeadObserversDoNotPileUp) {
  // Each registered lambda holds a copy of this pointer, so its use count tells how many observers
  // are still stored.
  const auto held = std::make_shared<int>();
  for (int scenes = 0; scenes < 10; ++scenes) {
    Listener scene;
    eng::notifications().observe("never_posted", {&scene, [held] {}});
  }
  // One use is held itself, and one dead observer may still wait to be cleared. As the name is
  // never posted, clearing cannot be left to a post.
  EXPECT_LE(held.use_count(), 2);
}

// --- Java

TEST(JavaTest, WithoutAVirtualMachineNothingAnswers) {
  EXPECT_FALSE(eng::java().has("java/lang/Integer", "toString", "(I)Ljava/lang/String;"));
  EXPECT_FALSE(eng::java().call("java/lang/Integer", "toString", "(I)Ljava/lang/String;", {5}));
}

}  // namespace
