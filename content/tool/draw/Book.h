#pragma once
// Everything that drawings share: the palette, the parts and the font, read from one folder of
// ".art" files. A part of a given size is scaled to where it is used; one without follows the box.
//
//   colour yellow ffc93c
//   part button words tint=yellow
//     box 2 2 w-4 h-4 round=16 fill=tint
//     text words w/2 h/2 30

#include <map>
#include <memory>
#include <set>
#include <string>

#include "content/tool/draw/Palette.h"

struct _cairo_font_face;

namespace content {

struct Part {
  double width = 0, height = 0;       // 0: as large as the box
  std::vector<Word> parameters = {};  // in order, those without a default first
  Line line = {};

  bool has(std::string_view parameter) const;
};

// "100x60"; false when the text is no size.
bool readSize(std::string_view text, double& width, double& height);

class Book {
public:
  Book(const std::filesystem::path& parts, const std::filesystem::path& fonts);

  const Palette& palette() const { return m_palette; }
  const Part* part(const std::string& name) const;
  // The part "icon_..." for a name from a table: the whole name, else the last word that has one.
  const Part* icon(const std::string& name) const;
  // Read when the first line asks for it.
  _cairo_font_face* font(const Line& line) const;

  // What the parts that were asked for so far, the font and the colours, came from.
  const std::set<std::filesystem::path>& filesUsed() const { return m_used; }

private:
  void add(const Line& line);

  std::filesystem::path m_fonts;
  Palette m_palette;
  std::map<std::string, Part> m_parts;
  mutable std::set<std::filesystem::path> m_used;
  mutable std::shared_ptr<_cairo_font_face> m_face;
};

}  // namespace content
