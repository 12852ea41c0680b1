#pragma once
// The screen of one piece of equipment, on which it is levelled up, advanced and refitted. The list
// opens it in its own place, and names the piece by show().

#include "Classes/game/equiplib/EquipInfoLayout.h"
#include "Classes/game/equiplib/EquipTabs.h"
#include "Classes/game/gear/GearPanel.h"

class EquipLibPanel : public GearPanel {
public:
  EquipLibPanel();

  using GearPanel::show;
  // A refit is seen in the figures alone.
  void playMixEffect() {}

private:
  void initUI() override;
  void onOpen() override;
  void onClose() override;
  void playLvUpEff(uint32_t levels) override;
  void leaveTab() override;

  EquipInfoLayout m_card;
  EquipLvUpLayout m_levelUp;
  EquipAdvLayout m_advance;
  EquipMixLayout m_mix;
};
