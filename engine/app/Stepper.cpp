/*
 * Runs the engine without a window, with a software renderer that paints into a surface in memory
 * and a clock that the caller moves. step() advances the time and runs a frame, draw() paints the
 * surface, and savePicture() writes the surface as a PNG. Since step() draws elsewhere, a saved
 * picture shows the state at the last draw().
 */
#include <SDL.h>
#include <SDL_image.h>

#include <cerrno>
#include <cstdio>
#include <cstring>

#include "engine/app/Application.h"
#include "engine/app/Clock.h"
#include "engine/app/Director.h"
#include "engine/app/Engine.h"
#include "engine/base/Log.h"
#include "engine/graphics/Canvas.h"

namespace eng {
namespace {

// Asks the file at the end: whoever writes the picture into it does not notice a full disk.
bool writePng(SDL_Surface* picture, std::FILE* file) {
  // SDL_FALSE leaves the file open when SDL frees its wrapper, so that it can still be flushed and
  // asked for errors here.
  const bool isWritten = IMG_SavePNG_RW(picture, SDL_RWFromFP(file, SDL_FALSE), 1) == 0 &&
                         std::fflush(file) == 0 && !std::ferror(file);
  // Closing comes first in the condition: the file must be closed even after a failed write, and
  // closing can fail too.
  return std::fclose(file) == 0 && isWritten;
}

}  // namespace

// A picture in memory in place of a window.
struct Stepper::Machine {
  using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;
  using Renderer = std::unique_ptr<SDL_Renderer, decltype(&SDL_DestroyRenderer)>;

  explicit Machine(const Setup& setup)
      : picture(SDL_CreateRGBSurfaceWithFormat(0, static_cast<int>(setup.frame.width),
                                               static_cast<int>(setup.frame.height), 32,
                                               SDL_PIXELFORMAT_ARGB8888),
                &SDL_FreeSurface),
        renderer(SDL_CreateSoftwareRenderer(picture.get()), &SDL_DestroyRenderer),
        nowhere(SDL_CreateTexture(renderer.get(), SDL_PIXELFORMAT_ARGB8888,
                                  SDL_TEXTUREACCESS_TARGET, 1, 1)),
        canvas(renderer.get()),
        engine(setup, true) {}

  // The order of the members matters. Each is built from those above it, and they die in reverse:
  // the engine goes while the renderer still exists, and the renderer before the surface it paints
  // on.
  Surface picture;
  Renderer renderer;
  SDL_Texture* nowhere;  // the renderer's; clearing the picture would be half of a frame's work
  Canvas canvas;
  Engine engine;
};

Stepper::Stepper(const Setup& setup, const MakeApplication& make)
    : m_machine(std::make_unique<Machine>(setup)) {
  // Sets the clock by hand before the application is made, so that its launch already sees this
  // time.
  clock().set(clock().now());
  m_launched = m_machine->engine.launch(make);
}

Stepper::~Stepper() = default;

void Stepper::step(float seconds) {
  // The clock moves on even when animation is stopped or the director has ended, and no frame
  // follows.
  clock().advance(seconds);
  if (!director().isAnimating() || director().hasEnded()) return;
  m_machine->engine.step(seconds);
  // Nobody sees this frame, but nodes lay themselves out when they are drawn.
  Canvas& canvas = m_machine->canvas;
  SDL_SetRenderTarget(canvas.renderer(), m_machine->nowhere);
  canvas.begin();
  canvas.pushClip({});
  director().draw(canvas);
  canvas.popClip();
  canvas.end();
  // Null brings back the renderer's own target, the picture, for the next draw().
  SDL_SetRenderTarget(canvas.renderer(), nullptr);
  emptyReleasePool();
}

void Stepper::draw() {
  Engine::draw(m_machine->canvas);
  // SDL may hold drawing commands back; presenting carries them out, so that the surface has the
  // whole picture.
  SDL_RenderPresent(m_machine->canvas.renderer());
}

bool Stepper::savePicture(const std::filesystem::path& file) {
  std::FILE* const output = std::fopen(file.c_str(), "wb");
  if (output && writePng(m_machine->picture.get(), output)) return true;
  log("[engine]the picture %s could not be written: %s", file.c_str(), std::strerror(errno));
  std::error_code ignored;
  // Removes what is left of a half-written picture, but only a regular file: a device or pipe
  // given as the path stays.
  if (output && std::filesystem::is_regular_file(file, ignored))
    std::filesystem::remove(file, ignored);
  return false;
}

void Stepper::toBackground() { m_machine->engine.setInBackground(true); }
void Stepper::toForeground() { m_machine->engine.setInBackground(false); }

}  // namespace eng
