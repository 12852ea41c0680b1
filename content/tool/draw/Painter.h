#pragma once
// Draws the statements of a description into a picture. A new kind of statement is a row in
// kStatements and a member function here.

#include "content/tool/draw/Book.h"
#include "content/tool/draw/Brush.h"
#include "content/tool/draw/Scope.h"
#include "content/tool/draw/Shapes.h"

namespace content {

class Painter {
public:
  // "wraps" continues shapes that leave the right side on the left one.
  Painter(const Book& book, const Surface& surface, bool wraps)
      : m_book(book), m_brush(surface, wraps) {}

  void draw(const std::vector<Line>& block, Scope scope);

  // The statements, for the row of them in the .cpp.
  void box(const Line& line, Scope& scope);
  void oval(const Line& line, Scope& scope);
  void circle(const Line& line, Scope& scope);
  void star(const Line& line, Scope& scope);
  void shape(const Line& line, Scope& scope);
  void blob(const Line& line, Scope& scope);
  void stroke(const Line& line, Scope& scope);
  void curve(const Line& line, Scope& scope);
  void arc(const Line& line, Scope& scope);
  void text(const Line& line, Scope& scope);
  void glow(const Line& line, Scope& scope);
  void group(const Line& line, Scope& scope);
  void repeat(const Line& line, Scope& scope);
  void when(const Line& line, Scope& scope);
  void icon(const Line& line, Scope& scope);

private:
  double arg(const Line& line, const Scope& scope, size_t index) const;
  double option(const Line& line, const Scope& scope, std::string_view key, double otherwise) const;
  Colour colour(const Line& line, const Scope& scope, const std::string& text) const;
  std::vector<Point> points(const Line& line, const Scope& scope) const;
  Style style(const Line& line, const Scope& scope) const;

  void statement(const Line& line, Scope& scope);
  void let(const Line& line, Scope& scope);
  void turnAround(const Line& line, const Scope& scope, Point centre);
  void fill(const Line& line, const Scope& scope);
  void strokePath(const Line& line, const Scope& scope);

  void usePart(const Part& part, const Line& line, const Scope& scope);
  Scope bindParameters(const Part& part, const Line& line, const Scope& scope) const;

  const Book& m_book;
  Brush m_brush;
  int m_depth = 0;  // of parts within parts
};

}  // namespace content
