/*
 * Turns parsed lines into cairo drawing. Each line of a block is a "let", a statement from a table
 * or the name of a part, and statements with a block come back to draw for it, so pictures nest as
 * deep as their blocks. Values are read through a Scope that is copied for each block: what a
 * block binds is seen by its later lines and inner blocks, but not outside. Shapes first set up
 * the rotation, then build a path, then hand it with a Style to the brush. Parts start from a
 * fresh scope that holds little more than their parameters.
 */
#include "content/tool/draw/Painter.h"

#include <algorithm>
#include <numbers>

#include "content/tool/text/Names.h"

namespace content {

namespace {

using Options = std::vector<std::string_view>;

// One row of the statement table. "words" is a minimum: more words pass, which lists of points
// need.
struct Statement {
  std::string_view name;
  size_t words;  // that it needs
  std::string_view usage;
  Options options;
  void (Painter::*draw)(const Line&, Scope&);
};

// Every shape also knows these.
const Options kShapeOptions = {"fill", "edge", "thick", "shade", "turn"};

// The number of words has to cover what the member reads without looking: glow takes words[3] and
// so needs 4, and shape or line take their first point as the centre of a turn.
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
    {"text", 4, "text WORDS X Y SIZE", {"fit", "align"}, &Painter::text},
    {"glow", 4, "glow X Y R COLOUR", {}, &Painter::glow},
    {"group", 0, "group", {"at", "size", "alpha", "outline", "shadow", "flip"}, &Painter::group},
    {"repeat", 1, "repeat TIMES", {"as"}, &Painter::repeat},
    {"when", 1, "when NUMBER", {}, &Painter::when},
    {"icon", 1, "icon NAME", {"at"}, &Painter::icon},
};

// Gives null for an unknown name, and statement then looks for a part.
const Statement* findStatement(std::string_view name) {
  const auto* found = std::find_if(std::begin(kStatements), std::end(kStatements),
                                   [name](const Statement& row) { return row.name == name; });
  return found == std::end(kStatements) ? nullptr : found;
}

// Refuses options that neither the row nor kShapeOptions knows, so that a misspelt one is reported
// instead of being ignored.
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

constexpr int kDeepest = 30;

double radians(double degrees) { return degrees * std::numbers::pi / 180; }

}  // namespace

// The scope is taken by value and then handed to each line by reference. So a "let" reaches the
// lines after it and ends with the block.
void Painter::draw(const std::vector<Line>& block, Scope scope) {
  for (const Line& line : block) statement(line, scope);
}

// turnAround, group and usePart move the coordinates without moving them back; they leave that to
// the Saved made here. "let" draws nothing and does without.
void Painter::statement(const Line& line, Scope& scope) {
  if (line.verb == "let") return let(line, scope);
  const Saved saved(m_brush.cairo());
  if (const Statement* row = findStatement(line.verb)) {
    check(line, *row);
    return (this->*row->draw)(line, scope);
  }
  // The verb can itself be a bound word or hold a sum: "leaf_(i)" with i at 2 uses the part
  // leaf_2. The table is asked first, so a part with the name of a statement cannot be reached.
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
  // The key is matched as written, while its value goes through the scope and may be a sum.
  const Word* word = line.option(key);
  return word == nullptr ? otherwise : scope.number(line, word->text);
}

// The scope comes first, so that a bound name can carry changes: with tint bound to yellow,
// "tint-20" becomes "yellow-20" for the palette.
Colour Painter::colour(const Line& line, const Scope& scope, const std::string& text) const {
  return m_book.palette().find(line, scope.word(line, text));
}

std::vector<Point> Painter::points(const Line& line, const Scope& scope) const {
  std::vector<Point> points;
  for (const Word& word : line.words) {
    const auto row = scope.numbers(line, word.text);
    if (row.size() != 2) fail(line, "a point X,Y, not \"" + word.text + "\"");
    points.push_back({row[0], row[1]});
  }
  return points;
}

