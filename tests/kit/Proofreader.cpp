/*
 * Gathers the visible texts, buttons and pictures of a scene as flat rectangles and then compares
 * them in pairs. The constructor walks the tree and fills the list of marks in drawing order, so a
 * higher index lies on top. flaws() then goes through that list and looks back for what a text
 * stands on and ahead for what covers it. A few flaws of text with several lines are already found
 * while collecting. The marks point into the scene, which must stay alive and unchanged until
 * flaws() returns.
 */
#include "tests/kit/Proofreader.h"

#include <algorithm>
#include <cmath>

#include "engine/app/View.h"
#include "engine/text/TextLines.h"
#include "engine/ui/Controls.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TouchGroup.h"

namespace kit {
namespace {

using namespace eng;

constexpr float kSlack = 2;        // points by which things may touch
constexpr float kLeading = 0.22f;  // of a line's height: blank above its letters, and below them
constexpr size_t kQuotedBytes = 40;
const Rect kEverywhere{-1e5f, -1e5f, 2e5f, 2e5f};

// Where the two do not meet, a side comes out negative: spans 0 to 10 and 15 to 25 give a width of
// -5. isSomething() relies on that to tell that there is no overlap.
Rect common(const Rect& a, const Rect& b) {
  const Point corner{std::max(a.x, b.x), std::max(a.y, b.y)};
  return {corner,
          {std::min(a.right(), b.right()) - corner.x, std::min(a.top(), b.top()) - corner.y}};
}

bool isSomething(const Rect& rect) { return rect.width > kSlack && rect.height > kSlack; }
bool overlap(const Rect& a, const Rect& b) { return isSomething(common(a, b)); }

// Measured by how much of the inner one is left: if it is 100 wide, 98 of them inside are enough.
bool holds(const Rect& outer, const Rect& inner) {
  const Rect both = common(outer, inner);
  return both.width >= inner.width - kSlack && both.height >= inner.height - kSlack;
}

// What the layouts around a node let be seen of it.
struct Window {
  // Everywhere means that no clipping layout has been met yet.
  Rect now = kEverywhere;
  Rect scrolled = kEverywhere;  // sooner or later
};

// A line of text or a picture.
struct Mark {
  enum class Kind { TEXT, BUTTON, FRAME, PICTURE };

  Rect seen() const { return common(place, window.now); }

  Kind kind;
  const Node* node;
  std::string text;
  Rect place;
  Window window;
};

// Goes up from the node and stops after two names, the outer one in front, as in
// "panel/title_txt". Nameless nodes are passed over and do not count.
std::string pathOf(const Node& node) {
  std::string path;
  int names = 0;
  for (const Node* each = &node; each && names < 2; each = each->parent()) {
    if (!each->name().empty()) path = names++ ? each->name() + '/' + path : each->name();
  }
  return path;
}

std::string nameOf(const Mark& mark) {
  return pathOf(*mark.node) + " \"" + mark.text.substr(0, kQuotedBytes) + '"';
}

// Frames are the pictures that are stretched around something.
Mark::Kind kindOf(const ui::PictureWidget& picture) {
  if (dynamic_cast<const ui::Button*>(&picture)) return Mark::Kind::BUTTON;
  const Size size = picture.size();
  const Size own = picture.contentSize();
  // A 100 x 50 picture shown at 200 x 100 keeps its shape. Shown at 200 x 60 it should be 100
  // high, is 40 off, and counts as a frame.
  const bool keepsShape = std::abs(size.width * own.height / own.width - size.height) < kSlack;
  return keepsShape ? Mark::Kind::PICTURE : Mark::Kind::FRAME;
}

// A scroll view lifts the limit along the way it scrolls, since anything there can be brought into
// view. Across that way its own edges still bind. What is seen now is cut to its rectangle either
// way.
Window windowOf(const ui::Layout& layout, const Window& outer) {
  const Rect own = layout.worldRect();
  const auto* const view = dynamic_cast<const ui::ScrollView*>(&layout);
  if (!view) return {common(outer.now, own), common(outer.scrolled, own)};
  Rect reach = common(outer.scrolled, own);
  if (view->direction() != ui::Direction::Vertical)
    reach = {kEverywhere.x, reach.y, kEverywhere.width, reach.height};
  if (view->direction() != ui::Direction::Horizontal)
    reach = {reach.x, kEverywhere.y, reach.width, kEverywhere.height};
  return {common(outer.now, own), reach};
}

class Proofreader {
public:
  explicit Proofreader(const Node& scene) { findScreens(scene); }

