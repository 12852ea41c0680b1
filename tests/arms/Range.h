#pragma once
// A shooting range: a real fight scene without rules and without AI, in which dummies stand where
// the test puts them and record what hits them.

#include <string>
#include <vector>

#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/fight/scene/Battleground.h"
#include "Classes/game/role/CEnemy.h"
#include "Classes/game/role/CMainHero.h"
#include "tests/kit/FighterStates.h"
#include "tests/kit/Stage.h"

class Dummy : public CEnemy {
public:
  using CEnemy::CEnemy;
  using CEnemy::HurtWithDamage;
  void HurtWithDamage(const CHurtDamageObj& hit) override;
  float damage() const;

  std::vector<CHurtDamageObj> hits;
};

class RangeScene : public CBaseFightScene {
public:
  void onEntered() override;
  void handleEnemyDieMovementEvent(CEnemy& monster) override;

  // As a stage does at its last kill.
  bool clearsAtKill = false;

private:
  void updateInstnaceByAI() override {}
};

class RangeTest : public Stage {
protected:
  static constexpr uint32_t kAttack = 1000;  // of the hero and of every dummy
  static constexpr uint32_t kHealth = 1000000;
  static constexpr eng::Point kOrigin{420, 120};

  RangeTest();
  ~RangeTest() override;

  Battleground& field() { return scene->field(); }
  CMainHero& hero() { return scene->getMainHero(); }
  // Nobody and nothing but the hero, who stands at the origin, unhurt and looking right.
  void clear();
  void takeWeapon(uint32_t weaponCfgID);

  // Places count from the origin.
  static constexpr uint32_t kGrunt = 101;  // a row of MonsterCfg
  eng::Ref<Dummy> dummy(eng::Point place, uint32_t party = ROLE_PARTY_ENEMY,
                        uint32_t monster = kGrunt);
  void putHero(eng::Point place);
  template <class Placement>
  Placement placed(int id, eng::Point place);
  void cast(CQStageEntity& caster, uint32_t skill);

  // Five dummies: a, b and c ahead in the lane of the origin, d beside b, e behind.
  void lineUp(uint32_t party, float facing = 1);
  // A letter for each hit that one of them took: "aab".
  std::string whoWasHit() const;
  // Also keeps a picture of the moment after the first hit.
  void watch(double seconds, const std::string& picture);

  const eng::Ref<RangeScene> scene = eng::make<RangeScene>();
  std::vector<eng::Ref<Dummy>> line;
};

template <class Placement>
Placement RangeTest::placed(int id, eng::Point place) {
  const eng::Point onMap = kOrigin + place;
  Placement placement;
  placement.Id = id;
  placement.X = static_cast<int>(onMap.x);
  placement.Y = static_cast<int>(scene->placeOf(0, 0).y - onMap.y);
  return placement;
}
