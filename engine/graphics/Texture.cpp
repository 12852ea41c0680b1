/*
 * Turns picture files into textures and caches them by path. load() keeps a PNG as its packed
 * bytes and decodes other formats at once; native() unpacks and uploads on first use, while
 * unpackAll() does so ahead of time for the whole cache. The renderer's copies depend on the
 * shared s_renderer, so each texture enters itself in living() and setRenderer() can drop them
 * all, cached or not. They are made anew from the packed bytes or the kept surface.
 */
#include "engine/graphics/Texture.h"

#include <SDL_image.h>
#include <png.h>

#include <algorithm>
#include <atomic>
#include <map>
#include <optional>
#include <thread>
#include <unordered_set>
#include <utility>
#include <vector>

#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/graphics/Canvas.h"

namespace eng {
namespace {

SDL_Renderer* s_renderer = nullptr;

// All living textures, for when the renderer goes. Never destroyed: some textures die at exit.
std::unordered_set<Texture*>& living() {
  static auto* const instance = new std::unordered_set<Texture*>;
  return *instance;
}

// Takes the surface over: after a conversion the old one is freed, and a failed conversion gives
// null. The pixel loops below rely on this format, 32 bits with alpha on top.
SDL_Surface* inOneFormat(SDL_Surface* surface) {
  if (!surface || surface->format->format == SDL_PIXELFORMAT_ARGB8888) return surface;
  SDL_Surface* const converted = SDL_ConvertSurfaceFormat(surface, SDL_PIXELFORMAT_ARGB8888, 0);
  SDL_FreeSurface(surface);
  return converted;
}

template <class F>
void forEachPixel(const SDL_Surface& surface, F function) {
  for (int y = 0; y < surface.h; ++y) {
    auto* const row = reinterpret_cast<uint32_t*>(static_cast<uint8_t*>(surface.pixels) +
                                                  static_cast<ptrdiff_t>(y) * surface.pitch);
    for (int x = 0; x < surface.w; ++x) function(row[x]);
  }
}

// Alpha bits survive the AND only if they are set in every pixel, so a single pixel with alpha 254
// makes the answer false.
bool hasNoTransparency(const SDL_Surface* surface) {
  if (!surface) return false;
  uint32_t all = 0xff000000;
  forEachPixel(*surface, [&all](uint32_t pixel) { all &= pixel; });
  return all == 0xff000000;
}

// The weights add up to 256, so white stays 255 and pure red becomes 255 * 77 >> 8 = 76. Alpha is
// kept. The pixels are changed in place, so the caller passes a surface that may lose its colours.
void removeColors(const SDL_Surface& surface) {
  forEachPixel(surface, [](uint32_t& pixel) {
    const uint32_t r = pixel >> 16 & 255, g = pixel >> 8 & 255, b = pixel & 255;
    const uint32_t light = (r * 77 + g * 151 + b * 28) >> 8;
    pixel = (pixel & 0xff000000) | light << 16 | light << 8 | light;
  });
}

SDL_Texture* upload(SDL_Surface* surface) {
  SDL_Texture* const texture = SDL_CreateTextureFromSurface(s_renderer, surface);
  if (!texture) {
    logOnce("[engine]no texture of %d x %d: %s", surface->w, surface->h, SDL_GetError());
    return nullptr;
  }
  SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
  SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
  return texture;
}

void tellBroken(const std::string& path, const char* why) {
  logOnce("[engine]picture %s is broken: %s", path.c_str(), why);
}

// A PNG file, as far as its head.
struct Png : png_image {
  explicit Png(const std::string& content) : png_image{.version = PNG_IMAGE_VERSION} {
    isRead = png_image_begin_read_from_memory(this, content.data(), content.size()) != 0;
  }
  ~Png() { png_image_free(this); }
  bool isRead;
};

// Straight into our format: fresh memory for a second surface would cost more than the decoding.
SDL_Surface* decodePng(const std::string& content, const std::string& path) {
  Png png(content);
  // Both libraries are asked for the byte order B, G, R, A. On a little-endian machine that is the
  // same as ARGB8888, so inOneFormat() has nothing to convert.
  png.format = PNG_FORMAT_BGRA;
  SDL_Surface* const surface = SDL_CreateRGBSurfaceWithFormat(
      0, static_cast<int>(png.width), static_cast<int>(png.height), 32, SDL_PIXELFORMAT_BGRA32);
  if (surface && png_image_finish_read(&png, nullptr, surface->pixels, surface->pitch, nullptr))
    return inOneFormat(surface);
  tellBroken(path, surface ? png.message : SDL_GetError());
  SDL_FreeSurface(surface);
  return nullptr;
}

Ref<Texture> load(const std::string& path, const PictureKey& key) {
  std::optional<std::string> content = files().read(path);
  if (!content) {
    logOnce("[engine]picture %s is missing", path.c_str());
    return nullptr;
  }
  if (isEncrypted(*content)) content = decrypted(*content, key);
  if (!content) {
    tellBroken(path, "damaged, or encrypted with another key");
    return nullptr;
  }
  // Only the head is read here, for the size; damage further on shows up when the texture is
  // unpacked.
  if (const Png png(*content); png.isRead) {
    const Size size{static_cast<float>(png.width), static_cast<float>(png.height)};
    return make<Texture>(std::move(*content), size, path);
  }
  SDL_RWops* const bytes = SDL_RWFromConstMem(content->data(), static_cast<int>(content->size()));
  SDL_Surface* const surface = bytes ? IMG_Load_RW(bytes, 1) : nullptr;
  if (!surface) tellBroken(path, SDL_GetError());
  return surface ? make<Texture>(surface, path) : nullptr;
}

}  // namespace

// The surface is brought into the common format before hasNoTransparency() reads it; this order
// follows the members' declaration.
Texture::Texture(SDL_Surface* surface, std::string path)
    : m_surface(inOneFormat(surface)),
      m_path(std::move(path)),
      m_opaque(hasNoTransparency(m_surface)) {
  if (m_surface) m_size = {static_cast<float>(m_surface->w), static_cast<float>(m_surface->h)};
  living().insert(this);
}

Texture::Texture(std::string packed, Size size, std::string path)
    : m_packed(std::move(packed)), m_path(std::move(path)), m_size(size) {
  living().insert(this);
}

Texture::~Texture() {
  living().erase(this);
  dropNative();
  SDL_FreeSurface(m_surface);
}

// Fills in the surface for native(). After a failure the empty bytes make isPacked() false, so
// later calls give null at once.
void Texture::unpack() const {
  m_surface = decodePng(m_packed, m_path);
  m_opaque = hasNoTransparency(m_surface);
  if (!m_surface) m_packed.clear();  // not again in every frame
}

// Each of the two kinds is made once and then reused. With packed bytes the surface goes after the
// upload, so asking for the other kind later decodes them again. Without a renderer an unpacked
// surface stays, ready for the next one.
SDL_Texture* Texture::native(bool grey) const {
  SDL_Texture*& texture = grey ? m_grey : m_native;
  if (texture) return texture;
  if (isPacked()) unpack();
  if (!m_surface || !s_renderer) return nullptr;
  // What can be unpacked again is given up: the renderer's copy is enough.
  SDL_Surface* const pixels = !m_packed.empty() ? std::exchange(m_surface, nullptr)
                              : grey            ? SDL_DuplicateSurface(m_surface)
                                                : m_surface;
  if (!pixels) return nullptr;
  if (grey) removeColors(*pixels);
  texture = upload(pixels);
  // Frees a surface given up above or a grey duplicate. A texture without packed bytes keeps its
  // own surface, the only source for another upload.
  if (pixels != m_surface) SDL_FreeSurface(pixels);
  if (!texture) m_packed.clear();  // not again in every frame
  return texture;
}

// The flush comes first, while the textures still exist.
void Texture::dropNative() {
  if (m_native || m_grey) Canvas::flush();
  for (SDL_Texture** texture : {&m_native, &m_grey}) {
    if (*texture) SDL_DestroyTexture(*texture);
    *texture = nullptr;
  }
}

// Dropping comes before the change, while the old renderer is still the current one. It also has
// to be alive: SDL destroys a renderer's textures with it, and the pointers here would dangle.
void Texture::setRenderer(SDL_Renderer* renderer) {
  for (Texture* texture : living()) texture->dropNative();
  s_renderer = renderer;
}

struct Textures::Cache {
  std::map<std::string, Ref<Texture>, std::less<>> textures;
};

Textures::Textures() : m_cache(std::make_unique<Cache>()) {}
Textures::~Textures() = default;

// A failure is not cached, so the next call for that path tries the file again.
Ref<Texture> Textures::get(std::string_view path) {
  const auto known = m_cache->textures.find(path);
  if (known != m_cache->textures.end()) return known->second;
  const Ref<Texture> texture = load(std::string(path), m_key);
  if (texture) m_cache->textures.emplace(path, texture);
  return texture;
}

bool Textures::isCached(std::string_view path) const { return m_cache->textures.contains(path); }

// Only the decoding is spread over threads. Textures that already have a renderer's copy are left
// out, since unpacking them again would gain nothing.
void Textures::unpackAll() {
  std::vector<const Texture*> waiting;
  for (const auto& [path, texture] : m_cache->textures) {
    if (texture->isPacked() && !texture->m_native && !texture->m_grey)
      waiting.push_back(texture.get());
  }
  // Each thread draws its next index from this counter, so no texture is unpacked by two of them.
  std::atomic<size_t> next = 0;
  const auto work = [&] {
    for (size_t i = next++; i < waiting.size(); i = next++) waiting[i]->unpack();
  };
  std::vector<std::jthread> workers;
  // The calling thread works too: with 8 processors and 3 pictures, 2 workers start. If the number
  // of processors is unknown, it is 0 and the caller does everything.
  while (workers.size() + 1 < std::min<size_t>(std::thread::hardware_concurrency(), waiting.size()))
    workers.emplace_back(work);
  work();
  // Joins the workers, so all surfaces are finished before the uploads, which stay on the calling
  // thread with the renderer.
  workers.clear();
  for (const Texture* texture : waiting) texture->native();
}

void Textures::remove(std::string_view path) {
  const auto known = m_cache->textures.find(path);
  if (known != m_cache->textures.end()) m_cache->textures.erase(known);
}

// One reference is the cache's own, so nobody else holds such a texture.
void Textures::removeUnused() {
  std::erase_if(m_cache->textures,
                [](const auto& entry) { return entry.second->references() == 1; });
}

void Textures::removeAll() { m_cache->textures.clear(); }

// Setting the same renderer again drops every copy; native() makes each anew when it is next
// drawn.
void Textures::reloadAll() { Texture::setRenderer(s_renderer); }

// Goes through living(), so textures removed from the cache but still held appear too. Several may
// share a path, hence the multimap.
void Textures::dump() const {
  std::multimap<std::string_view, const Texture*> byPath;
  for (const Texture* const texture : living()) byPath.emplace(texture->path(), texture);
  for (const auto& [path, texture] : byPath)
    log("\"%s\" %.0f x %.0f", texture->path().c_str(), texture->size().width,
        texture->size().height);
}

Textures& textures() {
  static auto* const instance = new Textures;  // never destroyed: scenes may die at exit
  return *instance;
}

}  // namespace eng
