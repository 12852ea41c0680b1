#include "Classes/game/fight/hud/SupplyPanel.h"

using namespace eng;

SupplyPanel::SupplyPanel(std::string layoutFile, const char* cancelEvent)
    : BasePanel(std::move(layoutFile), {.clickOutToClose = false}), m_cancelEvent(cancelEvent) {}

void SupplyPanel::finish(const char* event) {
  const Keep self(this);
  close();
  DispatchEvent(event, this);
}
