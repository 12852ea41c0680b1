/*
 * Turns the text of a map into a CMapBin in one pass over its lines. Legend lines become
 * Placements by sign, while rows between bars are gathered until another kind of line ends the
 * drawing; then finishStage turns their signs into monsters, props, touch lines and so on. A sign
 * must therefore be explained above the drawing that uses it. Stages are laid side by side, from
 * left to right. Touch lines are checked after the last line, since a later stage may still draw
 * them, and any mistake ends the reading with a MapError.
 */
#include "content/maps/compiler/MapText.h"

#include <algorithm>
#include <charconv>
#include <map>
#include <string>
#include <vector>

#include "Classes/ProtoDescCpp/Macros.pb.h"

namespace {

constexpr int kCell = 40;
constexpr int kScreen = 1280;
constexpr int kSceneHeight = 720;
// Used unless the text has a "walk" line. Cell centres lie at 20, 60, 100 and so on, so 310 leaves
// the lowest eight rows, up to 300, for things.
constexpr int kWalkHeight = 310;
constexpr int kFreeEnd = 5;  // signs at the end of a section that is wider than the screen
constexpr char kBegin = '>';

// What one legend line says; it is copied into the map wherever its sign is drawn. Zero in touch
// means no touch line, and zero in a drop means that nothing of that sort is dropped.
struct Placement {
  std::string kind;
  uint32_t id = 0;
  uint32_t times = 1;
  uint32_t after = 0;
  uint32_t every = 0;
  uint32_t touch = 0;
  uint32_t dropsBuff = 0;
  uint32_t dropsWeapon = 0;
  uint32_t appears = 0;
  // Kept because checkTouches reports a missing touch line when the whole text has been read.
  int line = 0;
};

struct NumberWord {
  std::string_view word;
  // The pointer to a member lets one branch of readPlacement store the number of any of these
  // words.
  uint32_t Placement::*value;
};
constexpr NumberWord kNumberWords[] = {
    {"times", &Placement::times},          {"after", &Placement::after},
    {"every", &Placement::every},          {"touch", &Placement::touch},
    {"drops-buff", &Placement::dropsBuff}, {"drops-weapon", &Placement::dropsWeapon},
};

// How a monster enters; without such a word it appears on its place.
struct AppearWord {
  std::string_view word;
  MONSTER_APPEAR_TYPE type;
  bool needsTouch;
};
constexpr AppearWord kAppearWords[] = {
    {"asleep", MONSTER_APPEAR_SLEEPING, true},
    {"by-car", MONSTER_APPEAR_DROPPED, true},
    {"again", MONSTER_APPEAR_ONE_BY_ONE, false},
    {"from-left", MONSTER_APPEAR_FROM_LEFT, false},
    {"from-right", MONSTER_APPEAR_FROM_RIGHT, false},
    {"with-boss", MONSTER_APPEAR_WITH_BOSS, false},
};

// "place" marks a point that a fight mode looks up by its number; no table knows it.
constexpr std::string_view kKinds[] = {"monster", "place", "prop", "buff", "trap", "npc"};

// Gives the end of the array when the word is missing, so callers must compare before they use the
// result.
template <class Words>
auto findWord(const Words& words, std::string_view word) {
  return std::find_if(std::begin(words), std::end(words),
                      [&](const auto& entry) { return entry.word == word; });
}

bool isBlank(char c) { return c == ' ' || c == '.'; }
// Zero is left out, as a touch of 0 means none; the sign 0 is free for the legend.
bool isTouchLine(char c) { return c >= '1' && c <= '9'; }

// The words of one line, with the column of the one read last.
class Words {
public:
  // The start is an offset into the whole line, not into a part of it, so that reported columns
  // fit the text file.
  Words(std::string_view line, int number, size_t start)
      : m_line(line), m_number(number), m_next(start) {}

  bool more() {
    while (m_next < m_line.size() && m_line[m_next] == ' ') ++m_next;
    // A # ends the line only where a word would begin: "2 #x" is a number and a remark, but "2#x"
    // is one word and not a number.
    return m_next < m_line.size() && m_line[m_next] != '#';
  }

