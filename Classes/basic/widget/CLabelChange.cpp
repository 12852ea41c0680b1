/*
 * Sets the target's text to a number between two values as the timed action advances, with a sound
 * at intervals. A target that has no text is left alone and stays silent.
 */
#include "Classes/basic/widget/CLabelChange.h"

#include "Classes/basic/tool/AudioManager.h"
#include "engine/text/Label.h"

namespace {

constexpr int kUpdatesPerTick = 4;

}  // namespace

void CLabelChange::start(eng::Node& target) {
  TimedAction::start(target);
  show(m_from);
}

void CLabelChange::show(int value) {
  if (auto* const label = dynamic_cast<eng::HasText*>(target()))
    label->setText(std::to_string(value));
}

void CLabelChange::update(float part) {
  if (!dynamic_cast<eng::HasText*>(target())) return;
  // Converted before subtracting, since the difference of two large ints could overflow.
  const float way = static_cast<float>(m_to) - static_cast<float>(m_from);
  // A float does not hold every large number: the last one is shown as it is.
  show(part < 1 ? static_cast<int>(static_cast<float>(m_from) + way * part) : m_to);
  // Three updates pass silently and the fourth plays the sound.
  if (++m_updates < kUpdatesPerTick) return;
  m_updates = 0;
  AudioManager::playEffect("roll_number.ogg");
}

eng::Ref<eng::Action> CLabelChange::copy() const {
  return eng::make<CLabelChange>(duration(), m_from, m_to);
}