// Options on the line win over the scope's thick, shade and edge. The scope has to hold thick and
// shade in any case, as they are read even when the line gives its own; Scope::fresh sets them.
Style Painter::style(const Line& line, const Scope& scope) const {
  Style style;
  style.thick = option(line, scope, "thick", scope.number(line, "thick"));
  style.shade = option(line, scope, "shade", scope.number(line, "shade"));
  style.edgeBehind = line.verb == "text";

  const Word* edge = line.option("edge");
  const std::string edgeName = scope.word(line, edge != nullptr ? edge->text : "edge");
  if (edgeName != "none") style.edge = m_book.palette().find(line, edgeName);

  const Word* fill = line.option("fill");
  // The scope is asked before the slash is looked for, so one bound word can stand for a whole
  // "top/bottom" pair. That step resolves just the leading name; colour resolves each half again
  // and so catches the second one.
  const std::string text = fill == nullptr ? "white" : scope.word(line, fill->text);
  if (text == "none") {
    style.filled = false;
  } else if (const auto slash = text.find('/'); slash != std::string::npos) {
    style.top = colour(line, scope, text.substr(0, slash));
    style.bottom = colour(line, scope, text.substr(slash + 1));
  } else {
    const Colour plain = colour(line, scope, text);
    // With shade, a single colour runs from 12 percent lighter at the top to 11 percent darker at
    // the bottom. A pair given with a slash is taken as it is.
    style.top = style.shade > 0 ? lighter(plain, 12) : plain;
    style.bottom = style.shade > 0 ? darker(plain, 11) : plain;
  }
  return style;
}

// --- Shapes

void Painter::turnAround(const Line& line, const Scope& scope, Point centre) {
  // Moves the centre to the origin, turns, and moves it back, so the path can still use its plain
  // coordinates. This has to come before the path is built: points added earlier would not be
  // turned, and cairo_new_path would drop them. The path is cleared because cairo's save and
  // restore do not cover it.
  cairo_t* cairo = m_brush.cairo();
  cairo_translate(cairo, centre.x, centre.y);
  cairo_rotate(cairo, radians(option(line, scope, "turn", 0)));
  cairo_translate(cairo, -centre.x, -centre.y);
  cairo_new_path(cairo);
}

void Painter::fill(const Line& line, const Scope& scope) {
  // The line's own block goes along as a callback, and draw copies the scope for it.
  m_brush.fill(style(line, scope), [&] { draw(line.block, scope); });
}

void Painter::strokePath(const Line& line, const Scope& scope) {
  m_brush.stroke(style(line, scope), option(line, scope, "wide", 6));
}

void Painter::box(const Line& line, Scope& scope) {
  const double x = arg(line, scope, 0), y = arg(line, scope, 1);
  const double w = arg(line, scope, 2), h = arg(line, scope, 3);
  turnAround(line, scope, {x + w / 2, y + h / 2});
  addBox(m_brush.cairo(), x, y, w, h, option(line, scope, "round", 0));
  fill(line, scope);
}

void Painter::oval(const Line& line, Scope& scope) {
  const Point centre{arg(line, scope, 0), arg(line, scope, 1)};
  turnAround(line, scope, centre);
  addOval(m_brush.cairo(), centre, arg(line, scope, 2), arg(line, scope, 3));
  fill(line, scope);
}

// Does not call turnAround, so "turn" has no effect here, and the old path has to be cleared by
// hand.
void Painter::circle(const Line& line, Scope& scope) {
  const Point centre{arg(line, scope, 0), arg(line, scope, 1)};
  const double radius = arg(line, scope, 2);
  cairo_new_path(m_brush.cairo());
  addOval(m_brush.cairo(), centre, radius, radius);
  fill(line, scope);
}

