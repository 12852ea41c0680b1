#pragma once
// What the bought gens do to one run. Those that make the hero stronger are written into the
// player's record, where every scene of the run reads them, and taken out again at its end.
//
//   m_boosts.updateUserInfoByGenLst(gens, RunBoosts::Weapon::BESIDE_HIS_OWN);
//   m_boosts.restoreUserInfo();

#include <optional>

#include "Classes/ProtoDescCpp/CSInfiniteMsg.pb.h"
#include "Classes/ProtoDescCpp/CSWeaponMsg.pb.h"

class RunBoosts {
public:
  // Where a gen's weapon stands in the weapon bar.
  enum class Weapon { IN_PLACE_OF_HIS_OWN, BESIDE_HIS_OWN };

  // Of two gens of one type only the stronger counts.
  void updateUserInfoByGenLst(const vmsg::CSInfiniteGenInfo& gens, Weapon place);
  // After a lost link the server sends his own values again: raises them anew if it has.
  void renewUserInfo();
  // Also takes back what the ground has lent him.
  void restoreUserInfo();

  // Per 10000.
  uint32_t getScoreAdd() const { return m_scoreAdd; }
  uint32_t getCoinAdd() const { return m_coinAdd; }
  // None without a rush gen.
  std::optional<uint32_t> rushFloor() const { return m_rushFloor; }

private:
  struct OwnValues {
    uint32_t HP, ATK, DEF;
    vmsg::CSWeapon weapon;
  };

  void updateUserInfoByGenInfo(const vmsg::CSGen& gen, Weapon place);
  void raiseValues() const;

  std::optional<OwnValues> m_own;
  uint32_t m_attackAdd = 0;
  uint32_t m_defenceAdd = 0;
  uint32_t m_scoreAdd = 0;
  uint32_t m_coinAdd = 0;
  std::optional<uint32_t> m_rushFloor;
};
