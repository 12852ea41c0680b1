#pragma once
// A row of stars of which the first are lit.
//
//   CStarProgressBar m_stars{CStarProgressBar::kWeaponStars};
//   m_stars.fitInto(widget<Widget>("stars"));  // once: an empty widget of the layout is its place
//   m_stars.setStarNum(row.initstar());

#include "engine/graphics/Sprite.h"
#include "engine/ui/Widget.h"

class CStarProgressBar : public eng::Node {
public:
  static constexpr unsigned kWeaponStars = 7;
  static constexpr unsigned kEquipStars = 6;

  explicit CStarProgressBar(unsigned total, int gap = 1);

  // Becomes the widget's child, in its middle and as wide as it is.
  void fitInto(eng::ui::Widget& place);
  // A number above the total changes nothing.
  void setStarNum(unsigned lit) { setStarNum(lit, static_cast<unsigned>(m_stars.size())); }
  void setStarNum(unsigned lit, unsigned total);
  // The gap between two stars.
  void setStarMargin(int gap);
  // Spreads the stars over the new width.
  void setSize(eng::Size size) override;

private:
  void onSizeChanged();

  int m_gap;
  std::vector<eng::Ref<eng::Sprite>> m_stars;
};
