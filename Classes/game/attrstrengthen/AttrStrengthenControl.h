#pragma once
// The hero's elemental attacks and defences: their ten levels as the server last told them, the
// overview of them, and the panel that raises one.

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/attrstrengthen/AttrStrengthenProxy.h"
#include "Classes/rules/Elements.h"

class AttrStrengthenInfoPanel;
class AttrStrengthenPanel;

class AttrStrengthenControl {
public:
  AttrStrengthenProxy& getProxy() { return m_proxy; }
  void openAttrStrengthenInfoPanel();
  AttrStrengthenPanel& getAttrStrengthenPanel();

  uint32_t levelOf(rules::ElementAttr attr) const { return rules::elementLevel(m_levels, attr); }
  uint32_t valueOf(rules::ElementAttr attr) const {
    return rules::elementValue(attr.side, levelOf(attr));
  }
  // Null at the top.
  const vo::AttrStrengthenCfg* nextLevelOf(rules::ElementAttr attr) const {
    return rules::nextElementLevel(attr.side, levelOf(attr));
  }

  // --- The server's answers
  void onLevels(const vmsg::CSAttrStrengthenInfo& levels);
  void onTried(const vmsg::CSAttrStrengthenInfo& levels);

private:
  AttrStrengthenProxy m_proxy;
  vmsg::CSAttrStrengthenInfo m_levels;
  OnDemand<AttrStrengthenInfoPanel> m_infoPanel;
  OnDemand<AttrStrengthenPanel> m_panel;
};
