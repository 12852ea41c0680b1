#include "engine/text/Fonts.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <map>
#include <optional>

#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/text/OtherFonts.h"
#include "engine/text/Utf8.h"

namespace eng {
namespace {

constexpr const char* kDefaultFont = "fonts/default.ttf";
constexpr float kLargestFont = 400;
// Follows an emoji that is wanted in colours. No font has those here, and in a name it would count
// as a blank that nobody sees.
constexpr char32_t kInColours = 0xfe0f;

// A font reads each letter when it is first shown. Ours do so from memory, so that no frame waits
// for the disk; the machine's may be large, and a text needs little of them.
SDL_RWops* sourceOf(const std::string& file) {
  if (std::filesystem::path(file).is_absolute()) return SDL_RWFromFile(file.c_str(), "rb");
  static auto* const known = new std::map<std::string, std::string>;
  const auto [entry, isNew] = known->try_emplace(file);
  std::string& bytes = entry->second;
  if (isNew) bytes = files().read(file).value_or("");
  return SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
}

TTF_Font* openFile(const FontFile& file, int size) {
  if (!TTF_WasInit() && TTF_Init() != 0) return nullptr;
  SDL_RWops* const source = sourceOf(file.path);
  TTF_Font* const font = source ? TTF_OpenFontIndexRW(source, 1, size, file.face) : nullptr;
  if (!font) logOnce("[engine]no font %s: %s", file.path.c_str(), TTF_GetError());
  return font;
}

// Fonts stay open: texts come and go every moment, and few fonts and sizes are in use.
TTF_Font* openCached(const FontFile& file, int size) {
  static auto* const fonts = new std::map<std::pair<FontFile, int>, TTF_Font*>;
  const auto [entry, isNew] = fonts->try_emplace({file, size});
  if (isNew) entry->second = openFile(file, size);
  return entry->second;
}

int sizeOf(const Font& font) {
  return static_cast<int>(std::lround(font.size >= 1 ? std::min(font.size, kLargestFont) : 1));
}

bool has(TTF_Font* font, char32_t letter) { return TTF_GlyphIsProvided32(font, letter) != 0; }

// Also when its file is damaged.
bool canDraw(TTF_Font* font, char32_t letter) {
  return font && has(font, letter) &&
         TTF_GlyphMetrics32(font, letter, nullptr, nullptr, nullptr, nullptr, nullptr) == 0;
}

// Null when no font of the machine has the letter.
TTF_Font* openOther(char32_t letter, int size) {
  static auto* const known = new std::map<char32_t, std::optional<FontFile>>;
  const auto [entry, isNew] = known->try_emplace(letter);
  if (isNew) {
    const std::vector<FontFile> files = otherFontsWith(letter);
    const auto file = std::ranges::find_if(
        files, [&](const FontFile& each) { return canDraw(openCached(each, size), letter); });
    if (file != files.end()) entry->second = *file;
  }
  return entry->second ? openCached(*entry->second, size) : nullptr;
}

// The own font, where it has the letter. Null when none has it.
TTF_Font* fontWith(char32_t letter, TTF_Font* own, int size) {
  return own && has(own, letter) ? own : openOther(letter, size);
}

}  // namespace

TTF_Font* openFont(const Font& font) {
  const int size = sizeOf(font);
  const bool isDefault = font.file.empty() || font.file == "Arial";
  TTF_Font* const own = isDefault ? nullptr : openCached({font.file}, size);
  return own ? own : openCached({kDefaultFont}, size);
}

std::vector<Run> runsOf(std::string_view line, const Font& font) {
  std::vector<Run> runs;
  TTF_Font* const own = openFont(font);
  if (!own) return runs;
  while (!line.empty()) {
    const Letter letter = firstLetter(line);
    TTF_Font* const found = fontWith(letter.code, own, sizeOf(font));
    TTF_Font* const drawing = found ? found : own;
    if (runs.empty() || runs.back().font != drawing) runs.push_back({drawing, {}});
    runs.back().text += line.substr(0, letter.bytes);
    ++runs.back().letters;
    line.remove_prefix(letter.bytes);
  }
  return runs;
}

std::string withoutUnknown(std::string_view text, const Font& font) {
  TTF_Font* const own = openFont(font);
  std::string known;
  while (!text.empty()) {
    const Letter letter = firstLetter(text);
    if (letter.code != kInColours && fontWith(letter.code, own, sizeOf(font)))
      known += text.substr(0, letter.bytes);
    text.remove_prefix(letter.bytes);
  }
  return known;
}

}  // namespace eng
