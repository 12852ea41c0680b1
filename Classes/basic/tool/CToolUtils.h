#pragma once
// Loading and unloading of resources, UTF-8 texts by characters, and the marks on icons.

#include <algorithm>
#include <string>
#include <vector>

#include "engine/ui/Controls.h"

class CToolUtils {
public:
  // --- Resources
  // ".png" of "a/b.png"; empty without a dot.
  static std::string getResType(const std::string& file);
  static void removeArmatureFile(const std::string& file);
  static void removePlistTexFile(const std::string& file);
  // Named for the 16-bit textures of small phones. This engine keeps all colours of every picture.
  static void loadArmatureRGBA4444(const std::string& file);
  static void loadSpriteFrameRGBA4444(const std::string& file);
  // "FOLDER/NAME/NAME.ExportJson"
  static std::string figureFile(std::string_view folder, const std::string& armature);
  static std::string effectFile(const std::string& armature);

  // Of all that moves: 1 is the normal speed.
  static void setTimeScale(float scale);
  static eng::Color parseColorToCC3(int rgb);  // 0xRRGGBB

  // --- Lists
  // Moves the first item to the end.
  template <class T>
  static void ArrayChangeOrder(std::vector<T>& items) {
    if (!items.empty()) std::rotate(items.begin(), items.begin() + 1, items.end());
  }
  static bool checkResContains(const std::string& text, const std::vector<std::string>& texts) {
    return std::find(texts.begin(), texts.end(), text) != texts.end();
  }

  // --- Texts
  // One text per character; false when the text is broken, up to where it is.
  static bool parseUTFStr(const std::string& text, std::vector<std::string>& characters);
  // Lines of so many characters. A word goes into the next line whole where a blank allows it.
  static std::string splitUTFStr(const std::string& text, unsigned charactersPerLine);
  // Where a line ends that is full at that character: behind its last blank, if it has one.
  static size_t endOfLine(const std::vector<std::string>& characters, size_t from, size_t full);

  // --- Icons
  // Fragments get their mark; others lose it.
  static void adjustFragIcon(unsigned thingType, eng::ui::Image& icon);
  // The frame of the thing's shape; true for the long one of weapons. The image may be null.
  static bool adjustIconBgSize(unsigned thingType, unsigned cfgID, eng::ui::Image* frame);
  static void badgeWidget(eng::ui::Widget& widget, unsigned count, float x, float y);
  static void badgeWidgetWithPoint(eng::ui::Widget& widget, bool show, float x, float y);
  static void effectEntryIcon(eng::ui::Widget& widget, bool on);
};
