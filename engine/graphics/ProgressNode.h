#pragma once
// Shows a sprite's picture in part: as a pie that grows clockwise from the top, or as a bar that
// grows from a point.

#include "engine/graphics/Sprite.h"

namespace eng {

class ProgressNode : public Node {
public:
  enum class Kind { Radial, Bar };

  explicit ProgressNode(Sprite* sprite);

  void setKind(Kind kind) { m_kind = kind; }
  // Counter-clockwise for a pie.
  void setReversed(bool reversed) { m_reversed = reversed; }
  // Where a bar begins (0 to 1 on each axis) and on which axes it grows.
  void setMidpoint(Point midpoint) { m_midpoint = midpoint; }
  void setChangeRate(Point rate) { m_changeRate = rate; }

  // 0 to 100, clamped.
  void setPercent(float percent);
  float percent() const { return m_percent; }

protected:
  void draw(Canvas& canvas, const Look& look) override;

private:
  void drawBar(Canvas& canvas, const Look& look) const;
  void drawPie(Canvas& canvas, const Look& look) const;

  Ref<Sprite> m_sprite;
  Kind m_kind = Kind::Radial;
  bool m_reversed = false;
  Point m_midpoint{0.5f, 0.5f};
  Point m_changeRate{1, 1};
  float m_percent = 0;
};

}  // namespace eng
