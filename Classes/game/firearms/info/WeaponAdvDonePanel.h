/*
 * Declares a panel that gets both states of the weapon from its caller through show(), which also
 * opens it, so no separate open() is needed.
 */
#pragma once
// Shows a weapon before and after its advance.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/GuideContainer.h"
#include "Classes/basic/widget/ThingSlot.h"
#include "Classes/rules/Gear.h"

class WeaponAdvDonePanel : public BasePanel, public GuideContainer {
public:
  WeaponAdvDonePanel();

  // Takes the old state first; swapped arguments would show the advance backwards.
  void show(const rules::Gear& before, const rules::Gear& after);
  eng::Node* getGuideNodeByName(const std::string& name) override;

private:
  void initUI() override { whenTapped("do_close", &WeaponAdvDonePanel::close); }

  ThingSlot m_before{*this, "icon_0"};
  ThingSlot m_after{*this, "icon_1"};
};