  std::string_view word(std::string_view expected) {
    // Here m_word still belongs to the word before, so a line that ends too early is reported at
    // its last word read.
    if (!more()) fail("expected " + std::string(expected));
    m_word = m_next;
    m_next = std::min(m_line.find(' ', m_next), m_line.size());
    return m_line.substr(m_word, m_next - m_word);
  }

  uint32_t number() {
    const std::string_view text = word("a number");
    uint32_t value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // Both checks are needed: the error covers text without leading digits and numbers beyond 32
    // bits, the end covers leftovers such as the x in "12x".
    if (error != std::errc() || end != text.data() + text.size()) fail("expected a number");
    return value;
  }

  [[noreturn]] void fail(const std::string& what) const {
    throw MapError(m_number, static_cast<int>(m_word) + 1, what);
  }

private:
  std::string_view m_line;
  int m_number;
  size_t m_next;
  size_t m_word = 0;
};

class Reader {
public:
  // Holds a reference, so the function must outlive the reader.
  explicit Reader(const KnownId& known) : m_known(known) {}

  CMapBin read(std::string_view text) {
    while (!text.empty()) {
      const size_t end = std::min(text.find('\n'), text.size());
      ++m_line;
      readLine(text.substr(0, end));
      // The last line may lack its line break; the limit keeps the cut within the text.
      text.remove_prefix(std::min(end + 1, text.size()));
    }
    // A drawing that reaches to the end of the text has no line behind it that would finish it.
    finishStage();
    if (m_stages == 0) throw MapError(m_line, 1, "expected a drawing: rows between | and |");
    checkTouches();
    return finish();
  }

private:
  void readLine(std::string_view line) {
    if (!line.empty() && line.front() == '|') return readRow(line);
    // Any line that is not a row ends the drawing, a remark or a legend line too. This comes
    // before the line is read, so a "walk" line below a drawing does not affect it.
    finishStage();
    if (line.find_first_not_of(' ') == std::string_view::npos || line.front() == '#') return;

    const size_t equals = line.find(" = ");
    if (equals == std::string_view::npos) {
      throw MapError(m_line, 1, "expected \"SIGN = KIND ID ...\" or a row between | and |");
    }
    const std::string_view key = line.substr(0, equals);
    if (key == "name") {
      m_map.set_name(std::string(line.substr(equals + 3)));
    } else if (key == "walk") {
      m_walkHeight = static_cast<int>(Words(line, m_line, equals + 3).number());
    } else if (key.size() == 1 && !isBlank(key[0]) && !isTouchLine(key[0]) && key[0] != kBegin) {
      // The placement is read before the sign is looked up, so mistakes in the words of a repeated
      // sign are reported first.
      if (!m_legend.emplace(key[0], readPlacement(Words(line, m_line, equals + 3))).second) {
        throw MapError(m_line, 1, "this sign has a meaning already");
      }
    } else {
      throw MapError(m_line, 1, "expected one sign, \"name\" or \"walk\" before the =");
    }
  }

  Placement readPlacement(Words words) const {
    Placement placement;
    placement.line = m_line;
    placement.kind = words.word("a kind, such as monster");
    if (std::find(std::begin(kKinds), std::end(kKinds), placement.kind) == std::end(kKinds)) {
      words.fail("expected monster, place, prop, buff, trap or npc");
    }
    placement.id = words.number();
    if (placement.kind != "place") mustKnow(words, placement.kind, placement.id);

    const AppearWord* appears = nullptr;
    while (words.more()) {
      const std::string_view word = words.word("a word");
      // Number words leave "appears" alone, so the check below still sees an earlier way of
      // entering. Of two such ways the later one counts.
      if (const auto* entry = findWord(kNumberWords, word); entry != std::end(kNumberWords)) {
        placement.*entry->value = words.number();
        if (word == "drops-buff") mustKnow(words, "buff", placement.dropsBuff);
        // Weapons are looked up among the ids of the buffs, like the other drops.
        if (word == "drops-weapon") mustKnow(words, "buff", placement.dropsWeapon);
      } else if (appears = findWord(kAppearWords, word); appears != std::end(kAppearWords)) {
        placement.appears = appears->type;
      } else {
        words.fail("unknown word");
      }
    }
    if (appears && appears->needsTouch && placement.touch == 0) {
      words.fail("a monster that comes this way needs \"touch N\"");
    }
    // The client wakes each sleeper once: a second one would never come and the stage never end.
    if (placement.times == 0 || (placement.appears == 1 && placement.times != 1)) {
      words.fail("the stage could not be cleared with this number of times");
    }
    return placement;
  }