  // Pictures and frames are only there to be compared with. Buttons are checked against the edges
  // alone, and a text that a later frame overlaps is not judged.
  std::vector<std::string> flaws() {
    for (size_t i = 0; i < m_marks.size(); ++i) {
      const Mark& mark = m_marks[i];
      if (!isSomething(mark.seen())) continue;
      if (mark.kind == Mark::Kind::BUTTON) checkEdges(mark);
      if (mark.kind != Mark::Kind::TEXT || isCovered(i)) continue;
      checkEdges(mark);
      checkGround(i);
      checkWhatFollows(i);
    }
    return m_flaws;
  }

private:
  // --- Collecting, in the order of drawing

  void findScreens(const Node& node) {
    if (!node.isVisible()) return;
    // The search ends at a touch group, whose whole subtree goes to collect().
    if (dynamic_cast<const ui::TouchGroup*>(&node)) return collect(node, {}, false);
    for (const Ref<Node>& child : node.children()) findScreens(*child);
  }

  void collect(const Node& node, Window window, bool isMoving) {
    const auto* const widget = dynamic_cast<const ui::Widget*>(&node);
    if (!node.isVisible() || (widget && !widget->isEnabled())) return;
    // Handed down to the children: whatever hangs on a node with a running action moves along with
    // it.
    isMoving = isMoving || node.actionCount() > 0;
    if (const auto* const layout = dynamic_cast<const ui::Layout*>(&node)) {
      // A touchable layout over the whole screen shuts off what was drawn before it. Dropping
      // those marks, and the flaws found with them, leaves the topmost screen.
      if (layout->isTouchEnabled() && holds(layout->worldRect(), view().visibleRect()))
        forgetWhatIsBehind();
      if (layout->isClipping()) window = windowOf(*layout, window);
    }
    if (dynamic_cast<const ui::TextField*>(&node)) return;  // it scrolls what is written
    if (!isMoving && node.opacity() > 0) mark(node, window);
    for (const Ref<Node>& child : node.children()) collect(*child, window, isMoving);
  }

  void forgetWhatIsBehind() {
    m_marks.clear();
    m_flaws.clear();
  }

  void mark(const Node& node, const Window& window) {
    if (const auto* const picture = dynamic_cast<const ui::PictureWidget*>(&node)) {
      if (picture->renderer().frame().texture)
        m_marks.push_back({kindOf(*picture), &node, "", node.worldRect(), window});
    } else if (const auto* const digits = dynamic_cast<const AtlasLabel*>(&node)) {
      markLine(node, digits->text(), node.localRect(), window);
    } else if (const auto* const label = dynamic_cast<const Label*>(&node)) {
      if (node.parent()->opacity() > 0) markLines(*label, window);
    }
  }

  // Breaks the text anew with the label's own font and width, to learn where each line stands. The
  // alignments serve as 0, 1 or 2 halves of the free space: a line of 120 in a label of 200 starts
  // 40 in for 1, and 80 in for 2.
  void markLines(const Label& label, const Window& window) {
    const TextLines text = breakIntoLines(label.text(), label.font(), label.area().width);
    const Rect own = label.localRect();
    const auto height = static_cast<float>(text.lineHeight);
    const float spare = own.height - text.size().height;
    float top = own.top() - spare * static_cast<float>(label.verticalAlign()) / 2;
    for (const TextLines::Line& line : text.lines) {
      const auto width = static_cast<float>(line.width);
      const float left = own.x + (own.width - width) * static_cast<float>(label.align()) / 2;
      top -= height;
      markLine(label, line.text, {left, top, width, height}, window);
    }
    if (text.lines.size() < 2) return;
    if (spare < -2 * kLeading * height) complain(m_marks.back(), "is a line too many");
    if (breaksAWord(label.text(), text)) complain(m_marks.back(), "has a broken word");
  }