void Painter::star(const Line& line, Scope& scope) {
  const Point centre{arg(line, scope, 0), arg(line, scope, 1)};
  // Clamped to 3 to 64 and then cut to a whole number: 5.9 points make 5.
  const int points = static_cast<int>(std::clamp(option(line, scope, "points", 5), 3.0, 64.0));
  turnAround(line, scope, centre);
  addStar(m_brush.cairo(), centre, arg(line, scope, 2), points, option(line, scope, "inner", 0.55));
  fill(line, scope);
}

void Painter::shape(const Line& line, Scope& scope) {
  const auto corners = points(line, scope);
  // Turns about the first corner, not about the middle.
  turnAround(line, scope, corners[0]);
  addCorners(m_brush.cairo(), corners, option(line, scope, "round", 0));
  fill(line, scope);
}

void Painter::blob(const Line& line, Scope& scope) {
  const auto through = points(line, scope);
  turnAround(line, scope, through[0]);
  // The last argument is the difference from curve: true here, where the outline is filled, and
  // false there, where it is stroked.
  addCurve(m_brush.cairo(), through, true);
  fill(line, scope);
}

void Painter::stroke(const Line& line, Scope& scope) {
  const auto corners = points(line, scope);
  turnAround(line, scope, corners[0]);
  // The first cairo_line_to acts as a move, because turnAround has left the path empty.
  for (const Point& corner : corners) cairo_line_to(m_brush.cairo(), corner.x, corner.y);
  strokePath(line, scope);
}

void Painter::curve(const Line& line, Scope& scope) {
  const auto through = points(line, scope);
  turnAround(line, scope, through[0]);
  addCurve(m_brush.cairo(), through, false);
  strokePath(line, scope);
}

// cairo counts angles from the right, so 90 is taken off: 0 to 90 becomes -90 to 0, from the top
// to the right. A radius below 0 counts as 0.
void Painter::arc(const Line& line, Scope& scope) {
  const Point centre{arg(line, scope, 0), arg(line, scope, 1)};
  turnAround(line, scope, centre);
  // Degrees from the top, clockwise.
  cairo_arc(m_brush.cairo(), centre.x, centre.y, std::max(arg(line, scope, 2), 0.0),
            radians(arg(line, scope, 3) - 90), radians(arg(line, scope, 4) - 90));
  strokePath(line, scope);
}

void Painter::text(const Line& line, Scope& scope) {
  cairo_t* cairo = m_brush.cairo();
  const std::string words = scope.shown(line, line.words[0]);
  const double x = arg(line, scope, 1), y = arg(line, scope, 2);
  double size = arg(line, scope, 3);
  const Word* align = line.option("align");

  // The font has to be set before measuring, since the extents depend on it.
  cairo_set_font_face(cairo, m_book.font(line));
  cairo_text_extents_t extents;
  const auto measure = [&] {
    cairo_set_font_size(cairo, size);
    cairo_text_extents(cairo, words.c_str(), &extents);
  };
  measure();
  // Text wider than "fit" is made smaller, narrower text stays as it is. At size 40 and 200 wide,
  // a fit of 100 gives size 20. Measuring again also leaves the new size set for cairo_text_path.
  if (const double fit = option(line, scope, "fit", 0); fit > 0 && extents.width > fit) {
    size *= fit / extents.width;
    measure();
  }

  // x is the middle of the text unless align says left or right. Taking off x_bearing below puts
  // the edge of the ink, not the pen's start, at "left".
  double left = x - extents.width / 2;
  if (align != nullptr && align->text == "left") left = x;
  if (align != nullptr && align->text == "right") left = x - extents.width;
  turnAround(line, scope, {x, y});
  // Centred on the capitals, which are some 0.7 of the size high.
  cairo_move_to(cairo, left - extents.x_bearing, y + size * 0.36);
  cairo_text_path(cairo, words.c_str());
  fill(line, scope);
}

void Painter::glow(const Line& line, Scope& scope) {
  m_brush.glow(arg(line, scope, 0), arg(line, scope, 1), arg(line, scope, 2),
               colour(line, scope, line.words[3].text));
}

