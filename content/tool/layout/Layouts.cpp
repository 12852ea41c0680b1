// The command that checks the layout files. They are written in the engine's own format, so they
// only get the names that the client opens: ui_v2/ChatPanelUI.json becomes
// ui_v2/ChatPanelUI.ExportJson.

#include <algorithm>
#include <array>
#include <set>

#include "content/tool/Commands.h"
#include "content/tool/Stamp.h"
#include "content/tool/WholeFile.h"
#include "content/tool/layout/LocatedJson.h"
#include "content/tool/text/Source.h"

namespace content {

namespace fs = std::filesystem;

namespace {

constexpr std::string_view kKinds[] = {"layout", "image", "button", "label",  "atlas", "bar",
                                       "field",  "check", "list",   "scroll", "page"};

// What a value must look like: how many of a kind, and numbers between which bounds.
struct Form {
  // A count of 1 means the value itself, a higher one a list of exactly that many. The bounds
  // matter for numbers alone, and the expected text ends the message when a value does not fit.
  Json::Type type;
  size_t count = 1;
  double least = 0, most = 0;
  bool mayBeEmpty = false;
  const char* expected;
};

constexpr double kFar = 8000;
constexpr Form kText{.type = Json::Type::text, .expected = "a text"};
constexpr Form kFlag{.type = Json::Type::flag, .expected = "true or false"};
constexpr Form kObject{.type = Json::Type::object, .expected = "an object"};
// With a count of 1 only the type is compared, so this accepts any list, and kObject any object,
// without looking inside.
constexpr Form kWords{.type = Json::Type::list, .expected = "[\"left\", \"top\"]"};
constexpr Form numbers(size_t count, double least, double most, const char* expected) {
  return {.type = Json::Type::number,
          .count = count,
          .least = least,
          .most = most,
          .expected = expected};
}
constexpr Form kPoint = numbers(2, -kFar, kFar, "[x, y]");
constexpr Form kSize = numbers(2, 0, kFar, "[width, height], neither below 0");
constexpr Form kUnit = numbers(2, 0, 1, "[x, y] between 0 and 1");
constexpr Form kColour = numbers(3, 0, 255, "[red, green, blue] up to 255");
constexpr Form kByte = numbers(1, 0, 255, "a number up to 255");
constexpr Form kPercent = numbers(1, 0, 100, "a number up to 100");
constexpr Form kNumber = numbers(1, -kFar, kFar, "a number");
constexpr Form kFontSize = numbers(1, 6, 200, "a font size from 6 to 200");
// The lower bound stays at 0, so none of the four numbers may be negative.
constexpr Form kNine{.type = Json::Type::number,
                     .count = 4,
                     .most = kFar,
                     .mayBeEmpty = true,
                     .expected = "[x, y, width, height], or [] for thirds"};
constexpr Form kFlip{
    .type = Json::Type::flag, .count = 2, .expected = "[true, false] to mirror left and right"};
constexpr std::string_view kLayouts = "layout list scroll page";

// A key may have several rows with different kinds, and the first row that suits both key and kind
// decides.
struct Property {
  std::string_view key;
  Form form;
  std::string_view kinds = "";  // those that have it; "" for all
};

// Anything missing here is refused, so a new property needs a row before a layout can use it. The
// two rows for align show why kinds matter: a label takes a list of words, a list a single text.
constexpr Property kProperties[] = {
    {"kind", kText},
    {"name", kText},
    {"tag", kNumber},
    {"position", kPoint},
    {"anchor", kUnit},
    {"size", kSize},
    {"adapt", kFlag},
    {"scale", kPoint},
    {"rotation", kNumber},
    {"z", kNumber},
    {"opacity", kByte},
    {"color", kColour},
    {"visible", kFlag},
    {"enabled", kFlag},
    {"touch", kFlag},
    {"bright", kFlag},
    {"highlight", kFlag},
    {"keys", kText},
    {"children", {.type = Json::Type::list, .expected = "a list of widgets"}},
    {"gravity", kPercent},
    {"margin", numbers(4, -kFar, kFar, "[left, top, right, bottom]")},
    {"background", kObject, kLayouts},
    {"clip", kFlag, kLayouts},
    {"arrange", kText, "layout"},
    {"picture", kText, "image atlas bar"},
    {"nine", kNine, "image"},
    {"flip", kFlip, "image"},
    {"normal", kText, "button check"},
    {"pressed", kText, "button"},
    {"disabled", kText, "button"},
    {"title", kText, "button"},
    {"title_color", kColour, "button"},
    {"font", kText, "button label field"},
    {"font_size", kFontSize, "button label field"},
    {"text", kText, "label atlas field"},
    {"align", kWords, "label"},
    {"area", kSize, "label"},
    {"stroke", kObject, "button label"},
    {"shadow", kObject, "label"},
    {"item", kSize, "atlas"},
    {"first", kText, "atlas"},
    {"percent", kPercent, "bar"},
    {"placeholder", kText, "field"},
    {"limit", numbers(1, 0, 10000, "a number of bytes up to 10000"), "field"},
    {"password", kFlag, "field"},
    {"opens", kFlag, "field"},
    {"marked", kText, "check"},
    {"selected", kFlag, "check"},
    {"direction", kText, "list scroll page"},
    {"item_margin", kNumber, "list"},
    {"align", kText, "list"},
    {"inner_size", kSize, "scroll page"},
    {"bounce", kFlag, "scroll page"},
};

// Looks for a whole word between spaces: in "layout list scroll page", list is found at 7 and ends
// at 11 with a space on both sides, while out is refused because a y stands before it. Only the
// first occurrence is looked at, so no kind may be part of a longer word before it.
bool isOneOf(std::string_view word, std::string_view words) {
  const size_t at = words.find(word);
  const size_t end = at + word.size();
  return at != words.npos && (at == 0 || words[at - 1] == ' ') &&
         (end == words.size() || words[end] == ' ');
}

bool fits(const Json& value, const Form& form) {
  const auto fitsOne = [&form](const Json& one) {
    // Other types leave the number at 0, so the result counts only after the type is known to be a
    // number.
    const bool isInside = one.number >= form.least && one.number <= form.most;
    return one.type == form.type && (one.type != Json::Type::number || isInside);
  };
  if (form.count == 1) return fitsOne(value);
  if (value.type != Json::Type::list) return false;
  // An empty list is settled here, before the count is compared, so that nine accepts [] as well
  // as four numbers.
  if (value.items.empty()) return form.mayBeEmpty;
  return value.items.size() == form.count && std::ranges::all_of(value.items, fitsOne);
}

// Stops at an unknown kind or property, a value of the wrong form, a size that no screen has and at
// two siblings of one name.
class Checker {
public:
  explicit Checker(const fs::path& file) : m_file(file.string()) {}

