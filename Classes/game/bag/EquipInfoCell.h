#pragma once
// The card of one piece of equipment, as EquipInfoPanel shows it.

#include "Classes/ProtoDescCpp/CSBagMsg.pb.h"
#include "Classes/basic/panel/BaseLayout.h"
#include "Classes/basic/widget/CStarProgressBar.h"

class EquipInfoCell : public BaseLayout {
public:
  EquipInfoCell(const eng::ui::Layout& pattern, bool isWorn);

  void updateInfo(const vmsg::CSEquipInfo& piece);
  // How much better it is than the piece that is worn; 0 shows nothing.
  void showAddVal(int64_t difference);

private:
  void initUI() override;
  void show(const char* label, const std::string& text);

  const bool m_isWorn;
  CStarProgressBar m_stars{CStarProgressBar::kEquipStars};
};
