#include "Classes/game/role/parts/FighterSigns.h"

#include <algorithm>

#include "Classes/CVLib/CVRandom.h"
#include "Classes/basic/widget/ImageNumber.h"
#include "Classes/game/role/parts/FighterFigure.h"
#include "engine/actions/Actions.h"

using namespace eng;

namespace {

constexpr unsigned kHealDigits = 13;
constexpr unsigned kDamageDigits = 14;
constexpr float kDigitSpacing = -4;
constexpr const char* kMiss = "ui_v2/numbers/miss.png";
constexpr double kSecondsBetweenNumbers = 0.5;
constexpr float kBlink = 0.05f;

}  // namespace

void FighterSigns::preload() {
  make<ImageNumber>(kHealDigits);
  make<ImageNumber>(kDamageDigits);
  textures().get(kMiss);
}

uint64_t FighterSigns::randDamage(uint64_t amount) {
  return amount <= 9 ? amount : amount - 5 + CVLib::CRandom::GetRandHaveMax(10);
}

void FighterSigns::ShowBloodNum(uint64_t amount, bool isHeal, double now) {
  if (amount == 0 || !m_figure.body()) return;
  const double delay = m_lastNumberTime ? *m_lastNumberTime + kSecondsBetweenNumbers - now : 0;
  m_lastNumberTime = now;
  const Ref<ImageNumber> number = make<ImageNumber>(isHeal ? kHealDigits : kDamageDigits);
  number->setNum(std::to_string(randDamage(amount)), kDigitSpacing);
  letRise(*number, static_cast<float>(std::max(delay, 0.0)));
}

void FighterSigns::showMiss() {
  if (const Ref<Sprite> miss = Sprite::fromFile(kMiss)) letRise(*miss, 0);
}

void FighterSigns::letRise(Node& sign, float delay) {
  const float scale = 1 / m_fighter.scale();
  const bool hasBar = m_figure.bar() && m_figure.bar()->isVisible();
  sign.setPosition(0, m_figure.top() + (hasBar ? 50.0f : 10.0f));
  sign.setScale(scale);
  sign.setVisible(false);
  m_fighter.add(&sign, 1);
  sign.run(sequence({make<Delay>(delay), make<Show>(), make<FadeIn>(kBlink),
                     make<ScaleTo>(kBlink, 1.5f * scale), make<MoveBy>(0.3f, Point{0, 30}),
                     make<ScaleTo>(kBlink, scale), make<FadeOut>(kBlink), make<RemoveSelf>()}));
}
