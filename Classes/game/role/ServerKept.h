#pragma once
// A fighter whose hit points the server keeps. Hits show on it as on any other and lower its bar,
// but leave it the last point: it falls only by SyncHP().
//
//   class CDummyBoss : public ServerKept<CEnemy> {...};

#include <algorithm>
#include <cstdint>

template <class Fighter>
class ServerKept : public Fighter {
public:
  using Fighter::Fighter;

  // The fallen stay down.
  void SyncHP(uint64_t hp) {
    if (this->checkIsDied()) return;
    this->setHP(hp);
    if (hp == 0) this->Die();
  }

  using Fighter::HurtWithDamage;
  void HurtWithDamage(float damage) override {
    if (this->checkIsDied()) return;
    const uint64_t hp = this->getHP();
    const uint64_t loss = lossBy(static_cast<uint64_t>(std::clamp(damage, 0.f, kHardestHit)));
    if (!isHurtForReal()) return this->loseHP(loss, hp);
    this->loseHP(loss, loss < hp ? hp - loss : 1);
    if (loss >= hp) lastPointKept();
  }

protected:
  // Whatever it is doing, and whether the skill has cooled down here or not.
  void castAsTold(size_t index) {
    auto* const skill = this->skills().GetSkillByIdx(index);
    if (!skill || this->checkIsDied()) return;
    skill->LastCastTime = 0;
    this->ForceIdle();
    this->AttackWithSkillAtIdx(index);
  }

private:
  static constexpr float kHardestHit = 1e9f;

  // What a hit shows and counts.
  virtual uint64_t lossBy(uint64_t damage) const { return std::min(damage, this->getHP()); }
  // Whether the hit that is being taken counts, or is only shown.
  virtual bool isHurtForReal() const { return true; }
  virtual void lastPointKept() {}
};
