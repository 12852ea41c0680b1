/*
 * Builds a tree of widgets from a JSON file. readLayout loads the sheets the file names, then
 * TreeReader goes down the tree: for each object it finds the kind in kKinds, lets that kind read
 * its own properties, then reads the common ones and the children. Values come through Element,
 * which answers a wrong one with a default and reports it to Faults, so a faulty file still gives
 * as much of its layout as can be read. Faults writes its one log line when readLayout ends.
 */
#include "engine/ui/LayoutFile.h"

#include <algorithm>
#include <array>

#include "engine/base/Log.h"
#include "engine/files/Json.h"
#include "engine/graphics/Frames.h"
#include "engine/ui/Controls.h"
#include "engine/ui/ListView.h"
#include "engine/ui/PageView.h"

namespace eng::ui {
namespace {

using Json = json::Value;

// What lies beyond these comes from a broken file.
constexpr int kMostWidgets = 20'000;
// The root has depth 0, so 61 levels are possible. This also bounds the recursion of
// TreeReader::read.
constexpr int kDeepest = 60;
// The limit either way for numbers whose reader sets none of its own.
constexpr float kFarthest = 100'000;
constexpr float kLargestFont = 300;

// Remembers the first fault of a file and its place, so that one line tells it.
class Faults {
public:
  explicit Faults(std::string_view file) : m_file(file) {}
  // Three faults give the text of the first and "(and 2 more)"; a file without faults logs
  // nothing.
  ~Faults() {
    if (m_count == 0) return;
    const std::string more = m_count > 1 ? " (and " + std::to_string(m_count - 1) + " more)" : "";
    log("[engine]layout %s: %s%s", m_file.c_str(), m_first.c_str(), more.c_str());
  }

  void add(const std::string& what) {
    if (m_count++ == 0) m_first = what;
  }

private:
  std::string m_file;
  std::string m_first;
  size_t m_count = 0;
};

// One object of the file. Absent values are answered by what stands otherwise; wrong ones as well,
// and are reported.
class Element {
public:
  // Keeps references to the JSON, the parent and the faults, so it must not outlive them. What is
  // not an object is reported right here, so callers need only test isObject.
  Element(const Json& json, std::string_view name, const Element* parent, Faults& faults)
      : m_json(json), m_name(name), m_parent(parent), m_faults(faults) {
    if (!isObject()) fault("an object is expected");
  }

  std::string text(const char* key, std::string_view otherwise = "") const {
    const Json* const value = find(key);
    // The length is passed along so that a text with a zero character in it is not cut short
    // there.
    if (value && value->IsString()) return {value->GetString(), value->GetStringLength()};
    if (value) fault(key, "a text is expected");
    return std::string(otherwise);
  }
  bool flag(const char* key, bool otherwise) const {
    const Json* const value = find(key);
    if (value && value->IsBool()) return value->GetBool();
    if (value) fault(key, "true or false is expected");
    return otherwise;
  }
  float number(const char* key, float otherwise, float least = -kFarthest,
               float most = kFarthest) const {
    const Json* const value = find(key);
    return value ? number(key, *value, otherwise, least, most) : otherwise;
  }
  // Goes through float: a fraction is cut off (2.7 gives 2), and whole numbers are exact up to
  // 16,777,216, which the limits given here must stay below.
  int integer(const char* key, int otherwise, int least, int most) const {
    return static_cast<int>(number(key, static_cast<float>(otherwise), static_cast<float>(least),
                                   static_cast<float>(most)));
  }
  // The range is checked before the cast, so 300 is reported and answered by the default instead
  // of wrapping round to 44.
  uint8_t byte(const char* key, uint8_t otherwise) const {
    return static_cast<uint8_t>(integer(key, otherwise, 0, 255));
  }
  Point point(const char* key, Point otherwise) const {
    const auto [x, y] = numbers<2>(key, {otherwise.x, otherwise.y});
    return {x, y};
  }
  Size size(const char* key, Size otherwise) const {
    const auto [width, height] = numbers<2>(key, {otherwise.width, otherwise.height}, 0);
    return {width, height};
  }
  Rect rect(const char* key) const {
    const Json* const value = find(key);
    // An empty list is a valid rectangle without size, not a fault: "nine" uses it to ask for
    // thirds.
    if (value && value->IsArray() && value->Empty()) return {};
    const auto [x, y, width, height] = numbers<4>(key, {}, 0);
    return {x, y, width, height};
  }
  Margin margin(const char* key) const {
    const auto [left, top, right, bottom] = numbers<4>(key, {});
    return {left, top, right, bottom};
  }
  Color color(const char* key, Color otherwise) const {
    const auto [r, g, b] =
        numbers<3>(key, {float(otherwise.r), float(otherwise.g), float(otherwise.b)}, 0, 255);
    return {static_cast<uint8_t>(r), static_cast<uint8_t>(g), static_cast<uint8_t>(b)};
  }
  Flip flip(const char* key) const {
    const Json* const value = find(key);
    if (!value) return {};
    if (value->IsArray() && value->Size() == 2 && (*value)[0].IsBool() && (*value)[1].IsBool())
      return {(*value)[0].GetBool(), (*value)[1].GetBool()};
    fault(key, "[true, false] is expected");
    return Flip{};
  }
  // One of these words, by its place among them.
  template <class Choice>
  Choice choice(const char* key, Choice otherwise,
                std::initializer_list<std::string_view> words) const {
    return has(key) ? choice(key, text(key), otherwise, words) : otherwise;
  }
  // The place of the word becomes the value of the enum, so the words must stand in the order of
  // its enumerators, without gaps and from 0. A new enumerator in the middle needs its word at the
  // same place in each list.
  template <class Choice>
  Choice choice(const char* key, const std::string& wanted, Choice otherwise,
                std::initializer_list<std::string_view> words) const {
    const auto found = std::find(words.begin(), words.end(), wanted);
    if (found != words.end()) return static_cast<Choice>(found - words.begin());
    fault(key, "unknown word \"" + wanted + "\"");
    return otherwise;
  }

