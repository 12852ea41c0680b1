/*
 * Hands out free space behind the last unread byte and copies whole frames out from m_read on,
 * both wrapping at kSize.
 */
#include "Classes/socket/wire/FrameRing.h"

#include <algorithm>
#include <cstdint>

std::span<char> FrameRing::room() {
  const int write = (m_read + m_count) % kSize;
  // In a full ring write equals m_read, so the span is empty.
  const int end = write < m_read || full() ? m_read : kSize;
  return {m_bytes.data() + write, static_cast<size_t>(end - write)};
}

int FrameRing::byteAt(int offset) const {
  return static_cast<uint8_t>(m_bytes[(m_read + offset) % kSize]);
}

FrameRing::Taken FrameRing::take(char* body, int& length) {
  if (m_count < kHead) return Taken::INCOMPLETE;

  // Bytes 1 and 2 give 258, less the head a body of 256.
  const int size = (byteAt(0) << 8 | byteAt(1)) - kHead;
  if (size < 1 || size > kMaxBody) {
    clear();
    return Taken::BAD_LENGTH;
  }
  if (m_count < kHead + size) return Taken::INCOMPLETE;

  const int start = (m_read + kHead) % kSize;
  const int first = std::min(size, kSize - start);
  std::copy_n(m_bytes.data() + start, first, body);
  // Copies nothing when the body did not wrap.
  std::copy_n(m_bytes.data(), size - first, body + first);
  m_read = (start + size) % kSize;
  m_count -= kHead + size;
  length = size;
  return Taken::BODY;
}
