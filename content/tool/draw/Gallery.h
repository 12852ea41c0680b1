#pragma once
// Draws all pictures of one description file. A row is a picture: its name, its size, and a
// statement behind it or a block below it. "each" repeats rows for what table columns name, or for
// plain words:
//
//   share/btn_yellow_up.png 190x76 button yellow
//   each ItemCfg.ItemIcon
//     item/{}.png 100x100 icon name
//
// "sheet NAME PICTURE SIZE STATEMENT" gives a picture a sheet of its own. "backdrop NAME SIZE
// STATEMENT" is a wide picture that continues at its start, cut into the pieces that a map scene
// lays in a row, each with its sheet: NAME/bgfm0.png and on.
//
// Inside "each" the drawing knows name, words (the name as a sentence) and number (at its end).

#include <set>
#include <string>
#include <vector>

#include "content/tool/draw/Painter.h"
#include "content/tool/text/TableNames.h"

namespace content {

struct Picture {
  std::string name;
  Surface surface;
  std::string sheet = {};  // when it has one of its own
  int x = 0, y = 0;        // its place in a sheet
};

class Gallery {
public:
  Gallery(const Book& book, TableNames& tables) : m_book(book), m_tables(tables) {}

  std::vector<Picture> draw(const std::filesystem::path& description);

private:
  void each(const Line& line);
  void row(const Line& line, const std::string& value);
  void ownSheet(const Line& line, const std::string& value);
  void backdrop(const Line& line, const std::string& value);
  Surface paint(const Line& line, const std::string& name, const std::string& value,
                bool wraps) const;
  void add(const Line& line, Picture picture);

  const Book& m_book;
  TableNames& m_tables;
  std::vector<Picture> m_pictures;
  std::set<std::string> m_names;
};

}  // namespace content
