#include "content/tool/draw/Painter.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <optional>

#include "content/tool/text/Names.h"

namespace content {

namespace {

using Options = std::vector<std::string_view>;

struct Statement {
  std::string_view name;
  size_t words;  // that it needs
  std::string_view usage;
  Options options;
  void (Painter::*draw)(const Line&, Scope&);
};

// Every shape also knows these.
const Options kShapeOptions = {"fill", "edge", "thick", "shade", "turn"};

const Statement kStatements[] = {
    {"box", 4, "box X Y W H", {"round"}, &Painter::box},
    {"oval", 4, "oval X Y RX RY", {}, &Painter::oval},
    {"circle", 3, "circle X Y R", {}, &Painter::circle},
    {"star", 3, "star X Y R", {"points", "inner"}, &Painter::star},
    {"shape", 3, "shape X,Y X,Y X,Y ...", {"round"}, &Painter::shape},
    {"blob", 3, "blob X,Y X,Y X,Y ...", {}, &Painter::blob},
    {"line", 2, "line X,Y X,Y ...", {"wide"}, &Painter::stroke},
    {"curve", 2, "curve X,Y X,Y ...", {"wide"}, &Painter::curve},
    {"arc", 5, "arc X Y R FROM TO", {"wide"}, &Painter::arc},
    {"text", 4, "text WORDS X Y SIZE", {"font", "fit", "align"}, &Painter::text},
    {"glow", 4, "glow X Y R COLOUR", {}, &Painter::glow},
    {"group", 0, "group", {"at", "size", "alpha", "outline", "shadow", "flip"}, &Painter::group},
    {"repeat", 1, "repeat TIMES", {"as"}, &Painter::repeat},
    {"when", 1, "when NUMBER", {}, &Painter::when},
    {"icon", 1, "icon NAME", {"at"}, &Painter::icon},
};

const Statement* findStatement(std::string_view name) {
  const auto* found = std::find_if(std::begin(kStatements), std::end(kStatements),
                                   [name](const Statement& row) { return row.name == name; });
  return found == std::end(kStatements) ? nullptr : found;
}

void check(const Line& line, const Statement& row) {
  if (line.words.size() < row.words) fail(line, "\"" + std::string(row.usage) + "\"");
  for (const Word& word : line.options) {
    const auto known = [&word](const Options& options) {
      return std::find(options.begin(), options.end(), word.key) != options.end();
    };
    if (!known(row.options) && !known(kShapeOptions)) {
      fail(line, "an option of \"" + std::string(row.name) + "\", not \"" + word.key + "\"");
    }
  }
}

// Restores the state of the picture at the end of a block.
class Saved {
public:
  explicit Saved(cairo_t* cairo) : m_cairo(cairo) { cairo_save(cairo); }
  ~Saved() { cairo_restore(m_cairo); }
  Saved(const Saved&) = delete;
  Saved& operator=(const Saved&) = delete;

private:
  cairo_t* m_cairo;
};

using Pattern = std::unique_ptr<cairo_pattern_t, decltype(&cairo_pattern_destroy)>;
using Path = std::unique_ptr<cairo_path_t, decltype(&cairo_path_destroy)>;

void setSource(cairo_t* cairo, Colour colour) {
  cairo_set_source_rgba(cairo, colour.r, colour.g, colour.b, colour.a);
}

void setGradient(cairo_t* cairo, double top, double bottom, Colour from, Colour to) {
  const Pattern pattern(cairo_pattern_create_linear(0, top, 0, bottom), cairo_pattern_destroy);
  cairo_pattern_add_color_stop_rgba(pattern.get(), 0, from.r, from.g, from.b, from.a);
  cairo_pattern_add_color_stop_rgba(pattern.get(), 1, to.r, to.g, to.b, to.a);
  cairo_set_source(cairo, pattern.get());
}

// How many pixels of the picture one unit of the drawing has.
double scaleOf(cairo_t* cairo) {
  cairo_matrix_t matrix;
  cairo_get_matrix(cairo, &matrix);
  return std::sqrt(std::abs(matrix.xx * matrix.yy - matrix.xy * matrix.yx));
}

}  // namespace

struct Painter::Style {
  Colour top, bottom;
  bool filled = true;
  std::optional<Colour> edge;
  double thick = 0;
  double shade = 0;
  bool edgeBehind = false;
};

Surface makeSurface(double width, double height) {
  return {cairo_image_surface_create(CAIRO_FORMAT_ARGB32, static_cast<int>(std::lround(width)),
                                     static_cast<int>(std::lround(height))),
          cairo_surface_destroy};
}

Painter::Painter(const Book& book, const Surface& surface, bool wraps)
    : m_book(book),
      m_surface(surface),
      m_cairo(cairo_create(surface.get()), cairo_destroy),
      m_wrap(wraps ? cairo_image_surface_get_width(surface.get()) : 0) {
  cairo_set_line_join(m_cairo.get(), CAIRO_LINE_JOIN_ROUND);
  cairo_set_line_cap(m_cairo.get(), CAIRO_LINE_CAP_ROUND);
}

void Painter::draw(const std::vector<Line>& block, Scope scope) {
  for (const Line& line : block) statement(line, scope);
}

void Painter::statement(const Line& line, Scope& scope) {
  if (line.verb == "let") return let(line, scope);
  if (const Statement* row = findStatement(line.verb)) {
    check(line, *row);
    const Saved saved(m_cairo.get());
    (this->*row->draw)(line, scope);
    return;
  }
  const Part* part = m_book.part(scope.word(line, line.verb));
  if (part == nullptr) fail(line, "a statement or a part, not \"" + line.verb + "\"");
  usePart(*part, line, scope);
}

// --- What a statement's words and options say

double Painter::arg(const Line& line, const Scope& scope, size_t index) const {
  return scope.number(line, line.words[index].text);
}

double Painter::option(const Line& line, const Scope& scope, std::string_view key,
                       double otherwise) const {
  const Word* word = line.option(key);
  return word == nullptr ? otherwise : scope.number(line, word->text);
}

Colour Painter::colour(const Line& line, const Scope& scope, const std::string& text) const {
  return m_book.palette().find(line, scope.word(line, text));
}

std::vector<Painter::Point> Painter::points(const Line& line, const Scope& scope) const {
  std::vector<Point> points;
  for (const Word& word : line.words) {
    const auto row = scope.numbers(line, word.text);
    if (row.size() != 2) fail(line, "a point X,Y, not \"" + word.text + "\"");
    points.push_back({row[0], row[1]});
  }
  return points;
}

Painter::Style Painter::style(const Line& line, const Scope& scope) const {
  Style style;
  const double scale = scaleOf(m_cairo.get());
  style.thick = option(line, scope, "thick", scope.number(line, "thick")) * scale;
  style.shade = option(line, scope, "shade", scope.number(line, "shade")) * scale;

  const Word* edge = line.option("edge");
  const std::string edgeName = scope.word(line, edge != nullptr ? edge->text : "edge");
  if (edgeName != "none") style.edge = m_book.palette().find(line, edgeName);

  const Word* fill = line.option("fill");
  const std::string text = fill == nullptr ? "white" : scope.word(line, fill->text);
  if (text == "none") {
    style.filled = false;
    return style;
  }
  if (const auto slash = text.find('/'); slash != std::string::npos) {
    style.top = colour(line, scope, text.substr(0, slash));
    style.bottom = colour(line, scope, text.substr(slash + 1));
    return style;
  }
  const Colour plain = colour(line, scope, text);
  style.top = style.shade > 0 ? lighter(plain, 12) : plain;
  style.bottom = style.shade > 0 ? darker(plain, 11) : plain;
  return style;
}

// --- Shapes

// Runs what builds the path, turned around the shape's centre when the line asks for it.
void Painter::turned(const Line& line, const Scope& scope, Point centre,
                     const std::function<void()>& path) {
  cairo_t* cairo = m_cairo.get();
  if (const double angle = option(line, scope, "turn", 0); angle != 0) {
    cairo_translate(cairo, centre.x, centre.y);
    cairo_rotate(cairo, angle * std::numbers::pi / 180);
    cairo_translate(cairo, -centre.x, -centre.y);
  }
  cairo_new_path(cairo);
  path();
}

void Painter::box(const Line& line, Scope& scope) {
  const double x = arg(line, scope, 0), y = arg(line, scope, 1);
  const double w = arg(line, scope, 2), h = arg(line, scope, 3);
  const double round = std::min({option(line, scope, "round", 0), w / 2, h / 2});
  turned(line, scope, {x + w / 2, y + h / 2}, [&] {
    cairo_t* cairo = m_cairo.get();
    if (round <= 0) return cairo_rectangle(cairo, x, y, w, h);
    constexpr double quarter = std::numbers::pi / 2;
    cairo_arc(cairo, x + w - round, y + round, round, -quarter, 0);
    cairo_arc(cairo, x + w - round, y + h - round, round, 0, quarter);
    cairo_arc(cairo, x + round, y + h - round, round, quarter, 2 * quarter);
    cairo_arc(cairo, x + round, y + round, round, 2 * quarter, 3 * quarter);
    cairo_close_path(cairo);
  });
  finish(line, scope);
}

void Painter::oval(const Line& line, Scope& scope) {
  const double x = arg(line, scope, 0), y = arg(line, scope, 1);
  const double rx = arg(line, scope, 2), ry = arg(line, scope, 3);
  if (rx <= 0 || ry <= 0) return;
  turned(line, scope, {x, y}, [&] {
    const Saved saved(m_cairo.get());
    cairo_translate(m_cairo.get(), x, y);
    cairo_scale(m_cairo.get(), rx, ry);
    cairo_arc(m_cairo.get(), 0, 0, 1, 0, 2 * std::numbers::pi);
    cairo_close_path(m_cairo.get());
  });
  finish(line, scope);
}

void Painter::circle(const Line& line, Scope& scope) {
  const double x = arg(line, scope, 0), y = arg(line, scope, 1), r = arg(line, scope, 2);
  turned(line, scope, {x, y}, [&] {
    cairo_arc(m_cairo.get(), x, y, std::max(r, 0.0), 0, 2 * std::numbers::pi);
    cairo_close_path(m_cairo.get());
  });
  finish(line, scope);
}

void Painter::star(const Line& line, Scope& scope) {
  const double x = arg(line, scope, 0), y = arg(line, scope, 1), r = arg(line, scope, 2);
  const int corners = std::clamp(static_cast<int>(option(line, scope, "points", 5)), 3, 64) * 2;
  const double inner = option(line, scope, "inner", 0.55);
  turned(line, scope, {x, y}, [&] {
    for (int i = 0; i < corners; ++i) {
      const double angle = 2 * std::numbers::pi * i / corners;
      const double reach = i % 2 == 0 ? r : r * inner;
      cairo_line_to(m_cairo.get(), x + std::sin(angle) * reach, y - std::cos(angle) * reach);
    }
    cairo_close_path(m_cairo.get());
  });
  finish(line, scope);
}

void Painter::shape(const Line& line, Scope& scope) {
  const auto corners = points(line, scope);
  const double round = option(line, scope, "round", 0);
  turned(line, scope, corners[0], [&] {
    const size_t count = corners.size();
    for (size_t i = 0; i < count; ++i) {
      const Point& corner = corners[i];
      // Leaves each corner's neighbourhood out and bends around it instead.
      const auto towards = [&](const Point& other) {
        const double length = std::hypot(other.x - corner.x, other.y - corner.y);
        const double part = length > 0 ? std::min(round / length, 0.5) : 0;
        return Point{corner.x + (other.x - corner.x) * part,
                     corner.y + (other.y - corner.y) * part};
      };
      const Point in = towards(corners[(i + count - 1) % count]);
      const Point out = towards(corners[(i + 1) % count]);
      cairo_line_to(m_cairo.get(), in.x, in.y);
      cairo_curve_to(m_cairo.get(), (in.x + 2 * corner.x) / 3, (in.y + 2 * corner.y) / 3,
                     (out.x + 2 * corner.x) / 3, (out.y + 2 * corner.y) / 3, out.x, out.y);
    }
    cairo_close_path(m_cairo.get());
  });
  finish(line, scope);
}

// A soft curve through all points: each tangent runs along the line between the neighbours.
void Painter::smooth(const std::vector<Point>& points, bool closed) {
  const auto count = static_cast<int>(points.size());
  const auto at = [&](int i) {
    return closed ? points[(i + count) % count] : points[std::clamp(i, 0, count - 1)];
  };
  cairo_move_to(m_cairo.get(), points[0].x, points[0].y);
  for (int i = 0; i < (closed ? count : count - 1); ++i) {
    const Point before = at(i - 1), from = at(i), to = at(i + 1), after = at(i + 2);
    cairo_curve_to(m_cairo.get(), from.x + (to.x - before.x) / 6, from.y + (to.y - before.y) / 6,
                   to.x - (after.x - from.x) / 6, to.y - (after.y - from.y) / 6, to.x, to.y);
  }
  if (closed) cairo_close_path(m_cairo.get());
}

void Painter::blob(const Line& line, Scope& scope) {
  const auto through = points(line, scope);
  turned(line, scope, through[0], [&] { smooth(through, true); });
  finish(line, scope);
}

void Painter::stroke(const Line& line, Scope& scope) {
  const auto corners = points(line, scope);
  turned(line, scope, corners[0], [&] {
    for (const Point& corner : corners) cairo_line_to(m_cairo.get(), corner.x, corner.y);
  });
  finishStroke(line, scope);
}

void Painter::curve(const Line& line, Scope& scope) {
  const auto through = points(line, scope);
  turned(line, scope, through[0], [&] { smooth(through, false); });
  finishStroke(line, scope);
}

void Painter::arc(const Line& line, Scope& scope) {
  const double x = arg(line, scope, 0), y = arg(line, scope, 1), r = arg(line, scope, 2);
  const auto angle = [](double degrees) { return (degrees - 90) * std::numbers::pi / 180; };
  turned(line, scope, {x, y}, [&] {
    cairo_arc(m_cairo.get(), x, y, std::max(r, 0.0), angle(arg(line, scope, 3)),
              angle(arg(line, scope, 4)));
  });
  finishStroke(line, scope);
}

void Painter::text(const Line& line, Scope& scope) {
  cairo_t* cairo = m_cairo.get();
  const std::string words = scope.shown(line, line.words[0]);
  const double x = arg(line, scope, 1), y = arg(line, scope, 2);
  double size = arg(line, scope, 3);
  const Word* font = line.option("font");
  const Word* align = line.option("align");

  cairo_set_font_face(cairo, m_book.font(line, font == nullptr ? "vondufont" : font->text));
  cairo_set_font_size(cairo, size);
  cairo_text_extents_t extents;
  cairo_text_extents(cairo, words.c_str(), &extents);
  if (const double fit = option(line, scope, "fit", 0); fit > 0 && extents.width > fit) {
    size *= fit / extents.width;
    cairo_set_font_size(cairo, size);
    cairo_text_extents(cairo, words.c_str(), &extents);
  }
  cairo_font_extents_t height;
  cairo_font_extents(cairo, &height);

  double left = x - extents.width / 2;
  if (align != nullptr && align->text == "left") left = x;
  if (align != nullptr && align->text == "right") left = x - extents.width;
  turned(line, scope, {x, y}, [&] {
    // Centred on the capitals, which are some 0.7 of the size high in every font here.
    cairo_move_to(cairo, left - extents.x_bearing, y + size * 0.36);
    cairo_text_path(cairo, words.c_str());
  });
  finish(line, scope);
}

void Painter::glow(const Line& line, Scope& scope) {
  cairo_t* cairo = m_cairo.get();
  const double x = arg(line, scope, 0), y = arg(line, scope, 1), r = arg(line, scope, 2);
  const Colour tint = colour(line, scope, line.words[3].text);
  const Pattern pattern(cairo_pattern_create_radial(x, y, 0, x, y, r), cairo_pattern_destroy);
  for (const auto& [stop, alpha] : {std::pair{0.0, 1.0}, {0.35, 0.6}, {0.7, 0.16}, {1.0, 0.0}}) {
    cairo_pattern_add_color_stop_rgba(pattern.get(), stop, tint.r, tint.g, tint.b, tint.a * alpha);
  }
  const std::vector<double> offsets =
      m_wrap > 0 ? std::vector<double>{-m_wrap, 0, m_wrap} : std::vector<double>{0};
  for (const double offset : offsets) {
    const Saved saved(cairo);
    cairo_translate(cairo, offset, 0);
    cairo_set_source(cairo, pattern.get());
    cairo_arc(cairo, x, y, r, 0, 2 * std::numbers::pi);
    cairo_fill(cairo);
  }
}

// --- Painting a path. All of it happens in pixels of the picture, so that the light comes from
// above however the shape was turned.

void Painter::finish(const Line& line, const Scope& scope) {
  cairo_t* cairo = m_cairo.get();
  Style style = this->style(line, scope);
  style.edgeBehind = line.verb == "text";

  const Saved saved(cairo);
  cairo_matrix_t drawing;
  cairo_get_matrix(cairo, &drawing);
  cairo_identity_matrix(cairo);
  if (m_wrap > 0) {
    const Path once(cairo_copy_path(cairo), cairo_path_destroy);
    for (const double offset : {-m_wrap, 2 * m_wrap}) {
      cairo_translate(cairo, offset, 0);
      cairo_append_path(cairo, once.get());
    }
    cairo_identity_matrix(cairo);
  }
  const Path path(cairo_copy_path(cairo), cairo_path_destroy);

  const auto strokeEdge = [&] {
    if (!style.edge || style.thick <= 0) return;
    cairo_new_path(cairo);
    cairo_append_path(cairo, path.get());
    cairo_set_line_width(cairo, style.edgeBehind ? style.thick * 2 : style.thick);
    setSource(cairo, *style.edge);
    cairo_stroke(cairo);
  };

  if (style.edgeBehind) strokeEdge();
  if (style.filled) paintShape(style, path.get());
  if (!line.block.empty()) {
    const Saved inside(cairo);
    cairo_new_path(cairo);
    cairo_append_path(cairo, path.get());
    cairo_clip(cairo);
    cairo_set_matrix(cairo, &drawing);
    draw(line.block, scope);
  }
  if (!style.edgeBehind) strokeEdge();
}

void Painter::paintShape(const Style& style, const cairo_path_t* path) {
  cairo_t* cairo = m_cairo.get();
  cairo_new_path(cairo);
  cairo_append_path(cairo, path);
  double left = 0, top = 0, right = 0, bottom = 0;
  cairo_path_extents(cairo, &left, &top, &right, &bottom);
  setGradient(cairo, top, bottom, style.top, style.bottom);
  cairo_fill(cairo);
  if (style.shade > 0) shadeInside(style, path, bottom - top, right - left);
}

// A light rim at the top and a dark one at the bottom: what the shape leaves uncovered of itself
// when it is moved down and up a little.
void Painter::shadeInside(const Style& style, const cairo_path_t* path, double height,
                          double width) {
  cairo_t* cairo = m_cairo.get();
  const double covered = style.edge && !style.edgeBehind ? style.thick / 2 : 0;
  const double rim = covered + std::min(style.shade * 3.5, std::min(width, height) * 0.14);
  const Saved saved(cairo);
  cairo_new_path(cairo);
  cairo_append_path(cairo, path);
  cairo_clip(cairo);
  const std::pair<double, Colour> sides[] = {{rim, lighter({1, 1, 1, 0.42}, 30)},
                                             {-rim, darker({0, 0, 0, 0.2}, 100)}};
  for (const auto& [shift, tint] : sides) {
    cairo_new_path(cairo);
    cairo_rectangle(cairo, -1e4, -1e4, 3e4, 3e4);
    {
      const Saved moved(cairo);
      cairo_translate(cairo, 0, shift);
      cairo_append_path(cairo, path);
    }
    cairo_set_fill_rule(cairo, CAIRO_FILL_RULE_EVEN_ODD);
    setSource(cairo, tint);
    cairo_fill(cairo);
  }
}

void Painter::finishStroke(const Line& line, const Scope& scope) {
  cairo_t* cairo = m_cairo.get();
  const Style style = this->style(line, scope);
  const double wide = option(line, scope, "wide", 6) * scaleOf(cairo);
  const Saved saved(cairo);
  cairo_identity_matrix(cairo);
  const auto stroke = [&](double width, Colour tint) {
    cairo_set_line_width(cairo, width);
    setSource(cairo, tint);
    cairo_stroke_preserve(cairo);
  };
  if (style.edge && style.thick > 0) stroke(wide + 2 * style.thick, *style.edge);
  if (!style.filled) return;
  stroke(wide, style.bottom);
  if (style.shade <= 0) return;
  const Path path(cairo_copy_path(cairo), cairo_path_destroy);
  cairo_new_path(cairo);
  cairo_translate(cairo, 0, -wide * 0.14);
  cairo_append_path(cairo, path.get());
  stroke(wide * 0.62, style.top);
}

// --- Blocks

void Painter::let(const Line& line, Scope& scope) {
  if (line.options.empty()) fail(line, "let NAME=VALUE");
  for (const Word& word : line.options) scope.bind(line, word.key, word, Scope(scope));
}

void Painter::repeat(const Line& line, Scope& scope) {
  const double times = arg(line, scope, 0);
  if (times > 10000) fail(line, "at most 10000 repetitions");
  const Word* counter = line.option("as");
  for (int i = 0; i < times; ++i) {
    scope.setNumber(counter == nullptr ? "i" : counter->text, i);
    draw(line.block, scope);
  }
}

// Draws its block when the number is above 0.
void Painter::when(const Line& line, Scope& scope) {
  if (arg(line, scope, 0) > 0) draw(line.block, scope);
}

void Painter::group(const Line& line, Scope& scope) {
  cairo_t* cairo = m_cairo.get();
  if (const Word* at = line.option("at")) {
    const auto point = scope.numbers(line, at->text);
    if (point.size() != 2) fail(line, "at=X,Y");
    cairo_translate(cairo, point[0], point[1]);
  }
  cairo_rotate(cairo, option(line, scope, "turn", 0) * std::numbers::pi / 180);
  const double size = option(line, scope, "size", 1);
  if (size <= 0) return;
  cairo_scale(cairo, option(line, scope, "flip", 0) != 0 ? -size : size, size);

  const double outline = option(line, scope, "outline", 0);
  const double shadow = option(line, scope, "shadow", 0);
  const double alpha = option(line, scope, "alpha", 100) / 100;
  if (outline <= 0 && shadow <= 0 && alpha >= 1) return draw(line.block, scope);

  cairo_push_group(cairo);
  draw(line.block, scope);
  const Pattern drawn(cairo_pop_group(cairo), cairo_pattern_destroy);
  const Word* edge = line.option("edge");
  const Colour ink = colour(line, scope, edge == nullptr ? "ink" : edge->text);
  const auto maskAt = [&](double x, double y) {
    const Saved saved(cairo);
    cairo_translate(cairo, x, y);
    cairo_mask(cairo, drawn.get());
  };
  if (shadow > 0) {
    setSource(cairo, {ink.r, ink.g, ink.b, 0.3});
    maskAt(0, shadow + outline);
  }
  if (outline > 0) {
    setSource(cairo, ink);
    constexpr int kSteps = 24;
    for (int i = 0; i < kSteps; ++i) {
      const double angle = 2 * std::numbers::pi * i / kSteps;
      maskAt(std::cos(angle) * outline, std::sin(angle) * outline);
    }
  }
  cairo_set_source(cairo, drawn.get());
  cairo_paint_with_alpha(cairo, alpha);
}

// --- Parts

void Painter::usePart(const Part& part, const Line& line, const Scope& scope) {
  cairo_t* cairo = m_cairo.get();
  const std::string& name = part.line.words[0].text;
  Scope inner = scope.fresh();
  size_t needed = 0;
  for (const Word& parameter : part.parameters) {
    if (parameter.text.empty()) ++needed;
    inner.bind(part.line, parameter.key, parameter, inner);
  }
  if (line.words.size() < needed) {
    fail(line, std::to_string(needed) + " words after \"" + name + "\"");
  }
  if (line.words.size() > part.parameters.size()) {
    fail(line, "at most " + std::to_string(part.parameters.size()) + " words for \"" + name + "\"");
  }
  for (size_t i = 0; i < line.words.size(); ++i) {
    inner.bind(line, part.parameters[i].key, line.words[i], scope);
  }

  double x = 0, y = 0, w = scope.number(line, "w"), h = scope.number(line, "h");
  for (const Word& word : line.options) {
    if (word.key == "at") {
      const auto row = scope.numbers(line, word.text);
      if (row.size() != 3 && row.size() != 4) fail(line, "at=X,Y,W,H or at=CENTRE,CENTRE,SIZE");
      const bool centred = row.size() == 3;
      w = row[2];
      h = row.back();
      x = centred ? row[0] - w / 2 : row[0];
      y = centred ? row[1] - h / 2 : row[1];
      continue;
    }
    if (word.key == "turn" || word.key == "flip") continue;
    const auto known = [&word](const Word& parameter) { return parameter.key == word.key; };
    if (std::none_of(part.parameters.begin(), part.parameters.end(), known)) {
      fail(line, "an option of \"" + name + "\", not \"" + word.key + "\"");
    }
    inner.bind(line, word.key, word, scope);
  }

  const Saved saved(cairo);
  cairo_translate(cairo, x + w / 2, y + h / 2);
  cairo_rotate(cairo, option(line, scope, "turn", 0) * std::numbers::pi / 180);
  if (option(line, scope, "flip", 0) != 0) cairo_scale(cairo, -1, 1);
  if (part.width > 0) {
    const double scale = std::min(w / part.width, h / part.height);
    if (scale <= 0) return;
    cairo_scale(cairo, scale, scale);
    w = part.width;
    h = part.height;
  }
  cairo_translate(cairo, -w / 2, -h / 2);
  inner.setNumber("w", w);
  inner.setNumber("h", h);
  draw(part.line.block, inner);
}

// The picture that a name from a table stands for. A colour word in the name tints it. Parts with
// "kind" come in several models: the number at the name's end picks one and, from 2 on, its colour.
void Painter::icon(const Line& line, Scope& scope) {
  const std::string name = scope.word(line, line.words[0].text);
  const Part* part = m_book.icon(name);
  if (part == nullptr) {
    fail(line, "a name with a word that has a part \"icon_...\", not \"" + name + "\"");
  }
  const auto has = [part](const std::string& key) {
    const auto same = [&key](const Word& parameter) { return parameter.key == key; };
    return std::any_of(part->parameters.begin(), part->parameters.end(), same);
  };
  Line use = line;
  use.words.clear();
  if (has("kind")) {
    const int kind = std::max(nameNumber(name), 1);
    const std::string tint = "kind_" + std::to_string(kind);
    use.options.push_back({"kind", std::to_string(kind)});
    if (kind > 1 && m_book.palette().has(tint)) use.options.push_back({"tint", tint});
  }
  for (const auto& word : nameWords(name)) {
    if (has("tint") && m_book.palette().has(word)) use.options.push_back({"tint", word});
  }
  usePart(*part, use, scope);
}

}  // namespace content
