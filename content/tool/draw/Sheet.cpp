/*
 * Packs pictures into one texture with a JSON list of frames, and converts cairo surfaces to and
 * from picture files. writeSheet first places the pictures, which sets their x and y, then paints
 * them with a rim and writes texture and list from those same places. Both kinds of picture
 * writing go through encoded(), which picks PNG or JPEG by the file's extension and throws when no
 * bytes come out. Game pictures may also be encrypted on the way, and readGamePicture undoes that.
 */
#include "content/tool/draw/Sheet.h"

#include <SDL_image.h>
#include <png.h>
#include <rapidjson/prettywriter.h>
#include <rapidjson/stringbuffer.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <sstream>

#include "content/tool/WholeFile.h"
#include "engine/graphics/PictureCipher.h"

namespace content {

namespace fs = std::filesystem;

namespace {

constexpr eng::PictureKey kKey{VONDU_TEXTURE_KEY};

constexpr int kRim = 1;  // what each picture's edge repeats around it
// Room for the rims of two neighbours side by side. With less, one picture's rim would paint over
// the other's.
constexpr int kGap = 2 * kRim;

int widthOf(const Picture& picture) { return cairo_image_surface_get_width(picture.surface.get()); }
int heightOf(const Picture& picture) {
  return cairo_image_surface_get_height(picture.surface.get());
}

// Lays the pictures in rows, the highest first, and answers the texture's size.
std::pair<int, int> place(std::vector<Picture>& pictures) {
  double area = 0;
  int widest = 0;
  for (const Picture& picture : pictures) {
    area += (widthOf(picture) + kGap) * (heightOf(picture) + kGap);
    widest = std::max(widest, widthOf(picture));
  }
  // Falling heights waste little room, as a row is as high as its first picture. Being stable, the
  // sort keeps the given order among equal heights, so the same input gives the same sheet.
  std::stable_sort(pictures.begin(), pictures.end(),
                   [](const Picture& a, const Picture& b) { return heightOf(a) > heightOf(b); });

  // At least the widest picture, so that one at x = 0 always fits and no empty row is begun.
  const int most = std::max(widest, static_cast<int>(std::sqrt(area) * 1.1));
  int x = 0, y = 0, rowHeight = 0, width = 0;
  for (Picture& picture : pictures) {
    if (x + widthOf(picture) > most) {
      x = 0;
      y += rowHeight + kGap;
      rowHeight = 0;
    }
    picture.x = x;
    picture.y = y;
    width = std::max(width, x + widthOf(picture));
    x += widthOf(picture) + kGap;
    rowHeight = std::max(rowHeight, heightOf(picture));
  }
  // A sheet without pictures still gets one pixel, not a size of zero.
  return {std::max(width, 1), std::max(y + rowHeight, 1)};
}

// Needs the places that place() has set. The frames leave the rim out: it only serves the mixing
// at the edges.
void writeFrames(const std::vector<Picture>& pictures, const fs::path& texture,
                 const fs::path& plist) {
  rapidjson::StringBuffer text;
  rapidjson::PrettyWriter<rapidjson::StringBuffer> json(text);
  json.SetFormatOptions(rapidjson::kFormatSingleLineArray);
  json.StartObject();
  json.Key("metadata");
  json.StartObject();
  json.Key("textureFileName");
  json.String(texture.filename().c_str());
  json.EndObject();
  json.Key("frames");
  json.StartObject();
  for (const Picture& picture : pictures) {
    json.Key(picture.name.c_str());
    json.StartObject();
    const std::pair<const char*, int> numbers[] = {
        {"x", picture.x}, {"y", picture.y}, {"w", widthOf(picture)}, {"h", heightOf(picture)}};
    for (const auto& [key, number] : numbers) {
      json.Key(key);
      json.Int(number);
    }
    json.EndObject();
  }
  json.EndObject();
  json.EndObject();
  writeWhole(plist, text.GetString() + std::string("\n"));
}

// Red, green, blue and opacity. Cairo keeps the colours multiplied by the opacity.
std::vector<uint8_t> plainPixelsOf(cairo_surface_t* surface) {
  const auto* const pixels = reinterpret_cast<uint32_t*>(cairo_image_surface_get_data(surface));
  const size_t count = static_cast<size_t>(cairo_image_surface_get_width(surface)) *
                       static_cast<size_t>(cairo_image_surface_get_height(surface));
  std::vector<uint8_t> plain(4 * count);
  for (size_t i = 0; i < count; ++i) {
    const uint32_t opacity = pixels[i] >> 24;
    // Clear pixels stay all zero; dividing by their opacity isn't possible.
    if (opacity == 0) continue;
    const auto color = [&](int shift) {
      return static_cast<uint8_t>(((pixels[i] >> shift & 255) * 255 + opacity / 2) / opacity);
    };
    std::ranges::copy(std::array{color(16), color(8), color(0), static_cast<uint8_t>(opacity)},
                      &plain[4 * i]);
  }
  return plain;
}

// A picture that the game scales mixes neighbouring pixels, clear ones too: beside others these
// take the same colour, or a dark line would show there.
void tintClearPixels(std::vector<uint8_t>& plain, int width, int height) {
  const auto pixelAt = [&](int x, int y) -> uint8_t* {
    if (x < 0 || x >= width || y < 0 || y >= height) return nullptr;
    return &plain[4 * static_cast<size_t>(y * width + x)];
  };
  const auto colourBeside = [&](int x, int y) -> const uint8_t* {
    for (const uint8_t* const pixel :
         {pixelAt(x - 1, y), pixelAt(x + 1, y), pixelAt(x, y - 1), pixelAt(x, y + 1)}) {
      if (pixel && pixel[3] != 0) return pixel;
    }
    return nullptr;
  };
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      // Tinted pixels keep opacity 0 and so never serve as a source themselves: the colour spreads
      // by one pixel, whatever the order of the loops.
      if (pixelAt(x, y)[3] != 0) continue;
      if (const uint8_t* const colour = colourBeside(x, y)) std::copy_n(colour, 3, pixelAt(x, y));
    }
  }
}

