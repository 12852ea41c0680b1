#include "content/tool/draw/Brush.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <vector>

namespace content {

namespace {

using Pattern = std::unique_ptr<cairo_pattern_t, decltype(&cairo_pattern_destroy)>;

void setSource(cairo_t* cairo, Colour colour) {
  cairo_set_source_rgba(cairo, colour.r, colour.g, colour.b, colour.a);
}

// How many pixels of the picture one unit of the drawing has.
double scaleOf(cairo_t* cairo) {
  cairo_matrix_t matrix;
  cairo_get_matrix(cairo, &matrix);
  return std::sqrt(std::abs(matrix.xx * matrix.yy - matrix.xy * matrix.yx));
}

}  // namespace

Surface makeSurface(double width, double height) {
  return {cairo_image_surface_create(CAIRO_FORMAT_ARGB32, static_cast<int>(std::lround(width)),
                                     static_cast<int>(std::lround(height))),
          cairo_surface_destroy};
}

Surface cut(const Surface& from, int x, int y, int width, int height) {
  const Surface piece = makeSurface(width, height);
  cairo_t* cairo = cairo_create(piece.get());
  cairo_set_source_surface(cairo, from.get(), -x, -y);
  cairo_paint(cairo);
  cairo_destroy(cairo);
  return piece;
}

Brush::Brush(const Surface& surface, bool wraps)
    : m_cairo(cairo_create(surface.get()), cairo_destroy),
      m_wrap(wraps ? cairo_image_surface_get_width(surface.get()) : 0) {
  cairo_set_line_join(cairo(), CAIRO_LINE_JOIN_ROUND);
  cairo_set_line_cap(cairo(), CAIRO_LINE_CAP_ROUND);
}

// The path in pixels of the picture. All painting happens there, so that the light comes from above
// however the shape was turned.
Brush::Path Brush::takePath() {
  cairo_identity_matrix(cairo());
  if (m_wrap > 0) {
    const Path once(cairo_copy_path(cairo()), cairo_path_destroy);
    for (const double offset : {-m_wrap, m_wrap}) {
      cairo_translate(cairo(), offset, 0);
      cairo_append_path(cairo(), once.get());
      cairo_identity_matrix(cairo());
    }
  }
  return {cairo_copy_path(cairo()), cairo_path_destroy};
}

void Brush::setPath(const Path& path) {
  cairo_new_path(cairo());
  cairo_append_path(cairo(), path.get());
}

void Brush::strokePath(const Path& path, double width, Colour colour) {
  setPath(path);
  cairo_set_line_width(cairo(), width);
  setSource(cairo(), colour);
  cairo_stroke(cairo());
}

void Brush::fill(const Style& style, const std::function<void()>& inside) {
  const Saved saved(cairo());
  const double scale = scaleOf(cairo());
  cairo_matrix_t drawing;
  cairo_get_matrix(cairo(), &drawing);
  const Path path = takePath();
  const bool hasEdge = style.edge && style.thick > 0;

  if (hasEdge && style.edgeBehind) strokePath(path, style.thick * scale * 2, *style.edge);
  if (style.filled) fillPath(path, style, scale);
  {
    const Saved clipped(cairo());
    setPath(path);
    cairo_clip(cairo());
    cairo_set_matrix(cairo(), &drawing);
    inside();
  }
  if (hasEdge && !style.edgeBehind) strokePath(path, style.thick * scale, *style.edge);
}

void Brush::fillPath(const Path& path, const Style& style, double scale) {
  setPath(path);
  double left = 0, top = 0, right = 0, bottom = 0;
  cairo_path_extents(cairo(), &left, &top, &right, &bottom);
  const Pattern pattern(cairo_pattern_create_linear(0, top, 0, bottom), cairo_pattern_destroy);
  const auto& [from, to] = std::pair(style.top, style.bottom);
  cairo_pattern_add_color_stop_rgba(pattern.get(), 0, from.r, from.g, from.b, from.a);
  cairo_pattern_add_color_stop_rgba(pattern.get(), 1, to.r, to.g, to.b, to.a);
  cairo_set_source(cairo(), pattern.get());
  cairo_fill(cairo());
  if (style.shade <= 0) return;

  const double covered = style.edge && !style.edgeBehind ? style.thick * scale / 2 : 0;
  const double smaller = std::min(right - left, bottom - top);
  paintRims(path, covered + std::min(style.shade * scale * 3.5, smaller * 0.14));
}

// A light rim at the top and a dark one at the bottom: what the shape leaves uncovered of itself
// when it is moved down and up a little.
void Brush::paintRims(const Path& path, double rim) {
  const Saved saved(cairo());
  setPath(path);
  cairo_clip(cairo());
  cairo_set_fill_rule(cairo(), CAIRO_FILL_RULE_EVEN_ODD);
  const std::pair<double, Colour> sides[] = {{rim, lighter({1, 1, 1, 0.42}, 30)},
                                             {-rim, darker({0, 0, 0, 0.2}, 100)}};
  for (const auto& [shift, tint] : sides) {
    cairo_new_path(cairo());
    cairo_rectangle(cairo(), -1e4, -1e4, 3e4, 3e4);
    cairo_translate(cairo(), 0, shift);
    cairo_append_path(cairo(), path.get());
    cairo_identity_matrix(cairo());
    setSource(cairo(), tint);
    cairo_fill(cairo());
  }
}

void Brush::stroke(const Style& style, double wide) {
  const Saved saved(cairo());
  const double scale = scaleOf(cairo());
  const double width = wide * scale;
  const Path path = takePath();
  if (style.edge && style.thick > 0) {
    strokePath(path, width + 2 * style.thick * scale, *style.edge);
  }
  if (!style.filled) return;
  strokePath(path, width, style.bottom);
  if (style.shade <= 0) return;
  cairo_translate(cairo(), 0, -width * 0.14);
  strokePath(path, width * 0.62, style.top);
}

void Brush::glow(double x, double y, double radius, Colour colour) {
  const Pattern pattern(cairo_pattern_create_radial(x, y, 0, x, y, radius), cairo_pattern_destroy);
  for (const auto& [stop, alpha] : {std::pair{0.0, 1.0}, {0.35, 0.6}, {0.7, 0.16}, {1.0, 0.0}}) {
    cairo_pattern_add_color_stop_rgba(pattern.get(), stop, colour.r, colour.g, colour.b,
                                      colour.a * alpha);
  }
  const std::vector<double> offsets =
      m_wrap > 0 ? std::vector<double>{-m_wrap, 0, m_wrap} : std::vector<double>{0};
  for (const double offset : offsets) {
    const Saved saved(cairo());
    double right = offset, down = 0;  // pixels of the picture, whatever the part's scale
    cairo_device_to_user_distance(cairo(), &right, &down);
    cairo_translate(cairo(), right, down);
    cairo_set_source(cairo(), pattern.get());
    cairo_new_path(cairo());
    cairo_arc(cairo(), x, y, radius, 0, 2 * std::numbers::pi);
    cairo_fill(cairo());
  }
}

void Brush::group(const Surround& surround, const std::function<void()>& draw) {
  if (surround.outline <= 0 && surround.shadow <= 0 && surround.alpha >= 1) return draw();

  cairo_push_group(cairo());
  draw();
  const Pattern drawn(cairo_pop_group(cairo()), cairo_pattern_destroy);
  const auto stampAt = [&](double x, double y) {
    const Saved saved(cairo());
    cairo_translate(cairo(), x, y);
    cairo_mask(cairo(), drawn.get());
  };
  const Colour ink = surround.ink;
  if (surround.shadow > 0) {
    setSource(cairo(), {ink.r, ink.g, ink.b, 0.3});
    stampAt(0, surround.shadow + surround.outline);
  }
  if (surround.outline > 0) {
    setSource(cairo(), ink);
    constexpr int kSteps = 24;
    for (int i = 0; i < kSteps; ++i) {
      const double angle = 2 * std::numbers::pi * i / kSteps;
      stampAt(std::cos(angle) * surround.outline, std::sin(angle) * surround.outline);
    }
  }
  cairo_set_source(cairo(), drawn.get());
  cairo_paint_with_alpha(cairo(), surround.alpha);
}

}  // namespace content
