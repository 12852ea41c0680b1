#pragma once
// Decides what a hero without a player does next: an opponent, a companion, or the player's own
// hero in an auto fight. The hero shoots as if the AI pressed the player's fire button.

#include <optional>

#include "Classes/game/fight/ai/AIStage.h"

class HeroAI {
public:
  explicit HeroAI(AIStage& stage) : m_stage(stage) {}

  void UpdateHostilePlayerByAI(CMainHero& hero);
  void UpdateFriendByAI(CMainHero& hero);

private:
  // A skill to cast at once, or else whom to go for.
  struct Choice {
    const CQStageEntity* target = nullptr;
    std::optional<uint32_t> skill;
  };

  void UpdateHeroProtectMeByAI(CMainHero& hero);
  Choice choose(CMainHero& hero, float sight, bool castsFromAnywhere) const;
  void closeIn(CMainHero& hero, const CQStageEntity& target);
  void joinMainHero(CMainHero& hero);
  bool CorrectEntityPos(CMainHero& hero) const;

  void UpdateHeroAttackBossByAI(CMainHero& hero);
  const CQStageEntity* autoTarget(const CMainHero& hero) const;
  void backOff(CMainHero& hero, const CQStageEntity& target);
  void AutoHeroChangeWeapon(const CMainHero& hero);

  AIStage& m_stage;
};
