#pragma once
// A number drawn from the digit pictures of a set, with a word such as "vip" among them when asked.
// It can count up with a ticking sound. The digits are drawn around the lower edge of its box: with
// an anchor at y 0 it stands level with a label.
//
//   auto level = make<ImageNumber>(25);
//   level->setNum("3", 0, "vip", 0);

#include <string>

#include "engine/base/Handler.h"
#include "engine/graphics/Frames.h"
#include "engine/nodes/Node.h"

class ImageNumber : public eng::Node {
public:
  explicit ImageNumber(unsigned set);
  bool init() override;

  // The glyph stands before the character at that position; beyond the text it is left out.
  void setNum(const std::string& text, float spacing = 0, const std::string& glyph = "",
              size_t glyphPosition = 0);
  const std::string& text() const { return m_text; }

  // Shows the end value on the last step but one and then calls the handler, once.
  void rollNumFromTo(int from, int to, float spacing, int steps);
  void onRollDone(eng::Handler<> handler) { m_onRollDone = std::move(handler); }

  // For whoever draws many numbers at once: a picture of a set, and how it is drawn from x on.
  static void loadSet(unsigned set);
  static eng::Frame findGlyph(unsigned set, const std::string& name);
  static void drawGlyph(eng::Canvas& canvas, const eng::Frame& glyph, float x,
                        const eng::Look& look, bool isGrey = false);

protected:
  void draw(eng::Canvas& canvas, const eng::Look& look) override;

private:
  struct Glyph {
    eng::Frame frame;
    float x;
  };

  void addGlyph(const std::string& name, float spacing);
  void reapeatRollNum();
  void onRollDoneCallBack();

  unsigned m_set;
  std::vector<Glyph> m_glyphs;
  std::string m_text;
  struct Roll {
    int current, end, increment, steps, step;
    float spacing;
  };
  Roll m_roll{};
  eng::Handler<> m_onRollDone;
};
