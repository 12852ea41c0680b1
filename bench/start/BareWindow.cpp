// What the game's start is compared with: a window like the game's that shows one picture.
#include <SDL.h>

int main(int, char**) {
  if (SDL_Init(SDL_INIT_VIDEO) != 0) return 1;
  SDL_Window* const window = SDL_CreateWindow(
      "Bare", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, 1280, 720, SDL_WINDOW_RESIZABLE);
  SDL_Renderer* const renderer = SDL_CreateRenderer(window, -1, 0);
  if (!renderer) return 1;
  SDL_Surface* const pixels =
      SDL_CreateRGBSurfaceWithFormat(0, 1280, 720, 32, SDL_PIXELFORMAT_ARGB8888);
  SDL_Texture* const picture = SDL_CreateTextureFromSurface(renderer, pixels);
  SDL_FreeSurface(pixels);
  while (!SDL_QuitRequested()) {
    SDL_RenderClear(renderer);
    SDL_RenderCopy(renderer, picture, nullptr, nullptr);
    SDL_RenderPresent(renderer);
    SDL_Delay(22);
  }
  SDL_Quit();
}
