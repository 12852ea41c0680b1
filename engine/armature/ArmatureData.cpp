/*
 * Reads armature files into ArmatureData that is not changed afterwards, and keeps it by file and
 * by name. load() parses the JSON, and readArmature() builds the bones first, then the movements,
 * whose parts are resolved to bone indices, and last the drawing order. Reading clamps, sorts and
 * drops entries so that the playing code can index bones and search keys without checks of its
 * own. Both maps of the cache share one object per file, and armatures hold further shares, so
 * unloading removes only the cache's.
 */
#include "engine/armature/ArmatureData.h"

#include <algorithm>
#include <numeric>
#include <optional>

#include "engine/base/Log.h"
#include "engine/files/Json.h"
#include "engine/graphics/Frames.h"

namespace eng {
namespace {

// No figure comes near these; a broken file might.
constexpr int kLongestMovement = 100'000;
constexpr float kFastestMovement = 100;

// A linear search; of items with the same name the first is found.
template <class Item>
int indexOf(const std::vector<Item>& items, std::string_view name) {
  const auto found = std::find_if(items.begin(), items.end(),
                                  [name](const Item& item) { return item.name == name; });
  return found == items.end() ? -1 : static_cast<int>(found - items.begin());
}

BoneDisplay readDisplay(const json::Value& file) {
  BoneDisplay display{json::text(file, "frame"), json::point(file, "anchor", {0.5f, 0.5f}), {}};
  json::forEach(file, "contours", [&display](const json::Value& corners) {
    // A contour without exactly four corners is left out; the others are still read.
    if (!corners.IsArray() || corners.Size() != 4) return;
    Contour& contour = display.contours.emplace_back();
    for (rapidjson::SizeType i = 0; i < 4; ++i) contour[i] = json::toPoint(corners[i]);
  });
  return display;
}

BoneData readBone(const json::Value& file) {
  BoneData bone;
  bone.name = json::text(file, "name");
  bone.rest = {json::number(file, "x"), json::number(file, "y")};
  bone.z = json::integer(file, "z");
  // Their order matters: a key frame names its display by index.
  json::forEach(file, "displays", [&bone](const json::Value& display) {
    bone.displays.push_back(readDisplay(display));
  });
  return bone;
}

// One number for both axes, or [x, y].
Point readScale(const json::Value& file) {
  // The number becomes the fallback for the pair, so a file without a scale ends with {1, 1}.
  const float both = json::number(file, "scale", 1);
  return json::point(file, "scale", {both, both});
}

KeyFrame readKey(const json::Value& file, int lastFrame) {
  KeyFrame key;
  // A key beyond the end would never be reached, and its event never heard: frame 40 in a movement
  // of 30 becomes 30.
  key.frame = std::clamp(json::integer(file, "frame"), 0, lastFrame);
  key.offset = {json::number(file, "x"), json::number(file, "y")};
  key.scale = readScale(file);
  key.rotation = json::number(file, "rotation");
  // Clamped before the cast, which would otherwise wrap: 300 becomes 255 and not 44.
  key.opacity = static_cast<uint8_t>(std::clamp(json::integer(file, "opacity", 255), 0, 255));
  // Not checked against the bone's displays; Bone::shown() and Bone::contours() answer nothing for
  // an index out of range.
  key.display = json::integer(file, "display");
  key.event = json::text(file, "event");
  return key;
}

std::vector<MovementCue> cuesOf(const MovementData& movement) {
  std::vector<MovementCue> cues;
  for (const BoneMovement& bone : movement.bones) {
    for (const KeyFrame& key : bone.keys) {
      if (!key.event.empty()) cues.push_back({key.frame, bone.bone, key.event});
    }
  }
  // Playing stops at the first cue that is not yet reached, so frames must ascend. On one frame
  // the lower bone index is heard first, and cues of the same bone keep the order of its keys.
  std::stable_sort(cues.begin(), cues.end(), [](const MovementCue& a, const MovementCue& b) {
    return a.frame != b.frame ? a.frame < b.frame : a.bone < b.bone;
  });
  return cues;
}

MovementData readMovement(const json::Value& file, const ArmatureData& armature) {
  MovementData movement;
  movement.name = json::text(file, "name");
  // Read before the bones, since it is the limit for their key frames.
  movement.frames = std::clamp(json::integer(file, "frames"), 0, kLongestMovement);
  movement.loop = json::flag(file, "loop");
  movement.speed = std::clamp(json::number(file, "speed", 1), 0.0f, kFastestMovement);
  json::forEach(file, "bones", [&](const json::Value& part) {
    BoneMovement bone;
    bone.bone = armature.boneIndex(json::text(part, "bone"));
    // Drops parts for unknown bones, whose -1 would be used as an index in Armature::pose(), and
    // further parts for a bone that already has keys.
    if (bone.bone < 0 || movement.find(bone.bone)) return;
    json::forEach(part, "keys", [&](const json::Value& key) {
      bone.keys.push_back(readKey(key, movement.frames));
    });
    // Bone::follow() searches these by halves and needs them ascending. Of keys on the same frame
    // the last in the file takes effect once the frame is reached.
    std::stable_sort(bone.keys.begin(), bone.keys.end(),
                     [](const KeyFrame& a, const KeyFrame& b) { return a.frame < b.frame; });
    // Bone::follow() takes the first key without asking, so a part without keys must not get in.
    if (!bone.keys.empty()) movement.bones.push_back(std::move(bone));
  });
  movement.cues = cuesOf(movement);
  return movement;
}

std::shared_ptr<const ArmatureData> readArmature(const json::Value& file,
                                                 const std::string& folder) {
  const auto armature = std::make_shared<ArmatureData>();
  armature->name = json::text(file, "name");
  json::forEach(file, "sheets", [&](const json::Value& sheet) {
    if (sheet.IsString()) armature->sheets.push_back(folder + sheet.GetString());
  });
  // Must precede the movements, which look up their bones by name in this list.
  json::forEach(file, "bones",
                [&](const json::Value& bone) { armature->bones.push_back(readBone(bone)); });
  json::forEach(file, "movements", [&](const json::Value& movement) {
    armature->movements.push_back(readMovement(movement, *armature));
  });
  std::vector<size_t>& order = armature->drawingOrder;
  order.resize(armature->bones.size());
  std::iota(order.begin(), order.end(), size_t{0});
  // Sorts indices and leaves the bones in place, as movements refer to them by position. Depths 2,
  // 0, 2 give the order 1, 0, 2.
  std::stable_sort(order.begin(), order.end(),
                   [&](size_t a, size_t b) { return armature->bones[a].z < armature->bones[b].z; });
  return armature;
}

}  // namespace

const BoneMovement* MovementData::find(int bone) const {
  const auto found = std::find_if(bones.begin(), bones.end(),
                                  [bone](const BoneMovement& part) { return part.bone == bone; });
  return found == bones.end() ? nullptr : &*found;
}

int ArmatureData::boneIndex(std::string_view bone) const { return indexOf(bones, bone); }
int ArmatureData::movementIndex(std::string_view movement) const {
  return indexOf(movements, movement);
}

// The key in files is the path, in names the armature's own name. Several files may carry one
// name, so names can be the smaller map.
struct Armatures::Cache {
  std::map<std::string, std::shared_ptr<const ArmatureData>, std::less<>> files;
  std::map<std::string, std::shared_ptr<const ArmatureData>, std::less<>> names;
};

Armatures::Armatures() : m_cache(std::make_unique<Cache>()) {}
Armatures::~Armatures() = default;

bool Armatures::load(std::string_view file) {
  if (isLoaded(file)) return true;
  const auto content = json::read(file);
  if (!content) return false;
  // The folder keeps its slash: "F/X/X.ExportJson" gives "F/X/". Without a slash npos + 1 wraps to
  // 0 and the folder is empty.
  const auto armature = readArmature(*content, std::string(file.substr(0, file.rfind('/') + 1)));
  // Checked before anything is registered, so a refused file leaves no sheets or entries behind.
  if (armature->name.empty()) {
    logOnce("[engine]%s is broken: its armature has no name", std::string(file).c_str());
    return false;
  }
  for (const std::string& sheet : armature->sheets) frames().addSheet(sheet);
  m_cache->files.emplace(file, armature);
  // The file loaded last takes over a name; armatures made earlier keep the data they hold.
  m_cache->names.insert_or_assign(armature->name, armature);
  return true;
}

bool Armatures::isLoaded(std::string_view file) const { return m_cache->files.contains(file); }

void Armatures::unload(std::string_view file) {
  const auto loaded = m_cache->files.find(file);
  if (loaded == m_cache->files.end()) return;
  for (const std::string& sheet : loaded->second->sheets) frames().removeSheet(sheet);
  const auto named = m_cache->names.find(loaded->second->name);
  // Another file may have registered the name since.
  if (named != m_cache->names.end() && named->second == loaded->second) m_cache->names.erase(named);
  // Comes last, because the sheets and the name above are read through this entry.
  m_cache->files.erase(loaded);
}

// Takes the first entry until none is left, since unload() erases from the map that a range loop
// would be walking.
void Armatures::unloadAll() {
  while (!m_cache->files.empty()) unload(std::string(m_cache->files.begin()->first));
}

void Armatures::reloadAll() {
  std::vector<std::string> known;
  // The paths are copied before unloadAll() empties the map. They come in the order of their text,
  // not of loading, so of two files with one name the later path gets it.
  for (const auto& [file, armature] : m_cache->files) known.push_back(file);
  unloadAll();
  for (const std::string& file : known) load(file);
}

std::vector<std::string> Armatures::sheetsOf(std::string_view file) const {
  const auto loaded = m_cache->files.find(file);
  return loaded == m_cache->files.end() ? std::vector<std::string>() : loaded->second->sheets;
}

std::shared_ptr<const ArmatureData> Armatures::find(std::string_view name) const {
  const auto found = m_cache->names.find(name);
  return found == m_cache->names.end() ? nullptr : found->second;
}

Armatures& armatures() {
  static auto* const instance = new Armatures;  // never destroyed: scenes may die at exit
  return *instance;
}

}  // namespace eng
