#include "Classes/game/act/pages/ActNewYearCarnivalLayout.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/act/CActControl.h"
#include "Classes/rules/Activities.h"

using namespace eng;

namespace {

constexpr uint32_t kColumns = 6;
constexpr uint32_t kRows = rules::kEnvelopeDays / kColumns;

// The middle of one of so many cells that share a length, with equal gaps around them.
float spread(uint32_t index, uint32_t count, float cell, float length) {
  const float gap = (length - static_cast<float>(count) * cell) / static_cast<float>(count + 1);
  return gap + cell / 2 + static_cast<float>(index) * (cell + gap);
}

}  // namespace

void ActNewYearCarnivalLayout::initUI() {
  auto& area = widget<ui::Layout>("red_envelope_layout");
  const auto [width, height] = area.size();
  for (uint32_t i = 0; i < rules::kEnvelopeDays; ++i) {
    const Ref<RedEnvelopeCell> envelope = make<RedEnvelopeCell>(i + 1);
    envelope->setName("cell_" + std::to_string(i));
    envelope->setPosition(spread(i % kColumns, kColumns, envelope->size().width, width),
                          height - spread(i / kColumns, kRows, envelope->size().height, height));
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
  if (index >= act.spring7daystatus_size()) return CLOSED;
  const vmsg::CSSpring7DayPkgStatus& window = act.spring7daystatus(index);
  if (window.claimstatus() == 1) return OPENED;
  return isOpenNow(window) ? CLAIMABLE : CLOSED;
}

void ActNewYearCarnivalLayout::claim(RedEnvelopeCell& envelope) {
  the<CActControl>().getProxy().sendClaimSpringPkgRqst(envelope.getDay());
  envelope.openEnvelope();
}
