#pragma once
// The numbers that client and server agree on, and by which they recognise each other's requests.

#include <cstdint>
#include <string_view>

constexpr uint16_t kGamePort = 9000;  // of every zone's server

// Follows every request inside its frame, the high byte first.
constexpr int kCheckValueBytes = 4;
uint32_t checkValue(std::string_view request, uint32_t sequence);

// Answers for the time in a login request. The build sets its key: VONDU_LOGIN_KEY.
uint32_t loginSign(uint32_t time);

void writeBigEndian(char* to, uint32_t value);
