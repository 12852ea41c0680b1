/*
 * Holds the callback given at opening until the panel closes, and raises the scene's event only
 * after that.
 */
#include "Classes/game/fight/hud/SupplyPanel.h"

#include <utility>

using namespace eng;

SupplyPanel::SupplyPanel(std::string layoutFile, const char* cancelEvent)
    : BasePanel(std::move(layoutFile), {.clickOutToClose = false}), m_cancelEvent(cancelEvent) {}

void SupplyPanel::openWithCallFun(Handler<> then) {
  m_then = std::move(then);
  open();
}

void SupplyPanel::onClose() {
  closeLoading();
  // The member is emptied before the call, so the callback can open the panel again with a new
  // one.
  std::exchange(m_then, {})();
}

void SupplyPanel::finish(const char* event) {
  const Keep self(this);
  close();
  DispatchEvent(event, this);
}
