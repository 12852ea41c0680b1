/*
 * Draws pictures, plain shapes and triangles through an SDL renderer, from begin() to end() of a
 * frame. World places become pixels, pictures and fills outside the clip are dropped, and quads
 * wait in one batch that goes out when the texture changes, when it is full, or before the
 * renderer is used in another way. A software renderer gets upright or turned copies where the
 * shape allows. Clips and kept copies of the screen are two stacks, so pushClip() pairs with
 * popClip() and keep() with forget(); exchange() and restore() work on the newest copy.
 */
#include "engine/graphics/Canvas.h"

#include <SDL.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <optional>
#include <vector>

#include "engine/app/View.h"
#include "engine/base/Log.h"

namespace eng {
namespace {

// More than any texture switch leaves together; beyond it a batch simply goes out.
constexpr size_t kMostQuads = 2048;

// In pixels. A turned copy is made whole in memory, however little of it is seen.
constexpr float kLargestTurned = 1024;

Canvas* s_current = nullptr;

SDL_Color tint(const Look& look) {
  const float opacity = std::clamp(look.opacity, 0.0f, 1.0f);
  // Half opaque is 127.5, stored as 128. Opacity below about 0.002 comes out as 0, which callers
  // take as nothing to draw.
  return {look.color.r, look.color.g, look.color.b, static_cast<uint8_t>(opacity * 255 + 0.5f)};
}

// Corners go round a quad; these two triangles fill it.
std::vector<int> quadIndices() {
  std::vector<int> indices;
  indices.reserve(kMostQuads * 6);
  for (int first = 0; first < static_cast<int>(kMostQuads) * 4; first += 4) {
    for (const int corner : {0, 1, 2, 0, 2, 3}) indices.push_back(first + corner);
  }
  return indices;
}

struct Box {
  float left, top, right, bottom;
};

Box around(std::span<const SDL_Vertex> vertices) {
  Box box{vertices[0].position.x, vertices[0].position.y, vertices[0].position.x,
          vertices[0].position.y};
  for (const SDL_Vertex& vertex : vertices.subspan(1)) {
    box.left = std::min(box.left, vertex.position.x);
    box.right = std::max(box.right, vertex.position.x);
    box.top = std::min(box.top, vertex.position.y);
    box.bottom = std::max(box.bottom, vertex.position.y);
  }
  return box;
}

// Edges are rounded, not sizes: pictures side by side stay so.
SDL_Rect onPixels(const Box& box) {
  // Edges from 0.4 to 10.6 give 0 to 11, and a neighbour from 10.6 to 20.7 starts at 11: no gap
  // and no overlap.
  const int left = static_cast<int>(std::lround(box.left));
  const int top = static_cast<int>(std::lround(box.top));
  return {left, top, static_cast<int>(std::lround(box.right)) - left,
          static_cast<int>(std::lround(box.bottom)) - top};
}

// All pixels that the part touches, so that a sliver of a bar still has a colour.
SDL_Rect texelsOf(const Rect& part) {
  // A part from 3.2 to 3.7 takes the whole column 3. Rows count downward, so top() is the lower
  // edge here.
  const int left = static_cast<int>(std::floor(part.x));
  const int top = static_cast<int>(std::floor(part.y));
  return {left, top, static_cast<int>(std::ceil(part.right())) - left,
          static_cast<int>(std::ceil(part.top())) - top};
}

// How a software renderer copies a picture, where it can: faster than filling triangles when the
// picture stands upright, and with smooth edges when it is turned.
struct Copy {
  SDL_Rect to;
  Flip mirrored;
  double angle = 0;  // degrees, clockwise around the middle
};

std::optional<Copy> uprightCopy(const SDL_Rect& from, const SDL_Rect& to, Point right, Point up,
                                Flip flip) {
  // With y down, an upright picture has its up edge at negative y. A mirroring transform and an
  // asked flip cancel out, hence the !=.
  const Flip mirrored{(right.x < 0) != flip.x, (up.y > 0) != flip.y};
  // Copies that are both mirrored and stretched are slow.
  if (mirrored != Flip{} && (from.w != to.w || from.h != to.h)) return {};
  return Copy{to, mirrored};
}

// From the lower left corner and the two edges that meet there. Slanted pictures cannot be copied.
std::optional<Copy> turnedCopy(Point corner, Point right, Point up, Flip flip) {
  const float width = right.length(), height = up.length();
  if (std::min(width, height) < 1 || std::max(width, height) > kLargestTurned) return {};
  // Compares the cosine of the angle between the edges with 0.01: more than about 0.6 degrees off
  // square counts as slanted.
  if (std::abs(right.x * up.x + right.y * up.y) > 0.01f * width * height) return {};
  const Point middle = corner + (right + up) * 0.5f;
  // The cross product is negative for an unmirrored picture: right {w, 0} and up {0, -h} give -wh.
  // Mirrored across, right is {-w, 0}; that becomes a turn by 180 degrees plus a vertical flip,
  // which looks the same.
  const bool mirrored = right.x * up.y - right.y * up.x > 0;
  return Copy{onPixels({middle.x - width / 2, middle.y - height / 2, middle.x + width / 2,
                        middle.y + height / 2}),
              {flip.x, flip.y != mirrored},
              std::atan2(right.y, right.x) * 180 / std::numbers::pi};
}

}  // namespace

struct Canvas::State {
  SDL_Renderer* renderer = nullptr;
  bool software = false;
  Transform toPixels;
  SDL_Rect frame{};
  SDL_Rect clip{};  // the innermost of the clips, or the frame
  std::vector<SDL_Rect> clips;

