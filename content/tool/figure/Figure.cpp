/*
 * Builds figures from described rigs by copying and overlaying. The Rigs constructor reads the
 * rigs in order, each from nothing or from a copy of an earlier one; figures() then copies a
 * finished rig for each figure. In both cases a Reader applies the indented lines to the copy, one
 * after another, so a line sees just what was inherited or stands above it. Bones, movements and
 * tracks are matched by name and replaced or changed in place. Wrong input ends in fail(), after
 * which the code relies on not being reached.
 */
#include "content/tool/figure/Figure.h"

#include <algorithm>
#include <set>

namespace content {

namespace {

constexpr std::pair<std::string_view, Channel> kChannels[] = {
    {"x", Channel::x},       {"y", Channel::y},         {"turn", Channel::turn},
    {"spin", Channel::spin}, {"grow", Channel::grow},   {"wide", Channel::wide},
    {"high", Channel::high}, {"alpha", Channel::alpha}, {"show", Channel::show},
};
// 100 seconds at 60 frames a second.
constexpr int kLongest = 6000;

int frame(const Line& line, std::string_view text) {
  const double value = readNumber(line, text);
  // The range is checked first, so that the conversion to int can't overflow; the last test
  // refuses fractions such as 2.5.
  if (value < 0 || value > kLongest || value != int(value)) {
    fail(line, "a frame from 0 to " + std::to_string(kLongest));
  }
  return int(value);
}

// Splits at the first separator: "8:-80" gives "8" and "-80". The halves are views into text,
// which must outlive them.
std::pair<std::string_view, std::string_view> halves(const Line& line, std::string_view text,
                                                     char between) {
  const size_t at = text.find(between);
  if (at == text.npos)
    fail(line, std::string("A") + between + "B, not \"" + std::string(text) + "\"");
  return {text.substr(0, at), text.substr(at + 1)};
}

// Makes a misspelt option an error; otherwise it would be ignored silently.
void checkOptions(const Line& line, std::initializer_list<std::string_view> known) {
  for (const Word& word : line.options) {
    if (std::ranges::find(known, word.key) == known.end()) {
      fail(line, "an option of \"" + line.verb + "\", not \"" + word.key + "\"");
    }
  }
}

// Reads the lines below a rig or a figure into it, over what it took from its rig.
class Reader {
public:
  explicit Reader(Figure& figure) : m_figure(figure) {}

  void read(const std::vector<Line>& block) {
    for (const Line& line : block) {
      if (line.verb == "let") {
        m_figure.colours.push_back(line);
      } else if (line.verb == "bone") {
        bone(line);
      } else if (line.verb == "without") {
        without(line);
      } else if (line.verb == "move") {
        move(line);
      } else {
        fail(line, "let, bone, without or move, not \"" + line.verb + "\"");
      }
    }
  }

private:
  // Changes an inherited bone in place or appends a new one. Options that aren't given keep their
  // old values, so "bone head" with only a drawing leaves the joint where the rig had it.
  void bone(const Line& line) {
    if (line.words.size() != 1) fail(line, "bone NAME");
    checkOptions(line, {"on", "at", "turn", "depth"});
    const std::string& name = line.words[0].text;
    auto found = std::ranges::find(m_figure.bones, name, &FigureBone::name);
    if (found == m_figure.bones.end()) {
      m_figure.bones.emplace_back().name = name;
      found = m_figure.bones.end() - 1;
    }
    // Taken only after emplace_back, which may move all bones in memory.
    FigureBone& bone = *found;
    bone.line = line;
    if (const Word* on = line.option("on")) {
      const FigureBone* parent = m_figure.bone(on->text);
      // Both pointers lie in the same vector, so comparing them compares positions. A parent must
      // stand before its child: this rules out circles and bones on themselves, and without()
      // depends on the order.
      if (!parent || parent >= &bone) fail(line, "a bone from above, not \"" + on->text + "\"");
      bone.on = on->text;
    }
    if (const Word* at = line.option("at")) {
      const auto [x, y] = halves(line, at->text, ',');
      bone.x = readNumber(line, x);
      bone.y = readNumber(line, y);
    }
    if (const Word* turn = line.option("turn")) bone.turn = readNumber(line, turn->text);
    if (const Word* depth = line.option("depth")) bone.depth = readNumber(line, depth->text);
    look(line, bone);
  }

