#pragma once
// What the bought gens do to one run. A weapon and more strength become the hero's loadout, which
// he keeps from scene to scene; the rest is for whoever counts.
//
//   m_boosts = RunBoosts(gens, RunBoosts::Weapon::BESIDE_HIS_OWN);

#include "Classes/ProtoDescCpp/CSInfiniteMsg.pb.h"
#include "Classes/game/fight/scene/Loadout.h"

class RunBoosts {
public:
  // Where a gen's weapon stands in the weapon bar.
  enum class Weapon { IN_PLACE_OF_HIS_OWN, BESIDE_HIS_OWN };

  RunBoosts() = default;
  // Of two gens of one type only the stronger counts.
  RunBoosts(const vmsg::CSInfiniteGenInfo& gens, Weapon place);

  Loadout& loadout() { return m_loadout; }
  const Loadout& loadout() const { return m_loadout; }
  // Per 10000.
  uint32_t getScoreAdd() const { return m_scoreAdd; }
  uint32_t getCoinAdd() const { return m_coinAdd; }
  // None without a rush gen.
  std::optional<uint32_t> rushFloor() const { return m_rushFloor; }

private:
  void apply(const vmsg::CSGen& gen, Weapon place);

  Loadout m_loadout;
  uint32_t m_scoreAdd = 0;
  uint32_t m_coinAdd = 0;
  std::optional<uint32_t> m_rushFloor;
};
