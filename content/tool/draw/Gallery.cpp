#include "content/tool/draw/Gallery.h"

#include <algorithm>

#include "content/tool/text/Names.h"

namespace content {

namespace {

constexpr int kBackdropPieces = 3;

// The same name always draws the same picture, on every machine.
uint32_t seedOf(const std::string& name) {
  uint32_t seed = 2166136261;
  for (const char c : name) seed = (seed ^ static_cast<unsigned char>(c)) * 16777619;
  return seed;
}

std::string filled(std::string pattern, const std::string& value) {
  for (size_t at = 0; (at = pattern.find("{}", at)) != std::string::npos; at += value.size()) {
    pattern.replace(at, 2, value);
  }
  return pattern;
}

// The line without its first words.
Line without(Line line, size_t words) {
  line.words.erase(line.words.begin(), line.words.begin() + static_cast<std::ptrdiff_t>(words));
  return line;
}

}  // namespace

std::vector<Picture> Gallery::draw(const std::filesystem::path& description) {
  m_pictures.clear();
  m_names.clear();
  for (const Line& line : readSource(description)) {
    if (line.verb == "each") {
      each(line);
    } else {
      row(line, "");
    }
  }
  return std::move(m_pictures);
}

void Gallery::each(const Line& line) {
  const Word* only = line.option("only");
  std::set<std::string> done;
  for (const Word& word : line.words) {
    const bool isColumn = word.text.find('.') != std::string::npos;
    const auto values = isColumn
                            ? m_tables.values(line, word.text, only == nullptr ? "" : only->text)
                            : std::vector{Named{word.text, line}};
    for (const Named& named : values) {
      if (!done.insert(named.value).second) continue;
      for (const Line& below : line.block) {
        try {
          row(below, named.value);
        } catch (const Mistake& mistake) {
          throw Mistake(std::string(mistake.what()) + "\n" + named.place.file + ":" +
                        std::to_string(named.place.number) + ": named here, for " + word.text);
        }
      }
    }
  }
}

void Gallery::row(const Line& line, const std::string& value) {
  if (line.verb == "sheet") return ownSheet(line, value);
  if (line.verb == "backdrop") return backdrop(line, value);
  const std::string name = filled(line.verb, value);
  add(line, {name, paint(line, name, value, false)});
}

void Gallery::ownSheet(const Line& line, const std::string& value) {
  if (line.words.size() < 2) fail(line, "sheet NAME PICTURE SIZE STATEMENT");
  const std::string name = filled(line.words[1].text, value);
  const Surface surface = paint(without(line, 2), name, value, false);
  add(line, {name, surface, filled(line.words[0].text, value)});
}

void Gallery::backdrop(const Line& line, const std::string& value) {
  if (line.words.empty()) fail(line, "backdrop NAME SIZE STATEMENT");
  const std::string name = filled(line.words[0].text, value);
  const std::string folder = std::filesystem::path(name).filename();
  const Surface whole = paint(without(line, 1), name, value, true);
  const int width = cairo_image_surface_get_width(whole.get()) / kBackdropPieces;
  const int height = cairo_image_surface_get_height(whole.get());
  for (int i = 0; i < kBackdropPieces; ++i) {
    const std::string piece = "/bgfm" + std::to_string(i) + ".png";
    add(line, {folder + piece, cut(whole, i * width, 0, width, height), name + piece});
  }
}

Surface Gallery::paint(const Line& line, const std::string& name, const std::string& value,
                       bool wraps) const {
  double width = 0, height = 0;
  if (line.words.empty() || !readSize(line.words[0].text, width, height)) {
    fail(line, "a size such as 100x60 after the picture's name");
  }
  std::minstd_rand random(seedOf(name));
  Scope scope = Scope(random).fresh();
  scope.setNumber("w", width);
  scope.setNumber("h", height);
  if (!value.empty()) {
    scope.setWord("name", value);
    scope.setWord("words", nameSentence(value));
    scope.setNumber("number", nameNumber(value));
  }

  const Surface surface = makeSurface(width, height);
  Painter painter(m_book, surface, wraps);
  if (line.words.size() == 1) {
    painter.draw(line.block, scope);
  } else {
    Line statement = without(line, 2);
    statement.verb = line.words[1].text;
    painter.draw({statement}, scope);
  }
  return surface;
}

void Gallery::add(const Line& line, Picture picture) {
  if (!m_names.insert(picture.name).second) {
    fail(line, "each name once, \"" + picture.name + "\" is there already");
  }
  m_pictures.push_back(std::move(picture));
}

}  // namespace content
