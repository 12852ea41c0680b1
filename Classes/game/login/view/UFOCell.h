#pragma once
// A hero on his hovering disc.

#include "Classes/basic/panel/BaseLayout.h"
#include "Classes/game/login/view/ShowRole.h"

class UFOCell : public BaseLayout {
public:
  bool init() override;

  // A row of the player-initialisation table.
  void updateRole(uint32_t playerID);
  uint32_t getPlayerID() const { return m_role ? m_role->getPlayerID() : 0; }
  void selected(bool on);

private:
  eng::Ref<eng::ui::Layout> m_container;  // hovers, while the track moves the cell
  eng::Ref<ShowRole> m_role;
};
