#pragma once
// The base of the panels that sell something in the middle of a fight. An event tells the scene
// whether the player has bought.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/event/CQEventDispatcher.h"

class SupplyPanel : public BasePanel, public CQEventDispatcher {
public:
  // Calls back once, when it has closed.
  virtual void openWithCallFun(eng::Handler<> then);
  void doGlobalBackClose() override { finish(m_cancelEvent); }

protected:
  SupplyPanel(std::string layoutFile, const char* cancelEvent);

  void initUI() override { whenTapped("close_btn", &SupplyPanel::doGlobalBackClose); }
  void onClose() override;
  // Closes the panel, and then raises the event.
  void finish(const char* event);

private:
  const char* m_cancelEvent;
  eng::Handler<> m_then;
};
