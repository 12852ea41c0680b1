#pragma once
// Text on the stage. The size is right as soon as the text, the font or the area was set, so that
// the next thing can be placed by it. Outline and shadow do not count for the size. UTF-8; "\n"
// breaks lines, and with an area lines also break at blanks and between wide characters.

#include <memory>
#include <string>

#include "engine/graphics/Frames.h"
#include "engine/nodes/Node.h"

namespace eng {

struct TextLines;

// What an action that writes text looks for in its target.
class HasText {
public:
  virtual ~HasText() = default;
  virtual void setText(std::string_view text) = 0;
};

enum class Align { Left, Center, Right };
enum class VerticalAlign { Top, Center, Bottom };

// Of the free room: what lies to the left of something so aligned, and above it.
constexpr float shareBefore(Align align) { return static_cast<float>(align) / 2; }
constexpr float shareBefore(VerticalAlign align) { return static_cast<float>(align) / 2; }

struct Font {
  std::string file;  // "" and "Arial" are the default font, fonts/default.ttf
  float size = 20;
  bool operator==(const Font&) const = default;
};

struct Outline {
  float width = 0;
  Color color = kBlack;
  bool operator==(const Outline&) const = default;
};

struct Shadow {
  Size offset;
  float opacity = 0;
  float blur = 0;
  bool operator==(const Shadow&) const = default;
};

class Label : public Node, public HasText {
public:
  explicit Label(std::string_view text = "", Font font = {});
  ~Label() override;

  void setText(std::string_view text) override;
  const std::string& text() const { return m_text; }
  void setFont(const Font& font);
  const Font& font() const { return m_font; }
  void setAlign(Align align, VerticalAlign vertical = VerticalAlign::Top);
  Align align() const { return m_align; }
  VerticalAlign verticalAlign() const { return m_verticalAlign; }
  // Width and height to keep; 0 follows the text.
  void setArea(Size area);
  Size area() const { return m_area; }
  void setOutline(Outline outline);
  const Outline& outline() const { return m_outline; }
  void setShadow(Shadow shadow);
  const Shadow& shadow() const { return m_shadow; }

protected:
  void draw(Canvas& canvas, const Look& look) override;

private:
  void layOut();
  void drawPicture(float scale);

  std::string m_text;
  Font m_font;
  Align m_align = Align::Left;
  VerticalAlign m_verticalAlign = VerticalAlign::Top;
  Size m_area;
  Outline m_outline;
  Shadow m_shadow;

  std::unique_ptr<TextLines> m_lines;
  // Made when the text is first drawn. The outline and the shadow reach beyond the size.
  float m_drawnScale = 0;  // 0 when it is out of date
  Ref<Texture> m_picture;
  Size m_pixels;  // of the letters with their border
  float m_border = 0;
  bool m_hasBacking = false;
};

// Text from a picture with a row of equally large characters. What is not in the row is blank.
class AtlasLabel : public Node, public HasText {
public:
  AtlasLabel(std::string_view text, std::string_view picture, Size item, char first);

  void setText(std::string_view text) override;
  const std::string& text() const { return m_text; }

protected:
  void draw(Canvas& canvas, const Look& look) override;

private:
  std::string m_text;
  Frame m_frame;
  Size m_item;
  char m_first;
};

}  // namespace eng
