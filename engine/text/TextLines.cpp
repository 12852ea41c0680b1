#include "engine/text/TextLines.h"

#include <SDL_ttf.h>

#include <algorithm>

#include "engine/text/Fonts.h"
#include "engine/text/Utf8.h"

namespace eng {
namespace {

// Renderers take no larger pictures; longer texts are cut.
constexpr int kMostPixels = 4096;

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

int widthOf(std::string_view line, const Font& font) {
  int whole = 0;
  for (const Run& run : runsOf(line, font)) {
    int width = 0;
    TTF_SizeUTF8(run.font, run.text.c_str(), &width, nullptr);
    whole += width;
  }
  return whole;
}

// How many of the first letters fit into the width.
size_t fittingLetters(std::string_view text, const Font& font, int width) {
  size_t letters = 0;
  for (const Run& run : runsOf(text, font)) {
    int extent = 0;
    int fitting = 0;
    if (width > 0) TTF_MeasureUTF8(run.font, run.text.c_str(), width, &extent, &fitting);
    letters += static_cast<size_t>(fitting);
    if (static_cast<size_t>(fitting) < run.letters) break;
    width -= extent;
  }
  return letters;
}

// As much of the text as could ever fit: measuring a whole chapter for each line takes seconds.
std::string_view startOf(std::string_view text, int width, int lineHeight) {
  size_t letters = static_cast<size_t>(10 * width / lineHeight + 16);
  size_t bytes = 0;
  for (; letters > 0 && bytes < text.size(); --letters)
    bytes += firstLetter(text.substr(bytes)).bytes;
  return text.substr(0, bytes);
}

void addLines(TextLines& lines, size_t most, const Font& font, std::string_view text, int width) {
  while (lines.lines.size() < most) {
    const std::string_view start = startOf(text, width, lines.lineHeight);
    if (start.size() == text.size()) {
      const int whole = widthOf(text, font);
      if (whole <= width) return lines.lines.push_back({std::string(text), whole});
    }
    const size_t letters = fittingLetters(start, font, width);
    const Break cut = breakAfter(text, std::max<size_t>(letters, 1));
    const std::string_view line = text.substr(0, cut.end);
    lines.lines.push_back({std::string(line), widthOf(line, font)});
    text.remove_prefix(cut.next);
    if (text.empty()) return;
  }
}

}  // namespace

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

  std::string clean = withJoinedAccents(cleanUtf8(text));
  std::erase(clean, '\r');
  std::replace(clean.begin(), clean.end(), '\t', ' ');
  std::string_view rest = clean;
  while (result.lines.size() < mostLines) {
    const size_t end = rest.find('\n');
    addLines(result, mostLines, font, rest.substr(0, end), most);
    if (end == rest.npos) break;
    rest.remove_prefix(end + 1);
  }
  return result;
}

}  // namespace eng
