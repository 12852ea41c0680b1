#pragma once
// Buys one strengthening of the genes and shows its three changes. Where one of them is a loss the
// player may let all go; otherwise there is only "OK".

#include "Classes/ProtoDescCpp/CSPlayerMsg.pb.h"
#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/GuideContainer.h"

class CGenStrengthenEffectPanel : public BasePanel, public GuideContainer {
public:
  CGenStrengthenEffectPanel();

  // It is empty until the offer comes.
  void openWithType(uint32_t type);
  void updateUI(const vmsg::CSPlayerEnforceMyselfRsp& offer);

  eng::Node* getGuideNodeByName(const std::string& name) override;

private:
  void initUI() override;
  void setAddStr(const std::string& gene, int change, uint32_t total);
  void doConfirm(bool isKept);

  uint32_t m_type = 0;

  Child<eng::ui::Layout> m_offer{*this, "offer_layout"};
  Child<eng::ui::Button> m_keep{*this, "save_btn"};
  Child<eng::ui::Button> m_letGo{*this, "cancel_btn"};
  Child<eng::ui::Button> m_ok{*this, "sure_btn"};
};
