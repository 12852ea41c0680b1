// Loaded into a program ahead of SDL: tells on the console when a picture has gone to the screen.
#include <dlfcn.h>

#include <cstdio>

struct SDL_Renderer;

extern "C" void SDL_RenderPresent(SDL_Renderer* renderer) {
  static const auto present =
      reinterpret_cast<decltype(&SDL_RenderPresent)>(dlsym(RTLD_NEXT, "SDL_RenderPresent"));
  present(renderer);
  std::puts("[shown]");
  std::fflush(stdout);
}
