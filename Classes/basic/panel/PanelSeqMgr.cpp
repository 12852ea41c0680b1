/*
 * Keeps the chain as a list of bare pointers in the order of opening, the last one being the panel
 * whose closing matters.
 */
#include "Classes/basic/panel/PanelSeqMgr.h"

#include <algorithm>

#include "Classes/basic/panel/BasePanel.h"
#include "engine/base/Log.h"

void PanelSeqMgr::pushBack(BasePanel* panel) {
  // A panel keeps its first place: pushing A onto [A, B] changes nothing.
  if (!panel || std::find(m_panels.begin(), m_panels.end(), panel) != m_panels.end()) return;
  m_panels.push_back(panel);
  eng::log("[trace]PanelSeqMgr::pushBack, [%s], size %zu", panel->typeName().c_str(),
           m_panels.size());
}

BasePanel* PanelSeqMgr::popBack() {
  BasePanel* const last = getLast();
  if (!last) return nullptr;
  m_panels.pop_back();
  eng::log("[trace]PanelSeqMgr::popBack, [%s], size %zu", last->typeName().c_str(),
           m_panels.size());
  return last;
}

void PanelSeqMgr::delInStack(const BasePanel* panel) {
  // Compares addresses only, so a panel may call this from its destructor.
  const auto found = std::find(m_panels.begin(), m_panels.end(), panel);
  if (found != m_panels.end()) m_panels.erase(found);
}
