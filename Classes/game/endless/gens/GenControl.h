#pragma once
// The gens on offer: boosts that are bought with coins and last for one run. The endless mode and
// the tower sell from this one list, each in a GenPanel of its own. RunBoosts applies them.

#include "Classes/basic/tool/Watched.h"
#include "Classes/game/endless/gens/GenProxy.h"

class GenPanel;

class GenControl {
public:
  GenControl();
  ~GenControl();

  // Asks for the list. The panel hears of it, and of every purchase, until it closes.
  void offerIn(GenPanel& panel);
  GenProxy& getProxy() { return m_proxy; }
  const vmsg::CSInfiniteGenInfo& getGenInfo() const { return m_gens; }

  // --- The server's answers
  void doGenInfoRsp(const vmsg::CSInfiniteGenInfo& gens);
  void doBuyGenRsp(const vmsg::CSInfiniteGenInfo& gens);

private:
  GenProxy m_proxy;
  vmsg::CSInfiniteGenInfo m_gens;
  Watched<GenPanel> m_panel;
};
