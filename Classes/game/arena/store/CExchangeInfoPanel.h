#pragma once
// One offer of the arena's store, with the button that buys it.

#include "Classes/ProtoDescCpp/CSArenaMsg.pb.h"
#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/widget/ThingSlot.h"

class CExchangeInfoPanel : public BasePanel {
public:
  CExchangeInfoPanel() : BasePanel("ui_v2/exchange_info_panel_ui.ExportJson") {}

  // The index is its place in the store.
  void setInfo(const vmsg::CSArenaStroeItem& offer, uint32_t index);
  // Closes if the store no longer sells what this tells about.
  void follow(const vmsg::CSArenaStroeInfo& store);

private:
  void initUI() override { whenTapped("exchange_btn", &CExchangeInfoPanel::buy); }
  void buy();

  vmsg::CSArenaStroeItem m_offer;
  uint32_t m_index = 0;
  ThingSlot m_thing{*this, "icon_bg"};
  Child<eng::ui::Label> m_name{*this, "name_txt"};
  Child<eng::ui::Label> m_description{*this, "desc_txt"};
  Child<eng::ui::Label> m_owned{*this, "bag_num_txt"};
  Child<eng::ui::Label> m_price{*this, "coin_txt"};
};
