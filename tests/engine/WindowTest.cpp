// What the desktop tells a window in the middle of a hold. SDL's dummy driver shows nothing, but
// has the same events and the same states.
#include <SDL.h>
#include <gmock/gmock.h>

#include <cstdlib>

#include "engine/app/Director.h"
#include "engine/input/Keys.h"
#include "engine/input/TextInput.h"
#include "engine/input/Touch.h"
#include "tests/kit/Game.h"

namespace {

using testing::ElementsAre;

// What happens to the window, the touch, the key and the field goes into this one list in the
// order it happens. play() empties it before each run and returns a copy, so a test sees only its
// own run.
std::vector<std::string> story;

// Holds whatever comes, and goes through one step of its script in each frame.
class Player : public eng::Application, public eng::TouchHandler, public eng::KeyListener {
public:
  using Script = std::vector<std::function<void(SDL_Window*)>>;
  explicit Player(Script script) : m_script(std::move(script)) {}
  // The listener is a plain pointer to this object, so it is taken back before the object is gone.
  ~Player() override { eng::keys().setListener(nullptr); }

  bool launched() override {
    eng::touches().add(*this, 0, true);
    eng::keys().setListener(this);
    eng::director().run(eng::make<eng::Scene>());
    return true;
  }
  void toBackground() override { story.emplace_back("gone"); }
  void toForeground() override { story.emplace_back("back"); }

  bool touchBegan(const eng::Touch&) override { return true; }
  void touchEnded(const eng::Touch&) override { story.emplace_back("tapped"); }
  void touchCancelled(const eng::Touch&) override { story.emplace_back("let go"); }

  void keyPressed(std::string_view) override {}
  void keyReleased(std::string_view key) override { story.push_back(std::string(key) + " up"); }
  // The first two calls only count. In the third m_frame becomes 3, so step is 3 - 2 - 1 = 0 and
  // the script begins. With a script of two steps the fifth call gets step 2, which equals the
  // size, and ends the run.
  void keysHeld() override {
    if (m_frame++ < kFramesBeforeTheWindow) return;
    const size_t step = m_frame - kFramesBeforeTheWindow - 1;
    if (step == m_script.size()) return eng::director().end();
    // SDL numbers its windows from 1, so this is the first one made.
    m_script[step](SDL_GetWindowFromID(1));
  }

private:
  static constexpr size_t kFramesBeforeTheWindow = 2;

  const Script m_script;
  size_t m_frame = 0;
};

class Field : public eng::TextReceiver {
  void typed(std::string_view text) override { story.emplace_back(text); }
  void deletePressed() override {}
  void keyboardClosed() override {}
};

std::vector<std::string> play(const Player::Script& script) {
  const kit::TemporaryFolder folder;
  story.clear();
  // SDL reads the driver's name when its video starts, so this has to come before the run.
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  EXPECT_EQ(eng::run({.resources = folder.path(), .writable = folder.path()},
                     [&] { return std::make_unique<Player>(script); }),
            0);
  return story;
}

// Queues the event alone: the window's own flags stay as they are. SDL copies what is pushed, so a
// local event will do.
void tell(SDL_Window* window, SDL_WindowEventID change) {
  SDL_Event event{.window = {.type = SDL_WINDOWEVENT, .windowID = SDL_GetWindowID(window)}};
  event.window.event = static_cast<Uint8>(change);
  SDL_PushEvent(&event);
}

// A key that writes sends two events, the press and then its text, and both are queued here in
// that order. No release follows, so the key stays down. Only the first character of the letter is
// used, and the zeros after it end the text.
void hold(SDL_Scancode key, const char* letter, bool repeats) {
  SDL_Event event{.key = {.type = SDL_KEYDOWN, .repeat = repeats, .keysym = {.scancode = key}}};
  SDL_PushEvent(&event);
  event = {.text = {.type = SDL_TEXTINPUT}};
  event.text.text[0] = *letter;
  SDL_PushEvent(&event);
}

// Neither is ever released by the script, so a later "W up" or "let go" can only come from the
// engine itself.
void holdMouseAndKey(SDL_Window*) {
  SDL_Event event{.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT}};
  SDL_PushEvent(&event);
  hold(SDL_SCANCODE_W, "w", false);
}

TEST(WindowTest, WhoTurnsToAnotherWindowHoldsNothingInThisOne) {
  const auto turnAway = [](SDL_Window* window) { tell(window, SDL_WINDOWEVENT_FOCUS_LOST); };
  EXPECT_THAT(play({holdMouseAndKey, turnAway}), ElementsAre("W up", "let go"));
}

// W goes down before the field opens, so its repeat brings the text "w" to an open field and must
// be dropped. H is first pressed in the open field, so both its press and its repeat write.
TEST(WindowTest, AKeyThatWasHeldWhenTheFieldOpenedWritesNothing) {
  Field field;
  const auto open = [&](SDL_Window*) { eng::textInput().open(field); };
  const auto goOn = [](SDL_Window*) { hold(SDL_SCANCODE_W, "w", true); };
  const auto write = [](SDL_Window*) {
    hold(SDL_SCANCODE_H, "h", false);
    hold(SDL_SCANCODE_H, "h", true);
  };
  EXPECT_THAT(play({holdMouseAndKey, open, goOn, write}), ElementsAre("h", "h"));
}

// A maximised window says so once more when it is minimised.
TEST(WindowTest, OnlyAWindowThatIsShownAgainIsBack) {
  const auto minimise = [](SDL_Window* window) {
    // This really changes the window's state, while the two events below only tell of a change.
    // The maximised one therefore reaches a window that is still hidden.
    SDL_HideWindow(window);
    tell(window, SDL_WINDOWEVENT_MINIMIZED);
    tell(window, SDL_WINDOWEVENT_MAXIMIZED);
  };
  // Runs a frame later than minimise and marks the place in the story: a "back" caused by the
  // maximised event would stand before "unseen".
  const auto wait = [](SDL_Window*) { story.emplace_back("unseen"); };
  EXPECT_THAT(play({minimise, wait, SDL_ShowWindow}), ElementsAre("gone", "unseen", "back"));
}

}  // namespace
