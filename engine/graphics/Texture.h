#pragma once
// Pictures in memory and their cache by path. A texture that was removed from the cache lives on as
// long as something shows it. A PNG file is read at once, but unpacked only when it is first drawn:
// much of what is loaded is never seen.

#include <memory>
#include <string>
#include <string_view>

#include "engine/base/Object.h"
#include "engine/base/Types.h"
#include "engine/graphics/PictureCipher.h"

struct SDL_Renderer;
struct SDL_Surface;
struct SDL_Texture;

namespace eng {

class Texture : public Object {
public:
  // Takes the surface over. The path tells where it comes from; it may be empty.
  Texture(SDL_Surface* surface, std::string path);
  // From the bytes of a PNG file of that size.
  Texture(std::string packed, Size size, std::string path);
  ~Texture() override;

  Size size() const { return m_size; }
  const std::string& path() const { return m_path; }

  // Whether no part of it is transparent; known once it has been drawn.
  bool isOpaque() const { return m_opaque; }

  // For the canvas: the picture as its renderer wants it, with or without its colours; null without
  // a renderer. A new renderer, or null before the old one goes, drops all that was made before.
  SDL_Texture* native(bool grey = false) const;
  static void setRenderer(SDL_Renderer* renderer);

private:
  friend class Textures;
  bool isPacked() const { return !m_surface && !m_packed.empty(); }
  void unpack() const;
  void dropNative();

  mutable std::string m_packed;
  mutable SDL_Surface* m_surface = nullptr;
  std::string m_path;
  Size m_size;
  mutable bool m_opaque = false;
  mutable SDL_Texture* m_native = nullptr;
  mutable SDL_Texture* m_grey = nullptr;
};

class Textures {
public:
  Textures();
  ~Textures();

  // The file's picture, loaded once; null when it is missing or broken.
  Ref<Texture> get(std::string_view path);
  bool isCached(std::string_view path) const;
  // Unpacks all that has not been drawn yet, on all processors: for a moment in which the player
  // waits anyway.
  void unpackAll();
  void remove(std::string_view path);
  void removeUnused();
  void removeAll();
  // For a renderer that has lost what it held, texts included. No file is read again.
  void reloadAll();
  // Tells the log of every picture in memory, one line each.
  void dump() const;

  // Of encrypted pictures. Plain ones are read with any key.
  void setKey(uint32_t a, uint32_t b, uint32_t c, uint32_t d) { m_key = {a, b, c, d}; }

private:
  struct Cache;
  std::unique_ptr<Cache> m_cache;
  PictureKey m_key{};
};

Textures& textures();

}  // namespace eng
