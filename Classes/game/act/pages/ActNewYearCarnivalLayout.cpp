/*
 * Makes the red envelopes once, for the days from 1 on, and sets their states from the activity's
 * status entries at each update. A tap sends the claim and opens the envelope at once, before the
 * server has answered.
 */
#include "Classes/game/act/pages/ActNewYearCarnivalLayout.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/act/CActControl.h"
#include "Classes/rules/Activities.h"

using namespace eng;

namespace {

constexpr uint32_t kColumns = 6;
// The days must fill whole rows, because the division drops a remainder: twelve days give 2 rows.
constexpr uint32_t kRows = rules::kEnvelopeDays / kColumns;

// With equal gaps beside them, and each row near the foot of its share of the area.
Point placeOf(uint32_t index, Size cell, Size area) {
  constexpr float kAboveFoot = -4;
  // Six columns have seven gaps: an area 670 wide with cells of 100 leaves gaps of 10, and the
  // first centres are 60 and 170.
  const float gap = (area.width - kColumns * cell.width) / (kColumns + 1);
  const auto column = static_cast<float>(index % kColumns);
  // Rows are counted from the foot, as y grows upwards: of twelve envelopes, indices 0 to 5 have
  // one row below them and 6 to 11 none.
  const auto rowsBelow = static_cast<float>(kRows - 1 - index / kColumns);
  return {gap + cell.width / 2 + column * (cell.width + gap),
          kAboveFoot + cell.height / 2 + rowsBelow * area.height / kRows};
}

}  // namespace

void ActNewYearCarnivalLayout::initUI() {
  auto& area = widget<ui::Layout>("red_envelope_layout");
  for (uint32_t i = 0; i < rules::kEnvelopeDays; ++i) {
    const Ref<RedEnvelopeCell> envelope = make<RedEnvelopeCell>(i + 1);
    envelope->setName("cell_" + std::to_string(i));
    envelope->setPosition(placeOf(i, envelope->size(), area.size()));
    whenTapped(*envelope, &ActNewYearCarnivalLayout::claim);
    area.add(envelope);
    m_envelopes.push_back(envelope);
  }
}

void ActNewYearCarnivalLayout::updateInfo(const Act& act) {
  showTexts(act, "act_time_val_txt", "act_intro_val_txt");
  int index = 0;
  for (const Ref<RedEnvelopeCell>& envelope : m_envelopes) envelope->setStat(statOf(act, index++));
}

RedEnvelopeCell::Stat ActNewYearCarnivalLayout::statOf(const Act& act, int index) {
  using enum RedEnvelopeCell::Stat;
  // A day that the server has sent no entry for stays closed.
  if (index >= act.spring7daystatus_size()) return CLOSED;
  const vmsg::CSSpring7DayPkgStatus& window = act.spring7daystatus(index);
  // Tested before the time, so that a claimed envelope stays open after its window has ended.
  if (window.claimstatus() == 1) return OPENED;
  return isOpenNow(window) ? CLAIMABLE : CLOSED;
}

void ActNewYearCarnivalLayout::claim(RedEnvelopeCell& envelope) {
  the<CActControl>().getProxy().sendClaimSpringPkgRqst(envelope.getDay());
  envelope.openEnvelope();
}
