#pragma once
// What an armature file says: bones with their pictures and contours, and movements with key
// frames. Shared by all armatures of one name, and kept alive by them after an unload.

#include <array>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Types.h"

namespace eng {

// Four corners in the bone's space: left top, left bottom, right bottom, right top.
using Contour = std::array<Point, 4>;

struct BoneDisplay {
  std::string picture;  // a frame or a file
  Point anchor{0.5f, 0.5f};
  std::vector<Contour> contours;
};

struct BoneData {
  std::string name;
  Point rest;  // in the armature's space
  int z = 0;
  std::vector<BoneDisplay> displays;
};

struct KeyFrame {
  int frame = 0;  // never beyond the movement's length
  Point offset;   // from rest
  Point scale{1, 1};
  float rotation = 0;
  uint8_t opacity = 255;
  int display = 0;  // below 0: none
  std::string event;
};

struct BoneMovement {
  int bone = 0;  // index into the armature's bones
  std::vector<KeyFrame> keys;
};

// A key frame with a text, which the armature's listener hears when it is reached.
struct MovementCue {
  int frame;
  int bone;
  std::string text;
};

struct MovementData {
  std::string name;
  int frames = 0;
  bool loop = false;
  float speed = 1;
  std::vector<BoneMovement> bones;
  std::vector<MovementCue> cues;  // in the order in which they are heard

  // Null when the movement leaves the bone at rest.
  const BoneMovement* find(int bone) const;
};

struct ArmatureData {
  std::string name;
  std::vector<std::string> sheets;  // their paths
  std::vector<BoneData> bones;
  std::vector<size_t> drawingOrder;  // of the bones: by z, then as they stand in the file
  std::vector<MovementData> movements;

  int boneIndex(std::string_view bone) const;          // -1 when missing
  int movementIndex(std::string_view movement) const;  // -1 when missing
};

// The loaded armature files. A file "F/X/X.ExportJson" registers its armature under its name.
class Armatures {
public:
  Armatures();
  ~Armatures();

  // Loads the file with its sheets, once; a broken one is logged and answers false.
  bool load(std::string_view file);
  bool isLoaded(std::string_view file) const;
  // Forgets the armature and the frames of its sheets; living armatures keep working.
  void unload(std::string_view file);
  void unloadAll();
  // The files have changed: all that are loaded are read anew.
  void reloadAll();
  // The paths of the sheets that the file brings; empty when it is not loaded.
  std::vector<std::string> sheetsOf(std::string_view file) const;

  std::shared_ptr<const ArmatureData> find(std::string_view name) const;

private:
  struct Cache;
  std::unique_ptr<Cache> m_cache;
};

Armatures& armatures();

}  // namespace eng
