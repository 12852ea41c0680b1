/*
 * Lets a hero alternate between standing and a random movement. play() starts a timer of two
 * seconds, updateAnim() then plays one movement once, and its completion sets the next timer;
 * stop() breaks this circle.
 */
#include "Classes/game/login/view/ShowRole.h"

#include <algorithm>

#include "Classes/CVLib/CVRandom.h"
#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/PlayerInitCfgMaster.h"

using namespace eng;

namespace {

constexpr float kScale = 1.6f;
constexpr float kRestSeconds = 2;
constexpr const char* kShown[] = {"stand", "run", "attack", "win", "walk_attack", "back_attack"};

}  // namespace

bool ShowRole::init() {
  const auto* const row = the<CPlayerInitCfgMaster>().GetPlayerCfgByID(m_playerID);
  if (row) m_hero = CMainHero::createForShow(row->showid(), CMainHero::kFirstWeapon);
  // Without a table row or a body the node stays empty; play() then returns at once, so the other
  // methods never meet a null hero.
  if (!m_hero) return Node::init();
  m_hero->setScale(kScale);
  add(m_hero);

  const std::vector<std::string> names = m_hero->getArmature()->movementNames();
  // Keeps the armature's own numbers and order, not those of kShown, because play() is given the
  // number.
  for (size_t i = 0; i < names.size(); ++i) {
    if (std::find(std::begin(kShown), std::end(kShown), names[i]) != std::end(kShown))
      m_movements.push_back(static_cast<int>(i));
  }
  m_hero->getArmature()->onMovement({this, &ShowRole::onAnimPlayEvent});
  stand();
  return Node::init();
}

void ShowRole::stand() { m_hero->getArmature()->play("stand", Armature::Loop::Forever); }

void ShowRole::play() {
  if (m_isPlaying || !m_hero) return;
  m_isPlaying = true;
  stand();
  scheduleOnce(kRestSeconds, {this, &ShowRole::updateAnim});
}

void ShowRole::stop() {
  if (!m_isPlaying) return;
  m_isPlaying = false;
  stand();
  // A timer still waiting would otherwise start a movement after the hero was told to stop.
  unschedule({this, &ShowRole::updateAnim});
}

// The first movement is the one between the others.
void ShowRole::updateAnim() {
  // Also keeps size() - 1 below from being zero or wrapping round; the hero simply goes on
  // standing.
  if (m_movements.size() < 2) return;
  // Adding 1 skips entry 0: with four entries, a draw of 0 to 2 picks 1, 2 or 3.
  const size_t chosen = 1 + CVLib::CRandom::Index(m_movements.size() - 1);
  m_hero->getArmature()->play(m_movements[chosen], Armature::Loop::Once);
}

void ShowRole::onAnimPlayEvent(Armature&, MovementEvent event, const std::string&) {
  // A movement that completes after stop() must not set a new timer.
  if (!m_isPlaying || event != MovementEvent::Complete) return;
  stand();
  scheduleOnce(kRestSeconds, {this, &ShowRole::updateAnim});
}