  // Trims the line to its letters, so that tightly set lines do not count as touching: 20 high
  // becomes 11.2, raised by 4.4. The transform comes last, as the trimming is done in the node's
  // own measure.
  void markLine(const Node& node, const std::string& text, Rect line, const Window& window) {
    line.y += line.height * kLeading;
    line.height *= 1 - 2 * kLeading;
    m_marks.push_back({Mark::Kind::TEXT, &node, text, node.worldTransform().apply(line), window});
  }

  // Only a word that is not much longer than its line: what players write may have no blank at all.
  static bool breaksAWord(const std::string& whole, const TextLines& text) {
    for (size_t i = 1; i < text.lines.size(); ++i) {
      const std::string& before = text.lines[i - 1].text;
      const std::string& rest = text.lines[i].text;
      const bool isShortRest = !rest.empty() && std::min(rest.find(' '), rest.size()) < 6;
      // If two neighbouring lines stand joined in the whole text, nothing separated them there.
      // "Adventur" and "er" are such a pair, with a rest of 2 bytes, below the limit of 6.
      if (!before.empty() && isShortRest && whole.find(before + rest) != whole.npos) return true;
    }
    return false;
  }

  // --- Judging

  bool isCovered(size_t text) const {
    return std::any_of(m_marks.begin() + text + 1, m_marks.end(), [&](const Mark& later) {
      return later.kind == Mark::Kind::FRAME && overlap(later.seen(), m_marks[text].seen());
    });
  }

  // The screen is held against what shows now, the window against the whole place and all that
  // scrolling can reach. A row half below the edge of its list is therefore no flaw.
  void checkEdges(const Mark& mark) {
    if (!holds(view().visibleRect(), mark.seen())) complain(mark, "leaves the screen");
    if (!holds(mark.window.scrolled, mark.place)) complain(mark, "is cut off");
  }

  // A text keeps within the button or frame that it begins or ends on.
  void checkGround(size_t index) {
    const Mark& text = m_marks[index];
    // Goes down from the nearest mark beneath. The first one that holds the text settles it, so a
    // label inside its button is never compared with the panel behind. Plain pictures that it
    // merely crosses are passed over.
    while (index-- > 0) {
      const Mark& ground = m_marks[index];
      if (ground.kind == Mark::Kind::TEXT || !overlap(ground.seen(), text.seen())) continue;
      if (holds(ground.place, text.seen())) return;
      if (ground.kind != Mark::Kind::PICTURE && !isCaption(text, ground))
        return complain(text, "crosses the edge of " + describe(ground));
    }
  }

  // A picture button's word may hang at its foot.
  static bool isCaption(const Mark& text, const Mark& ground) {
    // The button must have no title of its own, hold the text two levels down and be less than 1.5
    // times as wide as high: 60 x 60 passes, 100 x 60 does not.
    const auto* const button = dynamic_cast<const ui::Button*>(ground.node);
    return button && button->title().empty() && text.node->parent()->parent() == button &&
           ground.place.width < 1.5f * ground.place.height;
  }

  void checkWhatFollows(size_t index) {
    const Mark& text = m_marks[index];
    for (++index; index < m_marks.size(); ++index) {
      const Mark& later = m_marks[index];
      // Frames are absent here because isCovered() has already dropped the texts under them. A
      // plain picture on top of a text is allowed.
      const bool hides = later.kind == Mark::Kind::TEXT || later.kind == Mark::Kind::BUTTON;
      if (hides && overlap(text.seen(), later.seen()))
        complain(text, "lies under " + describe(later));
    }
  }

  static std::string describe(const Mark& mark) {
    if (mark.kind == Mark::Kind::TEXT) return nameOf(mark);
    const auto* const image = dynamic_cast<const ui::Image*>(mark.node);
    return image ? image->pictureName() : pathOf(*mark.node);
  }

  // The same words with the same flaw are told once, however often they occur in the scene.
  void complain(const Mark& mark, const std::string& flaw) {
    const std::string line = nameOf(mark) + ' ' + flaw;
    if (std::ranges::find(m_flaws, line) == m_flaws.end()) m_flaws.push_back(line);
  }

  std::vector<Mark> m_marks;
  std::vector<std::string> m_flaws;
};

}  // namespace

std::vector<std::string> proofread(const Node& scene) { return Proofreader(scene).flaws(); }

}  // namespace kit
