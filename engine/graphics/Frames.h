#pragma once
// Named pictures out of sheets: one texture, many frames. Names contain slashes ("share/badge.png")
// and are unique over all sheets; the sheet that was added last wins.

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/graphics/Texture.h"

namespace eng {

struct Frame {
  Ref<Texture> texture;
  Rect source;  // in pixels, y from the picture's top
};

// What a sheet's file says.
struct Sheet {
  std::string textureFile;  // to be loaded by this name
  std::map<std::string, Rect, std::less<>> frames;
};

class Frames {
public:
  Frames();
  ~Frames();

  // Cheap when the sheet is known. Without a texture the one that the sheet names is loaded.
  void addSheet(std::string_view path, Texture* texture = nullptr);
  void removeSheet(std::string_view path);
  bool hasSheet(std::string_view path) const;
  void removeAll();
  // The files have changed: all pictures are read anew, those of the known sheets at once.
  void reloadAll();

  // Null when no sheet has it.
  const Frame* find(std::string_view name) const;

  // Nothing when the file is missing or broken.
  static std::optional<Sheet> readSheet(std::string_view path);

private:
  struct Cache;
  std::unique_ptr<Cache> m_cache;
};

Frames& frames();

// A picture by the name of a frame or, when no sheet has it, of a file. Logged once when neither is
// there; "" is nobody's picture and silent.
std::optional<Frame> findPicture(std::string_view name);

}  // namespace eng
