/*
 * Shows the stored stamina as a number, a bar and a slider at the bar's end, and lets the button
 * work only when there is some to claim.
 */
#include "Classes/game/act/pages/ActNewYearEnergyLayout.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/widget/BarPercent.h"
#include "Classes/basic/widget/Needs.h"
#include "Classes/game/act/CActControl.h"
#include "Classes/rules/Activities.h"

void ActNewYearEnergyLayout::updateInfo(const Act& act) {
  showTexts(act, "act_time_val_txt", "act_intro_val_txt");
  const uint32_t stored = act.storedmanual();
  const int percent = barPercent(stored, rules::kMostStoredManual);
  m_bar->setPercent(percent);
  // Offset from the bar's middle: on a bar 400 wide, 75 percent gives 100 to the right and 25
  // percent 100 to the left.
  const float fromMiddle = m_bar->size().width * static_cast<float>(percent - 50) / 100;
  m_slider->setPosition(m_bar->position().x + fromMiddle, m_slider->position().y);
  m_slider->setVisible(percent > 1);
  widget<eng::ui::Label>("manual_recv_val_txt").setText(std::to_string(stored));
  setUsable(*m_button, stored != 0);
}

void ActNewYearEnergyLayout::claim() {
  the<CActControl>().getProxy().sendClaimStoredManualRqst();
  BasePanel::showLoading();
}
