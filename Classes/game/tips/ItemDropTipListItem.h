#pragma once
// A stage that drops the thing that the player asks for. An elite stage has only its picture.

#include "Classes/ProtoDescCpp/Macros.pb.h"
#include "Classes/basic/panel/BaseLayout.h"

class ItemDropTipListItem : public BaseLayout {
public:
  ItemDropTipListItem() : BaseLayout("ui_v2/drop_layout_ui.ExportJson") {}

  void setWarInfo(unsigned stageID, unsigned warType);
  unsigned getStageID() const { return m_stageID; }
  unsigned getWarType() const { return m_warType; }

private:
  unsigned m_stageID = 0;
  unsigned m_warType = WAR_ELITE;
  Child<eng::ui::Image> m_picture{*this, "drop_map_img"};
  Child<eng::ui::Label> m_name{*this, "war_name_txt"};
  Child<eng::ui::Label> m_level{*this, "lev_txt"};
};
