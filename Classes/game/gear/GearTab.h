#pragma once
// One of the tabs beside the card of a weapon or a piece of equipment (see GearPanel).

#include "Classes/basic/panel/LayoutPart.h"
#include "Classes/rules/Gear.h"

class GearTab : public LayoutPart {
public:
  // Each time that the gear, the bag or the player's choice may have changed.
  virtual void show(const rules::Gear& gear) = 0;
  // The player has turned to this tab, or what he asked for here is done.
  virtual void onChosen() {}
  // The player has left it.
  virtual void resetUI() {}
  // An effect is playing, and the tab takes no taps.
  virtual bool isBusy() const { return false; }

  // Called when the tab has done something after which the whole panel is to be shown again.
  void onChanged(eng::Handler<> handler) { m_onChanged = std::move(handler); }

protected:
  // Tells the player why not: about a weapon in a dialog, about equipment in passing.
  static void refuse(const rules::Gear& gear, const std::string& text);

  eng::Handler<> m_onChanged;
};
