/*
 * Takes what the player types and shows it through one label. A tap, openKeyboard() or coming onto
 * the stage registers the field with textInput(); input then arrives in typed() and
 * deletePressed(), and the loss of the keyboard in keyboardClosed(). Changes of text or focus pass
 * through showText(), which builds the shown string anew, so stars, placeholder and caret stay out
 * of m_text. Events go out last, since a handler may destroy the field.
 */
#include "engine/ui/TextField.h"

#include <algorithm>

#include "engine/graphics/Canvas.h"
#include "engine/input/Keys.h"
#include "engine/text/Fonts.h"
#include "engine/text/Utf8.h"

namespace eng::ui {
namespace {

constexpr uint8_t kPlaceholderOpacity = 128;
constexpr char kCaret = '_';     // no upright line: that reads as one more letter
constexpr float kTallField = 4;  // times the size of its font

// In UTF-8 the bytes that continue a character have 10 as their top bits. An é is C3 A9: C3 begins
// it, A9 does not, so it counts once.
bool beginsCharacter(char byte) { return (static_cast<unsigned char>(byte) & 0xC0) != 0x80; }

int characterCount(std::string_view utf8) {
  return static_cast<int>(std::count_if(utf8.begin(), utf8.end(), beginsCharacter));
}

void removeLastCharacter(std::string& utf8) {
  while (!utf8.empty() && !beginsCharacter(utf8.back())) utf8.pop_back();
  if (!utf8.empty()) utf8.pop_back();
}

}  // namespace

// Lives while the field has the keyboard. It claims no touch, so the one that closes the keyboard
// can still act on what lies under it. Closing may destroy this object through keyboardClosed(),
// so touchBegan() uses no member afterwards.
class TextField::Elsewhere : public TouchHandler {
public:
  explicit Elsewhere(TextField& field) : m_field(field) {
    touches().add(*this, kFirstTouchPriority, false);
  }

  bool touchBegan(const Touch& touch) override {
    if (!m_field.hitTest(touch.current)) m_field.closeKeyboard();
    return false;
  }

private:
  TextField& m_field;
};

TextField::TextField() : m_renderer(make<eng::Label>()) {
  setTouchEnabled(true);
  m_renderer->setAnchor({0, 0.5f});
  addPart(m_renderer, -1);
}

// Defined here because the unique_ptr needs the whole of Elsewhere to delete it, and the header
// only declares it.
TextField::~TextField() = default;

void TextField::setText(std::string_view text) {
  m_text = text;
  showText();
}

void TextField::setPlaceholder(std::string_view text) {
  m_placeholder = text;
  showText();
}

void TextField::setPassword(bool on) {
  m_password = on;
  showText();
}

void TextField::setFont(const Font& font) {
  m_renderer->setFont(font);
  contentSizeChanged();
}

void TextField::showText() {
  const bool typing = hasKeyboard();
  const bool showsPlaceholder = m_text.empty() && !typing;
  // One star for each character, not each byte. The placeholder replaces the stars below, so it
  // stays readable in a password field.
  std::string shown =
      m_password ? std::string(static_cast<size_t>(characterCount(m_text)), '*') : m_text;
  if (showsPlaceholder) shown = m_placeholder;
  if (typing) shown += kCaret;
  m_renderer->setText(shown);
  m_renderer->setOpacity(showsPlaceholder ? kPlaceholderOpacity : 255);
  contentSizeChanged();
}

// The end of a text that is too long for the field is what shows. A field with room for several
// lines breaks its text, and fills from the top.
void TextField::placeParts() {
  const Rect area = localRect();
  if (area.height >= kTallField * font().size) {
    m_renderer->setArea({area.width, 0});
    // The label's anchor is the middle of its left edge, hence half its height. In a field 100
    // high, a text of 40 gets y 80 and covers 60 to 100; one of 140 gets 70, so its last lines
    // stay in view and its top sticks out.
    const float height = m_renderer->size().height;
    return m_renderer->setPosition(area.x,
                                   area.y + std::max(area.height - height, 0.0f) + height / 2);
  }
  m_renderer->setArea({});
  const float hidden = std::max(0.0f, m_renderer->size().width - area.width);
  m_renderer->setPosition(Point{area.x - hidden, area.middle().y});
}

void TextField::visit(Canvas& canvas, const Look& parent) {
  if (!isEnabled() || !isVisible()) return;
  const Size text = m_renderer->size();
  if (text.width <= size().width && text.height <= size().height)
    return Widget::visit(canvas, parent);
  canvas.pushClip(lookBelow(parent).transform.apply(localRect()));
  Widget::visit(canvas, parent);
  canvas.popClip();
}

// --- The keyboard

bool TextField::hasKeyboard() const { return textInput().receiver() == this; }

void TextField::openKeyboard() {
  if (hasKeyboard()) return;
  const Keep self(this);
  textInput().open(*this);  // the field that held it before may act on its loss
  // The handler of the earlier field may have destroyed this one or moved the keyboard on; then
  // there is no focus to report.
  if (!self.alive() || !hasKeyboard()) return;
  m_elsewhere = std::make_unique<Elsewhere>(*this);
  showText();
  m_onEvent(*this, Event::GotFocus);
}

void TextField::offerKeyboard() {
  if (keys().areThere()) openKeyboard();
}

void TextField::closeKeyboard() { textInput().close(*this); }

void TextField::keyboardClosed() {
  m_elsewhere.reset();
  showText();
  m_onEvent(*this, Event::LostFocus);
}

void TextField::typed(std::string_view utf8) {
  std::string added = withJoinedAccents(cleanUtf8(utf8));
  std::erase_if(added, [](char byte) { return byte == '\n' || byte == '\t'; });
  added = withoutUnknown(added, font());
  if (m_limit > 0) {
    // A text set by code may already exceed the limit; min() keeps the subtraction from wrapping.
    // With a limit of 10 and 9 bytes written, an é of two bytes is dropped whole and no event
    // follows.
    const size_t room = m_limit - std::min(m_limit, m_text.size());
    while (added.size() > room) removeLastCharacter(added);
  }
  if (added.empty()) return;
  setText(withJoinedAccents(m_text + added));  // an accent may come by itself
  m_onEvent(*this, Event::Insert);
}

void TextField::deletePressed() {
  if (m_text.empty()) return;
  removeLastCharacter(m_text);
  showText();
  m_onEvent(*this, Event::Delete);
}

void TextField::touched(TouchPhase phase, const Touch& touch) {
  const Keep self(this);
  Widget::touched(phase, touch);
  // The handlers called above may have destroyed the field or taken it off the stage.
  if (phase == TouchPhase::Ended && self.alive() && onStage()) openKeyboard();
}

void TextField::onEnter() {
  Widget::onEnter();
  if (m_opensByItself) offerKeyboard();
}

void TextField::onLeave() {
  closeKeyboard();
  Widget::onLeave();
}

void TextField::copyFrom(const Widget& other) {
  if (const auto* const field = dynamic_cast<const TextField*>(&other)) {
    m_placeholder = field->m_placeholder;
    m_limit = field->m_limit;
    m_password = field->m_password;
    m_opensByItself = field->m_opensByItself;
    m_onEvent = field->m_onEvent;
    // These two come after m_password and m_placeholder, which showText() reads, and before
    // Widget::copyFrom(), which settles the final size.
    setFont(field->m_renderer->font());
    setText(field->m_text);
  }
  Widget::copyFrom(other);
}

}  // namespace eng::ui
