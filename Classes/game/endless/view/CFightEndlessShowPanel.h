#pragma once
// Opens the packages of an endless run.

#include "Classes/game/endless/view/RunShowPanel.h"

class CFightEndlessShowPanel : public RunShowPanel {
  BasePanel& resultPanel() const override;
};
