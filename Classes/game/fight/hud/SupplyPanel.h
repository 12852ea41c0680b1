#pragma once
// The base of the panels that sell something in the middle of a fight. The scene rests meanwhile
// and goes on in the callback; an event tells it whether the player has bought.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/event/CQEventDispatcher.h"

class SupplyPanel : public BasePanel, public CQEventDispatcher {
public:
  // The callback runs once, however the panel closes.
  void openWithCallFun(eng::Handler<> onClosed);
  void doGlobalBackClose() override { finish(m_cancelEvent); }

protected:
  SupplyPanel(std::string layoutFile, const char* cancelEvent);

  void initUI() override { whenTapped("close_btn", &SupplyPanel::doGlobalBackClose); }
  void onClose() override;
  // Closes the panel, and then raises the event.
  void finish(const char* event);

private:
  const char* m_cancelEvent;
  eng::Handler<> m_onClosed;
};
