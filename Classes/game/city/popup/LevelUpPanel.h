#pragma once
// What a new level brings: the hero's values before and after, and the entries that it announces.

#include "Classes/basic/panel/BasePanel.h"

class ImageNumber;

class LevelUpPanel : public BasePanel {
public:
  LevelUpPanel();
  ~LevelUpPanel() override;

  // Fills the panel. The player's values must still be those of the old level.
  void levelup(int oldLevel, int newLevel);
  bool isMeetAutoOpen() override { return m_isUnseen; }

private:
  void initUI() override;
  void onOpen() override { m_isUnseen = false; }
  void showLevel(int level);
  void showGrowth(unsigned oldLevel, unsigned newLevel);
  void showEntries(unsigned newLevel);

  bool m_isUnseen = false;
  eng::Ref<ImageNumber> m_level;
  Child<eng::ui::Image> m_wordsBefore{*this, "up_to_img"};
  Child<eng::ui::Image> m_wordBehind{*this, "lv_img"};
  Child<eng::ui::Layout> m_entries{*this, "entrys_layout"};
};
