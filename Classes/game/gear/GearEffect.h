#pragma once
// The figures that play on the screens of weapons and equipment.

#include "Classes/basic/widget/Effects.h"
#include "engine/armature/Armature.h"

// Loads the effect and puts it on the node; the caller plays it.
inline eng::Ref<eng::Armature> addEffect(eng::Node& host, const std::string& name, int z) {
  loadEffect(name);
  const eng::Ref<eng::Armature> effect = eng::make<eng::Armature>(name);
  host.add(effect, z);
  return effect;
}

inline void removeEffect(eng::Ref<eng::Armature>& effect) {
  if (effect) effect->removeFromParent();
  effect.reset();
}