// Without the filters that cairo's own writer uses: the files are a fifth larger, and the game
// unpacks them in less than half the time.
std::string pngOf(cairo_surface_t* surface) {
  png_image image{.version = PNG_IMAGE_VERSION,
                  .width = static_cast<uint32_t>(cairo_image_surface_get_width(surface)),
                  .height = static_cast<uint32_t>(cairo_image_surface_get_height(surface)),
                  .format = PNG_FORMAT_RGBA,
                  .flags = PNG_IMAGE_FLAG_FAST};
  std::vector<uint8_t> pixels = plainPixelsOf(surface);
  tintClearPixels(pixels, cairo_image_surface_get_width(surface),
                  cairo_image_surface_get_height(surface));
  // An upper bound for the file. The call below takes size as the room there is and changes it to
  // the bytes used.
  png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
  std::string png(size, '\0');
  // A failure leaves an empty string, which encoded() turns into a Mistake.
  if (!png_image_write_to_memory(&image, png.data(), &size, 0, pixels.data(), 0, nullptr)) size = 0;
  png.resize(size);
  return png;
}

std::string jpgOf(cairo_surface_t* surface) {
  constexpr int kQuality = 90;
  const int width = cairo_image_surface_get_width(surface);
  const int height = cairo_image_surface_get_height(surface);
  const int stride = cairo_image_surface_get_stride(surface);
  constexpr size_t kHead = 4096;  // more than a file's tables need
  std::string jpg(kHead + static_cast<size_t>(stride) * static_cast<size_t>(height), '\0');

  // Borrows cairo's pixels without a copy, so the cairo surface must live until the SDL one is
  // freed. ARGB8888 is the same layout of a 32-bit word that cairo uses.
  SDL_Surface* const pixels = SDL_CreateRGBSurfaceWithFormatFrom(
      cairo_image_surface_get_data(surface), width, height, 32, stride, SDL_PIXELFORMAT_ARGB8888);
  SDL_RWops* const memory = SDL_RWFromMem(jpg.data(), static_cast<int>(jpg.size()));
  const bool isMade = pixels && IMG_SaveJPG_RW(pixels, memory, 0, kQuality) == 0;
  // The position after writing is the file's length; it must be asked before the stream is closed.
  jpg.resize(isMade ? static_cast<size_t>(SDL_RWtell(memory)) : 0);
  SDL_RWclose(memory);
  SDL_FreeSurface(pixels);
  return jpg;
}

