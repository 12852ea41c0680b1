#include "Classes/game/role/parts/FighterSigns.h"

#include <algorithm>

#include "Classes/CVLib/CVRandom.h"
#include "Classes/basic/widget/ImageNumber.h"
#include "Classes/game/role/parts/FighterFigure.h"
#include "engine/graphics/Sprite.h"

using namespace eng;

namespace {

constexpr unsigned kHealDigits = 13;
constexpr unsigned kDamageDigits = 14;
constexpr float kDigitSpacing = -4;
constexpr const char* kMiss = "ui_v2/numbers/miss.png";
constexpr double kSecondsBetweenNumbers = 0.5;

// A sign fades in, swells, rises, shrinks and fades out.
constexpr float kBlink = 0.05f;
constexpr float kRiseSeconds = 0.3f;
constexpr float kLifeSeconds = 4 * kBlink + kRiseSeconds;
constexpr float kRise = 30;
constexpr float kSwelling = 0.5f;

// From 0 to 1 within so many seconds from the start.
float progress(float age, float start, float seconds) {
  return std::clamp((age - start) / seconds, 0.0f, 1.0f);
}

}  // namespace

void FighterSigns::preload() {
  for (const unsigned digits : {kHealDigits, kDamageDigits}) make<ImageNumber>(digits);
  textures().get(kMiss);
}

uint64_t FighterSigns::randDamage(uint64_t amount) {
  return amount <= 9 ? amount : amount - 5 + CVLib::CRandom::GetRandHaveMax(10);
}

void FighterSigns::ShowBloodNum(uint64_t amount, bool isHeal, double now) {
  if (amount == 0 || !m_figure.body()) return;
  const double delay = m_lastNumberTime ? *m_lastNumberTime + kSecondsBetweenNumbers - now : 0;
  m_lastNumberTime = now;
  const Waiting number{amount, isHeal, static_cast<float>(delay)};
  if (delay > 0)
    m_waiting.push_back(number);
  else
    showNumber(number);
}

void FighterSigns::showNumber(const Waiting& number) {
  const Ref<ImageNumber> digits = make<ImageNumber>(number.isHeal ? kHealDigits : kDamageDigits);
  digits->setNum(std::to_string(randDamage(number.amount)), kDigitSpacing);
  digits->setAnchor({0.5f, 0});
  letRise(*digits);
}

void FighterSigns::showMiss() {
  if (const Ref<Sprite> miss = Sprite::fromFile(kMiss)) letRise(*miss);
}

void FighterSigns::letRise(Node& sign) {
  const bool hasBar = m_figure.bar() && m_figure.bar()->isVisible();
  m_rising.push_back({&sign, m_figure.top() + (hasBar ? 50.0f : 10.0f)});
  pose(m_rising.back());
  m_fighter.add(&sign, 1);
}

void FighterSigns::update(float seconds) {
  for (Rising& rising : m_rising) {
    rising.age += seconds;
    if (rising.age < kLifeSeconds)
      pose(rising);
    else
      rising.sign->removeFromParent();
  }
  std::erase_if(m_rising, [](const Rising& rising) { return !rising.sign->parent(); });

  for (Waiting& number : m_waiting) {
    number.secondsLeft -= seconds;
    if (number.secondsLeft <= 0) showNumber(number);
  }
  std::erase_if(m_waiting, [](const Waiting& number) { return number.secondsLeft <= 0; });
}

void FighterSigns::pose(const Rising& rising) const {
  const float fromEdge = std::min(rising.age, kLifeSeconds - rising.age);
  rising.sign->setOpacity(static_cast<uint8_t>(255 * progress(fromEdge, 0, kBlink)));
  rising.sign->setScale((1 + kSwelling * progress(fromEdge, kBlink, kBlink)) / m_fighter.scale());
  rising.sign->setPosition(0,
                           rising.startY + kRise * progress(rising.age, 2 * kBlink, kRiseSeconds));
}
