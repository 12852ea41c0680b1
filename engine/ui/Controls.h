#pragma once
// The widgets that show and take one thing each. Pictures are named by a frame or a file; "" shows
// nothing, a missing one shows nothing, keeps the size and is logged once.

#include <string>
#include <string_view>

#include "engine/graphics/Sprite.h"
#include "engine/input/TextInput.h"
#include "engine/text/Label.h"
#include "engine/ui/Widget.h"

namespace eng::ui {

class Image : public Widget {
public:
  Image();
  explicit Image(std::string_view picture);

  void setPicture(std::string_view name);
  const std::string& pictureName() const { return m_picture; }
  // The middle part that stretches (from the top left); empty: thirds. The set size then holds.
  void setNineSlice(const Rect& middle);
  void setFlip(Flip flip);
  // The picture itself: it takes actions, colours and a z of its own.
  Sprite& renderer() const { return *m_sprite; }

  void setGrey(bool grey) override;
  Size contentSize() const override;
  std::string description() const override { return "Image"; }

protected:
  Ref<Widget> createSame() const override { return make<Image>(); }
  void copyFrom(const Widget& other) override;
  void sizeChanged() override;

private:
  std::string m_picture;
  std::optional<Rect> m_nineSlice;
  Ref<Sprite> m_sprite;
};

class Button : public Widget {
public:
  Button();

  // Missing pictures of the pressed and the disabled look are the normal one.
  void setPictures(std::string_view normal, std::string_view pressed = "",
                   std::string_view disabled = "");
  const std::string& normalPicture() const { return m_normal; }

  void setTitle(std::string_view text);
  const std::string& title() const { return m_title->text(); }
  void setTitleColor(Color color);
  void setTitleFont(const Font& font);
  eng::Label& titleRenderer() const { return *m_title; }
  Sprite& renderer() const { return *m_sprite; }

  void setBright(bool on) override;
  void setHighlighted(bool on) override;
  void setFocused(bool on) override;
  void setGrey(bool grey) override;
  Size contentSize() const override;
  std::string description() const override { return "Button"; }

protected:
  Ref<Widget> createSame() const override { return make<Button>(); }
  void copyFrom(const Widget& other) override;
  void sizeChanged() override;

private:
  void showState();

  std::string m_normal, m_pressed, m_disabled;
  Ref<Sprite> m_sprite;
  Ref<eng::Label> m_title;
};

class Label : public Widget {
public:
  Label();
  explicit Label(std::string_view text, const Font& font = {});

  void setText(std::string_view text);
  const std::string& text() const { return m_renderer->text(); }
  void setFont(const Font& font);
  const Font& font() const { return m_renderer->font(); }
  void setAlign(Align align, VerticalAlign vertical = VerticalAlign::Top);
  void setArea(Size area);
  void setColor(Color color) override;
  // The text itself: outline, shadow, scale and actions of its own.
  eng::Label& renderer() const { return *m_renderer; }

  Size contentSize() const override;
  std::string description() const override { return "Label"; }

protected:
  Ref<Widget> createSame() const override { return make<Label>(); }
  void copyFrom(const Widget& other) override;

private:
  Ref<eng::Label> m_renderer;
};

class AtlasLabel : public Widget {
public:
  AtlasLabel();

  void setUp(std::string_view text, std::string_view picture, Size item, char first);
  void setText(std::string_view text);
  const std::string& text() const { return m_text; }

  Size contentSize() const override;
  std::string description() const override { return "AtlasLabel"; }

protected:
  Ref<Widget> createSame() const override { return make<AtlasLabel>(); }
  void copyFrom(const Widget& other) override;

private:
  std::string m_text, m_picture;
  Size m_item;
  char m_first = '0';
  Ref<eng::AtlasLabel> m_renderer;
};

class LoadingBar : public Widget {
public:
  LoadingBar();

  void setPicture(std::string_view name);
  // Whole percent, clamped to 0 to 100.
  void setPercent(int percent);
  int percent() const { return m_percent; }

  // Fills up by 10 a frame; at the top begins again as often as there are loops, then stays at the
  // final value.
  void runEffect(int loops, int finalPercent);
  void stopEffect();
  bool isEffectRunning() const { return m_effectRunning; }
  void update(float seconds) override;

  Size contentSize() const override;
  std::string description() const override { return "LoadingBar"; }

protected:
  Ref<Widget> createSame() const override { return make<LoadingBar>(); }
  void copyFrom(const Widget& other) override;
  void draw(Canvas& canvas, const Look& look) override;

private:
  std::string m_pictureName;
  Frame m_frame;
  int m_percent = 100;
  int m_loops = 0;
  int m_finalPercent = 100;
  bool m_effectRunning = false;
};

class CheckBox : public Widget {
public:
  CheckBox();

  void setPictures(std::string_view normal, std::string_view marked);
  // From code: no event.
  void setSelected(bool selected);
  bool isSelected() const { return m_selected; }
  // The player has changed it.
  void onChange(Handler<CheckBox&, bool> handler) { m_onChange = std::move(handler); }

  void touched(TouchPhase phase, const Touch& touch) override;
  Size contentSize() const override;
  std::string description() const override { return "CheckBox"; }

protected:
  Ref<Widget> createSame() const override { return make<CheckBox>(); }
  void copyFrom(const Widget& other) override;
  void sizeChanged() override;

private:
  std::string m_normal, m_marked;
  Ref<Sprite> m_sprite;
  bool m_selected = false;
  Handler<CheckBox&, bool> m_onChange;
};

class TextField : public Widget, public TextReceiver {
public:
  enum class Event { GotFocus, LostFocus, Insert, Delete };

  TextField();
  ~TextField() override;

  // From code: no event.
  void setText(std::string_view text);
  const std::string& text() const { return m_text; }
  void setPlaceholder(std::string_view text);
  void setFont(const Font& font);
  // In characters; 0 is without limit.
  void setLimit(int characters) { m_limit = characters; }
  void setPassword(bool on);
  void onEvent(Handler<TextField&, Event> handler) { m_onEvent = std::move(handler); }

  bool hasKeyboard() const;
  void typed(std::string_view utf8) override;
  void deletePressed() override;
  void keyboardClosed() override;

  void touched(TouchPhase phase, const Touch& touch) override;
  void onLeave() override;
  Size contentSize() const override;
  std::string description() const override { return "TextField"; }

protected:
  Ref<Widget> createSame() const override { return make<TextField>(); }
  void copyFrom(const Widget& other) override;
  void sizeChanged() override;

private:
  void showText();

  std::string m_text, m_placeholder;
  Ref<eng::Label> m_renderer;
  int m_limit = 0;
  bool m_password = false;
  Handler<TextField&, Event> m_onEvent;
};

}  // namespace eng::ui
