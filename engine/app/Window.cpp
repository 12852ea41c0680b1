// The game in a window: the left mouse button is a finger, the wheel scrolls, minimising is going
// to the background, closing is the end.
#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <future>
#include <numeric>
#include <string_view>
#include <thread>

#include "engine/app/Application.h"
#include "engine/app/Director.h"
#include "engine/app/Engine.h"
#include "engine/app/View.h"
#include "engine/base/Log.h"
#include "engine/graphics/Canvas.h"
#include "engine/input/Keys.h"
#include "engine/input/TextInput.h"
#include "engine/input/Touch.h"
#include "engine/ui/Pointer.h"

namespace eng {
namespace {

using Time = std::chrono::steady_clock;

constexpr int kMouse = 0;  // real fingers count from 1

int fingerOf(const SDL_TouchFingerEvent& touch) { return static_cast<int>(touch.fingerId) + 1; }

Point placeOf(const SDL_TouchFingerEvent& touch) {
  const Size frame = view().frameSize();
  return view().fromPixels({touch.x * frame.width, touch.y * frame.height});
}

Point placeOf(int x, int y) {
  return view().fromPixels({static_cast<float>(x), static_cast<float>(y)});
}

void keyPressed(const SDL_KeyboardEvent& press) {
  const std::string key = SDL_GetScancodeName(press.keysym.scancode);
  // Who walked when the field opened writes nothing with that key. Its letter comes right behind.
  if (press.repeat && keys().isDown(key)) return SDL_FlushEvent(SDL_TEXTINPUT);
  TextReceiver* const receiver = textInput().receiver();
  if (!press.repeat) keys().press(key);
  if (receiver && press.keysym.sym == SDLK_BACKSPACE) receiver->deletePressed();
}

// The largest picture of the same proportions, in the middle of the window. The game sees no
// change: it is drawn at another scale.
void fitPicture(SDL_Renderer* renderer, int width, int height) {
  const Size old = view().frameSize();
  const int common = std::gcd(static_cast<int>(old.width), static_cast<int>(old.height));
  const int across = static_cast<int>(old.width) / common;
  const int up = static_cast<int>(old.height) / common;
  const int times = std::max(std::min(width / across, height / up), 1);
  view().setFrameSize({static_cast<float>(across * times), static_cast<float>(up * times)});
  SDL_RenderSetIntegerScale(renderer, SDL_TRUE);
  SDL_RenderSetLogicalSize(renderer, across * times, up * times);
}

// The events alone do not tell: a window that goes away may say last that it is maximised.
bool isOutOfSight(Uint32 window) {
  const Uint32 flags = SDL_GetWindowFlags(SDL_GetWindowFromID(window));
  return (flags & (SDL_WINDOW_HIDDEN | SDL_WINDOW_MINIMIZED)) != 0;
}

void windowChanged(const SDL_WindowEvent& change, Canvas& canvas, Engine& engine) {
  engine.setInBackground(isOutOfSight(change.windowID));
  switch (change.event) {
    case SDL_WINDOWEVENT_FOCUS_LOST:
      // Another window may hear of their end.
      keys().releaseAll();
      return touches().cancelAll();
    case SDL_WINDOWEVENT_SIZE_CHANGED:
      return fitPicture(canvas.renderer(), change.data1, change.data2);
    default:
      return;
  }
}

void handle(const SDL_Event& event, Canvas& canvas, Engine& engine) {
  static Point mouse;
  switch (event.type) {
    case SDL_QUIT:
      return director().end();
    case SDL_WINDOWEVENT:
      return windowChanged(event.window, canvas, engine);
    case SDL_KEYDOWN:
      return keyPressed(event.key);
    case SDL_KEYUP:
      return keys().release(SDL_GetScancodeName(event.key.keysym.scancode));
    case SDL_MOUSEWHEEL:
      return ui::turnWheel(mouse, static_cast<float>(event.wheel.y));
    case SDL_TEXTINPUT:
      if (TextReceiver* const receiver = textInput().receiver()) receiver->typed(event.text.text);
      return;
    case SDL_MOUSEBUTTONDOWN:
      if (event.button.button == SDL_BUTTON_LEFT)
        touches().began(kMouse, placeOf(event.button.x, event.button.y));
      return;
    case SDL_MOUSEMOTION:
      mouse = placeOf(event.motion.x, event.motion.y);
      return touches().moved(kMouse, mouse);
    case SDL_MOUSEBUTTONUP:
      if (event.button.button == SDL_BUTTON_LEFT)
        touches().ended(kMouse, placeOf(event.button.x, event.button.y));
      return;
    case SDL_FINGERDOWN:
      return touches().began(fingerOf(event.tfinger), placeOf(event.tfinger));
    case SDL_FINGERMOTION:
      return touches().moved(fingerOf(event.tfinger), placeOf(event.tfinger));
    case SDL_FINGERUP:
      return touches().ended(fingerOf(event.tfinger), placeOf(event.tfinger));
    default:
      return;
  }
}

// The keyboard on the screen, where there is one, follows the text field.
void showKeyboard() {
  const bool wanted = textInput().receiver() != nullptr;
  if (wanted == (SDL_IsTextInputActive() == SDL_TRUE)) return;
  if (wanted)
    SDL_StartTextInput();
  else
    SDL_StopTextInput();
}

void show(Canvas& canvas) {
  Engine::draw(canvas);
  SDL_RenderPresent(canvas.renderer());
  emptyReleasePool();
}

// One frame brings the first scene, the next what that does at once. Drawing to nowhere then
// unpacks the pictures and makes the texts.
void prepareFirstPicture(Engine& engine) {
  for (int i = 0; i < 2; ++i) engine.step(static_cast<float>(director().animationInterval()));
  Canvas nowhere(nullptr);
  Engine::draw(nowhere);
}

void runFrames(Canvas& canvas, Engine& engine) {
  Time::time_point last = Time::now();
  Time::time_point due = last;
  while (!director().hasEnded()) {
    SDL_Event event;
    while (SDL_PollEvent(&event)) handle(event, canvas, engine);
    showKeyboard();

    const Time::time_point now = Time::now();
    if (director().isAnimating()) {
      engine.step(director().timeStep(std::chrono::duration<double>(now - last).count()));
      show(canvas);
    }
    last = now;
    // In step with the clock; but what a late frame has missed is not caught up.
    const std::chrono::duration<double> interval(director().animationInterval());
    due = std::max(due + std::chrono::duration_cast<Time::duration>(interval), Time::now());
    std::this_thread::sleep_until(due);
  }
}

SDL_Renderer* createRenderer(SDL_Window* window) {
  if (SDL_Renderer* const renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED))
    return renderer;
  return SDL_CreateRenderer(window, -1, SDL_RENDERER_SOFTWARE);
}

// Where no display can be opened, SDL falls back to drivers that show nothing. They are right only
// for who has asked for them.
bool showsPictures(std::string_view driver) {
  const bool isBlind = driver == "offscreen" || driver == "dummy";
  return !isBlind || std::getenv("SDL_VIDEODRIVER");
}

struct Sdl {
  Sdl() : ready(SDL_Init(SDL_INIT_VIDEO) == 0 && showsPictures(SDL_GetCurrentVideoDriver())) {}
  ~Sdl() { SDL_Quit(); }
  const bool ready;
};

struct Window {
  std::unique_ptr<SDL_Window, decltype(&SDL_DestroyWindow)> frame{nullptr, &SDL_DestroyWindow};
  std::unique_ptr<SDL_Renderer, decltype(&SDL_DestroyRenderer)> renderer{nullptr,
                                                                         &SDL_DestroyRenderer};
};

// On a thread of its own, which lets go of all that SDL keeps for it at the end.
Window openWindow(const Setup& setup) {
  Window window;
  window.frame.reset(SDL_CreateWindow(setup.title.c_str(), SDL_WINDOWPOS_CENTERED,
                                      SDL_WINDOWPOS_CENTERED, static_cast<int>(setup.frame.width),
                                      static_cast<int>(setup.frame.height), SDL_WINDOW_RESIZABLE));
  if (window.frame) window.renderer.reset(createRenderer(window.frame.get()));
  if (!window.renderer) log("[engine]no window: %s", SDL_GetError());
  if (SDL_GL_GetCurrentContext()) SDL_GL_MakeCurrent(window.frame.get(), nullptr);
  SDL_TLSCleanup();
  return window;
}

}  // namespace

std::optional<int> run(const Setup& setup, const MakeApplication& make) {
  SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
  SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
  SDL_SetHint(SDL_HINT_IME_INTERNAL_EDITING, "1");  // it shows the unfinished word by itself
  const Sdl sdl;
  if (!sdl.ready) {
    log("[engine]no display can be opened");
    return {};
  }
  // Loading the graphics driver takes longer than all that the game does for its first picture.
  std::future<Window> opening = std::async(std::launch::async, openWindow, setup);
  Engine engine(setup, false);
  if (!engine.launch(make)) return 1;
  prepareFirstPicture(engine);

  const Window window = opening.get();
  if (!window.renderer) return 1;
  Canvas canvas(window.renderer.get());
  show(canvas);
  runFrames(canvas, engine);
  return director().wantsRestart() ? kRestartCode : 0;
}

}  // namespace eng
