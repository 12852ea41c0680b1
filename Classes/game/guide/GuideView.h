#pragma once
// The overlay of the guide: a blinking border and a hand on one widget. A forced one dims the rest
// of the screen and swallows every touch there, and all touches while it shows nothing.

#include <optional>

#include "Classes/basic/widget/Shade.h"
#include "engine/armature/Armature.h"
#include "engine/graphics/Sprite.h"
#include "engine/ui/Widget.h"

class GuideView : public eng::ui::Widget {
public:
  static constexpr char kHand[] = "ut00037";

  bool init() override;

  // The hole in the view's own coordinates; a "circle" as wide as that, or else the rectangle.
  void show(const eng::Rect& hole, const std::string& shape);
  void hide();
  void forced(bool isForced);
  const std::optional<eng::Rect>& hole() const { return m_hole; }
  // It takes every touch.
  bool isLocked() const { return m_isForced && !m_hole; }

  // True when the overlay takes the touch.
  bool hitTest(eng::Point world) const override;

private:
  void cutHole();

  eng::Ref<Shade> m_mask;
  eng::Ref<eng::Sprite> m_border;
  eng::Ref<eng::Armature> m_hand;
  std::optional<eng::Rect> m_hole;
  bool m_isCircle = false;
  bool m_isForced = true;
};
