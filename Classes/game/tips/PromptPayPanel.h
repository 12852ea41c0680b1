#pragma once
// Opens when gold is short or a VIP privilege is used up: shows the way to the next VIP level, what
// it brings, and leads to the shop.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/widget/ImageNumber.h"
#include "Classes/game/tips/AwardRow.h"

class PromptPayPanel : public BasePanel {
public:
  PromptPayPanel() : BasePanel("ui_v2/PromptPayPanelUI.ExportJson", {.isOffer = true}) {}

  void openWithDiffGold(unsigned shortfall);
  void openWithVIPModule(unsigned module);

private:
  void initUI() override;
  void onOpen() override;
  void query() override;

  void showTitle(unsigned level);
  void showTopLevel(unsigned level);
  void showNextLevel(unsigned level);
  std::string promptFor(unsigned nextLevel) const;
  void seePrivileges();
  void charge();

  bool m_isGoldShort = true;  // else a VIP module asks
  unsigned m_shortfall = 0;
  unsigned m_module = 0;

  Child<eng::ui::Image> m_title{*this, "title_img"};
  Child<eng::ui::Layout> m_intro{*this, "vip_intro_layout"};
  Child<eng::ui::Label> m_currentText{*this, "cur_vip_txt"};
  Child<eng::ui::Label> m_goldText{*this, "gold_val_txt"};
  Child<eng::ui::Label> m_nextText{*this, "next_vip_txt"};
  Child<eng::ui::Label> m_prompt{*this, "prompt_txt"};
  Child<eng::ui::Label> m_packageTitle{*this, "vip_package_title_txt"};
  AwardRow m_awards{*this, "awards_layout", eng::Align::Left};
  Child<eng::ui::Layout> m_top{*this, "vip_top_layout"};
  Child<eng::ui::Label> m_topCall{*this, "call_txt"};
  Child<eng::ui::Label> m_topUser{*this, "user_txt"};
  Child<eng::ui::Label> m_topPrompt{*this, "top_vip_prompt_txt"};
  eng::Ref<ImageNumber> m_currentLevel, m_nextLevel, m_topLevel;
};
