/*
 * Shows rising damage and heal numbers, misses and short texts over a fighter. ShowBloodNum()
 * either starts a number at once or queues it, and update() ages the rising signs and releases the
 * queued ones. Numbers and misses are plain rows whose place, size and opacity follow from their
 * age alone, so draw() changes nothing. Texts take another path, as labels that actions move and
 * remove.
 */
#include "Classes/game/role/parts/FighterSigns.h"

#include <algorithm>
#include <array>

#include "Classes/CVLib/CVRandom.h"
#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/widget/Fonts.h"
#include "Classes/basic/widget/ImageNumber.h"
#include "Classes/game/role/parts/FighterFigure.h"
#include "engine/actions/Actions.h"
#include "engine/base/Angles.h"
#include "engine/graphics/Canvas.h"
#include "engine/graphics/Frames.h"
#include "engine/text/Label.h"

using namespace eng;

namespace {

constexpr unsigned kHealDigits = 13;
constexpr unsigned kDamageDigits = 14;
// Negative, so neighbouring digits overlap by four.
constexpr float kDigitSpacing = -4;
constexpr double kSecondsBetweenNumbers = 0.5;

// A sign fades in, swells, rises, shrinks and fades out.
constexpr float kBlink = 0.05f;
constexpr float kRiseSeconds = 0.3f;
// 0.5 seconds: fade in to 0.05, swell to 0.1, rise to 0.4, shrink to 0.45, fade out to 0.5.
constexpr float kLifeSeconds = 4 * kBlink + kRiseSeconds;
constexpr float kRise = 30;
constexpr float kSwelling = 0.5f;

constexpr float kTextSize = 16;
constexpr float kTextY = 130;
constexpr int kTextTag = 18;

// From 0 to 1 within so many seconds from the start.
float progress(float age, float start, float seconds) {
  return std::clamp((age - start) / seconds, 0.0f, 1.0f);
}

using Digits = std::array<Frame, 10>;

Digits digitsOf(unsigned set) {
  ImageNumber::loadSet(set);
  Digits digits;
  for (size_t i = 0; i < digits.size(); ++i)
    digits[i] = ImageNumber::findGlyph(set, std::to_string(i));
  return digits;
}

// Those of all fighters, looked up once.
struct SignPictures {
  const Digits heal = digitsOf(kHealDigits);
  const Digits damage = digitsOf(kDamageDigits);
  const Frame miss = findPicture("ui_v2/numbers/miss.png").value_or(Frame{});

  // From left to right, with the place of each one's left edge.
  template <class Visit>
  void forEach(FighterSigns::Kind kind, uint64_t number, Visit visit) const {
    // The number is ignored for a miss, which is a single picture.
    if (kind == FighterSigns::Kind::Miss) return visit(miss, 0.0f);
    const Digits& digits = kind == FighterSigns::Kind::Heal ? heal : damage;
    float x = 0;
    for (const char digit : std::to_string(number)) {
      const Frame& picture = digits[static_cast<size_t>(digit - '0')];
      visit(picture, x);
      x += picture.source.width + kDigitSpacing;
    }
  }
};

}  // namespace

// Both references are kept, so the fighter and its figure must outlive the signs.
FighterSigns::FighterSigns(Node& fighter, const FighterFigure& figure)
    : m_fighter(fighter), m_figure(figure) {
  m_fighter.add(this, 1);
}

void FighterSigns::preload() { the<SignPictures>(); }

uint64_t FighterSigns::randDamage(uint64_t amount) {
  // Small amounts are shown exactly. From 10 on the subtraction leaves at least 5, so the unsigned
  // value can't wrap.
  return amount <= 9 ? amount : amount - 5 + CVLib::CRandom::GetRandHaveMax(10);
}

