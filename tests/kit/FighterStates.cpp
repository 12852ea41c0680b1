/*
 * Lets a failed expectation show a fighter's state as a word, taken from a table by the state's
 * number.
 */
#include "tests/kit/FighterStates.h"

#include <iterator>
#include <ostream>

void PrintTo(ActionState state, std::ostream* out) {
  constexpr const char* kNames[] = {
      "NONE",      "EMERGING",     "IDLE",        "WALKING",   "WANDERING",    "ON_PATH",
      "ATTACKING", "WALK_ATTACK",  "RETREATING",  "KICKING",   "DASHING",      "JUMPING",
      "BACK_DASH", "FORWARD_DASH", "JUMP_ATTACK", "FLINCHING", "KNOCKED_DOWN", "DIZZY",
      "IMMOBILE",  "BLIND",        "WINNING",     "DYING",     "DEAD"};
  // A state added without a name stops the build here. A wrong order would not, so the table must
  // follow the enum.
  static_assert(std::size(kNames) == static_cast<size_t>(ActionState::DEAD) + 1);
  *out << kNames[static_cast<size_t>(state)];
}
