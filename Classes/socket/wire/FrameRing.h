#pragma once
// Bytes as they arrive from the peer, and the frames that they make up: two bytes of length, the
// high one first, that count themselves, then the body. Both sides of the link read with it.
//
//   const std::span<char> room = ring.room();
//   ring.added(recv(descriptor, room.data(), room.size(), 0));
//   while (ring.take(body, length) == FrameRing::Taken::BODY) handle(body, length);

#include <array>
#include <span>

class FrameRing {
public:
  static constexpr int kSize = 0xC000;
  static constexpr int kHead = 2;
  static constexpr int kMaxBody = 16384;

  enum class Taken { BODY, INCOMPLETE, BAD_LENGTH };

  int size() const { return m_count; }
  bool full() const { return m_count == kSize; }

  // The free bytes that lie in one piece behind the last; more may be free at the ring's start.
  std::span<char> room();
  void added(int bytes) { m_count += bytes; }

  // Copies the first body out; the buffer holds kMaxBody bytes. An incomplete frame stays. After a
  // bad length nobody knows where the next frame begins, so that everything goes.
  Taken take(char* body, int& length);

  void clear() { m_read = m_count = 0; }

private:
  int byteAt(int offset) const;

  std::array<char, kSize> m_bytes;
  int m_read = 0;  // of the first byte
  int m_count = 0;
};
