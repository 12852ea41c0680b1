#pragma once
// The names of figures, movements and sounds as tables give them: empty or "null" means none.

#include <string>

#include "Classes/basic/tool/AudioManager.h"

inline bool isNamed(const std::string& name) { return !name.empty() && name != "null"; }

inline void playNamedSound(const std::string& name) {
  if (isNamed(name)) AudioManager::playEffect(name);
}
