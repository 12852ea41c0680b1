#pragma once
// Fighters of the real tables and figures on an empty piece of ground, without a fight around them.

#include <map>

#include "Classes/CfgMaster/BuffCfgMaster.h"
#include "Classes/CfgMaster/MonsterCfgMaster.h"
#include "Classes/game/fight/ai/CInstanceAI.h"
#include "Classes/game/role/CEnemy.h"
#include "Classes/game/role/CMainHero.h"
#include "tests/kit/FighterStates.h"
#include "tests/kit/Stage.h"

inline constexpr uint32_t kGrunt = 101;

// What a failed test shows of a fighter's values.
void PrintTo(const FighterStats& stats, std::ostream* out);

// Counts a fighter's events, and keeps the last text of each.
class Ear : public eng::Object {
public:
  Ear(CQStageEntity& fighter, std::string_view event) {
    fighter.AddEventListener(event, {this, &Ear::hear});
  }
  int times = 0;
  std::string text;

private:
  void hear(const std::string&, eng::Object* sender) {
    ++times;
    if (const auto* const told = dynamic_cast<eng::Text*>(sender)) text = told->value;
  }
};

class Yard : public Stage, public AIStage {
protected:
  Yard();
  ~Yard() override { EXPECT_THAT(game.complaints(), testing::IsEmpty()); }

  static CQStageEntityObj heroRecord(uint32_t weapon = CMainHero::kFirstWeapon);
  static vo::MonsterCfg monsterRow(uint32_t id);
  // The first hero is the main one.
  CMainHero& addHero(eng::Point place = {300, 140}, const CQStageEntityObj& record = heroRecord());
  CEnemy& addMonster(const vo::MonsterCfg& row, eng::Point place, CEnemyData* placement = nullptr);
  CEnemy& addMonster(uint32_t id, eng::Point place) { return addMonster(monsterRow(id), place); }
  // Time passes with the AI at work; game.run() is without.
  void think(double seconds);

  const LiveList<CQStageEntity>& getStageEntities() const override { return fighters; }
  CMainHero* getMainHero() const override { return m_hero; }
  eng::Rect getStageRect() const override { return {0, 0, 1920, 280}; }
  eng::Rect getPlayerVisibleSize() const override { return {0, 0, 1280, 280}; }
  float gridHeight() const override { return 40; }
  bool isPointCanWalk(eng::Point) const override { return true; }
  void walkFighterTo(CQStageEntity& fighter, eng::Point target) override { fighter.WalkTo(target); }
  void removeFighter(CQStageEntity& fighter) override;
  bool isAllWeaponOutBullet() const override { return false; }
  void autoChangeNextWeapon() override { ++weaponChanges; }

  LiveList<CQStageEntity> fighters;
  int weaponChanges = 0;

private:
  void put(CQStageEntity& fighter, eng::Point place);

  CMainHero* m_hero = nullptr;
  CInstanceAI m_ai{*this};
};
