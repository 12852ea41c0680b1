#pragma once
// A page of the VIP panel: the privileges of a level and of the one above it, beside the gift that
// the player's own next level brings.

#include "Classes/basic/panel/LayoutPart.h"
#include "Classes/basic/widget/CStarProgressBar.h"
#include "Classes/basic/widget/ImageNumber.h"
#include "Classes/basic/widget/ThingSlot.h"

class VIPDetailLayout : public LayoutPart {
public:
  void updateUI(uint32_t level);
  void updateAwardCell();

private:
  void initUI() override;
  void showPrivileges(const char* scrollView, uint32_t level);
  void explainOnTap(ThingSlot& slot);
  void moveWeaponBelow(const eng::ui::Image& cell);

  eng::Ref<ImageNumber> m_level;
  ThingSlot m_awards[3]{{*this, "award_cell_0"}, {*this, "award_cell_1"}, {*this, "award_cell_2"}};
  ThingSlot m_weapon{*this, "award_weapon_cell"};
  eng::Ref<CStarProgressBar> m_stars;
};
