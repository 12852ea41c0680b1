/*
 * Stands between the engine and two of SDL's drawing calls. The wrappers pass each call on
 * unchanged and, while a Submission records, first copy its arguments into it; submit() gives the
 * copies straight to the __real_ functions, so a replay is not recorded again. A single global
 * pointer says who records: a second record() takes over from the first, and stop() has to come
 * before the recording object dies.
 */
#include "bench/engine/Submission.h"

namespace {

bench::Submission* s_recording = nullptr;

}  // namespace

// The linker leads the engine's calls here, and __real_ to SDL.
extern "C" {
int __real_SDL_RenderGeometry(SDL_Renderer*, SDL_Texture*, const SDL_Vertex*, int, const int*, int);
int __real_SDL_RenderCopyEx(SDL_Renderer*, SDL_Texture*, const SDL_Rect*, const SDL_Rect*, double,
                            const SDL_Point*, SDL_RendererFlip);

int __wrap_SDL_RenderGeometry(SDL_Renderer* renderer, SDL_Texture* texture,
                              const SDL_Vertex* vertices, int vertexCount, const int* indices,
                              int indexCount) {
  if (s_recording) {
    s_recording->add(
        {{texture, {vertices, vertices + vertexCount}, {indices, indices + indexCount}}, {}});
  }
  return __real_SDL_RenderGeometry(renderer, texture, vertices, vertexCount, indices, indexCount);
}

int __wrap_SDL_RenderCopyEx(SDL_Renderer* renderer, SDL_Texture* texture, const SDL_Rect* source,
                            const SDL_Rect* target, double angle, const SDL_Point* center,
                            SDL_RendererFlip flip) {
  if (s_recording) {
    bench::Submission::Copy copy{texture, *source, *target, angle, flip, {}, {}};
    // Blending and colour belong to the texture and not to the call, and may be changed before the
    // next one, so they are kept as they are now and set again by submit().
    SDL_GetTextureBlendMode(texture, &copy.blend);
    SDL_GetTextureColorMod(texture, &copy.color.r, &copy.color.g, &copy.color.b);
    SDL_GetTextureAlphaMod(texture, &copy.color.a);
    s_recording->add({{}, copy});
  }
  return __real_SDL_RenderCopyEx(renderer, texture, source, target, angle, center, flip);
}
}

namespace bench {

void Submission::record() {
  m_calls.clear();
  s_recording = this;
}

void Submission::stop() { s_recording = nullptr; }

void Submission::submit(SDL_Renderer* renderer) const {
  for (const auto& [geometry, copy] : m_calls) {
    // Vertices tell the two kinds of call apart: a copy was added with an empty geometry.
    if (!geometry.vertices.empty()) {
      __real_SDL_RenderGeometry(renderer, geometry.texture, geometry.vertices.data(),
                                static_cast<int>(geometry.vertices.size()), geometry.indices.data(),
                                static_cast<int>(geometry.indices.size()));
      continue;
    }
    SDL_SetTextureBlendMode(copy.texture, copy.blend);
    SDL_SetTextureColorMod(copy.texture, copy.color.r, copy.color.g, copy.color.b);
    SDL_SetTextureAlphaMod(copy.texture, copy.color.a);
    __real_SDL_RenderCopyEx(renderer, copy.texture, &copy.source, &copy.target, copy.angle, nullptr,
                            copy.flip);
  }
}

size_t Submission::quads() const {
  size_t count = 0;
  for (const auto& [geometry, copy] : m_calls)
    count += geometry.vertices.empty() ? 1 : geometry.vertices.size() / 4;
  return count;
}

}  // namespace bench
