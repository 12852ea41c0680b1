#pragma once
// One buff on a fighter: its row, who gave it, its times on the fighter's clock, and its figure.

#include <span>

#include "Classes/CfgDescCpp/BuffCfg.pb.h"
#include "engine/nodes/Node.h"

class CBuff : public eng::Node {
public:
  using Effects = std::span<const com::cfg::vo::BuffEffect>;

  CBuff(const com::cfg::vo::BuffCfg& row, uint64_t source, double now);

  uint32_t buffID() const { return m_buffID; }
  uint64_t source() const { return m_source; }
  bool is(uint32_t buffID, uint64_t source) const {
    return m_buffID == buffID && m_source == source;
  }
  bool isBeneficial() const { return m_isBeneficial; }
  Effects effects() const { return m_effects; }
  bool has(uint32_t effectType) const;
  // The same kinds of effects in the same order: such buffs replace each other.
  bool isLike(const CBuff& other) const;

  bool isOver(double now) const { return m_endTime <= now; }

  // Shows the figure. False when it is not loaded.
  bool Play(const std::string& figure);

private:
  uint32_t m_buffID;
  uint64_t m_source;
  bool m_isBeneficial;
  std::vector<com::cfg::vo::BuffEffect> m_effects;
  double m_endTime;
};
