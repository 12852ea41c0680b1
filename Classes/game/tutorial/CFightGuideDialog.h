#pragma once
// One line of talk in the first lesson, by the player or by his teacher. A tap anywhere moves the
// lesson on.

#include "Classes/CfgDescCpp/FightGuideCfg.pb.h"
#include "Classes/game/plot/SpeechLayout.h"

class CFightGuideDialog : public SpeechLayout {
public:
  CFightGuideDialog() : SpeechLayout("ui_v2/fight_guide_dialog_ui.ExportJson") {}

  void showDialog(const com::cfg::vo::FightGuideCfg& step);

private:
  void initUI() override;

  Child<eng::ui::Image> m_tip{*this, "tip_bg"};
};