  void mustKnow(const Words& words, std::string_view kind, uint32_t id) const {
    if (!m_known(kind, id)) words.fail("no table has this " + std::string(kind));
  }

  void readRow(std::string_view line) {
    // The last bar closes the row, so text behind it is ignored.
    const size_t end = line.rfind('|');
    // A line with a single bar has its end at 0; without this case the subtraction would wrap
    // around to a huge width.
    const size_t columns = end == 0 ? 0 : end - 1;
    // Places and most modes are drawn in screens; a stage's sections are half a screen longer.
    if (columns != kScreen / kCell && columns != kScreen * 3 / 2 / kCell) {
      throw MapError(m_line, 1,
                     "expected 32 or 48 signs between | and |, got " + std::to_string(columns));
    }
    // finishStage finds the left edge of a stage by multiplying, which works only if all stages
    // are equally wide.
    if (m_columns != 0 && columns != m_columns) {
      throw MapError(m_line, 1, "all stages must be as wide as the first one");
    }
    m_columns = columns;
    // Rows are kept until the drawing ends, because heights count from the bottom row, which comes
    // last.
    m_rows.push_back({line.substr(1, columns), m_line});
  }

  // The rows since the last empty line are a stage.
  void finishStage() {
    if (m_rows.empty()) return;
    // Counted before anything is placed, so the stage numbers in the map start at 1.
    ++m_stages;
    for (size_t row = 0; row < m_rows.size(); ++row) {
      // Gives the centre of the cell above the bottom: of eight rows the last gets 20 and the
      // first 300.
      const int y = static_cast<int>(m_rows.size() - 1 - row) * kCell + kCell / 2;
      for (size_t column = 0; column < m_columns; ++column) {
        const char sign = m_rows[row].signs[column];
        if (isBlank(sign)) continue;
        // Continues behind the stages before: in the second stage of 48 columns, column 3 lies at
        // (48 + 3) * 40 + 20 = 2060.
        const int x = static_cast<int>((m_stages - 1) * m_columns + column) * kCell + kCell / 2;
        // The column in the text is two more than the index: one for the opening bar, one because
        // columns count from 1.
        place(sign, x, y, m_rows[row].line, static_cast<int>(column) + 2);
      }
    }
    m_rows.clear();
  }

  void place(char sign, int x, int y, int line, int column) {
    if (sign == kBegin) {
      if (m_columns == kScreen / kCell) {
        throw MapError(line, column, "the sections of a stage are 48 signs wide");
      }
      return addBegin(x);
    }
    // Touch lines and beginnings keep just their x, so they may be drawn above the ground, where
    // the check below would refuse a thing.
    if (isTouchLine(sign)) return addTouch(sign - '0', x, line, column);

    const auto found = m_legend.find(sign);
    if (found == m_legend.end()) {
      throw MapError(line, column, std::string("the legend does not tell what ") + sign + " is");
    }
    if (y > m_walkHeight) {
      throw MapError(
          line, column,
          "nobody can get up here; the ground is " + std::to_string(m_walkHeight) + " high");
    }
    // The view stops there: who fights for it would stand in the corner of the screen.
    if (m_columns > kScreen / kCell && column - 2 >= static_cast<int>(m_columns) - kFreeEnd) {
      throw MapError(line, column,
                     "the last " + std::to_string(kFreeEnd) + " signs of a section stay empty");
    }
    // Map files count heights down from the top of the scene.
    add(found->second, x, kSceneHeight - y);
  }

