#pragma once
// Where fragments are composed. On the left are those of weapons or of equipment, the player's own
// first; on the right the chosen one, what it becomes and the price.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/TabRow.h"
#include "Classes/basic/widget/ThingSlot.h"

namespace com::cfg::vo {
class DebrisCfg;
}

class FragPanel : public BasePanel {
public:
  FragPanel();

  // The server has answered.
  void updateUI();
  // Coins may have been bought.
  void refresh() override;

private:
  void initUI() override;
  void onOpen() override;
  void showTab(int tab);
  // By a tap: until then the first one is chosen, but what it becomes is not shown.
  void choose(uint32_t fragment);
  void showDetail(bool show);
  void showFragInfo(uint32_t fragment);
  const com::cfg::vo::DebrisCfg* chosenRow() const;
  void compose();
  void explainResult();

  TabRow m_tabs{*this,
                {"tab_btn_weapon", "tab_btn_equip"},
                {this, &FragPanel::showTab},
                TabRow::Titles::GROWING};
  int m_listedTab = -1;  // none from the opening until the first answer
  uint32_t m_fragment = 0;
  bool m_isComplete = false;  // as shown

  Child<eng::ui::ListView> m_list{*this, "table"};
  Child<eng::ui::Image> m_detail{*this, "frame_2"};
  Child<eng::ui::Label> m_hint{*this, "hint_txt"};
  ThingSlot m_from{*this, "from_cell"};
  ThingSlot m_to{*this, "to_cell"};
  Child<eng::ui::Label> m_fromName{*this, "from_name_txt"};
  Child<eng::ui::Label> m_toName{*this, "to_name_txt"};
  Child<eng::ui::Label> m_count{*this, "from_num_txt"};
  Child<eng::ui::Label> m_cost{*this, "cost_num_txt"};
  Child<eng::ui::Button> m_compose{*this, "do_btn"};
};
