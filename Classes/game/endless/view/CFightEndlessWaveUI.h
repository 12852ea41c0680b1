#pragma once
// The box in the HUD of the endless mode that tells the wave, and the time until the next one.

#include <optional>

#include "Classes/basic/widget/DigitLabel.h"

class CFightEndlessWaveUI : public BaseLayout {
public:
  CFightEndlessWaveUI() : BaseLayout("ui_v2/fight_endless_wave_ui.ExportJson") {}

  void setWave(uint32_t wave) { m_wave.show(wave); }
  void setTime(uint32_t seconds);
  // Announces the next wave, unless it still does.
  void startTip();

private:
  void initUI() override;

  DigitLabel m_wave{*this, "num_txt", 12};
  DigitLabel m_time{*this, "time_txt", 11};
  Child<eng::ui::Image> m_tip{*this, "next_tip"};
  std::optional<uint32_t> m_shownSeconds;
  bool m_isTipPlaying = false;
};
