#pragma once
// Text with runs of its own fonts and colours, pictures and emoticons, wrapped to a width: the
// lines of the chat.
//
//   text->setLimitWidth(640);
//   text->setText("<txt color='#ffcc00' name='player_7' touchable='true'>Max</txt><br/>"
//                 "<anim src='ani/e_1.jpg' width='40' height='40'/>");
//
// txt: face, size (24), color, name, touchable. img: src, width, height. anim: also frames (1) and
// delay (0.1 s). br breaks the line.

#include <string>
#include <variant>
#include <vector>

#include "engine/ui/Controls.h"

struct ExRichElementNewLine {};

struct ExRichElementText {
  std::string text;
  eng::Ref<eng::ui::Label> label;
};

struct ExRichElementNode {
  eng::Ref<eng::Node> node;
};

using ExRichElement = std::variant<ExRichElementNewLine, ExRichElementText, ExRichElementNode>;

class ExRichText : public eng::ui::Widget {
public:
  using TouchHandler = eng::Handler<eng::ui::Widget&, eng::ui::TouchPhase>;

  bool init() override;

  void setText(const std::string& markup);
  void setLimitWidth(float width);
  // Hears the touches on touchable runs.
  void addElmtTouchEventListener(TouchHandler listener) { m_onTouch = std::move(listener); }

  // Also the width of the lines.
  void setSize(eng::Size size) override;
  eng::Size contentSize() const override { return m_container->size(); }
  std::string description() const override { return "ExRichText"; }

protected:
  void beforeDraw() override;

private:
  using Line = std::vector<eng::Ref<eng::Node>>;

  void parse(const std::string& markup);
  void formatText();
  void startLine();
  void append(eng::Node* node);
  void appendText(const ExRichElementText& run);
  void placeLine(const Line& line, float y, int firstTag);
  void touchEventHandler(eng::ui::Widget& run, eng::ui::TouchPhase phase);

  std::vector<ExRichElement> m_elements;
  std::vector<Line> m_lines;  // while laying out
  float m_limitWidth = 0;     // 0: the lines never wrap
  float m_leftWidth = 0;      // of the current line
  bool m_isFormatted = false;
  bool m_formattedToContent = false;  // the size mode that the layout was made for
  eng::Ref<eng::ui::Widget> m_container;
  TouchHandler m_onTouch;
};
