#pragma once
// What happens between the fighters: shots and skills in flight, props, pickups and traps on the
// ground, and the AI. None of these knows the scene: they see it through this class only.

#include "Classes/game/fight/Battlefield.h"
#include "Classes/game/fight/ai/CInstanceAI.h"
#include "Classes/game/fight/flight/Bullets.h"
#include "Classes/game/fight/flight/EffectBudget.h"
#include "Classes/game/fight/flight/Skills.h"
#include "Classes/game/fight/ground/FloorBuffs.h"
#include "Classes/game/fight/ground/Props.h"
#include "Classes/game/fight/ground/Traps.h"

class CBaseFightScene;

class Battleground : public eng::Object, public Battlefield, private AIStage {
public:
  explicit Battleground(CBaseFightScene& scene) : m_scene(scene) {}

  // From now on its shots, blows, skills and kicks count.
  void watch(CQStageEntity& fighter);

  // --- The frame
  // Everything flies on, and hits whom it touches.
  void update(float seconds);
  void think() { m_ai.UpdateInstanceByAI(); }
  void updateDashesAndEffects(float seconds);

  void clearFlight();
  void clearGround();

  EffectBudget effectBudget;
  FloorBuffs floorBuffs{*this};
  Traps traps{*this};
  Props props{*this, floorBuffs};
  Bullets bullets{*this, effectBudget, props};
  Skills skills{*this, effectBudget, floorBuffs};

private:
  // --- For shots, skills and the ground
  eng::Node& foreground() override;
  LiveList<CQStageEntity>& fighters() override;
  CQStageEntity& hero() override;
  bool isFightOver() const override;
  eng::Rect walkArea() const override;
  eng::Rect getStageRect() const override;
  bool checkPosInWalkable(eng::Point place) const override;
  void block(const eng::Object& blocker, eng::Size size, eng::Point middle) override;
  void unblock(const eng::Object& blocker) override;
  void shakeScreen() override;
  bool isHeroTheOne() const override;
  void lowerTheOneMask() override;
  void handleBulletOut() override;
  void changeTempWeapon(uint32_t weaponBuff) override;
  void weaponUpStar(uint32_t buffType) override;

  // --- For the AI
  const LiveList<CQStageEntity>& getStageEntities() const override;
  CMainHero* getMainHero() const override;
  eng::Rect getPlayerVisibleSize() const override;
  float gridHeight() const override;
  bool isPointCanWalk(eng::Point point) const override;
  void walkFighterTo(CQStageEntity& fighter, eng::Point target) override;
  void removeFighter(CQStageEntity& fighter) override;
  bool isAllWeaponOutBullet() const override;
  void autoChangeNextWeapon() override;

  CBaseFightScene& m_scene;
  CInstanceAI m_ai{*this};
};
