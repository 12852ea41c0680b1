#pragma once
// What a player needs before he plays for a prize. Each answers whether he has it, and tells him
// when he does not.

#include <cstdint>

void offerStamina();

// Asks whether he wants more, and then makes him the offer.
bool requireStamina(uint32_t cost, void (*offer)() = offerStamina);
bool requireRoomInBag();
