/*
 * Fills a fixed set of ranking rows and counts down to the next wave. The countdown stores the
 * moment it ends and works out the rest on each tick, so a late tick causes no drift.
 */
#include "Classes/game/guardact/CGuardActRankUI.h"

#include <algorithm>

#include "Classes/basic/tool/TimeEx.h"
#include "Classes/rules/Limits.h"

using namespace eng;

namespace {
constexpr float kNameWidth = 94;
}  // namespace

void CGuardActRankUI::initUI() {
  setTouchEnabled(false);
  // An empty ranking hides all rows until the first real one comes.
  updateRankInfo({});
  showTimeTip();
}

void CGuardActRankUI::updateRankInfo(const vmsg::CSCVZRankInfo& ranking) {
  for (int row = 0; row < rules::kRankedDefenders; ++row) {
    const auto label = [&](const char* column) -> ui::Label& {
      return widget<ui::Label>(column + std::to_string(row));
    };
    // With two entries, rows 0 and 1 are shown and the later ones hidden.
    const bool isFilled = row < ranking.rankdatas_size();
    for (const char* column : {"rank_", "name_", "label_", "damage_"})
      label(column).setVisible(isFilled);
    if (!isFilled) continue;
    setFittedText(label("name_"), ranking.rankdatas(row).name(), kNameWidth);
    label("damage_").setText(std::to_string(ranking.rankdatas(row).hit()));
  }
}

void CGuardActRankUI::updateTimeTip(uint32_t seconds) {
  m_nextWave = TimeEx::getTimeVal() + seconds;
  // Drops the earlier timer, so that a repeated call leaves just one running.
  unscheduleAll();
  schedule(1, {this, &CGuardActRankUI::showTimeTip});
  showTimeTip();
}

void CGuardActRankUI::showTimeTip() {
  const int64_t left = std::max<int64_t>(m_nextWave - TimeEx::getTimeVal(), 0);
  widget<ui::Label>("tip_atlas_txt").setText(std::to_string(left));
  if (left == 0) unscheduleAll();
}