  SDL_Texture* texture = nullptr;  // of the batch; null for plain colours
  std::vector<SDL_Vertex> vertices;
  std::vector<int> indices = quadIndices();

  // A stack whose first kept entries are in use; those beyond wait for reuse. An entry is null
  // when its texture could not be made.
  std::vector<SDL_Texture*> copies;
  size_t kept = 0;

  bool isSeen(const Box& box) const {
    // Written so that a place that is no number is not seen either.
    return clip.w > 0 && box.right > static_cast<float>(clip.x) &&
           box.bottom > static_cast<float>(clip.y) &&
           box.left < static_cast<float>(clip.x + clip.w) &&
           box.top < static_cast<float>(clip.y + clip.h);
  }

  void flush() {
    if (vertices.empty()) return;
    const int count = static_cast<int>(vertices.size());
    // Four vertices need six indices: three quads send 12 and 18.
    SDL_RenderGeometry(renderer, texture, vertices.data(), count, indices.data(), count / 4 * 6);
    vertices.clear();
  }

  void addQuad(SDL_Texture* of, const std::array<SDL_Vertex, 4>& quad) {
    // Quads go out in the order they came, so a change of texture ends the batch. The old texture
    // must still be set while it is flushed.
    if (texture != of || vertices.size() == kMostQuads * 4) flush();
    texture = of;
    vertices.insert(vertices.end(), quad.begin(), quad.end());
  }

  void copy(const Texture& picture, SDL_Texture* native, const SDL_Rect& from, const Copy& copy,
            SDL_Color color) const {
    SDL_SetTextureColorMod(native, color.r, color.g, color.b);
    SDL_SetTextureAlphaMod(native, color.a);
    const bool covers = picture.isOpaque() && color.a == 255 && copy.angle == 0;
    SDL_SetTextureBlendMode(native, covers ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
    const int flip =
        (copy.mirrored.x ? SDL_FLIP_HORIZONTAL : 0) | (copy.mirrored.y ? SDL_FLIP_VERTICAL : 0);
    SDL_RenderCopyEx(renderer, native, &from, &copy.to, copy.angle, nullptr,
                     static_cast<SDL_RendererFlip>(flip));
  }

  void applyClip() {
    clip = clips.empty() ? frame : clips.back();
    SDL_RenderSetClipRect(renderer, clips.empty() ? nullptr : &clip);
  }

  void readInto(SDL_Texture* copy) const {
    if (SDL_RectEmpty(&clip)) return;  // reading is slow, and nothing here is seen
    void* pixels = nullptr;
    int pitch = 0;
    if (SDL_LockTexture(copy, nullptr, &pixels, &pitch) != 0) return;
    SDL_RenderReadPixels(renderer, &frame, SDL_PIXELFORMAT_ARGB8888, pixels, pitch);
    SDL_UnlockTexture(copy);
  }

  SDL_Texture* newCopy() const {
    SDL_Texture* const copy = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888,
                                                SDL_TEXTUREACCESS_STREAMING, frame.w, frame.h);
    // Copies replace what is on the screen instead of blending with it.
    if (copy) SDL_SetTextureBlendMode(copy, SDL_BLENDMODE_NONE);
    return copy;
  }

