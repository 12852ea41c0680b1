/*
 * Holds the latest gen list from the server and passes it to the panel that asked last. A full
 * list redraws the panel; a purchase redraws only the rows that changed.
 */
#include "Classes/game/endless/gens/GenControl.h"

#include "Classes/CfgMaster/CfgElement.h"
#include "Classes/game/endless/gens/GenPanel.h"

GenControl::GenControl() = default;
GenControl::~GenControl() = default;

void GenControl::offerIn(GenPanel& panel) {
  m_panel = &panel;
  m_proxy.sendInfiniteGenInfoRqst();
}

void GenControl::doGenInfoRsp(const vmsg::CSInfiniteGenInfo& gens) {
  m_gens = gens;
  if (GenPanel* const panel = m_panel.get()) panel->updateUI();
}

void GenControl::doBuyGenRsp(const vmsg::CSInfiniteGenInfo& gens) {
  BasePanel::closeLoading();
  // The old list is kept for the comparison, while m_gens is already new when the rows update.
  const vmsg::CSInfiniteGenInfo before = std::exchange(m_gens, gens);
  GenPanel* const panel = m_panel.get();
  for (int i = 0; panel && i < gens.genlist_size(); ++i) {
    const vmsg::CSGen* const old = elementAt(before.genlist(), i);
    // Rows are compared by their serialized bytes, so a change in any set field counts, and so
    // does a row that is new.
    if (!old || old->SerializeAsString() != gens.genlist(i).SerializeAsString())
      panel->updateItemByIdx(i, gens.genlist(i));
  }
}
