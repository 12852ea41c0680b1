#include "content/tool/draw/Book.h"

#include <cairo-ft.h>

#include <algorithm>
#include <charconv>

#include "content/tool/text/Names.h"

namespace content {

namespace {

FT_Library freetype() {
  static const FT_Library library = [] {
    FT_Library made = nullptr;
    FT_Init_FreeType(&made);
    return made;
  }();
  return library;
}

}  // namespace

bool Part::has(std::string_view parameter) const {
  return std::any_of(parameters.begin(), parameters.end(),
                     [parameter](const Word& word) { return word.key == parameter; });
}

bool readSize(std::string_view text, double& width, double& height) {
  const auto cross = text.find('x');
  if (cross == std::string_view::npos) return false;
  const auto read = [](std::string_view part, double& value) {
    const char* end = part.data() + part.size();
    return std::from_chars(part.data(), end, value).ptr == end && value >= 1 && value <= 8192;
  };
  return read(text.substr(0, cross), width) && read(text.substr(cross + 1), height);
}

Book::Book(const std::filesystem::path& parts, const std::filesystem::path& fonts)
    : m_fonts(fonts), m_used{parts} {
  for (const Line& line : readSources(parts, ".art")) add(line);
}

void Book::add(const Line& line) {
  if (line.verb == "colour") {
    m_used.insert(line.file);
    return m_palette.add(line);
  }
  if (line.verb != "part" || line.words.empty()) fail(line, "\"colour\" or \"part NAME\"");

  Part part{.line = line};
  for (size_t i = 1; i < line.words.size(); ++i) {
    if (i == 1 && readSize(line.words[1].text, part.width, part.height)) continue;
    part.parameters.push_back({.key = line.words[i].text});
  }
  part.parameters.insert(part.parameters.end(), line.options.begin(), line.options.end());
  const std::string& name = line.words[0].text;
  if (!m_parts.emplace(name, std::move(part)).second) {
    fail(line, "a new name, \"" + name + "\" is taken by line " +
                   std::to_string(m_parts.at(name).line.number) + " of " +
                   m_parts.at(name).line.file);
  }
}

const Part* Book::part(const std::string& name) const {
  const auto found = m_parts.find(name);
  if (found == m_parts.end()) return nullptr;
  m_used.insert(found->second.line.file);
  return &found->second;
}

const Part* Book::icon(const std::string& name) const {
  if (const Part* whole = part("icon_" + name)) return whole;
  auto words = nameWords(name);
  std::reverse(words.begin(), words.end());
  // "box_gold" is a box: colours count as pictures of their own only when nothing else does.
  for (const bool colours : {false, true}) {
    for (const auto& word : words) {
      if (m_palette.has(word) != colours) continue;
      if (const Part* found = part("icon_" + word)) return found;
    }
  }
  return nullptr;
}

_cairo_font_face* Book::font(const Line& line) const {
  if (m_face) return m_face.get();

  FT_Face loaded = nullptr;
  const auto file = m_fonts / "vondufont.ttf";
  if (FT_New_Face(freetype(), file.c_str(), 0, &loaded) != 0) {
    fail(line, "a font, \"" + file.string() + "\" cannot be read");
  }
  m_used.insert(file);
  m_face.reset(cairo_ft_font_face_create_for_ft_face(loaded, 0), cairo_font_face_destroy);
  return m_face.get();
}

}  // namespace content
