#pragma once
// The player's VIP level and his way to the next, above pages that tell what each level allows.

#include "Classes/basic/panel/BasePanel.h"

class ImageNumber;
class VIPDetailLayout;

class VIPPanel : public BasePanel {
public:
  VIPPanel();
  ~VIPPanel() override;

  // Shows the player's values, and the page of his level.
  void updateUI();

private:
  void initUI() override;
  void onOpen() override;
  void showProgress();
  // Nothing beyond the top level.
  void showVIPLv(uint32_t level);
  void charge();

  uint32_t m_page = 0;
  eng::Ref<ImageNumber> m_level;
  eng::Ref<ImageNumber> m_nextLevel;
  eng::Ref<VIPDetailLayout> m_detail;
  Child<eng::ui::Button> m_left{*this, "flip_left_btn"};
  Child<eng::ui::Button> m_right{*this, "flip_right_btn"};
  Child<eng::ui::Layout> m_goal{*this, "goal_layout"};  // "Top up 300 to be VIP 2"
};
