/*
 * Runs the alarm as one chain of actions on the sign: flashes with their sounds, a last sound, a
 * short wait, then BOSS_WARNING_COMPLETE. stopWarning() breaks the chain off at any point, and
 * then no event comes.
 */
#include "Classes/game/fight/hud/CBossWarning.h"

#include "Classes/basic/tool/AudioManager.h"
#include "engine/actions/Actions.h"
#include "engine/app/View.h"

using namespace eng;

namespace {

const std::string kSiren = "boss_warning.ogg";
constexpr int kFlashes = 3;
constexpr float kFade = 0.3f;  // seconds

}  // namespace

bool CBossWarning::init() {
  if (!BaseLayout::init()) return false;
  setTouchEnabled(false);
  m_sign = make<ui::Image>("ui_bg/warning.png");
  m_sign->setOpacity(0);
  add(m_sign);
  setAnchor({0.5f, 0.5f});
  setSize(m_sign->size());
  setPosition(view().visibleRect().right(), view().visibleRect().top());
  AudioManager::preloadEffect("sound/" + kSiren);
  return true;
}

void CBossWarning::showWarning() {
  const Handler<Node&> sound{this, [this] { m_siren = AudioManager::playEffect(kSiren); }};
  const Handler<Node&> complete{this, [this] {
                                  // Stops before it tells the listeners, so that one who starts
                                  // the warning again from the event is not cut off.
                                  stopWarning();
                                  DispatchEvent(BOSS_WARNING_COMPLETE, this);
                                }};
  const Ref<Action> flash =
      sequence({make<Call>(sound), make<FadeIn>(kFade), make<FadeOut>(kFade)});
  // Three flashes of 0.6 s and a delay of 0.3 s make about 2.1 s, with four sounds.
  m_sign->run(sequence(
      {repeat(flash, kFlashes), make<Call>(sound), make<Delay>(kFade), make<Call>(complete)}));
}

void CBossWarning::stopWarning() {
  m_sign->stopAllActions();
  // The actions are stopped first, so none can start another sound. The id is set to 0, so a
  // second call does not stop the same one again.
  AudioManager::stopEffect(std::exchange(m_siren, 0));
}

void CBossWarning::onLeave() {
  stopWarning();
  BaseLayout::onLeave();
}
