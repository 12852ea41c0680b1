/*
 * Keeps the player's fragments as a map from table row to count, and sorts the fragments of a type
 * into held and missing. Each answer of the server replaces the whole map and then refreshes the
 * panel if it is open.
 */
#include "Classes/game/frag/FragControl.h"

#include <algorithm>
#include <tuple>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/DebrisCfgMaster.h"
#include "Classes/game/frag/FragPanel.h"

FragPanel& FragControl::getFragPanel() { return m_panel.get(); }

uint32_t FragControl::getNumByCfgID(uint32_t fragment) const {
  const auto found = m_counts.find(fragment);
  return found != m_counts.end() ? found->second : 0;
}

std::vector<uint32_t> FragControl::getOwnedList(uint32_t composeType) const {
  std::vector<uint32_t> owned = fragmentsOf(composeType, true);
  std::ranges::stable_sort(owned, [this](uint32_t a, uint32_t b) { return compareDebris(a, b); });
  return owned;
}

std::vector<uint32_t> FragControl::getMissingList(uint32_t composeType) const {
  return fragmentsOf(composeType, false);
}

std::vector<uint32_t> FragControl::fragmentsOf(uint32_t composeType, bool owned) const {
  const auto* const all = the<CDebrisCfgMaster>().getCfgIDListByType(static_cast<int>(composeType));
  if (!all) return {};
  std::vector<uint32_t> fragments(all->begin(), all->end());
  // Held means having an entry in m_counts, so the two lists together cover the type without
  // overlap.
  std::erase_if(fragments, [&](uint32_t id) { return m_counts.contains(id) != owned; });
  return fragments;
}

// Those that can be composed come first, by their stars; the others by their count, then by stars.
bool FragControl::compareDebris(uint32_t first, uint32_t second) const {
  const auto rankOf = [this](uint32_t id) {
    const CDebrisCfgMaster& table = the<CDebrisCfgMaster>();
    const bool isComplete = getNumByCfgID(id) >= table.GetDebrisCfgByID(id)->composeneedcnt();
    // Larger tuples come first. A complete one with 3 stars (1, 0, 3) beats a complete one with 2
    // (1, 0, 2), and both beat 8 pieces of an incomplete one (0, 8, 5). The count is zeroed for
    // complete ones so that their stars decide.
    return std::tuple(isComplete, isComplete ? 0 : getNumByCfgID(id),
                      table.getComposeThingStar(id));
  };
  return rankOf(first) > rankOf(second);
}

void FragControl::setDebrisBagInfo(const vmsg::CSDebrisBagInfo& bag) {
  m_counts.clear();
  // Several entries for one fragment are added up. The clearing above drops fragments that the new
  // bag no longer has.
  for (const vmsg::CSDebrisInfo& entry : bag.debrisinfos())
    m_counts[entry.debriscfgid()] += entry.debriscnt();
  m_panel.ifOpen(&FragPanel::updateUI);
}

void FragControl::onComposed(const vmsg::CSDebrisComposeRsp& reply) {
  setDebrisBagInfo(reply.debrisbaginfo());
}