// The file's bytes in the form that its name asks for.
std::string encoded(const Surface& surface, const fs::path& file) {
  // Cairo may still hold back drawing. Both encoders read the pixels directly, so it has to be
  // finished first.
  cairo_surface_flush(surface.get());
  const std::string bytes =
      file.extension() == ".jpg" ? jpgOf(surface.get()) : pngOf(surface.get());
  if (bytes.empty()) throw Mistake(file.string() + ": cannot be made");
  return bytes;
}

// A graphics card mixes a picture's edge with what lies beside it: that must be more of the same,
// or a line would show where two pictures meet.
void paintWithRim(cairo_t* sheet, const Picture& picture) {
  cairo_set_source_surface(sheet, picture.surface.get(), picture.x, picture.y);
  // Outside the picture its nearest edge pixel is repeated. A picture at x = 100, 98 wide, covers
  // 100 to 197 and its rim 99 and 198; the next one begins at 200 with its rim at 199.
  cairo_pattern_set_extend(cairo_get_source(sheet), CAIRO_EXTEND_PAD);
  cairo_rectangle(sheet, picture.x - kRim, picture.y - kRim, widthOf(picture) + 2 * kRim,
                  heightOf(picture) + 2 * kRim);
  cairo_fill(sheet);
}

}  // namespace

Files writeSheet(std::vector<Picture> pictures, const fs::path& plist) {
  // Comes first, as the size of the surface, the painting and the list all depend on it.
  const auto [width, height] = place(pictures);
  const Surface sheet = makeSurface(width, height);
  cairo_t* cairo = cairo_create(sheet.get());
  for (const Picture& picture : pictures) paintWithRim(cairo, picture);
  cairo_destroy(cairo);
  // "bgfm0.png.plist" lies beside "bgfm0.png", "share.plist" beside "share.png".
  const auto texture = fs::path(plist).replace_extension().replace_extension(".png");
  writeGamePicture(sheet, texture);
  writeFrames(pictures, texture, plist);
  return {texture, plist};
}

// Never encrypts, unlike writeGamePicture.
void writePicture(const Surface& surface, const fs::path& file) {
  writeWhole(file, encoded(surface, file));
}

void writeGamePicture(const Surface& surface, const fs::path& file) {
  const std::string content = encoded(surface, file);
  writeWhole(file, kKey == eng::PictureKey{} ? content : eng::encrypted(content, kKey));
}

Surface readGamePicture(const fs::path& file) {
  std::string content = readWhole(file);
  // The content itself tells whether it is encrypted, so plain files can be read as well.
  if (eng::isEncrypted(content)) content = eng::decrypted(content, kKey).value_or("");
  std::istringstream stream(content);
  const auto read = [](void* from, unsigned char* to, unsigned int count) {
    // Cairo wants exactly count bytes; a shorter read counts as an error.
    const bool isRead(static_cast<std::istream*>(from)->read(reinterpret_cast<char*>(to), count));
    return isRead ? CAIRO_STATUS_SUCCESS : CAIRO_STATUS_READ_ERROR;
  };
  // On failure cairo answers a surface in an error state, not null, so a caller has to look at its
  // status.
  return {cairo_image_surface_create_from_png_stream(read, &stream), cairo_surface_destroy};
}

}  // namespace content
