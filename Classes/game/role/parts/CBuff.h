#pragma once
// One buff on a fighter: its row, who gave it, its times on the fighter's clock, and its figure.

#include <span>

#include "Classes/CfgDescCpp/BuffCfg.pb.h"
#include "engine/nodes/Node.h"

class CBuff : public eng::Node {
public:
  using Effects = std::span<const com::cfg::vo::BuffEffect>;

  CBuff(const com::cfg::vo::BuffCfg& row, uint64_t source, double now);

  bool is(uint32_t buffID, uint64_t source) const {
    return m_buffID == buffID && m_source == source;
  }
  bool isBeneficial() const { return m_isBeneficial; }
  Effects effects() const { return m_effects; }
  bool has(uint32_t effectType) const;
  // The same kinds of effects in the same order: such buffs replace each other.
  bool isLike(const CBuff& other) const;

  bool isOver(double now) const { return m_endTime <= now; }
  bool outlasts(const CBuff& other) const { return m_endTime > other.m_endTime; }
  // True once in every second of the clock.
  bool takeTick(double now);
  // In the place of the other one: the second in which that has ticked is used up.
  void follow(const CBuff& other) { m_lastTick = other.m_lastTick; }

  // Shows the figure. False when it is not loaded.
  bool Play(const std::string& figure);

private:
  uint32_t m_buffID;
  uint64_t m_source;
  bool m_isBeneficial;
  std::vector<com::cfg::vo::BuffEffect> m_effects;
  double m_endTime;
  double m_lastTick = 0;
};
