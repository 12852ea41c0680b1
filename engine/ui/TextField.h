#pragma once
// Text that the player writes: a line, or several in a tall field. The keyboard opens with a tap on
// the field or by openKeyboard(), and where there are keys also by itself, with a field that is the
// first thing to do where it shows. It closes with a touch elsewhere or with the field.

#include <memory>
#include <string>
#include <string_view>

#include "engine/input/TextInput.h"
#include "engine/text/Label.h"
#include "engine/ui/Widget.h"

namespace eng::ui {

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
  const Font& font() const { return m_renderer->font(); }
  // In bytes, as those count who keep the text; 0 is without limit.
  void setLimit(size_t bytes) { m_limit = bytes; }
  void setPassword(bool on);
  // The keyboard is offered whenever the field comes onto the stage.
  void setOpensByItself(bool on) { m_opensByItself = on; }
  void onEvent(Handler<TextField&, Event> handler) { m_onEvent = std::move(handler); }

  void openKeyboard();
  // Opens it where there are keys. A phone's would lie over what the player wants to read.
  void offerKeyboard();
  void closeKeyboard();
  bool hasKeyboard() const;
  void typed(std::string_view utf8) override;
  void deletePressed() override;
  void keyboardClosed() override;

  void touched(TouchPhase phase, const Touch& touch) override;
  void onEnter() override;
  void onLeave() override;
  void visit(Canvas& canvas, const Look& parent) override;
  // A field that was given a size keeps it, however much is written.
  Size contentSize() const override { return hasSetSize() ? size() : m_renderer->size(); }
  std::string description() const override { return "TextField"; }

protected:
  Ref<Widget> createSame() const override { return make<TextField>(); }
  void copyFrom(const Widget& other) override;
  void placeParts() override;

private:
  class Elsewhere;  // listens for touches beside the field

  void showText();

  std::string m_text, m_placeholder;
  Ref<eng::Label> m_renderer;
  std::unique_ptr<Elsewhere> m_elsewhere;  // while the keyboard is open
  size_t m_limit = 0;
  bool m_password = false;
  bool m_opensByItself = false;
  Handler<TextField&, Event> m_onEvent;
};

}  // namespace eng::ui
