#pragma once
// The page that leads to the input of a gift code.

#include "Classes/game/act/pages/ActLayout.h"

class CActNormalLayout : public ActLayout {
public:
  CActNormalLayout() : ActLayout("ui_v2/ActNormalLayout.ExportJson") {}

  void updateInfo(const Act& act) override { showTexts(act, "time_txt", "content_txt"); }

private:
  void initUI() override;
};
