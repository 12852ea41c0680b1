// The command that makes armature files: bakes the movements of each figure into key frames, draws
// its parts and packs them into the figure's own sheet.

#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include <algorithm>
#include <cmath>

#include "content/tool/Commands.h"
#include "content/tool/Stamp.h"
#include "content/tool/WholeFile.h"
#include "content/tool/draw/Sheet.h"
#include "content/tool/figure/FigureParts.h"
#include "content/tool/figure/Pose.h"

namespace content {

namespace {

namespace fs = std::filesystem;

using Json = rapidjson::Writer<rapidjson::StringBuffer>;

void number(Json& json, double value) {
  const double rounded = std::round(value * 100) / 100;
  if (rounded == std::round(rounded))
    json.Int(int(rounded));
  else
    json.Double(rounded);
}

void number(Json& json, const char* key, double value) {
  json.Key(key);
  number(json, value);
}

void point(Json& json, double x, double y) {
  json.StartArray();
  number(json, x);
  number(json, y);
  json.EndArray();
}

// Left top, left bottom, right bottom, right top; y upwards.
void contour(Json& json, const Touch& touch, double size) {
  // Touches count y downwards and in the figure's own units, so y changes its sign and everything
  // is multiplied by the size. With size 2, a touch at y -10 with height 10 runs from top 20 to
  // bottom 0.
  const double left = touch.x * size, right = left + touch.width * size;
  const double top = -touch.y * size, bottom = top - touch.height * size;
  json.StartArray();
  for (const auto& [x, y] : {std::pair{left, top}, {left, bottom}, {right, bottom}, {right, top}}) {
    point(json, x, y);
  }
  json.EndArray();
}

// The part is null for a bone that has touches but no picture; the display then holds contours
// alone. A bone with several pictures repeats its contours in each display.
void display(Json& json, const FigurePart* part, const FigureBone& bone, double size) {
  json.StartObject();
  if (part) {
    json.Key("frame");
    json.String(part->picture.name.c_str());
    json.Key("anchor");
    point(json, part->anchorX, part->anchorY);
  }
  if (!bone.touches.empty()) {
    json.Key("contours");
    json.StartArray();
    for (const Touch& touch : bone.touches) contour(json, touch, size);
    json.EndArray();
  }
  json.EndObject();
}

// Writes only what differs from the resting values, so a missing member means the default. The
// frame is always there, even when nothing else is.
void keyFrame(Json& json, const PoseKey& key, const BonePose& rest, double size,
              const std::string& event) {
  const BonePose& pose = key.pose;
  json.StartObject();
  number(json, "frame", key.frame);
  // Positions are offsets from the rest pose, because the armature already gives each bone its
  // resting place. With size 2, a joint that moves from y 10 to y 15 gets y -10.
  if (pose.x != rest.x) number(json, "x", (pose.x - rest.x) * size);
  if (pose.y != rest.y) number(json, "y", -(pose.y - rest.y) * size);
  if (pose.wide != 1 || pose.high != 1) {
    json.Key("scale");
    point(json, pose.wide, pose.high);
  }
  // Unlike the position, the turn is written whole: the armature's bone entry holds no resting
  // angle to add it to.
  if (pose.turn != 0) number(json, "rotation", pose.turn);
  // Turns percent into a range up to 255: an alpha of 40 gives 102.
  if (pose.alpha < 100) number(json, "opacity", std::round(pose.alpha * 2.55));
  if (pose.show != 0) number(json, "display", pose.show);
  if (!event.empty()) {
    json.Key("event");
    json.String(event.c_str());
  }
  json.EndObject();
}

// The rest poses, the keys and the figure's bones share one order, so the same index serves all
// three.
void movement(Json& json, const Figure& figure, const FigureMove& move) {
  const auto rest = poseAt(figure, nullptr, 0);
  const auto keys = keysOf(figure, move);
  // Gives the text of the first event listed for the frame, or an empty text, which the key frame
  // leaves out.
  const auto eventAt = [&move](int frame) -> std::string {
    const auto found = std::ranges::find(move.events, frame, &std::pair<int, std::string>::first);
    return found == move.events.end() ? "" : found->second;
  };

  json.StartObject();
  json.Key("name");
  json.String(move.name.c_str());
  number(json, "frames", move.frames);
  json.Key("loop");
  json.Bool(move.loop);
  json.Key("bones");
  json.StartArray();
  for (size_t i = 0; i < figure.bones.size(); ++i) {
    json.StartObject();
    json.Key("bone");
    json.String(figure.bones[i].name.c_str());
    json.Key("keys");
    json.StartArray();
    for (const PoseKey& key : keys[i]) {
      // Events go to the first bone alone, so each is told once. This relies on keysOf keeping all
      // the keys of that bone when the movement has events.
      keyFrame(json, key, rest[i], figure.size, i == 0 ? eventAt(key.frame) : "");
    }
    json.EndArray();
    json.EndObject();
  }
  json.EndArray();
  json.EndObject();
}

// Joins the bones at rest, their displays and the movements into one text. The parts must come
// from the same figure, since they are matched to bones by index.
std::string armature(const Figure& figure, const std::vector<FigurePart>& parts) {
  const auto rest = poseAt(figure, nullptr, 0);
  rapidjson::StringBuffer text;
  Json json(text);
  json.StartObject();
  json.Key("name");
  json.String(figure.name.c_str());
  json.Key("sheets");
  json.StartArray();
  // Must stay the same file name that makeFigures gives to the sheet.
  json.String((figure.name + "0.plist").c_str());
  json.EndArray();
  json.Key("bones");
  json.StartArray();
  for (size_t i = 0; i < figure.bones.size(); ++i) {
    const FigureBone& bone = figure.bones[i];
    json.StartObject();
    json.Key("name");
    json.String(bone.name.c_str());
    number(json, "x", rest[i].x * figure.size);
    number(json, "y", -rest[i].y * figure.size);
    if (bone.depth != 0) number(json, "z", bone.depth);
    json.Key("displays");
    json.StartArray();
    // Parts keep the order of the bone's pictures, so a display's place in this list is the
    // picture's index.
    for (const FigurePart& part : parts) {
      if (part.bone == i) display(json, &part, bone, figure.size);
    }
    // A bone without pictures but with touches still needs one display to carry its contours. A
    // bone with neither gets an empty list.
    if (bone.pictures.empty() && !bone.touches.empty()) display(json, nullptr, bone, figure.size);
    json.EndArray();
    json.EndObject();
  }
  json.EndArray();
  json.Key("movements");
  json.StartArray();
  for (const FigureMove& move : figure.moves) movement(json, figure, move);
  json.EndArray();
  json.EndObject();
  return text.GetString();
}

}  // namespace

// Takes the content folder, the resources folder, the name of the figures file without its
// extension, and the stamp. The name may contain folders: units/hero puts the results below
// resources/units.
int makeFigures(Arguments args) {
  const fs::path content = args[0], resources = args[1];
  const Book book(content / "pictures/parts", resources / "fonts");
  const fs::path source = content / "figures" / (args[2] + ".figures");
  const fs::path folder = resources / fs::path(args[2]).parent_path();
  const std::vector<Figure> figures = Rigs(content / "figures/rigs").figures(source);
  std::vector<std::vector<FigurePart>> drawn;
  // All figures are drawn before the first file is written, so a drawing that fails stops the
  // command while the old results are still whole.
  for (const Figure& figure : figures) drawn.push_back(drawParts(figure, book));

  Files made;
  for (size_t i = 0; i < figures.size(); ++i) {
    const std::string& name = figures[i].name;
    std::vector<Picture> pictures;
    // Copies the pictures, because writeSheet takes its list over while armature still reads the
    // names from the parts.
    for (const FigurePart& part : drawn[i]) pictures.push_back(part.picture);
    made.merge(writeSheet(std::move(pictures), folder / name / (name + "0.plist")));
    const fs::path description = folder / name / (name + ".ExportJson");
    writeWhole(description, armature(figures[i], drawn[i]) + "\n");
    made.insert(description);
  }
  leaveStamp(args[3], resources, book.filesUsed(), made);
  return 0;
}

}  // namespace content
