#pragma once
// What a player needs before he plays for a prize. Each tells him when he lacks it.

#include <cstdint>

// Offers to buy more.
bool hasStaminaFor(uint32_t cost);
bool hasRoomInBag();
