#pragma once
// Draws the statements of a description into a picture. docs/content.md lists them; a new one is a
// row in kStatements and a member function here.

#include <cairo.h>

#include <functional>
#include <memory>

#include "content/tool/draw/Book.h"
#include "content/tool/draw/Scope.h"

namespace content {

using Surface = std::shared_ptr<cairo_surface_t>;

Surface makeSurface(double width, double height);

class Painter {
public:
  // "wraps" continues shapes that leave the right side on the left one: for backgrounds that
  // repeat.
  Painter(const Book& book, const Surface& surface, bool wraps);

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
  void let(const Line& line, Scope& scope);
  void icon(const Line& line, Scope& scope);

private:
  struct Point {
    double x, y;
  };
  struct Style;

  double arg(const Line& line, const Scope& scope, size_t index) const;
  double option(const Line& line, const Scope& scope, std::string_view key, double otherwise) const;
  Colour colour(const Line& line, const Scope& scope, const std::string& text) const;
  std::vector<Point> points(const Line& line, const Scope& scope) const;
  Style style(const Line& line, const Scope& scope) const;

  void statement(const Line& line, Scope& scope);
  void usePart(const Part& part, const Line& line, const Scope& scope);
  void turned(const Line& line, const Scope& scope, Point centre,
              const std::function<void()>& path);
  void finish(const Line& line, const Scope& scope);
  void paintShape(const Style& style, const cairo_path_t* path);
  void shadeInside(const Style& style, const cairo_path_t* path, double height, double width);
  void finishStroke(const Line& line, const Scope& scope);
  void smooth(const std::vector<Point>& points, bool closed);

  const Book& m_book;
  Surface m_surface;
  std::unique_ptr<cairo_t, decltype(&cairo_destroy)> m_cairo;
  double m_wrap;
};

}  // namespace content
