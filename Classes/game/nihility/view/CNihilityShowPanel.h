#pragma once
// Opens the packages of a climb of the tower. Nothing opens it yet: the result lists them at once.

#include "Classes/game/endless/view/RunShowPanel.h"

class CNihilityShowPanel : public RunShowPanel {
  BasePanel& resultPanel() const override;
};
