#pragma once
// A widget that holds others: a panel, a row, a cell. It may have one background colour, clip its
// children, and lay them out side by side. Its anchor is its lower left corner.

#include <optional>

#include "engine/nodes/TiledFill.h"
#include "engine/ui/Widget.h"

namespace eng::ui {

class Layout : public Widget, public TiledFill {
public:
  enum class Arrangement { None, Horizontal };

  Layout();

  void setBackground(Color color, uint8_t opacity = 255);
  void clearBackground() { m_background.reset(); }
  void setClipping(bool on) { m_clipping = on; }
  bool isClipping() const { return m_clipping; }
  // Children stand side by side by their margins and gravity, in the order of adding.
  void setArrangement(Arrangement arrangement);
  Arrangement arrangement() const { return m_arrangement; }
  // They are arranged before drawing, and at once by this.
  void arrange();

  std::string description() const override { return "Layout"; }
  void visit(Canvas& canvas, const Look& parent) override;

protected:
  Ref<Widget> createSame() const override { return make<Layout>(); }
  void copyFrom(const Widget& other) override;
  void childrenChanged() override { m_arranged = false; }
  void childResized() override { m_arranged = false; }
  void placeParts() override { m_arranged = false; }
  void draw(Canvas& canvas, const Look& look) override;

private:
  struct Background {
    Color color;
    uint8_t opacity;
  };
  std::optional<Background> m_background;
  Arrangement m_arrangement = Arrangement::None;
  bool m_arranged = true;
  bool m_clipping = false;
};

}  // namespace eng::ui
