/*
 * Holds two maps in memory, from sheet paths to textures and from frame names to a texture with a
 * source rectangle. addSheet() parses a file through readSheet(), obtains the texture and then
 * enters the frames. Each entry points back at its sheet's key, by which removeSheet() finds what
 * to drop. findPicture() asks these maps first and falls back to a picture file, whose whole area
 * then serves as the frame.
 */
#include "engine/graphics/Frames.h"

#include <algorithm>
#include <utility>

#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/Json.h"

namespace eng {
namespace {

// A name next to another file: ("ui_v2/share.plist", "share.png") is "ui_v2/share.png".
std::string besides(std::string_view path, std::string_view name) {
  const size_t slash = path.rfind('/');
  return std::string(path.substr(0, slash == path.npos ? 0 : slash + 1)).append(name);
}

std::string withExtension(std::string_view path, std::string_view extension) {
  // A dot counts only behind the last slash: "ui.v2/share" becomes "ui.v2/share.png", not
  // "ui.png".
  const size_t dot = path.rfind('.');
  const size_t slash = path.rfind('/');
  const bool dotted = dot != path.npos && (slash == path.npos || dot > slash);
  return std::string(path.substr(0, dotted ? dot : path.npos)).append(extension);
}

// The part of the source that really lies in the picture.
Rect within(const Rect& source, Size picture) {
  // The far edges are clamped no lower than the near ones, so sizes never turn negative. In a
  // picture 100 wide, x 90 with width 20 keeps a width of 10.
  const float left = std::clamp(source.x, 0.0f, picture.width);
  const float top = std::clamp(source.y, 0.0f, picture.height);
  return {left, top, std::clamp(source.right(), left, picture.width) - left,
          std::clamp(source.top(), top, picture.height) - top};
}

}  // namespace

struct Frames::Cache {
  struct Entry {
    Frame frame;
    // Address of a key in `sheets`. Map nodes do not move, so it holds until that sheet is erased.
    const std::string* sheet;
  };
  std::map<std::string, Ref<Texture>, std::less<>> sheets;
  std::map<std::string, Entry, std::less<>> frames;
};

Frames::Frames() : m_cache(std::make_unique<Cache>()) {}
Frames::~Frames() = default;

void Frames::addSheet(std::string_view path, Texture* texture) {
  if (hasSheet(path)) return;
  const auto sheet = readSheet(path);
  if (!sheet) return;
  const Ref<Texture> picture = texture ? Ref<Texture>(texture) : textures().get(sheet->textureFile);
  if (!picture) return;
  const std::string& name = m_cache->sheets.emplace(path, picture).first->first;
  for (const auto& [frame, source] : sheet->frames) {
    // A name that is already there passes to the new sheet, owner included, so removing the older
    // sheet later leaves it alone.
    m_cache->frames.insert_or_assign(
        frame, Cache::Entry{{picture, within(source, picture->size())}, &name});
  }
}

void Frames::removeSheet(std::string_view path) {
  const auto sheet = m_cache->sheets.find(path);
  if (sheet == m_cache->sheets.end()) return;
  // Must come before the sheet is erased, since the comparison needs the address of its key.
  std::erase_if(m_cache->frames,
                [&](const auto& entry) { return entry.second.sheet == &sheet->first; });
  m_cache->sheets.erase(sheet);
}

bool Frames::hasSheet(std::string_view path) const { return m_cache->sheets.contains(path); }

void Frames::removeAll() {
  m_cache->frames.clear();
  m_cache->sheets.clear();
}

void Frames::reloadAll() {
  // The list is moved out first because addSheet() returns at once for a path it still knows.
  const auto known = std::exchange(m_cache->sheets, {});
  removeAll();
  textures().removeAll();
  for (const auto& [path, picture] : known) addSheet(path);
}

// The pointer leads into the map and dies with the entry; findPicture() returns a copy instead.
const Frame* Frames::find(std::string_view name) const {
  const auto found = m_cache->frames.find(name);
  return found == m_cache->frames.end() ? nullptr : &found->second.frame;
}

std::optional<Sheet> Frames::readSheet(std::string_view path) {
  const auto file = json::read(path);
  if (!file) return {};
  Sheet sheet;
  const json::Value* const metadata = json::find(*file, "metadata");
  const std::string texture = metadata ? json::text(*metadata, "textureFileName") : "";
  sheet.textureFile = texture.empty() ? withExtension(path, ".png") : besides(path, texture);
  const json::Value* const frames = json::find(*file, "frames");
  // Without a "frames" object the sheet still counts as read, with its texture name and no frames.
  if (!frames || !frames->IsObject()) return sheet;
  for (const auto& [name, place] : frames->GetObject()) {
    sheet.frames[{name.GetString(), name.GetStringLength()}] = {
        json::number(place, "x"), json::number(place, "y"), json::number(place, "w"),
        json::number(place, "h")};
  }
  return sheet;
}

Frames& frames() {
  static auto* const instance = new Frames;  // never destroyed: scenes may die at exit
  return *instance;
}

std::optional<Frame> findPicture(std::string_view name) {
  if (name.empty()) return {};
  if (const Frame* const frame = frames().find(name)) return *frame;
  // A cached texture is enough; no file of that name has to exist then.
  if (!textures().isCached(name) && !files().exists(name)) {
    logOnce("[engine]no frame and no picture %s", std::string(name).c_str());
    return {};
  }
  const Ref<Texture> texture = textures().get(name);
  if (!texture) return {};
  return Frame{texture, {{}, texture->size()}};
}

}  // namespace eng
