#pragma once
// The card of EquipLibPanel: the piece in the frame of its colour, and what it gives.

#include "Classes/game/gear/GearCard.h"

class EquipInfoLayout : public GearCard {
public:
  EquipInfoLayout();

  // "+14"
  static std::string valueText(const rules::Gear& piece);
  // "3/10"
  static std::string levelOfCap(const rules::Gear& piece);

private:
  void fill(const rules::Gear& piece) override;
  std::string levelText(const rules::Gear& piece) const override {
    return std::to_string(piece.level);
  }
  std::string figureText(const rules::Gear& piece) const override { return valueText(piece); }

  Child<eng::ui::Image> m_frame{*this, "cell_bg"};
  Child<eng::ui::Image> m_icon{*this, "icon_img"};
  Child<eng::ui::Image> m_worn{*this, "img_in_use"};
};
