/*
 * Wraps the shared stores of armatures, textures and frames, cuts UTF-8 text into characters and
 * lines, and puts marks on icons. Text passes through characterLength one character at a time, and
 * parseUTFStr collects what splitUTFStr then breaks into lines with endOfLine. The marks are
 * children with fixed tags: a call first looks for the tag, so a repeated call finds the mark and
 * adds no second one.
 */
#include "Classes/basic/tool/CToolUtils.h"

#include "Classes/basic/widget/Badge.h"
#include "Classes/basic/widget/Effects.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "engine/app/Director.h"
#include "engine/armature/Armature.h"
#include "engine/base/Log.h"
#include "engine/graphics/Frames.h"

using namespace eng;

namespace {

constexpr int kFragMarkTag = 233;
constexpr int kBadgeTag = 160;
constexpr int kEntryGlowTag = 121;

// How many bytes the UTF-8 character at the front has; 0 when it is broken.
size_t characterLength(std::string_view text) {
  // A plain char may be signed, and bytes from 0x80 on would then compare as negative. The text
  // must not be empty, because byte(0) is read at once.
  const auto byte = [&](size_t i) { return static_cast<unsigned char>(text[i]); };
  constexpr struct {
    unsigned char first, last;  // lead bytes
    size_t length;
    unsigned char lowestSecond;
  } kinds[] = {{0x00, 0x7f, 1, 0},    {0xc2, 0xdf, 2, 0x80}, {0xe0, 0xe0, 3, 0xa0},
               {0xe1, 0xef, 3, 0x80}, {0xf0, 0xf0, 4, 0x90}, {0xf1, 0xf7, 4, 0x80},
               {0xf8, 0xfb, 5, 0x88}, {0xfc, 0xfc, 6, 0x84}, {0xfd, 0xfd, 6, 0x80}};
  for (const auto& kind : kinds) {
    if (byte(0) < kind.first || byte(0) > kind.last) continue;
    // Checked before any further byte is read: a text that ends within a character counts as
    // broken.
    if (kind.length > text.size()) return 0;
    // Refuses characters written longer than needed: 0xe0 0x9f fails here, since 0x9f is below
    // 0xa0 and the value would fit into two bytes.
    if (kind.length > 1 && byte(1) < kind.lowestSecond) return 0;
    for (size_t i = 1; i < kind.length; ++i) {
      if ((byte(i) & 0xc0) != 0x80) return 0;
    }
    return kind.length;
  }
  // No row matches, as with 0x80, which can only continue a character.
  return 0;
}

// Null both when no child has the tag and when the child with it is no Badge.
Badge* badgeOf(ui::Widget& widget) { return dynamic_cast<Badge*>(widget.childByTag(kBadgeTag)); }

Badge& addBadge(ui::Widget& widget, float x, float y) {
  const Ref<Badge> badge = make<Badge>();
  badge->setPosition(x, y);
  // The child count serves as the height, which puts the badge above siblings with lower ones.
  widget.add(badge, static_cast<int>(widget.childCount()), kBadgeTag);
  return *badge;
}

}  // namespace

std::string CToolUtils::getResType(const std::string& file) {
  const size_t dot = file.rfind('.');
  return dot == file.npos ? "" : file.substr(dot);
}

void CToolUtils::removeArmatureFile(const std::string& file) {
  if (!armatures().isLoaded(file)) {
    log("[warn]CToolUtils::removeArmatureFile,fail to get data for %s", file.c_str());
    return;
  }
  // The textures go first, while the armature is still loaded and can name its sheets.
  for (const std::string& sheet : armatures().sheetsOf(file)) {
    const size_t extension = sheet.find(".plist");
    if (extension == sheet.npos) continue;
    const std::string base = sheet.substr(0, extension);
    log("[trace]CToolUtils::removeArmatureFile,del texture %s.pvr.ccz", base.c_str());
    // The sheet's name does not tell the picture's format, so both are tried: "a.plist" leads to
    // "a.pvr.ccz" and "a.png".
    textures().remove(base + ".pvr.ccz");
    textures().remove(base + ".png");
  }
  log("[trace]CToolUtils::removeArmatureFile,del armature %s", file.c_str());
  armatures().unload(file);
}

void CToolUtils::removePlistTexFile(const std::string& file) {
  // The sheet is read from its file again to learn its texture's name. If that fails, nothing is
  // removed.
  const std::optional<Sheet> sheet = Frames::readSheet(file);
  if (!sheet) {
    log("[warn]CToolUtils::removePlistTexFile, fail to get file data. %s", file.c_str());
    return;
  }
  log("[trace]CToolUtils::removePlistTexFile,del texture %s", sheet->textureFile.c_str());
  textures().remove(sheet->textureFile);
  frames().removeSheet(file);
}

void CToolUtils::loadArmatureRGBA4444(const std::string& file) {
  armatures().load(file);
  log("[trace]CToolUtils,load RGBA4444 armature %s", file.c_str());
}