  // The bone's drawings and contours; those of the rig stay where there are none.
  void look(const Line& line, FigureBone& bone) const {
    std::vector<std::vector<Line>> pictures;
    std::vector<Line> first;
    std::vector<Touch> touches;
    for (const Line& below : line.block) {
      if (below.verb == "touch") {
        if (below.words.size() != 4) fail(below, "touch LEFT TOP WIDTH HEIGHT");
        const auto word = [&below](size_t i) { return readNumber(below, below.words[i].text); };
        touches.push_back({word(0), word(1), word(2), word(3)});
      } else if (below.verb == "picture") {
        pictures.push_back(below.block);
      } else {
        first.push_back(below);
      }
    }
    if (!first.empty()) pictures.insert(pictures.begin(), first);
    // Pictures and touches are replaced separately, each as a whole: new drawings alone keep the
    // inherited touches.
    if (!pictures.empty()) bone.pictures = std::move(pictures);
    if (!touches.empty()) bone.touches = std::move(touches);
  }

  // Takes bones away, with what hangs on them.
  void without(const Line& line) {
    std::set<std::string> gone;
    for (const Word& word : line.words) {
      if (!m_figure.bone(word.text)) fail(line, "a bone, not \"" + word.text + "\"");
      gone.insert(word.text);
    }
    // One pass is enough, as parents come before children. Taking "arm" away puts "hand" on it
    // into the set, and that in turn catches a "finger" on "hand".
    std::erase_if(m_figure.bones, [&gone](const FigureBone& bone) {
      if (!gone.contains(bone.name) && !gone.contains(bone.on)) return false;
      gone.insert(bone.name);
      return true;
    });
    // Tracks may only name bones that exist, as track() demands too.
    for (FigureMove& move : m_figure.moves) {
      std::erase_if(move.tracks, [&gone](const Track& track) { return gone.contains(track.bone); });
    }
  }

  // Builds the movement apart and stores it at the end. Without "like" it starts empty, even when
  // the rig has one of that name, which is then replaced completely. With "like" it starts as a
  // copy, and the lines below change that.
  void move(const Line& line) {
    checkOptions(line, {"like"});
    if (line.words.empty()) fail(line, "move NAME FRAMES [loop]");
    FigureMove move;
    if (const Word* like = line.option("like")) {
      const auto found = std::ranges::find(m_figure.moves, like->text, &FigureMove::name);
      if (found == m_figure.moves.end())
        fail(line, "a movement from above, not \"" + like->text + "\"");
      move = *found;
    }
    move.name = line.words[0].text;
    // With a name alone, length and loop come from "like". Giving the frames sets both anew: "move
    // dash 30 like=run" no longer loops, even if run does.
    if (line.words.size() > 1) {
      move.frames = frame(line, line.words[1].text);
      move.loop = line.words.size() > 2 && line.words[2].text == "loop";
    }
    // Also catches a movement with neither "like" nor a length.
    if (move.frames == 0) fail(line, "the number of frames after the name");
    // Events are inherited all or none: a single "on" line drops the copied ones, whereas tracks
    // are replaced one by one.
    const bool ownEvents = std::ranges::any_of(line.block, [](auto& l) { return l.verb == "on"; });
    if (ownEvents) move.events.clear();
    for (const Line& below : line.block) {
      if (below.verb == "on")
        event(below, move);
      else
        track(below, move);
    }

    // A known name keeps its position in the list, so the order of the rig's movements survives.
    const auto old = std::ranges::find(m_figure.moves, move.name, &FigureMove::name);
    if (old == m_figure.moves.end()) {
      m_figure.moves.push_back(std::move(move));
    } else {
      *old = std::move(move);
    }
  }

  static void event(const Line& line, FigureMove& move) {
    if (line.words.size() != 2) fail(line, "on FRAME EVENT");
    const int at = frame(line, line.words[0].text);
    // The frame equal to the length is still allowed.
    if (at > move.frames)
      fail(line, "a frame of the movement, up to " + std::to_string(move.frames));
    const std::string& keys = line.words[1].text;
    const auto holds = [&keys](const char* key) { return keys.find(key) != std::string::npos; };
    if (holds("skill_cast_eff") && !holds("gun_point_eff_key"))
      fail(line, "gun_point_eff_key;skill_cast_eff, as the cast is silent without the first");
    move.events.emplace_back(at, keys);
  }

