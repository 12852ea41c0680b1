/*
 * Times a trap's attacks and keeps count of whom it may still hurt. After arm, wait starts an
 * attack whenever the cooldown is over, and Idle ends it; spring attacks once and then lets the
 * trap vanish. The hit itself is left to the handler given to arm.
 */
#include "Classes/game/fight/ground/CSceneTrap.h"

#include "Classes/ProtoDescCpp/Macros.pb.h"
#include "Classes/game/fight/rules/KeyFrames.h"
#include "engine/actions/Actions.h"
#include "engine/app/View.h"
#include "engine/graphics/Sprite.h"

namespace {

constexpr float kWarningSeconds = 3;
constexpr int kWarningBlinks = 3;

}  // namespace

CSceneTrap::CSceneTrap(const Row& row, uint32_t party)
    : CBaseSceneItem(row.res(), party), m_row(row), m_damageCnt(row.damgecnt()) {}

void CSceneTrap::arm(bool fromStart, eng::Handler<CSceneTrap&> onHitKey) {
  figure().onFrame({this, [this, onHitKey](eng::Armature&, const eng::FrameEvent& event) {
                      if (hasKey(event.text, kHitKey)) onHitKey(*this);
                    }});
  appear(fromStart);
}

void CSceneTrap::wait(float seconds) {
  // Passive traps attack only through spring.
  if (m_row.type() == TRAP_PASSIVE) return;
  m_sinceAttack += seconds;
  if (m_sinceAttack < static_cast<float>(m_row.cdtime())) return;
  m_sinceAttack = 0;
  m_isAttacking = true;
  Attack();
}

void CSceneTrap::Attack() {
  if (!figure().hasMovement("die")) {
    m_isAttacking = false;
    return;
  }
  playOnce("die", {this, &CSceneTrap::Idle});
}

void CSceneTrap::spring() {
  m_isAttacking = true;
  playOnce("die", {this, [this] { vanish(); }});
}

void CSceneTrap::Idle() {
  m_isAttacking = false;
  CBaseSceneItem::Idle();
}

bool CSceneTrap::takeDamageCnt() {
  // The count is unsigned, so taking one from 0 would wrap round to a huge number.
  if (m_damageCnt == 0) return false;
  --m_damageCnt;
  return true;
}

void CPunctureTrap::Attack() {
  if (const auto warning = eng::Sprite::fromFile(kWarningPicture)) {
    warning->setNineSlice({});
    warning->setSize({eng::view().visibleSize().width / 4, warning->size().height});
    // Anchored by its right end, the bar stretches leftwards from the trap over a quarter of the
    // screen.
    warning->setAnchor({1, 0.5f});
    warning->setPosition(size().width / 2, 0);
    add(warning);
    warning->run(eng::sequence(
        {eng::make<eng::Blink>(kWarningSeconds, kWarningBlinks), eng::make<eng::RemoveSelf>()}));
  }
  // Set even if the picture is lacking, so the strike comes in any case.
  scheduleOnce(kWarningSeconds, {this, &CPunctureTrap::AttackAfterWarn});
}

void CPunctureTrap::AttackAfterWarn() {
  figure().setVisible(true);
  playOnce("fly", {this, &CPunctureTrap::Idle});
}

void CPunctureTrap::Idle() {
  // First, because it starts "fly" again, which is then stopped and hidden until the next strike.
  CSceneTrap::Idle();
  figure().stopAnimation();
  figure().setVisible(false);
}
