#pragma once
// How far the gold that the player has bought has brought him towards the next VIP level. Gold and
// level come by separate news, so the gold may be beyond the goal for a moment.

#include <cstdint>
#include <string>

struct VipProgress {
  static VipProgress ofPlayer();
  static uint32_t topLevel();

  uint32_t missing() const { return needed > bought ? needed - bought : 0; }
  int percent() const;
  // "120/300"; at the top only what was bought.
  std::string fraction() const;

  uint32_t level = 0;
  uint32_t bought = 0;
  uint32_t needed = 0;  // in all, for the next level
  bool isAtTop = false;
};
