#include "engine/text/TextLines.h"

#include <SDL_ttf.h>

#include <algorithm>
#include <cmath>
#include <map>

#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/text/Utf8.h"

namespace eng {
namespace {

constexpr const char* kDefaultFont = "fonts/default.ttf";
constexpr float kLargestFont = 400;
// Renderers take no larger pictures; longer texts are cut.
constexpr int kMostPixels = 4096;

// A font reads each letter when it is first shown: from memory, so that no frame waits for the
// disk.
const std::string& bytesOf(const std::string& file) {
  static auto* const known = new std::map<std::string, std::string>;
  const auto [entry, isNew] = known->try_emplace(file);
  if (isNew) entry->second = files().read(file).value_or("");
  return entry->second;
}

TTF_Font* openFile(const std::string& file, int size) {
  if (!TTF_WasInit() && TTF_Init() != 0) return nullptr;
  const std::string& bytes = bytesOf(file);
  SDL_RWops* const source = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
  TTF_Font* const font = source ? TTF_OpenFontRW(source, 1, size) : nullptr;
  if (!font) logOnce("[engine]no font %s: %s", file.c_str(), TTF_GetError());
  return font;
}

// Fonts stay open: texts come and go every moment, and few fonts and sizes are in use.
TTF_Font* openCached(const std::string& file, int size) {
  static auto* const fonts = new std::map<std::pair<std::string, int>, TTF_Font*>;
  const auto known = fonts->find({file, size});
  if (known != fonts->end()) return known->second;
  TTF_Font* font = openFile(file, size);
  if (!font && file != kDefaultFont) font = openCached(kDefaultFont, size);
  return fonts->emplace(std::pair{file, size}, font).first->second;
}

bool isBlank(char32_t code) { return code == ' ' || code == 0x3000; }

// Chinese, Japanese and Korean characters and their punctuation.
bool isWide(char32_t code) {
  return (code >= 0x2e80 && code < 0xa4d0) || (code >= 0xac00 && code < 0xd7b0) ||
         (code >= 0xf900 && code < 0xfb00) || (code >= 0xfe30 && code < 0xfe50) ||
         (code >= 0xff00 && code < 0xff61) || (code >= 0x20000 && code < 0x40000);
}

// Where the first line of the text ends and where the next one begins, in bytes.
struct Break {
  size_t end;
  size_t next;
};

Break breakAfter(std::string_view text, size_t letters) {
  size_t best = 0;  // after the last blank or wide character that fits
  size_t at = 0;
  char32_t before = 0;
  size_t i = 0;
  for (; at < text.size(); ++i) {
    const Letter letter = firstLetter(text.substr(at));
    if (i > 0 && !isBlank(letter.code) &&
        (isBlank(before) || isWide(before) || isWide(letter.code)))
      best = at;
    // Blanks at the end of a line need no room.
    if (i >= letters && !isBlank(letter.code)) break;
    before = letter.code;
    at += letter.bytes;
  }
  // The last line keeps its blanks while they fit: the next text on the screen may go on behind
  // them.
  if (at == text.size() && i <= letters) return {at, at};
  if (at == text.size()) best = at;
  if (best == 0) best = at;
  size_t end = best;
  while (end > 0 && text[end - 1] == ' ') --end;
  return {end, best};
}

int widthOf(TTF_Font* font, const std::string& text) {
  int width = 0;
  TTF_SizeUTF8(font, text.c_str(), &width, nullptr);
  return width;
}

// As much of the text as could ever fit: measuring a whole chapter for each line takes seconds.
std::string_view startOf(std::string_view text, int width, int lineHeight) {
  size_t bytes = static_cast<size_t>(10 * width / lineHeight + 16);
  if (bytes >= text.size()) return text;
  while ((text[bytes] & 0xc0) == 0x80) --bytes;  // not within a letter
  return text.substr(0, bytes);
}

void addLines(TextLines& lines, size_t most, TTF_Font* font, std::string_view text, int width) {
  while (lines.lines.size() < most) {
    const std::string start(startOf(text, width, lines.lineHeight));
    int extent = 0;
    int fitting = 0;
    TTF_MeasureUTF8(font, start.c_str(), width, &extent, &fitting);
    const Break cut = breakAfter(text, static_cast<size_t>(std::max(fitting, 1)));
    std::string line(text.substr(0, cut.end));
    const int lineWidth = widthOf(font, line);
    lines.lines.push_back({std::move(line), lineWidth});
    text.remove_prefix(cut.next);
    if (text.empty()) return;
  }
}

}  // namespace

TTF_Font* openFont(const Font& font) {
  const bool isDefault = font.file.empty() || font.file == "Arial";
  const float size = font.size >= 1 ? std::min(font.size, kLargestFont) : 1;
  return openCached(isDefault ? kDefaultFont : font.file, static_cast<int>(std::lround(size)));
}

Size TextLines::size() const {
  int width = 0;
  for (const Line& line : lines) width = std::max(width, line.width);
  return {static_cast<float>(width),
          static_cast<float>(lineHeight) * static_cast<float>(lines.size())};
}

TextLines breakIntoLines(std::string_view text, const Font& font, float width) {
  TextLines result;
  TTF_Font* const opened = openFont(font);
  if (!opened) return result;
  result.lineHeight = std::max(TTF_FontHeight(opened), 1);
  const int most = width >= 1 && width < kMostPixels ? static_cast<int>(width) : kMostPixels;
  const size_t mostLines = static_cast<size_t>(kMostPixels / result.lineHeight);

  std::string clean = cleanUtf8(text);
  std::erase(clean, '\r');
  std::replace(clean.begin(), clean.end(), '\t', ' ');
  std::string_view rest = clean;
  while (result.lines.size() < mostLines) {
    const size_t end = rest.find('\n');
    addLines(result, mostLines, opened, rest.substr(0, end), most);
    if (end == rest.npos) break;
    rest.remove_prefix(end + 1);
  }
  return result;
}

}  // namespace eng