  bool isObject() const { return m_json.IsObject(); }
  bool has(const char* key) const { return find(key); }
  // Call it only after has(key), as the value is dereferenced unchecked. The result points back to
  // this element, which must live as long.
  Element object(const char* key) const { return {*find(key), key, this, m_faults}; }
  // Calls back for each item of a list.
  template <class Each>
  void list(const char* key, Each each) const {
    const Json* const value = find(key);
    if (!value) return;
    if (!value->IsArray()) return fault(key, "a list is expected");
    for (const Json& item : value->GetArray()) each(item);
  }

  void fault(const std::string& what) const { m_faults.add(place() + ": " + what); }
  void fault(const char* key, const std::string& what) const {
    m_faults.add(place() + "/" + key + ": " + what);
  }
  Faults& faults() const { return m_faults; }

private:
  // Builds the path from the outermost element down, such as "file/root/title" for a child named
  // "title" of the root. With the key added, a fault reads "file/root/title/font_size: 500.000000
  // is out of range".
  std::string place() const {
    const std::string own = m_name.empty() ? "(unnamed)" : m_name;
    return m_parent ? m_parent->place() + "/" + own : own;
  }

  const Json* find(const char* key) const { return json::find(m_json, key); }

  float number(const char* key, const Json& value, float otherwise, float least, float most) const {
    if (!value.IsNumber()) {
      fault(key, "a number is expected");
      return otherwise;
    }
    const double given = value.GetDouble();
    // Compared as double, before the cast, so that a number too large for a float is caught as
    // well.
    if (given >= least && given <= most) return static_cast<float>(given);
    fault(key, std::to_string(given) + " is out of range");
    return otherwise;
  }

  template <size_t count>
  std::array<float, count> numbers(const char* key, std::array<float, count> otherwise,
                                   float least = -kFarthest, float most = kFarthest) const {
    const Json* const value = find(key);
    if (!value) return otherwise;
    if (!value->IsArray() || value->Size() != count) {
      fault(key, std::to_string(count) + " numbers are expected");
      return otherwise;
    }
    for (size_t i = 0; i < count; ++i) {
      const Json& item = (*value)[static_cast<rapidjson::SizeType>(i)];
      // The defaults are overwritten one by one, so a wrong item costs only itself: [1, "x"] with
      // defaults of 0.5 gives 1 and 0.5. A list of the wrong length is refused as a whole.
      otherwise[i] = number(key, item, otherwise[i], least, most);
    }
    return otherwise;
  }

