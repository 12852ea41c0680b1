#pragma once
// The small bar of hit points above a fighter's head. Its middle lies on its position.

#include <string_view>

#include "engine/graphics/ProgressNode.h"

class CBloodBar : public eng::Node {
public:
  CBloodBar(std::string_view front, std::string_view background);

  void setPercentage(float percent) { m_bar->setPercent(percent); }
  float getPercentage() const { return m_bar->percent(); }

private:
  eng::Ref<eng::ProgressNode> m_bar;
};