  void dropCopies() {
    for (SDL_Texture* copy : copies) SDL_DestroyTexture(copy);
    copies.clear();
    kept = 0;
  }
};

Canvas::Canvas(SDL_Renderer* renderer) : m_state(std::make_unique<State>()) {
  // Borrowed: it must outlive the canvas, whose destructor still destroys textures made with it.
  m_state->renderer = renderer;
  SDL_RendererInfo info{};
  SDL_GetRendererInfo(renderer, &info);
  m_state->software = (info.flags & SDL_RENDERER_SOFTWARE) != 0;
  m_state->vertices.reserve(kMostQuads * 4);
  Texture::setRenderer(renderer);
  s_current = this;
}

Canvas::~Canvas() {
  s_current = nullptr;
  m_state->dropCopies();
  Texture::setRenderer(nullptr);
}

SDL_Renderer* Canvas::renderer() const { return m_state->renderer; }

void Canvas::flush() {
  // Needed before anyone draws with renderer() directly, or the waiting quads would land on top.
  if (s_current) s_current->m_state->flush();
}

void Canvas::begin(Color background) {
  State& state = *m_state;
  const Size pixels = view().frameSize();
  const SDL_Rect frame{0, 0, static_cast<int>(pixels.width), static_cast<int>(pixels.height)};
  // Kept copies have the size of the frame, so a new size makes them useless.
  if (!SDL_RectEquals(&frame, &state.frame)) state.dropCopies();
  state.frame = frame;
  // Straight to pixels: y turns over, and the visible origin is the lower left corner.
  const float scale = view().scale();
  const Point origin = view().visibleOrigin();
  // With scale 2, a frame 600 high and the origin {10, 20} this is {2, 0, 0, -2, -20, 640}: the
  // origin lands on {0, 600}, the lower left corner in pixels.
  state.toPixels = {scale, 0, 0, -scale, -origin.x * scale, pixels.height + origin.y * scale};
  state.clips.clear();
  state.applyClip();
  // Plain colours have no texture to carry a blend mode, so they take the renderer's; without it
  // half transparent fills would cover what lies beneath.
  SDL_SetRenderDrawBlendMode(state.renderer, SDL_BLENDMODE_BLEND);
  SDL_SetRenderDrawColor(state.renderer, background.r, background.g, background.b, 255);
  SDL_RenderClear(state.renderer);
}

void Canvas::end() { m_state->flush(); }

void Canvas::picture(const Texture& texture, const Rect& source, const Rect& target,
                     const Look& look, Flip flip, bool grey) {
  State& state = *m_state;
  const SDL_Color color = tint(look);
  if (color.a == 0) return;

  const Transform& t = look.transform;
  const Transform& p = state.toPixels;
  // The picture becomes a corner and two edge vectors. Edges are directions, so the offsets play
  // no part, and the terms with p.b and p.c are left out because begin() sets these to 0.
  const Point corner = p.apply(t.apply(target.corner()));
  const Point right{p.a * t.a * target.width, p.d * t.b * target.width};
  const Point up{p.a * t.c * target.height, p.d * t.d * target.height};
  // Top left, top right, bottom right, bottom left: the round that quadIndices() relies on.
  const Point places[] = {corner + up, corner + up + right, corner + right, corner};

  const Size size = texture.size();
  // Source pixels become shares of the texture: 16 to 48 of 64 gives 0.25 to 0.75. Flips swap
  // these and leave the corners in place, so the quad keeps its order.
  float left = source.x / size.width, end = source.right() / size.width;
  float top = source.y / size.height, bottom = source.top() / size.height;
  if (flip.x) std::swap(left, end);
  if (flip.y) std::swap(top, bottom);
  std::array<SDL_Vertex, 4> quad{{{{places[0].x, places[0].y}, color, {left, top}},
                                  {{places[1].x, places[1].y}, color, {end, top}},
                                  {{places[2].x, places[2].y}, color, {end, bottom}},
                                  {{places[3].x, places[3].y}, color, {left, bottom}}}};
  const Box box = around(quad);
  if (!state.isSeen(box)) return;
  SDL_Texture* const native = texture.native(grey);
  if (!native) return;

  if (state.software) {
    const SDL_Rect from = texelsOf(source);
    const bool isUpright = right.y == 0 && up.x == 0;
    const auto copy = isUpright ? uprightCopy(from, onPixels(box), right, up, flip)
                                : turnedCopy(corner, right, up, flip);
    if (copy) {
      // The copy is drawn at once, so whatever was batched before it must go out first to stay
      // beneath.
      state.flush();
      return state.copy(texture, native, from, *copy, color);
    }
    // Beside copied ones its edges must lie on whole pixels, too.
    if (isUpright) {
      for (SDL_Vertex& vertex : quad)
        vertex.position = {std::round(vertex.position.x), std::round(vertex.position.y)};
    }
  }
  state.addQuad(native, quad);
}

void Canvas::fill(const Rect& target, const Look& look) {
  const Point corners[] = {{target.x, target.top()},
                           {target.right(), target.top()},
                           {target.right(), target.y},
                           target.corner()};
  fill(corners, look);
}

void Canvas::fill(std::span<const Point> polygon, const Look& look) {
  State& state = *m_state;
  const SDL_Color color = tint(look);
  if (polygon.size() < 3 || color.a == 0) return;
  const Transform toPixels = look.transform.then(state.toPixels);
  const auto vertex = [&](size_t index) {
    const Point place = toPixels.apply(polygon[index]);
    return SDL_Vertex{{place.x, place.y}, color, {}};
  };
  // Two triangles of the fan at a time; the last one may stand alone.
  for (size_t i = 1; i + 1 < polygon.size(); i += 2) {
    // Corners fan out from the first, which fills convex polygons. Five corners give 0, 1, 2, 3
    // and then 0, 3, 4, 4, where the repeated corner makes an empty triangle.
    const std::array quad{vertex(0), vertex(i), vertex(i + 1),
                          vertex(std::min(i + 2, polygon.size() - 1))};
    if (state.isSeen(around(quad))) state.addQuad(nullptr, quad);
  }
}

void Canvas::triangles(const Texture& texture, std::span<const Point> points,
                       std::span<const Point> pixels, const Look& look, bool grey) {
  State& state = *m_state;
  const SDL_Color color = tint(look);
  SDL_Texture* const native = color.a > 0 ? texture.native(grey) : nullptr;
  if (!native) return;
  const Transform toPixels = look.transform.then(state.toPixels);
  const Size size = texture.size();
  const auto vertex = [&](size_t index) {
    const Point place = toPixels.apply(points[index]);
    return SDL_Vertex{
        {place.x, place.y}, color, {pixels[index].x / size.width, pixels[index].y / size.height}};
  };
  for (size_t i = 0; i + 2 < std::min(points.size(), pixels.size()); i += 3) {
    const SDL_Vertex last = vertex(i + 2);
    // The last corner twice makes the second triangle empty, so that a single one fits the batch
    // of quads.
    state.addQuad(native, {vertex(i), vertex(i + 1), last, last});
  }
}

bool Canvas::sees(const Rect& target, const Transform& transform) const {
  // Judged against the innermost clip, so the answer changes with pushClip(). Turned parts are
  // judged by the box around them.
  const Rect pixels = m_state->toPixels.apply(transform.apply(target));
  return m_state->isSeen({pixels.x, pixels.y, pixels.right(), pixels.top()});
}

Point Canvas::onWholePixel(Point place, const Transform& transform) const {
  const Transform toPixels = transform.then(m_state->toPixels);
  if (toPixels.b != 0 || toPixels.c != 0 || toPixels.a == 0 || toPixels.d == 0) return place;
  const Point pixel = toPixels.apply(place);
  // The shift is worked out in pixels and taken back to the place's own units: at scale 2, 5.3
  // lies on pixel 10.6, moves by 0.4 to 11 and so becomes 5.5.
  return place + Point{(std::round(pixel.x) - pixel.x) / toPixels.a,
                       (std::round(pixel.y) - pixel.y) / toPixels.d};
}

void Canvas::pushClip(const Rect& world) {
  State& state = *m_state;
  // The waiting quads belong to the clip before.
  state.flush();
  const Rect pixels = state.toPixels.apply(world);
  const SDL_Rect asked = onPixels({pixels.x, pixels.y, pixels.right(), pixels.top()});
  SDL_Rect clip;
  // An inner clip cannot reach beyond the outer one. Without overlap it is empty, and nothing
  // counts as seen until it is popped.
  if (!SDL_IntersectRect(&asked, &state.clip, &clip)) clip = {};
  state.clips.push_back(clip);
  state.applyClip();
}

void Canvas::popClip() {
  State& state = *m_state;
  if (state.clips.empty()) return;
  state.flush();
  state.clips.pop_back();
  state.applyClip();
}

void Canvas::keep() {
  State& state = *m_state;
  state.flush();
  if (state.kept == state.copies.size()) state.copies.push_back(state.newCopy());
  state.readInto(state.copies[state.kept++]);
}

void Canvas::exchange() {
  State& state = *m_state;
  if (state.kept == 0) return;
  // The screen goes on top of the stack, the older copy is drawn, and the swap leaves the former
  // screen in the older one's slot; forget() then frees the extra slot. The number of kept copies
  // ends as it was.
  keep();
  SDL_RenderCopy(state.renderer, state.copies[state.kept - 2], nullptr, nullptr);
  std::swap(state.copies[state.kept - 1], state.copies[state.kept - 2]);
  forget();
}

void Canvas::restore(std::span<const Point> polygon, const Transform& transform) {
  State& state = *m_state;
  if (state.kept == 0 || polygon.size() < 3) return;
  const Transform toPixels = transform.then(state.toPixels);
  const auto width = static_cast<float>(state.frame.w);
  const auto height = static_cast<float>(state.frame.h);
  // The copy ends with the frame, and SDL draws nothing that reaches beyond its texture.
  const auto vertex = [&](size_t index) {
    const Point place = toPixels.apply(polygon[index]);
    const float x = std::clamp(place.x, 0.f, width), y = std::clamp(place.y, 0.f, height);
    // Texture and screen place agree, so a pixel returns to where it was read: x = 200 in a frame
    // 800 wide takes 0.25.
    return SDL_Vertex{{x, y}, {255, 255, 255, 255}, {x / width, y / height}};
  };
  SDL_Texture* const copy = state.copies[state.kept - 1];
  if (!copy) return;
  for (size_t i = 1; i + 1 < polygon.size(); ++i) {
    const SDL_Vertex last = vertex(i + 1);
    const std::array quad{vertex(0), vertex(i), last, last};
    if (state.isSeen(around(quad))) state.addQuad(copy, quad);
  }
}

void Canvas::forget() {
  if (m_state->kept == 0) return;
  // The batch may still draw from this copy, which the next keep() overwrites.
  m_state->flush();
  --m_state->kept;
}

}  // namespace eng
