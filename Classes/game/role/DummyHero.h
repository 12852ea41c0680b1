#pragma once
// Another player's hero in a fight that they share. He does what the server tells of that player:
// he walks, shoots and casts, but his hits are only for the eye, and he falls and stands up by
// SyncHP() alone.

#include <optional>

#include "Classes/game/role/CMainHero.h"
#include "Classes/game/role/ServerKept.h"

class DummyHero : public ServerKept<CMainHero> {
public:
  // With the own player's values, as nobody tells the other's. Null when he has no figure.
  static eng::Ref<DummyHero> create(uint32_t showID, uint32_t weaponCfgID);
  using ServerKept::ServerKept;

  void showNameOverBar(const std::string& name);

  void SyncHP(uint64_t hp);
  void SyncPos(eng::Point place);
  // He faces by the sign.
  void startShooting(float direction);
  void stopShooting(float direction);
  void cast(size_t skillIndex, float direction);

  void update(float seconds) override;

private:
  void Hurt() override { Flinch(); }

  std::optional<float> m_aim;  // while his player holds the fire button
};
