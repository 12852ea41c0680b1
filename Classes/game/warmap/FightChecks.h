#pragma once
// What a player needs before a fight with a prize. Each tells him when he lacks it.

#include <cstdint>

// Offers to buy more.
bool hasStaminaFor(uint32_t cost);
bool hasRoomInBag();
