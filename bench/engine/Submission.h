#pragma once
// Writes down what is given to SDL for drawing and gives the same again, without any engine: the
// least that a frame can cost.

#include <SDL.h>

#include <vector>

namespace bench {

class Submission {
public:
  // Keeps all that is drawn from now on until stop().
  void record();
  void stop();
  void submit(SDL_Renderer* renderer) const;
  size_t quads() const;

  struct Geometry {
    SDL_Texture* texture;
    std::vector<SDL_Vertex> vertices;
    std::vector<int> indices;
  };
  struct Copy {
    SDL_Texture* texture;
    SDL_Rect source, target;
    double angle;
    SDL_RendererFlip flip;
    SDL_BlendMode blend;
    SDL_Color color;
  };
  // One of the two; in the order of drawing.
  struct Call {
    Geometry geometry;
    Copy copy;
  };
  void add(Call call) { m_calls.push_back(std::move(call)); }

private:
  std::vector<Call> m_calls;
};

}  // namespace bench
