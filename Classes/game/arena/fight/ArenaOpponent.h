#pragma once
// The other player's hero in an arena fight, steered by the AI. Killing him restores the player's
// hero, and he comes back after a wait that grows each time.

#include <cstdint>
#include <optional>

#include "Classes/game/role/CQStageEntityObj.h"
#include "engine/base/Object.h"
#include "engine/base/Types.h"

class CBaseFightScene;
class CMainHero;

class ArenaOpponent : public eng::Object {
public:
  explicit ArenaOpponent(CBaseFightScene& scene);
  ~ArenaOpponent() override;

  // While the scene loads. With drawsWeapon he gets a random weapon, of the same star and step as
  // his own. False when the tables lack his hero or his weapon.
  bool load(vmsg::CSPlayerDetailInfo detail, bool drawsWeapon);
  // False when he has no figure.
  bool appear(eng::Point place);

  // Every frame, with the place where he would come back.
  void checkRevive(eng::Point place);
  // 0 while he is in the fight.
  int secondsUntilRevival() const;
  // The player has lost.
  void triumph();

private:
  void standReady();
  void handleKilled();
  void rewardKill();

  CBaseFightScene& m_scene;
  CQStageEntityObj m_record;
  eng::Ref<CMainHero> m_hero;
  uint32_t m_deaths = 0;
  std::optional<float> m_revivalTime;  // on the fight's clock
};
