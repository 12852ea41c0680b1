#pragma once
// The fragments that the player holds; enough of one kind become a weapon or a piece of equipment.
// Fragments are named by their rows of DebrisCfg.

#include <map>
#include <vector>

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/frag/FragProxy.h"

class FragPanel;

class FragControl {
public:
  FragProxy& getProxy() { return m_proxy; }
  FragPanel& getFragPanel();
  // Lets go of the panel.
  void finalize() { m_panel.release(); }

  uint32_t getNumByCfgID(uint32_t fragment) const;
  // The fragments that become that type of thing: those that he holds, the most promising first,
  // and the others.
  std::vector<uint32_t> getOwnedList(uint32_t composeType) const;
  std::vector<uint32_t> getMissingList(uint32_t composeType) const;

  // --- The server's answers
  void setDebrisBagInfo(const vmsg::CSDebrisBagInfo& bag);
  void onComposed(const vmsg::CSDebrisComposeRsp& reply);

private:
  std::vector<uint32_t> fragmentsOf(uint32_t composeType, bool owned) const;
  bool compareDebris(uint32_t first, uint32_t second) const;

  FragProxy m_proxy;
  OnDemand<FragPanel> m_panel;
  std::map<uint32_t, uint32_t> m_counts;
};
