#pragma once
// What a player needs before he plays for a prize. Each answers whether he has it, and tells him
// when he does not.

#include <cstdint>

// Offers to buy more.
bool requireStamina(uint32_t cost);
bool requireRoomInBag();
