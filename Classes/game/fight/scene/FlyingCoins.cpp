/*
 * Turns payments into coin figures that jump out on the map and fly to the hero's portrait.
 * addCoinEff only queues them; updateCoinPos, called with the time passed, lets them out in bursts
 * and moves those under way. An arrived coin leaves the list at once, while its figure plays "die"
 * and then removes itself.
 */
#include "Classes/game/fight/scene/FlyingCoins.h"

#include "Classes/basic/tool/AudioManager.h"
#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/fight/scene/FightHud.h"

using namespace eng;

namespace {

// A crowd that falls at once pays in bursts.
constexpr float kSecondsBetweenBursts = 0.06f;
constexpr int kCoinsPerBurst = 4;
constexpr int kCoinZ = 10;
constexpr float kSpeed = 1000;
constexpr float kArrivedWithin = 20;

const char* getCoinActName(uint32_t count) { return count < 2 ? "_0" : count < 100 ? "_1" : "_2"; }

void handleCoinActComplete(Armature& coin, MovementEvent event, const std::string& movement) {
  if (event != MovementEvent::Complete) return;
  // Keeps the size ending: "emerge_1" is followed by "fly_1".
  if (movement.starts_with("emerge_")) coin.play("fly" + movement.substr(movement.find('_')));
  if (movement.starts_with("die_")) coin.removeFromParent();
}

}  // namespace

void FlyingCoins::addCoinEff(const Node& source, uint32_t count) {
  if (count > 0) m_pending.push_back({source.position(), getCoinActName(count)});
}

void FlyingCoins::updateCoinPos(float seconds) {
  m_sinceRelease += seconds;
  // Released coins are moved in this same call, which gives them their first position.
  if (m_sinceRelease >= kSecondsBetweenBursts) release();
  std::erase_if(m_flying, [&](const Coin& coin) { return !move(coin, seconds); });
}

void FlyingCoins::clear() {
  for (const Coin& coin : m_flying) coin.figure->removeFromParent();
  m_flying.clear();
}

void FlyingCoins::release() {
  // Starts again from 0 and carries nothing over, so a long frame still releases a single burst of
  // at most four.
  m_sinceRelease = 0;
  for (int i = 0; i < kCoinsPerBurst && !m_pending.empty(); ++i) {
    Coin& coin = m_flying.emplace_back(std::move(m_pending.front()));
    m_pending.pop_front();
    coin.figure = make<Armature>("ut00042");
    coin.figure->onMovement(&handleCoinActComplete);
    coin.figure->play("emerge" + coin.size, Armature::Loop::Once);
    m_scene.hud().layer().add(coin.figure, kCoinZ);
    AudioManager::playEffect("goldcoin.ogg");
  }
}

bool FlyingCoins::move(const Coin& coin, float seconds) {
  Armature& figure = *coin.figure;
  // While it emerges, the coin is tied to its place on the map and follows the scrolling;
  // afterwards it flies in screen coordinates.
  if (figure.currentMovement().starts_with("emerge")) {
    figure.setPosition(m_scene.getSceneForeground()->toWorld(coin.onMap));
    return true;
  }
  const Point way = m_scene.hud().portraitPosition() - figure.position();
  if (way.length() >= kArrivedWithin) {
    // The step is capped by the distance left: after 0.1 seconds it would be 100, but with 60 to
    // go the coin moves 60 and does not overshoot.
    figure.setPosition(figure.position() + way.unit() * std::min(kSpeed * seconds, way.length()));
    return true;
  }
  figure.play("die" + coin.size, Armature::Loop::Once);
  AudioManager::playEffect("goldcoin_die.ogg");
  m_scene.handleCoinEndEvent();
  return false;
}
