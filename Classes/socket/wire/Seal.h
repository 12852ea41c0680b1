#pragma once
// The numbers by which client and server recognise each other's requests.

#include <cstdint>
#include <string_view>

// Follows every request inside its frame, the high byte first.
constexpr int CHECK_VALUE_BYTES = 4;
uint32_t checkValue(std::string_view request, uint32_t sequence);

// Answers for the time in a login request. The build sets its key: VONDU_LOGIN_KEY.
uint32_t loginSign(uint32_t time);

void writeBigEndian(char* to, uint32_t value);
