#pragma once
// One thought of a hero without a player: an opponent, a companion, or the player's own hero in an
// auto fight. It works the same fire button as a player does.

#include <optional>

#include "Classes/game/fight/ai/AIStage.h"

class HeroAI {
public:
  explicit HeroAI(AIStage& stage) : m_stage(stage) {}

  void UpdateHostilePlayerByAI(CMainHero& hero);
  void UpdateFriendByAI(CMainHero& hero);

private:
  // How the auto hero fares with his target.
  class Hunt {
  public:
    // How often his patience has run out without a hit on this one. Who has made room for himself
    // takes aim anew, but only once: a faster one is not shaken off. When a try has worked for a
    // while, he starts over from afar: up close he is struck himself.
    int triesInVain(const CQStageEntity& target, bool hasRoom, double now);

  private:
    uint64_t m_target = 0;
    uint64_t m_hp = 0;
    double m_waitsSince = 0;
    double m_triedAt = 0;
    int m_tries = 0;
    bool m_hasRoom = false;
    bool m_hasFled = false;  // since the last hit
  };
  // A skill to cast at once, or else whom to go for.
  struct Choice {
    const CQStageEntity* target = nullptr;
    std::optional<uint32_t> skill;
  };

  void stepOff(CMainHero& hero, const CMainHero& player) const;
  void UpdateHeroProtectMeByAI(CMainHero& hero);
  Choice choose(CMainHero& hero, float sight, bool castsFromAnywhere) const;
  void closeIn(CMainHero& hero, const CQStageEntity& target);
  void joinMainHero(CMainHero& hero);
  bool CorrectEntityPos(CMainHero& hero) const;

  void UpdateHeroAttackBossByAI(CMainHero& hero);
  const CQStageEntity* autoTarget(const CMainHero& hero) const;
  void walkOn(CMainHero& hero);
  bool closeUp(CMainHero& hero, const CQStageEntity& target, int tries);
  void backOff(CMainHero& hero, const CQStageEntity& target);
  eng::Point placeOfRetreat(const CMainHero& hero, const CQStageEntity& target) const;
  void fireAt(CMainHero& hero, const CQStageEntity& target);
  void AutoHeroChangeWeapon(const CMainHero& hero);

  AIStage& m_stage;
  Hunt m_hunt;
  std::optional<float> m_walkedOnTo;  // the automatic hero's x at his last thought without a target
};
