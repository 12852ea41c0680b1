#pragma once
// A part's values before and after its refit.

#include "Classes/ProtoDescCpp/CSDotaItemMsg.pb.h"
#include "Classes/basic/panel/BasePanel.h"

class RefitDonePanel : public BasePanel {
public:
  RefitDonePanel() : BasePanel("ui_v2/RefitDonePanelUI.ExportJson") {}

  // Before the request: remembers the part as it is.
  void refitPart(uint32_t part);

private:
  void onOpen() override;

  uint32_t m_part = 0;
  vmsg::CSDotaPart m_before;
  Child<eng::ui::Image> m_icon{*this, "item_img"};
};