// --- Blocks

void Painter::let(const Line& line, Scope& scope) {
  if (line.options.empty()) fail(line, "let NAME=VALUE");
  // bind erases the name before it reads the value, so it needs a copy with the old one: "let
  // x=x+1" with x at 3 gives 4. The copy is new for each word, so "let a=2 b=a*2" gives b 4.
  for (const Word& word : line.options) scope.bind(line, word.key, word, Scope(scope));
}

void Painter::repeat(const Line& line, Scope& scope) {
  const double times = arg(line, scope, 0);
  if (times > 10000) fail(line, "at most 10000 repetitions");
  const Word* counter = line.option("as");
  // A fraction rounds up, as 2.5 runs for 0, 1 and 2; 0 or less draws nothing. The counter stays
  // bound after the loop. A repeat inside the block sets its own counter in the copy that draw
  // makes, so it does not disturb this one.
  for (int i = 0; i < times; ++i) {
    scope.setNumber(counter == nullptr ? "i" : counter->text, i);
    draw(line.block, scope);
  }
}

// Draws its block when the number is above 0.
void Painter::when(const Line& line, Scope& scope) {
  if (arg(line, scope, 0) > 0) draw(line.block, scope);
}

// Moves, then turns, then scales, so "at" is in the units of the surrounding block and "size" does
// not change it. The point "at" becomes the origin of the block, and "flip" mirrors about it.
void Painter::group(const Line& line, Scope& scope) {
  cairo_t* cairo = m_brush.cairo();
  if (const Word* at = line.option("at")) {
    const auto point = scope.numbers(line, at->text);
    if (point.size() != 2) fail(line, "at=X,Y");
    cairo_translate(cairo, point[0], point[1]);
  }
  cairo_rotate(cairo, radians(option(line, scope, "turn", 0)));
  const double size = option(line, scope, "size", 1);
  // A scale of 0 would put the cairo context into an error state.
  if (size <= 0) return;
  cairo_scale(cairo, option(line, scope, "flip", 0) != 0 ? -size : size, size);

  // Falls back to "ink", not to the edge that the scope holds for shapes.
  const Word* edge = line.option("edge");
  const Surround surround{.ink = colour(line, scope, edge == nullptr ? "ink" : edge->text),
                          .outline = option(line, scope, "outline", 0),
                          .shadow = option(line, scope, "shadow", 0),
                          .alpha = option(line, scope, "alpha", 100) / 100};
  m_brush.group(surround, [&] { draw(line.block, scope); });
}

// --- Parts

// What the part's parameters mean: their defaults, then the words and options of the line.
Scope Painter::bindParameters(const Part& part, const Line& line, const Scope& scope) const {
  const std::string& name = part.line.words[0].text;
  const auto& parameters = part.parameters;
  // A parameter without a default has to be given. Words fill parameters by position, so the count
  // fits when those without a default stand first.
  const auto needed = static_cast<size_t>(std::count_if(
      parameters.begin(), parameters.end(), [](const Word& word) { return word.text.empty(); }));
  if (line.words.size() < needed) {
    fail(line, std::to_string(needed) + " words after \"" + name + "\"");
  }
  if (line.words.size() > parameters.size()) {
    fail(line, "at most " + std::to_string(parameters.size()) + " words for \"" + name + "\"");
  }

  // The part does not see the caller's names. Defaults are read in the new scope and can use
  // parameters before them, but they are settled before the line's values: with a=2 and b=a*2,
  // passing 5 for a leaves b at 4.
  Scope inner = scope.fresh();
  for (const Word& parameter : parameters) inner.bind(part.line, parameter.key, parameter, inner);
  for (size_t i = 0; i < line.words.size(); ++i) {
    // Values are read in the caller's scope, where the line stands.
    inner.bind(line, parameters[i].key, line.words[i], scope);
  }
  // Options are bound after the words and in their order, so the last one for a name wins; icon
  // depends on this. The three skipped here are for usePart to place the part.
  for (const Word& word : line.options) {
    if (word.key == "at" || word.key == "turn" || word.key == "flip") continue;
    if (!part.has(word.key)) fail(line, "an option of \"" + name + "\", not \"" + word.key + "\"");
    inner.bind(line, word.key, word, scope);
  }
  return inner;
}