  // The line's verb is the bone, its first word the channel, the rest the keys: "arm turn 0:0
  // 8:-80" turns arm to -80 at frame 8.
  void track(const Line& line, FigureMove& move) const {
    if (!m_figure.bone(line.verb)) fail(line, "a bone, not \"" + line.verb + "\"");
    if (line.words.size() < 2) fail(line, "BONE WHAT FRAME:VALUE ...");
    const auto* channel = std::ranges::find(kChannels, line.words[0].text,
                                            &std::pair<std::string_view, Channel>::first);
    if (channel == std::end(kChannels)) {
      fail(line,
           "x, y, turn, spin, grow, wide, high, alpha or show, not \"" + line.words[0].text + "\"");
    }
    Track track{line.verb, channel->second, {}};
    for (size_t i = 1; i < line.words.size(); ++i) {
      const auto [at, value] = halves(line, line.words[i].text, ':');
      track.keys.emplace_back(frame(line, at), readNumber(line, value));
      // Each frame must be higher than the one before: "0:0 8:-80 8:20" is refused.
      if (i > 1 && track.keys[i - 1].first <= track.keys[i - 2].first) fail(line, "rising frames");
    }
    // Leaves one track for a bone and channel: new keys replace the old ones, they aren't merged.
    std::erase_if(move.tracks, [&track](const Track& old) {
      return old.bone == track.bone && old.channel == track.channel;
    });
    move.tracks.push_back(std::move(track));
  }

  Figure& m_figure;
};

}  // namespace

// Null when there is none. The pointer goes into the vector, so adding or erasing bones makes it
// invalid.
const FigureBone* Figure::bone(std::string_view bone) const {
  const auto found = std::ranges::find(bones, bone, &FigureBone::name);
  return found == bones.end() ? nullptr : &*found;
}

Rigs::Rigs(const std::filesystem::path& folder) {
  for (const Line& line : readSources(folder, ".rig")) {
    if (line.verb != "rig" || line.words.size() != 1) fail(line, "rig NAME");
    checkOptions(line, {"like"});
    const std::string& name = line.words[0].text;
    const Word* like = line.option("like");
    // A copy, so the changes below don't reach the rig it came from. Only rigs already stored can
    // be found, so "like" can't run in circles.
    Figure rig = like ? find(line, like->text) : Figure{};
    rig.name = name;
    Reader(rig).read(line.block);
    if (!m_rigs.emplace(name, std::move(rig)).second) {
      fail(line, "a new name, not \"" + name + "\"");
    }
  }
}

const Figure& Rigs::find(const Line& line, const std::string& name) const {
  const auto found = m_rigs.find(name);
  if (found == m_rigs.end()) fail(line, "a rig from above, not \"" + name + "\"");
  return found->second;
}

std::vector<Figure> Rigs::figures(const std::filesystem::path& file) const {
  std::vector<Figure> figures;
  for (const Line& line : readSource(file)) {
    const Word* rig = line.option("rig");
    if (line.verb != "figure" || line.words.size() != 1 || !rig) fail(line, "figure NAME rig=RIG");
    checkOptions(line, {"rig", "size"});
    const Word* size = line.option("size");
    const auto add = [&](const std::string& name, const Figure& from) {
      Figure figure = from;
      figure.name = name;
      if (size) figure.size = readNumber(line, size->text);
      // Checked before the block is read. Rigs take no size option, so without one here the figure
      // keeps the default of 1.
      if (figure.size <= 0 || figure.size > 20) fail(line, "a size up to 20");
      // With "*" the same block is read anew for each rig, onto that rig's own bones and
      // movements.
      Reader(figure).read(line.block);
      figures.push_back(std::move(figure));
    };

    const std::string& name = line.words[0].text;
    if (!rig->text.ends_with('*')) {
      add(name, find(line, rig->text));
      continue;
    }
    // Without it all figures of the kind would get the same name.
    if (!name.ends_with('*')) fail(line, "a name with \"*\", as the rig's");
    const std::string kind = rig->text.substr(0, rig->text.size() - 1);
    const size_t before = figures.size();
    // The map is sorted, so the figures come in the order of the rigs' names. For "max_*" with
    // rig=hero_* the kind is "hero_", and "hero_a" gives "max_" + "a".
    for (const auto& [rigName, each] : m_rigs) {
      if (rigName.starts_with(kind)) {
        add(name.substr(0, name.size() - 1) + rigName.substr(kind.size()), each);
      }
    }
    if (figures.size() == before) fail(line, "a kind of rigs, not \"" + rig->text + "\"");
  }
  return figures;
}

}  // namespace content
