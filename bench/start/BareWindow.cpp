// What the game's start is compared with: a window like the game's that shows one colour.
#include <SDL.h>

int main() {
  if (SDL_Init(SDL_INIT_VIDEO) != 0) return 1;
  SDL_Window* const window = SDL_CreateWindow(
      "Bare", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, 1280, 720, SDL_WINDOW_RESIZABLE);
  SDL_Renderer* const renderer = SDL_CreateRenderer(window, -1, 0);
  if (!renderer) return 1;
  while (!SDL_QuitRequested()) {
    SDL_SetRenderDrawColor(renderer, 40, 90, 160, 255);
    SDL_RenderClear(renderer);
    SDL_RenderPresent(renderer);
    SDL_Delay(22);
  }
  SDL_Quit();
}
