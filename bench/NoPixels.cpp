// The linker leads the engine's calls for drawing here, where they end: what a graphics card would
// do with them is no part of the frame that is measured.
#include <SDL.h>

extern "C" {
int __wrap_SDL_RenderClear(SDL_Renderer*) { return 0; }
int __wrap_SDL_RenderGeometry(SDL_Renderer*, SDL_Texture*, const SDL_Vertex*, int, const int*,
                              int) {
  return 0;
}
int __wrap_SDL_RenderCopyEx(SDL_Renderer*, SDL_Texture*, const SDL_Rect*, const SDL_Rect*, double,
                            const SDL_Point*, SDL_RendererFlip) {
  return 0;
}
}