  // The root is required, the sheets are not. Checking then goes down from the root widget, and
  // the first mistake ends it.
  void check(const Json& document) {
    const Json* root = document.find("root");
    if (!root) stop(document, "{\"sheets\": [...], \"root\": widget}");
    if (const Json* sheets = document.find("sheets")) {
      for (const Json& sheet : sheets->items) {
        // A sheet that is not a text has an empty text and so stops here too.
        if (!sheet.text.ends_with(".plist"))
          stop(sheet, "the name of a sheet, \"ui_v2/share.plist\"");
      }
    }
    widget(*root);
  }

private:
  // Wraps the value's line and the file's name into a Line, the form in which fail takes a place.
  [[noreturn]] void stop(const Json& at, const std::string& expected) const {
    Line place;
    place.file = m_file;
    place.number = at.line;
    fail(place, expected);
  }

  void widget(const Json& widget) const {
    const Json* kind = widget.find("kind");
    // The kind comes first because it decides which properties are allowed. A wrong kind is
    // reported at its own line, a missing one at the widget's.
    if (!kind || std::ranges::find(kKinds, kind->text) == std::end(kKinds)) {
      stop(kind ? *kind : widget, "a widget with a kind: layout, image, button, label, ...");
    }
    std::set<std::string_view> seen;
    for (const Json& value : widget.items) {
      // Duplicates must be caught here, since find returns only the first member of a name and
      // would hide the second. The views stay valid because the document outlives the check.
      if (!seen.insert(value.key).second) stop(value, "\"" + value.key + "\" only once");
      property(kind->text, value);
    }
    // By now property has made sure that the children are a list. A child that is no widget has no
    // kind and stops in its own check.
    if (const Json* children = widget.find("children")) siblings(*children);
  }

  void property(const std::string& kind, const Json& value) const {
    const std::string& key = value.key;
    // A known key on the wrong kind ends like an unknown one: area on an image finds no row.
    const auto row = std::ranges::find_if(kProperties, [&](const Property& property) {
      return property.key == key && (property.kinds.empty() || isOneOf(kind, property.kinds));
    });
    if (row == std::end(kProperties))
      stop(value, "a property of a " + kind + ", not \"" + key + "\"");
    if (!fits(value, row->form)) stop(value, key + " as " + row->form.expected);
  }

  void siblings(const Json& children) const {
    std::set<std::string_view> names;
    for (const Json& child : children.items) {
      // The child is checked before its name is compared, so the name is known to be a text. This
      // call and widget take turns down the whole tree.
      widget(child);
      const Json* name = child.find("name");
      // Names need to differ only among the children of one parent, and any number of children may
      // have none.
      if (name && !names.insert(name->text).second) {
        stop(*name, "another name: a sibling is called \"" + name->text + "\" too");
      }
    }
  }

  std::string m_file;
};

}  // namespace

// Takes the folder of the layouts, the folder for the results and the stamp. Subfolders are kept,
// and files with other extensions are passed over.
int makeLayouts(Arguments args) {
  const fs::path from = args[0], to = args[1];
  Files made;
  for (const auto& entry : fs::recursive_directory_iterator(from)) {
    if (entry.path().extension() != ".json") continue;
    const fs::path target =
        (to / fs::relative(entry.path(), from)).replace_extension(".ExportJson");
    // Listed before the test for newer files, so the stamp names the unchanged results as well.
    made.insert(target);
    // A result at least as new as its source is left alone. It need not be checked again, because
    // a result is written only after its source has passed.
    if (fs::exists(target) && fs::last_write_time(target) >= entry.last_write_time()) continue;
    Checker(entry.path()).check(readJson(entry.path()));
    // Writes the source's own text, not the parsed tree, so the layout of the file and its number
    // formats survive.
    writeWhole(target, readWhole(entry.path()));
  }
  leaveStamp(args[2], to, {}, made);
  return 0;
}

}  // namespace content
