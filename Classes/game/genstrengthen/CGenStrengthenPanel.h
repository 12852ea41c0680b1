/*
 * Keeps choosing and buying apart: selectType() stores the type in m_type, and doGenCost() and
 * doGen() read it on a later tap. updateUI() takes no data, so the totals must be in UserObj
 * before it is called.
 */
#pragma once
// Shows the three genes against their cap, and sells the four types of strengthening.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/GuideContainer.h"

class CGenStrengthenPanel : public BasePanel, public GuideContainer {
public:
  CGenStrengthenPanel();

  // The server has answered.
  void updateUI();

  eng::Node* getGuideNodeByName(const std::string& name) override;

private:
  void initUI() override;
  void onOpen() override;
  void query() override;
  // Ends the loading that query() began if no answer has done so yet.
  void onClose() override { closeLoading(); }
  eng::ui::Button& buttonOf(uint32_t type);
  void selectType(uint32_t type);
  void showGene(const std::string& gene, uint32_t points, uint32_t cap, uint32_t worth);
  void doGenCost();
  void doGen();

  uint32_t m_type = 0;

  Child<eng::ui::Image> m_tank{*this, "type_tip_img"};
  Child<eng::ui::Label> m_tip{*this, "tip_txt"};
  Child<eng::ui::Image> m_currency{*this, "cost_icon"};
  Child<eng::ui::Label> m_cost{*this, "cost_txt"};
  Child<eng::ui::Image> m_full{*this, "full_img"};
  Child<eng::ui::Button> m_strengthen{*this, "gen_btn"};
};
