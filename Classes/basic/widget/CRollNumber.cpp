/*
 * Rolls a number in an atlas label before it settles. showNumWithAction() stores the value and the
 * rounds, shows nines and schedules roll(), which counts the rounds, shows the value in the last
 * one and then unschedules itself.
 */
#include "Classes/basic/widget/CRollNumber.h"

#include "Classes/basic/tool/AudioManager.h"
#include "engine/app/Random.h"

using namespace eng;

namespace {

constexpr float kSecondsPerRound = 0.03f;

// The roll begins with all nines, for a power of ten with those below it: 250 after 999, 100
// after 99.
size_t digitsOf(unsigned value) { return std::to_string(value ? value - 1 : 0).size(); }

}  // namespace

Ref<CRollNumber> CRollNumber::createWithProperty(const std::string& text,
                                                 const std::string& characterMap, Size itemSize,
                                                 char first) {
  const Ref<CRollNumber> number = make<CRollNumber>();
  // Needs the label that init() makes.
  number->m_label->setUp(text, characterMap, itemSize, first);
  AudioManager::preloadEffect("sound/roll_number.ogg");
  return number;
}

bool CRollNumber::init() {
  if (!Widget::init()) return false;
  m_label = make<ui::AtlasLabel>();
  add(m_label);
  return true;
}

void CRollNumber::showNumWithAction(unsigned value, int rounds) {
  m_value = value;
  m_rounds = rounds;
  m_round = 0;
  // Ends a roll that still runs, so that a new one starts with a single timer.
  unschedule({this, &CRollNumber::roll});
  // Without rounds the value stands there at once, with no sound.
  if (rounds < 1) return m_label->setText(std::to_string(value));
  m_label->setText(std::string(digitsOf(value), '9'));
  schedule(kSecondsPerRound, {this, &CRollNumber::roll});
}

// With 3 rounds, calls 1 and 2 show random digits, call 3 shows the value and call 4 only ends the
// timer.
void CRollNumber::roll() {
  if (++m_round > m_rounds) return unschedule({this, &CRollNumber::roll});
  AudioManager::playEffect("roll_number.ogg");
  if (m_round == m_rounds) return m_label->setText(std::to_string(m_value));
  std::string digits;
  while (digits.size() < digitsOf(m_value))
    digits += static_cast<char>('0' + eng::random().oneTo(9));
  m_label->setText(digits);
}
