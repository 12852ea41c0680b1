#pragma once
// What the description of a skeletal figure says. A rig gives bones, plain drawings and movements;
// a figure takes a rig over and changes what makes it itself: colours, a head, a movement.
//
//   rig walker                              figure grunt rig=walker size=1.1
//     bone body at=0,-40                      let cloth=green skin=tan
//       oval 0 -20 24 22 fill=cloth           bone head
//     bone head on=body at=0,-38                oval 0 -22 28 26 fill=skin
//       ...                                   move attack 30
//     move run 24 loop                          arm turn 0:0 8:-80 16:20
//       body y 0:0 6:-5 12:0 18:-5              on 12 fire_event
//
// Places count as in all drawings: y downwards, angles clockwise. The figure stands on (0, 0), a
// bone's drawing lies around its joint, and "at" is the joint's place seen from the parent's joint.

#include <map>
#include <string>
#include <vector>

#include "content/tool/text/Source.h"

namespace content {

// Where a bone can be touched: the fight's hit tests run on these.
struct Touch {
  double x = 0, y = 0, width = 0, height = 0;
};

struct FigureBone {
  Line line;
  std::string name, on;
  double x = 0, y = 0, turn = 0;
  double depth = 0;  // bones with a higher one are in front, else the later ones
  std::vector<std::vector<Line>> pictures;
  std::vector<Touch> touches;
};

// What a movement changes of a bone, by the word in the description. Between two keys the value
// eases from one to the other; "show" (the number of the picture, -1 for none) jumps.
enum class Channel { x, y, turn, spin, grow, wide, high, alpha, show };

struct Track {
  std::string bone;
  Channel channel = Channel::x;
  std::vector<std::pair<int, double>> keys;  // frame and value
};

struct FigureMove {
  std::string name;
  int frames = 0;  // 60 a second
  bool loop = false;
  std::vector<Track> tracks;
  std::vector<std::pair<int, std::string>> events;
};

struct Figure {
  std::string name;
  double size = 1;
  std::vector<Line> colours;  // "let" lines, put before each drawing
  std::vector<FigureBone> bones;
  std::vector<FigureMove> moves;

  const FigureBone* bone(std::string_view name) const;
};

// All rigs of a folder, and the figures that files make of them.
class Rigs {
public:
  explicit Rigs(const std::filesystem::path& folder);

  // A name with "*" stands for a figure of every rig of that kind: "max_*" with rig=hero_* gives
  // max_a and max_b for hero_a and hero_b.
  std::vector<Figure> figures(const std::filesystem::path& file) const;

private:
  const Figure& find(const Line& line, const std::string& name) const;

  std::map<std::string, Figure> m_rigs;
};

}  // namespace content
