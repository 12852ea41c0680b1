#pragma once
// Shows a piece of equipment, beside the one that is worn in its place, and lets the player put it
// on, take it off or sell it. The caller opens it, and names the piece by updateInfo().

#include "Classes/ProtoDescCpp/CSBagMsg.pb.h"
#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/GuideContainer.h"

class EquipInfoCell;

class EquipInfoPanel : public BasePanel, public GuideContainer {
public:
  enum Mode { IN_BAG, WORN, NOT_OWNED };

  EquipInfoPanel();

  void updateInfo(const vmsg::CSEquipInfo& piece, Mode mode);
  // A new piece of that row.
  void updateSimpleEquipInfo(uint32_t cfgID);

private:
  void initUI() override;
  EquipInfoCell& addCard(const vmsg::CSEquipInfo& piece, bool isWorn);
  void showButtons(int title);
  void putOnOrOff();
  void askToSell();
  void sell();

  vmsg::CSEquipInfo m_piece;
  Mode m_mode = NOT_OWNED;
  Child<eng::ui::ListView> m_cards{*this, "equip_list"};
  Child<eng::ui::Button> m_wear{*this, "equip_btn"};
  Child<eng::ui::Button> m_sell{*this, "sale_btn"};
};
