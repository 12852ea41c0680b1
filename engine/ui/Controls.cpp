/*
 * Wraps nodes that draw (a sprite, a text, a row of characters) in widgets that size and place
 * them; the loading bar draws itself. Setters that can alter the size change the content first and
 * call contentSizeChanged afterwards, because contentSize answers from that content. Buttons and
 * check boxes keep a picture per state and hand the present one to show. In copyFrom a widget
 * takes over what belongs to its own kind and leaves the rest to Widget::copyFrom; given another
 * kind, it takes that common part alone.
 */
#include "engine/ui/Controls.h"

#include <algorithm>

namespace eng::ui {
namespace {

// Carries over the look of the text node itself, its own scale included, which is separate from
// the widget's scale. A text property added to eng::Label has to be added here too, or copies of
// labels and buttons lose it.
void copyText(const eng::Label& from, eng::Label& to) {
  to.setFont(from.font());
  to.setAlign(from.align(), from.verticalAlign());
  to.setArea(from.area());
  to.setOutline(from.outline());
  to.setShadow(from.shadow());
  to.setColor(from.color());
  to.setScaleX(from.scaleX());
  to.setScaleY(from.scaleY());
  to.setText(from.text());
}

}  // namespace

// --- Pictures

Picture::Picture(std::string_view pictureName) : name(pictureName) {
  // An unknown name is kept all the same; the frame then has no texture and the picture counts as
  // false.
  if (const auto found = findPicture(name)) frame = *found;
}

PictureWidget::PictureWidget() : m_sprite(make<Sprite>()) { addPart(m_sprite, -1); }

void PictureWidget::show(const Picture& picture) {
  // The frame has to be in place before the size is reported, as contentSize reads it from the
  // sprite.
  m_sprite->setFrame(picture.frame);
  contentSizeChanged();
}

// Without a texture the present size is the answer, so a widget whose picture was not found keeps
// its size.
Size PictureWidget::contentSize() const {
  return m_sprite->frame().texture ? m_sprite->frame().source.size() : size();
}

void PictureWidget::placeParts() {
  m_sprite->setPosition(localRect().middle());
  m_sprite->setSize(size());
}

void Image::setPicture(std::string_view name) {
  // The same name is skipped only if its picture was found. One that was not found is looked up
  // again, so it can appear once its sheet is there.
  if (name == m_picture.name && m_picture) return;
  m_picture = Picture(name);
  show(m_picture);
  if (m_nineSlice) renderer().setNineSlice(*m_nineSlice);  // its thirds are those of the picture
}

void Image::setNineSlice(const Rect& middle) {
  m_nineSlice = middle;
  renderer().setNineSlice(middle);
  // Otherwise the widget would follow the size of the picture, and there would be nothing to
  // stretch.
  setAdaptToContent(false);
}

void Image::copyFrom(const Widget& other) {
  if (const auto* const image = dynamic_cast<const Image*>(&other)) {
    m_picture = image->m_picture;
    show(m_picture);
    if (image->m_nineSlice) setNineSlice(*image->m_nineSlice);
    setFlip(image->renderer().flip());
  }
  Widget::copyFrom(other);
}

// --- Buttons

Button::Button() : m_title(make<eng::Label>()) {
  setTouchEnabled(true);
  m_title->setAnchor({0.5f, 0.5f});
  addPart(m_title, -1);
}

void Button::setPictures(std::string_view normal, std::string_view pressed,
                         std::string_view disabled) {
  m_normal = Picture(normal);
  m_pressed = Picture(pressed);
  m_disabled = Picture(disabled);
  showState();
}

// Dimmed wins over pressed: a focused button that is not bright shows the disabled picture. If the
// wanted picture has no texture, the normal one stands in for it, whether its name was empty or
// not found.
void Button::showState() {
  const Picture& wanted = !isBright()                      ? m_disabled
                          : isFocused() || isHighlighted() ? m_pressed
                                                           : m_normal;
  show(wanted ? wanted : m_normal);
}

void Button::setBright(bool on) {
  // The base class stores the state first, since showState reads it back; the two setters below
  // keep the same order.
  Widget::setBright(on);
  showState();
}

void Button::setHighlighted(bool on) {
  Widget::setHighlighted(on);
  showState();
}

void Button::setFocused(bool on) {
  Widget::setFocused(on);
  showState();
}

void Button::placeParts() {
  PictureWidget::placeParts();
  m_title->setPosition(localRect().middle());
}

void Button::copyFrom(const Widget& other) {
  if (const auto* const button = dynamic_cast<const Button*>(&other)) {
    m_normal = button->m_normal;
    m_pressed = button->m_pressed;
    m_disabled = button->m_disabled;
    copyText(*button->m_title, *m_title);
  }
  Widget::copyFrom(other);
}

void CheckBox::setPictures(std::string_view normal, std::string_view marked) {
  m_normal = Picture(normal);
  m_marked = Picture(marked);
  // Shows the new picture for the state that already holds.
  setSelected(m_selected);
}

void CheckBox::setSelected(bool selected) {
  m_selected = selected;
  show(selected ? m_marked : m_normal);
}

// The mark changes before Widget::touched runs, so whatever that calls sees the new state. It may
// also destroy this box, hence the Keep: the handler is called only if the box is still alive.
// Phases other than Ended change nothing.
void CheckBox::touched(TouchPhase phase, const Touch& touch) {
  const bool changes = phase == TouchPhase::Ended;
  if (changes) setSelected(!m_selected);
  const Keep self(this);
  Widget::touched(phase, touch);
  if (changes && self.alive()) m_onChange(*this, m_selected);
}

void CheckBox::copyFrom(const Widget& other) {
  if (const auto* const box = dynamic_cast<const CheckBox*>(&other)) {
    m_normal = box->m_normal;
    m_marked = box->m_marked;
    // The copy calls the same handler, but passes itself as the box.
    m_onChange = box->m_onChange;
    setSelected(box->m_selected);
  }
  Widget::copyFrom(other);
}

// --- Texts

Label::Label(std::string_view text, const Font& font) : m_renderer(make<eng::Label>(text, font)) {
  addPart(m_renderer, -1);
  contentSizeChanged();
}

void Label::setText(std::string_view text) {
  m_renderer->setText(text);
  contentSizeChanged();
}

void Label::setFont(const Font& font) {
  m_renderer->setFont(font);
  contentSizeChanged();
}

void Label::setAlign(Align align, VerticalAlign vertical) { m_renderer->setAlign(align, vertical); }

void Label::setArea(Size area) {
  m_renderer->setArea(area);
  contentSizeChanged();
}

// A text is not stretched to the widget as a picture is; it just takes over the widget's anchor.
void Label::placeParts() { m_renderer->setAnchor(anchor()); }

void Label::copyFrom(const Widget& other) {
  if (const auto* const label = dynamic_cast<const Label*>(&other)) {
    copyText(*label->m_renderer, *m_renderer);
  }
  Widget::copyFrom(other);
}

// Can be called again: the old renderer is removed before the new one takes its place, or both
// would be drawn. The four values are kept so that copyFrom can build a renderer of its own.
void AtlasLabel::setUp(std::string_view text, std::string_view picture, Size item, char first) {
  m_text = text;
  m_picture = picture;
  m_item = item;
  m_first = first;
  if (m_renderer) removePart(m_renderer);
  m_renderer = make<eng::AtlasLabel>(text, picture, item, first);
  addPart(m_renderer, -1);
  contentSizeChanged();
}

void AtlasLabel::setText(std::string_view text) {
  m_text = text;
  // Before setUp there is nothing to draw with. The text is merely remembered, and setUp replaces
  // it with its own.
  if (!m_renderer) return;
  m_renderer->setText(text);
  contentSizeChanged();
}

void AtlasLabel::placeParts() {
  if (m_renderer) m_renderer->setAnchor(anchor());
}

void AtlasLabel::copyFrom(const Widget& other) {
  const auto* const label = dynamic_cast<const AtlasLabel*>(&other);
  if (label) setUp(label->m_text, label->m_picture, label->m_item, label->m_first);
  Widget::copyFrom(other);
}

// --- Bars

void LoadingBar::setPicture(std::string_view name) {
  m_picture = Picture(name);
  contentSizeChanged();
}

void LoadingBar::setPercent(int percent) { m_percent = std::clamp(percent, 0, 100); }

// Starts from the present percent, not from 0.
void LoadingBar::runEffect(int loops, int finalPercent) {
  m_loops = loops;
  m_finalPercent = finalPercent;
  m_effectRunning = true;
  scheduleUpdate();
}

void LoadingBar::stopEffect() {
  m_effectRunning = false;
  unscheduleUpdate();
}

void LoadingBar::onEnter() {
  Widget::onEnter();
  if (m_effectRunning) scheduleUpdate();  // it left the stage on its way
}

// One step a frame, whatever time has passed. From 80 with one loop and a final 40 it shows 90,
// 100, 0, 10 and so on to 100, then 40. A start at 95 would step to 105, which setPercent clamps
// to 100, so the top is always met.
void LoadingBar::update(float seconds) {
  Widget::update(seconds);
  if (!m_effectRunning) return;
  constexpr int kStep = 10;
  if (m_percent < 100) return setPercent(m_percent + kStep);
  if (m_loops-- > 0) return setPercent(0);
  stopEffect();
  setPercent(m_finalPercent);
}

// Source and target shrink by the same part, so the picture is uncovered from the left and not
// squeezed. At 25 percent, a picture 200 wide on a bar 300 wide gives its first 50 to a target of
// 75.
void LoadingBar::draw(Canvas& canvas, const Look& look) {
  if (!m_picture || m_percent == 0) return;
  const float part = static_cast<float>(m_percent) / 100;
  Rect source = m_picture.frame.source;
  Rect target = localRect();
  source.width *= part;
  target.width *= part;
  canvas.picture(*m_picture.frame.texture, source, target, look, {}, isGrey());
}

// A running effect is not passed on: the copy stands at the percent of this moment.
void LoadingBar::copyFrom(const Widget& other) {
  if (const auto* const bar = dynamic_cast<const LoadingBar*>(&other)) {
    m_picture = bar->m_picture;
    m_percent = bar->m_percent;
  }
  Widget::copyFrom(other);
}

}  // namespace eng::ui
