/*
 * Turns laid-out lines into one ARGB surface: white letters in the upper part and, where an
 * outline or a shadow needs room around them, a second part of equal size below that holds both of
 * these in their own colours. The shapes are first worked out as masks: runs join into lines on a
 * common baseline, lines stack into the text, that shape is grown for the outline, and the grown
 * shape is blurred and moved for the shadow. The border is reckoned before all this, since masks
 * cut off what goes beyond their edges.
 */
#include "engine/text/TextPicture.h"

#include <SDL_ttf.h>

#include <algorithm>
#include <cmath>

#include "engine/text/Fonts.h"
#include "engine/text/Utf8.h"

namespace eng {
namespace {

constexpr float kMostReach = kMostBorder / 3;  // of the outline, the shadow's offset and its blur

// How much of each pixel a shape covers, 0 to 255.
struct Mask {
  int width;
  int height;
  std::vector<uint8_t> cover;

  Mask(int w, int h)
      : width(w), height(h), cover(static_cast<size_t>(w) * static_cast<size_t>(h)) {}
  uint8_t* row(int y) { return cover.data() + static_cast<size_t>(y) * static_cast<size_t>(width); }
  const uint8_t* row(int y) const { return const_cast<Mask*>(this)->row(y); }

  // Adds another mask, moved and weakened; where both cover a pixel the stronger one counts.
  void add(const Mask& other, int dx, int dy, int strength) {
    // Only the overlap is visited, so dx and dy may be negative or reach past the edge. Strength
    // counts in 256ths: 256 keeps a cover of 255 as it is, 128 makes it 127.
    const int left = std::max(0, dx), right = std::min(width, other.width + dx);
    for (int y = std::max(0, dy); y < std::min(height, other.height + dy); ++y) {
      uint8_t* const to = row(y);
      const uint8_t* const from = other.row(y - dy);
      for (int x = left; x < right; ++x)
        to[x] = std::max(to[x], static_cast<uint8_t>(from[x - dx] * strength >> 8));
    }
  }
};

float within(float value, float most) { return value > 0 ? std::min(value, most) : 0; }

int offsetOf(float length) {
  return static_cast<int>(std::lround(std::clamp(length, -kMostReach, kMostReach)));
}

int reachOf(float width) { return static_cast<int>(std::ceil(width)); }

// The alpha of letters that one font draws.
Mask maskOf(const Run& run) {
  SDL_Surface* const drawn =
      TTF_RenderUTF8_Blended(run.font, run.text.c_str(), {255, 255, 255, 255});
  // An empty mask takes no width, so the other runs of the line still come out.
  if (!drawn) return {0, 0};
  Mask letters(drawn->w, drawn->h);
  for (int y = 0; y < drawn->h; ++y) {
    const auto* const pixels = reinterpret_cast<const uint32_t*>(
        static_cast<const uint8_t*>(drawn->pixels) + static_cast<ptrdiff_t>(y) * drawn->pitch);
    std::transform(pixels, pixels + drawn->w, letters.row(y),
                   [](uint32_t pixel) { return static_cast<uint8_t>(pixel >> 24); });
  }
  SDL_FreeSurface(drawn);
  return letters;
}

// By how much its highest letter rises above the baseline.
int riseOf(const Run& run) {
  int rise = 0;
  for (std::string_view rest = run.text; !rest.empty();) {
    const Letter letter = firstLetter(rest);
    int top = 0;
    TTF_GlyphMetrics32(run.font, letter.code, nullptr, nullptr, nullptr, &top, nullptr);
    rise = std::max(rise, top);
    rest.remove_prefix(letter.bytes);
  }
  return rise;
}

// The letters of a line, all on the baseline of its own font. Only a letter that is higher than
// that font moves it: other fonts may promise more height than their letters take.
Mask lineOf(const std::string& text, const Font& font) {
  struct Part {
    Mask letters;
    int baseline;
  };
  std::vector<Part> parts;
  int width = 0;
  int baseline = 0;
  for (const Run& run : runsOf(text, font)) {
    const int rise = riseOf(run);
    parts.push_back({maskOf(run), std::max(TTF_FontAscent(run.font), rise)});
    width += parts.back().letters.width;
    baseline = std::max({baseline, rise, TTF_FontAscent(openFont(font))});
  }
  int height = 0;
  for (const Part& part : parts)
    height = std::max(height, baseline - part.baseline + part.letters.height);

  Mask line(width, height);
  int left = 0;
  for (const Part& part : parts) {
    // The offset down is negative where a font has a greater ascent than the line: with a baseline
    // at 20 and an ascent of 26, six rows are cut off at the top, all blank as no letter rises
    // above 20.
    line.add(part.letters, left, baseline - part.baseline, 256);
    left += part.letters.width;
  }
  return line;
}

Mask lettersOf(const TextLines& text, const Font& font, Align align, int border, float scale) {
  std::vector<Mask> lines;
  int width = 0;
  for (const TextLines::Line& line : text.lines) {
    lines.push_back(lineOf(line.text, font));
    width = std::max(width, lines.back().width);
  }
  const float lineHeight = static_cast<float>(text.lineHeight) * scale;
  const auto topOf = [lineHeight](size_t line) {
    // Rounded from the whole distance, so errors do not add up: a line height of 18.75 puts the
    // lines at 0, 19 and 38.
    return static_cast<int>(std::lround(lineHeight * static_cast<float>(line)));
  };
  Mask mask(width + 2 * border, topOf(lines.size()) + 2 * border);
  for (size_t i = 0; i < lines.size(); ++i) {
    const auto room = static_cast<float>(width - lines[i].width);
    const int left = static_cast<int>(room * shareBefore(align));
    mask.add(lines[i], border + left, border + topOf(i), 256);
  }
  return mask;
}

// The shape grown by a width that may be a fraction: its outermost pixels are covered in part.
Mask grown(const Mask& shape, float by) {
  if (by <= 0) return shape;
  Mask result(shape.width, shape.height);
  // With a width of 1.5 the shape is laid down again at offsets of up to 2 pixels each way: at
  // distance 1 in full, at distance 2 with half the strength, and at the corners, 2.83 away, not
  // at all.
  const int reach = reachOf(by);
  for (int dy = -reach; dy <= reach; ++dy) {
    for (int dx = -reach; dx <= reach; ++dx) {
      const float distance = std::hypot(static_cast<float>(dx), static_cast<float>(dy));
      const float strength = std::clamp(by + 1 - distance, 0.0f, 1.0f);
      if (strength > 0) result.add(shape, dx, dy, static_cast<int>(strength * 256));
    }
  }
  return result;
}

Mask turned(const Mask& shape) {
  Mask result(shape.height, shape.width);
  for (int y = 0; y < shape.height; ++y) {
    for (int x = 0; x < shape.width; ++x) result.row(x)[y] = shape.row(y)[x];
  }
  return result;
}

Mask blurredAlong(const Mask& shape, int reach) {
  Mask result(shape.width, shape.height);
  for (int y = 0; y < shape.height; ++y) {
    const uint8_t* const from = shape.row(y);
    int sum = 0;
    // Starts left of the row so that the window is filled by x = 0, and keeps a running sum, which
    // costs about the same for a small or a large reach. Pixels outside count as empty: with a
    // reach of 1, 0 0 255 0 0 becomes 0 85 85 85 0.
    for (int x = -reach; x < shape.width; ++x) {
      if (x + reach < shape.width) sum += from[x + reach];
      if (x - reach - 1 >= 0) sum -= from[x - reach - 1];
      if (x >= 0) result.row(y)[x] = static_cast<uint8_t>(sum / (2 * reach + 1));
    }
  }
  return result;
}

Mask blurred(const Mask& shape, int reach) {
  if (reach <= 0) return shape;
  // One pass along the rows and one, with the mask turned, along the columns; the second turn puts
  // it upright again.
  return turned(blurredAlong(turned(blurredAlong(shape, reach)), reach));
}

uint32_t pixelOf(Color color, int opacity) {
  return static_cast<uint32_t>(opacity) << 24 | static_cast<uint32_t>(color.r) << 16 |
         static_cast<uint32_t>(color.g) << 8 | color.b;
}

// The outline's colour over a black shadow.
uint32_t backingPixel(Color color, int outline, int shadow) {
  // The shadow shows only through what the outline leaves free: with both at 128 it adds 63, for
  // an opacity of 191.
  const int below = shadow * (255 - outline) / 255;
  const int opacity = outline + below;
  if (opacity == 0) return 0;
  // Black adds nothing to the colour, so only the outline's share of it remains: with those
  // numbers a red of 255 becomes 170.
  const auto part = [&](int value) { return static_cast<uint8_t>(value * outline / opacity); };
  return pixelOf({part(color.r), part(color.g), part(color.b)}, opacity);
}

}  // namespace

TextPicture drawText(const TextLines& text, const Font& font, Align align, const Outline& outline,
                     const Shadow& shadow, float scale) {
  const Size size = text.size();
  if (size.width < 1 || size.height < 1) return {};

  const float width = within(outline.width * scale, kMostReach);
  const float opacity = within(shadow.opacity, 1);
  const int blur = reachOf(within(shadow.blur * scale, kMostReach));
  const int right = offsetOf(shadow.offset.width * scale);
  const int up = offsetOf(shadow.offset.height * scale);
  // These add up because the shadow is made from the grown shape: a width of 1.5, a blur of 2 and
  // offsets of 3 and -4 give 2 + 2 + 4 = 8.
  const int reach =
      reachOf(width) + (opacity > 0 ? blur + std::max(std::abs(right), std::abs(up)) : 0);
  const bool hasBacking = reach > 0;
  const int border = reach + 1;  // small letters hang a pixel below the font's own height

  const Mask letters = lettersOf(text, {font.file, font.size * scale}, align, border, scale);
  SDL_Surface* const surface = SDL_CreateRGBSurfaceWithFormat(
      0, letters.width, letters.height * (hasBacking ? 2 : 1), 32, SDL_PIXELFORMAT_ARGB8888);
  if (!surface) return {};
  const auto rowOf = [surface](int y) {
    return reinterpret_cast<uint32_t*>(static_cast<uint8_t*>(surface->pixels) +
                                       static_cast<ptrdiff_t>(y) * surface->pitch);
  };
  for (int y = 0; y < letters.height; ++y) {
    std::transform(letters.row(y), letters.row(y) + letters.width, rowOf(y),
                   [](uint8_t cover) { return pixelOf(kWhite, cover); });
  }
  if (hasBacking) {
    const Mask edge = grown(letters, width);
    Mask behind(letters.width, letters.height);
    // Mask rows run downwards, hence the minus.
    behind.add(blurred(edge, blur), right, -up, static_cast<int>(opacity * 256));
    for (int y = 0; y < letters.height; ++y) {
      uint32_t* const to = rowOf(letters.height + y);
      // Without a width the edge is just the letters, which must not be painted in the outline's
      // colour.
      for (int x = 0; x < letters.width; ++x)
        to[x] = backingPixel(outline.color, width > 0 ? edge.row(y)[x] : 0, behind.row(y)[x]);
    }
  }
  return {surface,
          {static_cast<float>(letters.width), static_cast<float>(letters.height)},
          border,
          hasBacking};
}

}  // namespace eng