  const Json& m_json;
  std::string m_name;
  const Element* m_parent;
  Faults& m_faults;
};

// --- What each kind reads besides the properties of all widgets

Font font(const Element& from, const Font& otherwise) {
  // Either part may be absent; the widget's present font then supplies it.
  return {from.text("font", otherwise.file),
          from.number("font_size", otherwise.size, 1, kLargestFont)};
}

void readStroke(eng::Label& text, const Element& from) {
  if (!from.has("stroke")) return;
  const Element stroke = from.object("stroke");
  text.setOutline({stroke.number("width", 1, 0, 20), stroke.color("color", kBlack)});
}

// The present values serve as defaults, so a kind derived from Layout keeps what its constructor
// has set.
void read(Layout& layout, const Element& from) {
  if (from.has("background")) {
    const Element background = from.object("background");
    layout.setBackground(background.color("color", kWhite), background.byte("opacity", 255));
  }
  layout.setClipping(from.flag("clip", layout.isClipping()));
  layout.setArrangement(from.choice("arrange", layout.arrangement(), {"none", "horizontal"}));
}

void read(Image& image, const Element& from) {
  image.setPicture(from.text("picture"));
  if (from.has("nine")) image.setNineSlice(from.rect("nine"));
  image.setFlip(from.flip("flip"));
}

void read(Button& button, const Element& from) {
  button.setPictures(from.text("normal"), from.text("pressed"), from.text("disabled"));
  button.setTitleFont(font(from, button.titleRenderer().font()));
  button.setTitleColor(from.color("title_color", kWhite));
  readStroke(button.titleRenderer(), from);
  button.setTitle(from.text("title"));
}

void read(Label& label, const Element& from) {
  label.setFont(font(from, label.font()));
  std::vector<std::string> align;
  from.list("align", [&align](const Json& word) {
    align.emplace_back(word.IsString() ? word.GetString() : "");
  });
  // Makes sure both words below exist. A word left out becomes "", which is reported as unknown
  // and answered by left or top; a third one is dropped.
  align.resize(2);
  // Without this test a label that gives no alignment would be reported for two empty words.
  if (from.has("align")) {
    label.setAlign(from.choice("align", align[0], Align::Left, {"left", "center", "right"}),
                   from.choice("align", align[1], VerticalAlign::Top, {"top", "center", "bottom"}));
  }
  label.setArea(from.size("area", {}));
  readStroke(label.renderer(), from);
  if (from.has("shadow")) {
    const Element shadow = from.object("shadow");
    const Point offset = shadow.point("offset", {2, -2});
    label.renderer().setShadow(
        {{offset.x, offset.y}, shadow.number("opacity", 1, 0, 1), shadow.number("blur", 0, 0, 20)});
  }
  label.setText(from.text("text"));
}

void read(AtlasLabel& label, const Element& from) {
  const std::string first = from.text("first", "0");
  label.setUp(from.text("text"), from.text("picture"), from.size("item", {}),
              first.empty() ? '0' : first.front());
}

void read(LoadingBar& bar, const Element& from) {
  bar.setPicture(from.text("picture"));
  bar.setPercent(from.integer("percent", 100, 0, 100));
}

void read(TextField& field, const Element& from) {
  field.setFont(font(from, field.font()));
  field.setLimit(static_cast<size_t>(from.integer("limit", 0, 0, 10'000)));
  field.setPassword(from.flag("password", false));
  field.setOpensByItself(from.flag("opens", false));
  field.setPlaceholder(from.text("placeholder"));
  field.setText(from.text("text"));
}

void read(CheckBox& box, const Element& from) {
  box.setPictures(from.text("normal"), from.text("marked"));
  box.setSelected(from.flag("selected", false));
}

void read(ScrollView& view, const Element& from) {
  // The cast picks the reader for layouts; without it this function would call itself without end.
  // The one for lists below does the same with its base.
  read(static_cast<Layout&>(view), from);
  view.setDirection(from.choice("direction", view.direction(), {"vertical", "horizontal", "both"}));
  view.setBounce(from.flag("bounce", false));
  if (from.has("inner_size")) view.setInnerSize(from.size("inner_size", {}));
}

void read(ListView& list, const Element& from) {
  read(static_cast<ScrollView&>(list), from);
  list.setItemMargin(from.number("item_margin", 0));
  // A single word here, while labels take a list of two under the same key.
  list.setItemAlign(from.choice("align", Align::Left, {"left", "center", "right"}));
}

// The overload of read is chosen by the type of the widget. A kind without one of its own, such as
// PageView, gets that of its nearest base class.
template <class Kind>
Ref<Widget> makeAndRead(const Element& from) {
  const Ref<Kind> widget = make<Kind>();
  read(*widget, from);
  return widget;
}

struct Kind {
  std::string_view name;
  Ref<Widget> (*make)(const Element& from);
};
// A new kind needs a row here and, for properties of its own, an overload of read. Names must
// match exactly, capitals included.
constexpr Kind kKinds[] = {
    {"layout", makeAndRead<Layout>},    {"image", makeAndRead<Image>},
    {"button", makeAndRead<Button>},    {"label", makeAndRead<Label>},
    {"atlas", makeAndRead<AtlasLabel>}, {"bar", makeAndRead<LoadingBar>},
    {"field", makeAndRead<TextField>},  {"check", makeAndRead<CheckBox>},
    {"list", makeAndRead<ListView>},    {"scroll", makeAndRead<ScrollView>},
    {"page", makeAndRead<PageView>},
};

// --- The tree

void readCommon(Widget& widget, const Element& from) {
  widget.setName(from.text("name"));
  widget.setTag(from.integer("tag", -1, -1'000'000, 1'000'000));
  widget.setAnchor(from.point("anchor", widget.anchor()));
  widget.setPosition(from.point("position", {}));
  // Set only when given, so that otherwise the size found from the content stays.
  if (from.has("size")) widget.setSize(from.size("size", {}));
  // An image with "nine" has already stopped adapting; its present value as the default keeps it
  // so, and the size above holds.
  widget.setAdaptToContent(from.flag("adapt", widget.adaptsToContent()));
  const Point scale = from.point("scale", {1, 1});
  widget.setScaleX(scale.x);
  widget.setScaleY(scale.y);
  widget.setRotation(from.number("rotation", 0));
  widget.setOpacity(from.byte("opacity", 255));
  if (from.has("color")) widget.setColor(from.color("color", kWhite));
  widget.setVisible(from.flag("visible", true));
  widget.setEnabled(from.flag("enabled", true));
  widget.setTouchEnabled(from.flag("touch", widget.isTouchEnabled()));
  widget.setBright(from.flag("bright", true));
  widget.setHighlighted(from.flag("highlight", false));
  widget.setGravity(from.integer("gravity", 0, 0, 100));
  widget.setMargin(from.margin("margin"));
  widget.setKeys(from.text("keys"));
}

// One reader serves a whole file, because m_count adds up the widgets of all levels.
class TreeReader {
public:
  // Null means that this object is left out together with its children; its siblings are still
  // read. The reason has been reported by then, here or by the constructor of Element.
  Ref<Widget> read(const Element& from, int depth = 0) {
    if (!from.isObject()) return nullptr;
    const std::string wanted = from.text("kind", "layout");
    const auto kind = std::find_if(std::begin(kKinds), std::end(kKinds),
                                   [&wanted](const Kind& known) { return known.name == wanted; });
    if (kind == std::end(kKinds)) {
      from.fault("unknown kind \"" + wanted + "\"");
      return nullptr;
    }
    // The 20,000th widget is still made, the next one is refused. Objects refused for their depth
    // have been counted too.
    if (++m_count > kMostWidgets) {
      from.fault("too many widgets");
      return nullptr;
    }
    if (depth > kDeepest) {
      from.fault("nested too deeply");
      return nullptr;
    }

    const Ref<Widget> widget = kind->make(from);
    readCommon(*widget, from);
    from.list("children", [&](const Json& child) {
      // Once the limit is passed, the remaining children are skipped silently, or each of them
      // would add another fault.
      if (m_count > kMostWidgets) return;
      const Element element(child, json::text(child, "name"), &from, from.faults());
      // A child comes back with its own children already in it, so a subtree is complete before it
      // joins its parent.
      if (const Ref<Widget> made = read(element, depth + 1)) place(*widget, *made, element);
    });
    return widget;
  }

private:
  // Lists and pages have their own ways of taking children, so they are tested before the plain
  // add, which would accept them as well.
  static void place(Widget& parent, Widget& child, const Element& from) {
    child.setZ(from.integer("z", 0, -1'000'000, 1'000'000));
    if (auto* const list = dynamic_cast<ListView*>(&parent)) {
      list->addItem(&child);
      // Read a second time with another default: items of a list take touches unless the file says
      // no, even kinds that otherwise would not.
      child.setTouchEnabled(from.flag("touch", true));
    } else if (auto* const pages = dynamic_cast<PageView*>(&parent)) {
      pages->addPage(&child);
    } else {
      parent.add(&child, child.z());
    }
  }

  int m_count = 0;
};

}  // namespace

// Null if the file cannot be read, has no root, or its root is no layout. Other faults are logged,
// and the layout is returned without the parts they concern.
Ref<Layout> readLayout(std::string_view path) {
  const auto document = json::read(path);
  if (!document) return nullptr;
  // Declared before the elements that refer to it, so it is destroyed after them and reports on
  // every way out.
  Faults faults(path);
  const Element file(*document, "file", nullptr, faults);
  if (!file.has("root")) {
    file.fault("there is no root");
    return nullptr;
  }

  // Must come before the tree: a picture looks up its frame by name at the moment it is made, and
  // would not find one from a sheet added later.
  file.list("sheets", [&file](const Json& sheet) {
    if (!sheet.IsString()) return file.fault("sheets", "a text is expected");
    frames().addSheet(sheet.GetString());
  });
  const Ref<Widget> root = TreeReader().read(file.object("root"));
  // Scroll views and lists pass too, as they derive from Layout; a root such as a button does not,
  // and is dropped.
  auto* const layout = dynamic_cast<Layout*>(root.get());
  // Without a root the reason is already among the faults, so it is not reported twice.
  if (root && !layout) file.fault("root", "a layout is expected");
  // The returned Ref takes its share before root gives up its own, which keeps the widget alive.
  return layout;
}

}  // namespace eng::ui
