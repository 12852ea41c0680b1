#pragma once
// Lets the player choose a daily dungeon and its level, and starts the fight. Those that are open
// today stand first.

#include <utility>
#include <vector>

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/TabRow.h"

class ImageNumber;

class DailyInstancePanel : public BasePanel {
public:
  DailyInstancePanel();
  ~DailyInstancePanel() override;
  static void unloadPictures();

  // The server has told how many fights are left.
  void updateUI();

private:
  void initUI() override;
  void onOpen() override;
  void query() override;
  eng::Ref<ImageNumber> addNumber(const eng::Node& beside, float x);

  void select(size_t index);
  // 0 without a selection.
  int selectedKey() const { return m_selected < m_keys.size() ? m_keys[m_selected] : 0; }
  void updateVipTipTxt();
  void updateSelInsance();
  void showLvTabByIdx(int level);
  void showAward(uint32_t packageID, int level);
  void doStartFight();

  std::vector<int> m_keys;  // in the order of the list
  size_t m_selected = 0;
  using Offer = std::pair<int, int>;  // a dungeon's key, and its level
  Offer m_offered;

  Child<eng::ui::ListView> m_list{*this, "table"};
  Child<eng::ui::Image> m_award{*this, "img_coin_tip"};
  Child<eng::ui::Image> m_awardThing{*this, "award_thing_img"};
  Child<eng::ui::Widget> m_fight{*this, "btn_fight"};
  TabRow m_levels{*this,
                  {"tab_btn_0", "tab_btn_1", "tab_btn_2", "tab_btn_3"},
                  {this, &DailyInstancePanel::showLvTabByIdx}};
  eng::Ref<ImageNumber> m_awardCount;
  eng::Ref<ImageNumber> m_awardLevel;
  eng::Ref<ImageNumber> m_power;
};
