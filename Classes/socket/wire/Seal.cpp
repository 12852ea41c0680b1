#include "Classes/socket/wire/Seal.h"

#include <numeric>

// The sum of the words that begin at every byte but the last four. Summed by columns, which the
// compiler turns into a few wide additions.
uint32_t checkValue(std::string_view request, uint32_t sequence) {
  if (request.size() <= 4) return 0;

  const size_t words = request.size() - 4;
  uint32_t sum = 0;
  for (size_t column = 0; column < 4; ++column) {
    const std::string_view bytes = request.substr(column, words);
    sum = (sum << 8) + std::accumulate(bytes.begin(), bytes.end(), 0u, [](uint32_t total, char c) {
            return total + static_cast<uint8_t>(c);
          });
  }
  return sum * sequence;
}

uint32_t loginSign(uint32_t time) { return (time ^ VONDU_LOGIN_KEY) * 31u; }

void writeBigEndian(char* to, uint32_t value) {
  for (int i = 0; i < 4; ++i) to[i] = static_cast<char>(value >> (24 - 8 * i));
}
