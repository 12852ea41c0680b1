#include "Classes/game/fight/hud/SupplyPanel.h"

using namespace eng;

SupplyPanel::SupplyPanel(std::string layoutFile, const char* cancelEvent)
    : BasePanel(std::move(layoutFile), {.clickOutToClose = false}), m_cancelEvent(cancelEvent) {}

void SupplyPanel::openWithCallFun(Handler<> onClosed) {
  m_onClosed = std::move(onClosed);
  open();
}

void SupplyPanel::onClose() {
  closeLoading();
  std::exchange(m_onClosed, nullptr)();
}

void SupplyPanel::finish(const char* event) {
  const Keep self(this);
  close();
  DispatchEvent(event, this);
}
