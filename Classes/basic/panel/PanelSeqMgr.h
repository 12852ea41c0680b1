#pragma once
// The chain of panels that opened each other by BasePanel::openInSeq(): closing the last one opens
// the one before it again. Holds no references; a panel that dies leaves the chain.

#include <vector>

class BasePanel;

class PanelSeqMgr {
public:
  void pushBack(BasePanel* panel);  // a panel is in the chain once
  BasePanel* popBack();             // null when empty
  BasePanel* getLast() const { return m_panels.empty() ? nullptr : m_panels.back(); }
  bool isLast(const BasePanel* panel) const { return panel && getLast() == panel; }
  void delInStack(const BasePanel* panel);
  void clearStack() { m_panels.clear(); }

private:
  std::vector<BasePanel*> m_panels;
};
