#pragma once
// The buffs that sit on one fighter: which replaces which, when they end, and what they make of its
// values and its hit points.

#include <cstdint>
#include <vector>

#include "Classes/basic/tool/LiveList.h"
#include "Classes/game/role/BuffEffects.h"

class CBuff;
class CQStageEntity;
namespace com::cfg::vo {
class BuffCfg;
}

class FighterBuffs {
public:
  explicit FighterBuffs(CQStageEntity& fighter);
  ~FighterBuffs();

  void add(uint32_t buffID, uint64_t source, bool isShown);
  void remove(uint32_t buffID, uint64_t source);
  bool has(uint32_t buffID, uint64_t source) const { return find(buffID, source) != nullptr; }
  // Ends those whose time is over and lets the others heal or hurt.
  void RefreshBuffs();

  FighterStats appliedTo(FighterStats stats) const;

private:
  CBuff* find(uint32_t buffID, uint64_t source) const;
  void makeRoomFor(const CBuff& buff);
  void show(CBuff& buff, const com::cfg::vo::BuffCfg& row);
  void end(CBuff& buff);
  bool takeTick(const CBuff& buff);
  void tick(const CBuff& buff);
  void changeHPAtOnce(const CBuff& buff, bool heals);

  // A source that has healed or hurt him in this second of the clock.
  struct Tick {
    uint32_t buffID;
    uint64_t source;
    double nextSecond;
  };

  CQStageEntity& m_fighter;
  LiveList<CBuff> m_buffs;
  std::vector<Tick> m_ticks;
  double m_lastRefresh = 0;
};