void FighterSigns::ShowBloodNum(uint64_t amount, bool isHeal, double now) {
  if (amount == 0 || !m_figure.body()) return;
  // Counted from the previous accepted call, not from when its number appeared. After calls at
  // 10.0 and 10.1 the second number waits 0.4 seconds, and one at 10.2 also waits 0.4. The first
  // number ever has no delay.
  const double delay = m_lastNumberTime ? *m_lastNumberTime + kSecondsBetweenNumbers - now : 0;
  m_lastNumberTime = now;
  const Waiting number{amount, isHeal, static_cast<float>(delay)};
  if (delay > 0)
    m_waiting.push_back(number);
  else
    showNumber(number);
}

void FighterSigns::showNumber(const Waiting& number) {
  letRise(number.isHeal ? Kind::Heal : Kind::Damage, randDamage(number.amount));
}

void FighterSigns::showMiss() { letRise(Kind::Miss, 0); }

// Rare enough to be a node of its own.
void FighterSigns::FloatText(const std::string& text) {
  // The scale is taken once, here, so a later change of the fighter's scale also changes the text.
  const float scale = 1 / m_fighter.scale();
  const Ref<Label> label = make<Label>(text, textFont(kTextSize));
  label->setColor({255, 255, 0});
  label->setScale(scale);
  label->setPosition(0, kTextY);
  label->run(sequence({make<FadeIn>(kBlink), make<ScaleTo>(kBlink, scale * (1 + kSwelling)),
                       make<MoveBy>(kRiseSeconds, Point{0, kRise}), make<ScaleTo>(kBlink, scale),
                       make<FadeOut>(kBlink), make<RemoveSelf>()}));
  m_fighter.add(label, 1, kTextTag);
}

void FighterSigns::letRise(Kind kind, uint64_t number) {
  float width = 0;
  // The last picture visited leaves its right edge as the width. Three digits of 20 start at 0, 16
  // and 32, which makes 52.
  the<SignPictures>().forEach(
      kind, number, [&](const Frame& picture, float x) { width = x + picture.source.width; });
  const bool hasBar = m_figure.bar() && m_figure.bar()->isVisible();
  // The height is fixed at the start: hiding the bar later does not move a sign that is already
  // rising.
  m_rising.push_back({number, kind, width, m_figure.top() + (hasBar ? 50.0f : 10.0f)});
}

void FighterSigns::update(float seconds) {
  // Ageing comes before the queue is released, so a number released in this frame starts at age 0.
  for (Sign& sign : m_rising) sign.age += seconds;
  std::erase_if(m_rising, [](const Sign& sign) { return sign.age >= kLifeSeconds; });

  for (Waiting& number : m_waiting) {
    number.secondsLeft -= seconds;
    // This adds to the rising list, not to the one being walked. The erasure below uses the same
    // condition, so each number is released once.
    if (number.secondsLeft <= 0) showNumber(number);
  }
  std::erase_if(m_waiting, [](const Waiting& number) { return number.secondsLeft <= 0; });
}

// Its middle stands above the fighter's.
Look FighterSigns::lookOf(const Sign& sign, const Look& look) const {
  // Time to the nearer end of the life, which lets one formula serve both growing and shrinking.
  // At age 0.42 it is 0.08, the swelling is 0.6 done and the scale is 1.3 before the fighter's own
  // is divided out.
  const float fromEdge = std::min(sign.age, kLifeSeconds - sign.age);
  const float scale = (1 + kSwelling * progress(fromEdge, kBlink, kBlink)) / m_fighter.scale();
  const Point place{-scale * sign.width / 2,
                    sign.startY + kRise * progress(sign.age, 2 * kBlink, kRiseSeconds)};
  return {placed(place, {scale, scale}, 0).then(look.transform), look.color,
          look.opacity * progress(fromEdge, 0, kBlink)};
}

void FighterSigns::draw(Canvas& canvas, const Look& look) {
  if (m_rising.empty()) return;  // in the city nobody needs the pictures
  const SignPictures& pictures = the<SignPictures>();
  for (const Sign& sign : m_rising) {
    // One look for the whole sign, so its digits scale and fade together.
    const Look own = lookOf(sign, look);
    pictures.forEach(sign.kind, sign.number, [&](const Frame& picture, float x) {
      ImageNumber::drawGlyph(canvas, picture, x, own);
    });
  }
}
