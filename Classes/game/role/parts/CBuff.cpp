/*
 * Copies what a fighter needs from a buff's row and shows the buff's figure. The effects and the
 * end time are fixed at construction and do not change afterwards. The buff does nothing by
 * itself: its owner asks whether it is over and applies its effects.
 */
#include "Classes/game/role/parts/CBuff.h"

#include <algorithm>
#include <cmath>

#include "Classes/ProtoDescCpp/Macros.pb.h"
#include "engine/armature/Armature.h"

using namespace eng;
using com::cfg::vo::BuffEffect;

namespace {

constexpr size_t kMostEffects = 4;

// An effect without a type ends the list.
std::vector<BuffEffect> effectsOf(const com::cfg::vo::BuffCfg& row) {
  std::vector<BuffEffect> effects;
  for (const BuffEffect& effect : row.effects()) {
    if (effect.effecttype() == 0 || effects.size() == kMostEffects) break;
    effects.push_back(effect);
  }
  return effects;
}

}  // namespace

// The end is cut to a whole second of the clock: a livespan of 5 begun at 12.7 ends at 17, not at
// 17.7.
CBuff::CBuff(const com::cfg::vo::BuffCfg& row, uint64_t source, double now)
    : m_buffID(row.buffid()),
      m_source(source),
      m_isBeneficial(row.addordec() == BUFF_BENEFICIAL),
      m_effects(effectsOf(row)),
      m_endTime(std::floor(now + row.livespan())) {}

bool CBuff::has(uint32_t effectType) const {
  return std::ranges::count(m_effects, effectType, &BuffEffect::effecttype) > 0;
}

// Compares the types alone; the strength, the source and the buffID may differ.
bool CBuff::isLike(const CBuff& other) const {
  return std::ranges::equal(m_effects, other.m_effects, {}, &BuffEffect::effecttype,
                            &BuffEffect::effecttype);
}

bool CBuff::Play(const std::string& figure) {
  const Ref<Armature> armature = Armature::find(figure);
  if (!armature) return false;
  add(armature);
  if (!armature->hasMovement("emerge")) {
    armature->play("fly", Armature::Loop::Forever);
    return true;
  }
  armature->play("emerge", Armature::Loop::Once);
  // A figure with "emerge" plays it once and goes over to the endless "fly" when it completes.
  armature->onMovement([](Armature& shown, MovementEvent event, const std::string&) {
    if (event == MovementEvent::Complete) shown.play("fly", Armature::Loop::Forever);
  });
  return true;
}
