#pragma once
// The widgets that show and take one thing each. Pictures are named by a frame or a file; "" shows
// nothing, a missing one shows nothing, keeps the size and is logged once.

#include <string>
#include <string_view>

#include "engine/graphics/Sprite.h"
#include "engine/text/Label.h"
#include "engine/ui/TextField.h"
#include "engine/ui/Widget.h"

namespace eng::ui {

// A picture by its name. It stays whatever becomes of its sheet.
struct Picture {
  Picture() = default;
  explicit Picture(std::string_view name);
  explicit operator bool() const { return frame.texture; }
  Size size() const { return frame.source.size(); }

  std::string name;
  Frame frame;  // without a texture when there is none
};

// What images, buttons and check boxes share: one picture as large as the widget.
class PictureWidget : public Widget {
public:
  // The picture itself: it takes actions, colours and a z of its own.
  Sprite& renderer() const { return *m_sprite; }
  Size contentSize() const override;

protected:
  PictureWidget();
  void show(const Picture& picture);
  void placeParts() override;

private:
  Ref<Sprite> m_sprite;
};

class Image : public PictureWidget {
public:
  Image() = default;
  explicit Image(std::string_view picture) { setPicture(picture); }

  void setPicture(std::string_view name);
  const std::string& pictureName() const { return m_picture.name; }
  // The middle part that stretches (from the top left); empty: thirds. The set size then holds.
  void setNineSlice(const Rect& middle);
  void setFlip(Flip flip) { renderer().setFlip(flip); }

  std::string description() const override { return "Image"; }

protected:
  Ref<Widget> createSame() const override { return make<Image>(); }
  void copyFrom(const Widget& other) override;

private:
  Picture m_picture;
  std::optional<Rect> m_nineSlice;
};

class Button : public PictureWidget {
public:
  Button();

  // Missing pictures of the pressed and the disabled look are the normal one. The highlighted look
  // is the pressed one.
  void setPictures(std::string_view normal, std::string_view pressed = "",
                   std::string_view disabled = "");
  const std::string& normalPicture() const { return m_normal.name; }

  void setTitle(std::string_view text) { m_title->setText(text); }
  const std::string& title() const { return m_title->text(); }
  void setTitleColor(Color color) { m_title->setColor(color); }
  void setTitleFont(const Font& font) { m_title->setFont(font); }
  eng::Label& titleRenderer() const { return *m_title; }

  void setBright(bool on) override;
  void setHighlighted(bool on) override;
  void setFocused(bool on) override;
  std::string description() const override { return "Button"; }

protected:
  Ref<Widget> createSame() const override { return make<Button>(); }
  void copyFrom(const Widget& other) override;
  void placeParts() override;

private:
  void showState();

  Picture m_normal, m_pressed, m_disabled;
  Ref<eng::Label> m_title;
};

class CheckBox : public PictureWidget {
public:
  CheckBox() { setTouchEnabled(true); }

  void setPictures(std::string_view normal, std::string_view marked);
  // From code: no event.
  void setSelected(bool selected);
  bool isSelected() const { return m_selected; }
  // The player has changed it.
  void onChange(Handler<CheckBox&, bool> handler) { m_onChange = std::move(handler); }

  void touched(TouchPhase phase, const Touch& touch) override;
  std::string description() const override { return "CheckBox"; }

protected:
  Ref<Widget> createSame() const override { return make<CheckBox>(); }
  void copyFrom(const Widget& other) override;

private:
  Picture m_normal, m_marked;
  bool m_selected = false;
  Handler<CheckBox&, bool> m_onChange;
};

class Label : public Widget, public HasText {
public:
  explicit Label(std::string_view text = "", const Font& font = {});

  void setText(std::string_view text) override;
  const std::string& text() const { return m_renderer->text(); }
  void setFont(const Font& font);
  const Font& font() const { return m_renderer->font(); }
  void setAlign(Align align, VerticalAlign vertical = VerticalAlign::Top);
  // Width and height to keep, in which lines break; 0 follows the text.
  void setArea(Size area);
  // The text itself: outline, shadow, scale and actions of its own.
  eng::Label& renderer() const { return *m_renderer; }

  Size contentSize() const override { return m_renderer->size(); }
  std::string description() const override { return "Label"; }

protected:
  Ref<Widget> createSame() const override { return make<Label>(); }
  void copyFrom(const Widget& other) override;
  void placeParts() override;

private:
  Ref<eng::Label> m_renderer;
};

class AtlasLabel : public Widget, public HasText {
public:
  // A picture with a row of equally large characters from "first" on.
  void setUp(std::string_view text, std::string_view picture, Size item, char first);
  void setText(std::string_view text) override;
  const std::string& text() const { return m_text; }

  Size contentSize() const override { return m_renderer ? m_renderer->size() : size(); }
  std::string description() const override { return "AtlasLabel"; }

protected:
  Ref<Widget> createSame() const override { return make<AtlasLabel>(); }
  void copyFrom(const Widget& other) override;
  void placeParts() override;

private:
  std::string m_text, m_picture;
  Size m_item;
  char m_first = '0';
  Ref<eng::AtlasLabel> m_renderer;
};

class LoadingBar : public Widget {
public:
  void setPicture(std::string_view name);
  // Whole percent, clamped to 0 to 100.
  void setPercent(int percent);
  int percent() const { return m_percent; }

  // Fills up by 10 a frame; at the top begins again as often as there are loops, then stays at the
  // final value.
  void runEffect(int loops, int finalPercent);
  void stopEffect();
  void update(float seconds) override;
  void onEnter() override;

  Size contentSize() const override { return m_picture ? m_picture.size() : size(); }
  std::string description() const override { return "LoadingBar"; }

protected:
  Ref<Widget> createSame() const override { return make<LoadingBar>(); }
  void copyFrom(const Widget& other) override;
  void draw(Canvas& canvas, const Look& look) override;

private:
  Picture m_picture;
  int m_percent = 100;
  int m_loops = 0;
  int m_finalPercent = 100;
  bool m_effectRunning = false;
};

}  // namespace eng::ui