void Painter::usePart(const Part& part, const Line& line, const Scope& scope) {
  Scope inner = bindParameters(part, line, scope);
  // Without "at" the part takes the whole area of its surroundings, whose w and h the scope has to
  // hold.
  double x = 0, y = 0, w = scope.number(line, "w"), h = scope.number(line, "h");
  if (const Word* at = line.option("at")) {
    const auto row = scope.numbers(line, at->text);
    if (row.size() != 3 && row.size() != 4) fail(line, "at=X,Y,W,H or at=CENTRE,CENTRE,SIZE");
    const bool centred = row.size() == 3;
    w = row[2];
    // With three numbers back() is row[2] again, which makes a square: at=50,40,20 gives w and h
    // 20 and the corner 40,30.
    h = row.back();
    x = centred ? row[0] - w / 2 : row[0];
    y = centred ? row[1] - h / 2 : row[1];
  }
  if (w <= 0 || h <= 0) return;

  cairo_t* cairo = m_brush.cairo();
  // The origin goes to the middle of the place, so that turn and flip work about it, and later
  // back to the corner.
  cairo_translate(cairo, x + w / 2, y + h / 2);
  cairo_rotate(cairo, radians(option(line, scope, "turn", 0)));
  if (option(line, scope, "flip", 0) != 0) cairo_scale(cairo, -1, 1);
  // A part with a size of its own is drawn in its own units and scaled evenly to fit: 100x50 in a
  // place of 200x200 gets scale 2 and fills 200x100 in the middle. Without one, it gets the size
  // of the place as w and h and has to lay itself out.
  if (part.width > 0) {
    const double scale = std::min(w / part.width, h / part.height);
    cairo_scale(cairo, scale, scale);
    w = part.width;
    h = part.height;
  }
  cairo_translate(cairo, -w / 2, -h / 2);
  // Set after the parameters, so these replace parameters called w or h.
  inner.setNumber("w", w);
  inner.setNumber("h", h);

  // Stops a part that uses itself, directly or through others, with a message before the stack
  // runs out.
  if (++m_depth > kDeepest) fail(line, "a part that does not draw itself");
  draw(part.line.block, inner);
  --m_depth;
}

// The picture that a name from a table stands for. A colour word in the name tints it. Parts with
// "kind" come in several models: the number at the name's end picks one and, from 2 on, its colour.
void Painter::icon(const Line& line, Scope& scope) {
  const std::string name = scope.word(line, line.words[0].text);
  const Part* part = m_book.icon(name);
  if (part == nullptr) {
    fail(line, "a name with a word that has a part \"icon_...\", not \"" + name + "\"");
  }
  // The line's options, such as "at", go on to the part. The words are dropped, or bindParameters
  // would take the name for the first parameter.
  Line use = line;
  use.words.clear();
  if (part->has("kind")) {
    const int kind = std::max(nameNumber(name), 1);
    const std::string tint = "kind_" + std::to_string(kind);
    use.options.push_back({"kind", std::to_string(kind)});
    // A part with "kind" needs "tint" too as soon as the palette has a colour kind_N for its
    // number, since bindParameters refuses an option that the part does not have.
    if (kind > 1 && m_book.palette().has(tint)) use.options.push_back({"tint", tint});
  }
  for (const auto& word : nameWords(name)) {
    // Added last, so a colour word in the name wins over the kind's colour and over a tint on the
    // line.
    if (part->has("tint") && m_book.palette().has(word)) use.options.push_back({"tint", word});
  }
  usePart(*part, use, scope);
}

}  // namespace content
