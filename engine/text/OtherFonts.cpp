#include "engine/text/OtherFonts.h"

#include <fontconfig/fontconfig.h>

#include <memory>
#include <span>

namespace eng {
namespace {

// The game's own face is plain and very bold.
constexpr char kLook[] = "sans-serif:bold";

template <class T>
using Held = std::unique_ptr<T, void (*)(T*)>;

// In the order in which they fit the look; it depends on nothing but the machine. Null when its
// fonts are not set up.
const FcFontSet* fontsInOrder() {
  static const FcFontSet* const fonts = [] {
    const Held<FcConfig> setUp(FcInitLoadConfigAndFonts(), &FcConfigDestroy);
    const Held<FcPattern> look(FcNameParse(reinterpret_cast<const FcChar8*>(kLook)),
                               &FcPatternDestroy);
    FcConfigSubstitute(setUp.get(), look.get(), FcMatchPattern);
    FcDefaultSubstitute(look.get());
    FcResult result = FcResultNoMatch;
    return FcFontSort(setUp.get(), look.get(), FcFalse, nullptr, &result);
  }();
  return fonts;
}

bool is(const FcPattern* font, const char* property) {
  FcBool value = FcFalse;
  return FcPatternGetBool(font, property, 0, &value) == FcResultMatch && value == FcTrue;
}

// Coloured letters and those made of pixels have one size and no outline. A variable font is listed
// once more with each of its weights.
bool isUsable(const FcPattern* font) {
  return is(font, FC_SCALABLE) && is(font, FC_OUTLINE) && !is(font, FC_COLOR) &&
         !is(font, FC_VARIABLE);
}

bool has(const FcPattern* font, char32_t letter) {
  FcCharSet* letters = nullptr;
  return FcPatternGetCharSet(font, FC_CHARSET, 0, &letters) == FcResultMatch &&
         FcCharSetHasChar(letters, letter);
}

}  // namespace

std::vector<FontFile> otherFontsWith(char32_t letter) {
  std::vector<FontFile> files;
  const FcFontSet* const fonts = fontsInOrder();
  if (!fonts) return files;
  for (const FcPattern* const font : std::span(fonts->fonts, static_cast<size_t>(fonts->nfont))) {
    FcChar8* path = nullptr;
    int face = 0;
    if (isUsable(font) && has(font, letter) &&
        FcPatternGetString(font, FC_FILE, 0, &path) == FcResultMatch &&
        FcPatternGetInteger(font, FC_INDEX, 0, &face) == FcResultMatch)
      files.push_back({reinterpret_cast<const char*>(path), face});
  }
  return files;
}

}  // namespace eng