  void add(const Placement& placement, int x, int y) {
    // These helpers fill in what several kinds share and return the message, so that each branch
    // can go on with its own fields.
    const auto at = [&](auto* thing) {
      thing->set_id(placement.id);
      thing->set_x(x);
      thing->set_y(y);
      return thing;
    };
    const auto onTouch = [&](auto* thing) {
      at(thing)->set_touchid(placement.touch);
      return thing;
    };
    if (placement.kind == "npc") {
      at(m_map.add_npclist());
    } else if (placement.kind == "buff") {
      onTouch(m_map.add_bufflist())->set_party(ROLE_PARTY_ENEMY);
    } else if (placement.kind == "trap") {
      onTouch(m_map.add_traplist())->set_party(ROLE_PARTY_ENEMY);
    } else if (placement.kind == "prop") {
      addDrop(placement, onTouch(m_map.add_proplist()));
    } else {
      // Places end up here as well: they are stored as monsters, with an id that no table was
      // asked for.
      addMonster(placement, onTouch(m_map.add_monsterlist()));
    }
  }

  void addMonster(const Placement& placement, CMapMonster* monster) const {
    monster->set_stage(static_cast<uint32_t>(m_stages));
    monster->set_type(placement.appears);
    monster->set_time(placement.after);
    monster->set_num(placement.times);
    monster->set_inter(placement.every);
  }

  static void addDrop(const Placement& placement, CPropItem* prop) {
    // If the legend names both drops, the weapon wins and the buff is not stored.
    const bool weapon = placement.dropsWeapon != 0;
    prop->set_dropid(weapon ? placement.dropsWeapon : placement.dropsBuff);
    prop->set_droptype(weapon ? 2 : 1);
    prop->set_dropparty(ROLE_PARTY_ENEMY);
  }

  void addBegin(int x) {
    CMapBegin* begin = m_map.add_beginlist();
    begin->set_id(static_cast<uint32_t>(m_stages));
    begin->set_x(x);
    begin->set_condition(0);
    begin->set_targetid(0);
    begin->set_time(0);
    begin->set_num(0);
    begin->set_type(0);
  }

  void addTouch(int id, int x, int line, int column) {
    // The number must be unique in the whole map, not just in its stage, as placements refer to it
    // by number alone.
    for (const CMapTouch& touch : m_map.touchlist()) {
      if (touch.id() == static_cast<uint32_t>(id)) {
        throw MapError(line, column, "this touch line is drawn already");
      }
    }
    CMapTouch* touch = m_map.add_touchlist();
    touch->set_id(id);
    touch->set_x(x);
  }

  void checkTouches() const {
    // Goes through the legend, so a placement with a missing touch line is refused even if its
    // sign is not drawn.
    for (const auto& [sign, placement] : m_legend) {
      const auto& lines = m_map.touchlist();
      const bool drawn = std::any_of(lines.begin(), lines.end(), [&](const CMapTouch& touch) {
        return touch.id() == placement.touch;
      });
      if (placement.touch != 0 && !drawn) {
        throw MapError(placement.line, 1,
                       "touch line " + std::to_string(placement.touch) + " is not in the drawing");
      }
    }
  }

  CMapBin finish() {
    const uint32_t width = static_cast<uint32_t>(m_stages * m_columns) * kCell;
    // Rounds up to whole screens: one stage of 48 signs is 1920 wide and takes 2, two stages are
    // 3840 wide and take 3.
    const uint32_t screens = (width + kScreen - 1) / kScreen;
    m_map.set_walkh(m_walkHeight);
    m_map.set_sceennum(screens);
    m_map.set_realsceennum(screens);
    m_map.set_maph(kSceneHeight);
    m_map.set_mapw(width);
    m_map.set_midresnum(3);
    m_map.set_sceenw(kScreen);
    m_map.set_gridh(kCell);
    m_map.set_gridw(kCell);
    m_map.set_curbgpath("");
    if (!m_map.has_name()) m_map.set_name("");
    // A member is not moved out by a plain return. The map is gone afterwards, so a reader serves
    // for one text.
    return std::move(m_map);
  }

  struct Row {
    // Points into the text given to read, which must stay alive until the stage is finished.
    std::string_view signs;
    int line;
  };

  const KnownId& m_known;
  CMapBin m_map;
  std::map<char, Placement> m_legend;
  std::vector<Row> m_rows;
  size_t m_columns = 0;
  size_t m_stages = 0;
  int m_walkHeight = kWalkHeight;
  int m_line = 0;
};

}  // namespace

CMapBin readMap(std::string_view text, const KnownId& known) { return Reader(known).read(text); }
