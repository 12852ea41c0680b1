#pragma once
// A row or a tab that can be chosen, and barred from being chosen. Subclasses show both.

#include "Classes/basic/panel/BaseLayout.h"

class CBaseItem : public BaseLayout {
public:
  using BaseLayout::BaseLayout;

  virtual void setSelected(bool selected) { m_selected = selected; }
  bool getSelected() const { return m_selected; }
  virtual void setIsEnable(bool enabled) { m_isEnable = enabled; }
  bool getIsEnable() const { return m_isEnable; }

private:
  bool m_selected = false;
  bool m_isEnable = true;
};
