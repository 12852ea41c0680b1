/*
 * Shows one day's envelope as an animated figure with the day's label above it, and lets the state
 * choose both the animation and whether touches are taken. init() must have run before setStat()
 * or openEnvelope(), because both play on the figure it creates. An opening ends in OPENED through
 * the figure's movement callback.
 */
#include "Classes/game/act/pages/RedEnvelopeCell.h"

#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/Effects.h"
#include "Classes/basic/widget/Fonts.h"
#include "Classes/basic/widget/NodeColorUtil.h"

using namespace eng;

namespace {

constexpr char kFigure[] = "ut00087";
constexpr Size kSize{80, 132};
constexpr int kTextBeforeDays = 2202;
constexpr Color kDayColor{255, 240, 0};
constexpr Point kDayPlace{0, 6};

// The order must follow the enum, whose value is the index: CLAIMABLE is 1 and plays "fly_0".
constexpr const char* kMovements[] = {"fly_3", "fly_0", "fly_2"};  // by Stat
constexpr char kOpening[] = "fly_1";

}  // namespace

bool RedEnvelopeCell::init() {
  if (!Widget::init()) return false;
  setSize(kSize);
  loadEffect(kFigure);
  m_figure = make<Armature>(kFigure);
  m_figure->onMovement({this, &RedEnvelopeCell::onMovement});
  add(m_figure);

  // The day is added to the base id, so day 1 reads text 2203 and day 7 reads 2209.
  const Ref<ui::Label> day =
      make<ui::Label>(TextStr(kTextBeforeDays + static_cast<int>(m_day)), textFont(24));
  day->setColor(kDayColor);
  NodeColorUtil::addSoftShadow(*day);
  day->setPosition(kDayPlace);
  add(day, 1);
  return true;
}

void RedEnvelopeCell::setStat(Stat stat) {
  const bool isClaimable = stat == Stat::CLAIMABLE;
  setTouchEnabled(isClaimable);
  m_figure->play(kMovements[static_cast<int>(stat)],
                 isClaimable ? Armature::Loop::Forever : Armature::Loop::Once);
}

void RedEnvelopeCell::openEnvelope() {
  // Touches stop before the movement starts, so a second tap cannot restart the opening.
  setTouchEnabled(false);
  m_figure->play(kOpening, Armature::Loop::Once);
}

void RedEnvelopeCell::onMovement(Armature&, MovementEvent, const std::string& movement) {
  if (movement == kOpening) setStat(Stat::OPENED);
}
