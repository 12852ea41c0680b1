#pragma once
// The colours of the game by name, from the "colour" lines of the description files. A name can be
// followed by +N (N percent lighter), -N (darker) and @N (N percent opaque): "yellow-20@50".
// Lighter colours get warmer and darker ones more violet, so that all pictures go together.

#include <map>
#include <string>

#include "content/tool/text/Source.h"

namespace content {

struct Colour {
  double r = 0, g = 0, b = 0, a = 1;
};

Colour lighter(Colour colour, double percent);
Colour darker(Colour colour, double percent);

class Palette {
public:
  // "colour NAME rrggbb"
  void add(const Line& line);

  Colour find(const Line& line, std::string_view text) const;
  bool has(const std::string& name) const { return m_colours.contains(name); }

private:
  std::map<std::string, Colour> m_colours;
};

}  // namespace content