void CToolUtils::loadSpriteFrameRGBA4444(const std::string& file) {
  frames().addSheet(file);
  log("[trace]CToolUtils,load RGBA4444 sprite %s", file.c_str());
}

std::string CToolUtils::figureFile(std::string_view folder, const std::string& armature) {
  return std::string(folder) + "/" + armature + "/" + armature + ".ExportJson";
}

std::string CToolUtils::effectFile(const std::string& armature) {
  return figureFile("effect", armature);
}

void CToolUtils::setTimeScale(float scale) { director().setTimeScale(scale); }

Color CToolUtils::parseColorToCC3(int rgb) {
  // Each cast keeps the lowest eight bits: 0x12ab34 gives 0x12, 0xab and 0x34.
  return {static_cast<uint8_t>(rgb >> 16), static_cast<uint8_t>(rgb >> 8),
          static_cast<uint8_t>(rgb)};
}

bool CToolUtils::parseUTFStr(const std::string& text, std::vector<std::string>& characters) {
  characters.clear();
  for (std::string_view rest = text; !rest.empty();) {
    const size_t length = characterLength(rest);
    // The characters found so far stay in the list. A length of 0 must end the loop, as nothing
    // would be cut off.
    if (length == 0) return false;
    characters.emplace_back(rest.substr(0, length));
    rest.remove_prefix(length);
  }
  return true;
}

std::string CToolUtils::splitUTFStr(const std::string& text, unsigned charactersPerLine) {
  std::vector<std::string> characters;
  parseUTFStr(text, characters);
  // Zero means no limit: the whole text becomes one line.
  if (charactersPerLine == 0) charactersPerLine = static_cast<unsigned>(characters.size());
  std::string lines;
  for (size_t from = 0; from < characters.size();) {
    // The end always lies behind from, so each round moves on. "ab cd" with 4 per line becomes "ab
    // " and "cd".
    const size_t end = endOfLine(characters, from, from + charactersPerLine);
    for (; from < end; ++from) lines += characters[from];
    if (from < characters.size()) lines += '\n';
  }
  return lines;
}

size_t CToolUtils::endOfLine(const std::vector<std::string>& characters, size_t from, size_t full) {
  if (full >= characters.size()) return characters.size();
  // Starts one character past the full line, so that a blank right behind it stays there: "abcd
  // ef" with 4 per line gives "abcd " and "ef".
  for (size_t end = full + 1; end > from; --end) {
    if (characters[end - 1] == " ") return end;
  }
  return full;
}

void CToolUtils::adjustFragIcon(unsigned thingType, ui::Image& icon) {
  Node* mark = icon.childByTag(kFragMarkTag);
  if (thingType != vmsg::THING_FRAGMENT) {
    if (mark) icon.remove(mark);
    return;
  }
  if (!mark) {
    frames().addSheet("ui_v2/other.plist");
    const Ref<Sprite> made = make<Sprite>("other/icon_frag.png");
    made->setAnchor({0, 0});
    icon.add(made, 15, kFragMarkTag);
    mark = made;
  }
  const Size size = icon.size();
  // Also done for a mark that was there already, as the icon may have changed its size. With a
  // width of 100 and an anchor of 0.5, x is 10 - 50 = -40.
  mark->setPosition(10 - size.width * icon.anchor().x, 10 - size.height * icon.anchor().y);
}

bool CToolUtils::adjustIconBgSize(unsigned thingType, unsigned cfgID, ui::Image* frame) {
  const bool isWeapon = ItemUtils::getShapeType(thingType, cfgID) == vmsg::THING_WEAPON;
  if (frame) {
    frame->setPicture(isWeapon ? "share/weapon_frame.png" : "share/item_frame.png");
    frame->setAdaptToContent(false);
    frame->setSize(isWeapon ? Size{180, 100} : Size{100, 100});
  }
  return isWeapon;
}

void CToolUtils::badgeWidget(ui::Widget& widget, unsigned count, float x, float y) {
  // A badge that exists keeps its place: x and y count only when one is made.
  Badge* const badge = badgeOf(widget);
  if (count == 0) {
    if (badge) widget.remove(badge);
    return;
  }
  (badge ? *badge : addBadge(widget, x, y)).setNum(count);
}

void CToolUtils::badgeWidgetWithPoint(ui::Widget& widget, bool show, float x, float y) {
  Badge* const badge = badgeOf(widget);
  // Numbers and points share one tag, so a number that is already shown stays as it is.
  if (show && !badge) addBadge(widget, x, y).setStat(Badge::Plain);
  if (!show && badge) widget.remove(badge);
}

void CToolUtils::effectEntryIcon(ui::Widget& widget, bool on) {
  Node* const glow = widget.childByTag(kEntryGlowTag);
  // A later call finds the glow by this tag; without it, each call would start another.
  if (on && !glow) playForever(widget, "ut00085", {}, 0).setTag(kEntryGlowTag);
  if (!on && glow) widget.remove(glow);
}
