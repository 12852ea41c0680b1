// What travels between client and server, byte for byte.

#include <gtest/gtest.h>

#include <algorithm>
#include <string>

#include "Classes/socket/wire/FrameRing.h"
#include "Classes/socket/wire/Seal.h"

namespace {

// Checks framing and the check value on bytes in memory, with no socket involved. A frame is a
// two-byte length, high byte first, that counts itself, followed by the body: "hello" becomes 0, 7
// and its five letters. The tests push such bytes into a ring with feed() and pull one body at a
// time out with take().
std::string frame(const std::string& body) {
  const size_t length = body.size() + 2;
  return std::string{static_cast<char>(length >> 8), static_cast<char>(length)} + body;
}

void feed(FrameRing& ring, std::string_view bytes) {
  // room() may offer less than is left to copy, so the bytes go in by parts. The assertion ends
  // the loop when a full ring offers nothing.
  while (!bytes.empty()) {
    const std::span<char> room = ring.room();
    ASSERT_FALSE(room.empty());
    const size_t part = std::min(room.size(), bytes.size());
    std::copy_n(bytes.begin(), part, room.begin());
    ring.added(static_cast<int>(part));
    bytes.remove_prefix(part);
  }
}

struct Taken {
  FrameRing::Taken result;
  std::string body;
};
Taken take(FrameRing& ring) {
  std::string body(FrameRing::kMaxBody, '\0');
  int length = 0;
  const FrameRing::Taken result = ring.take(body.data(), length);
  body.resize(length);
  return {result, body};
}

TEST(FrameRing, DeliversFramesThatWrapAnywhere) {
  for (int start = FrameRing::kSize - 8; start <= FrameRing::kSize; ++start) {
    FrameRing ring;
    // Each number is the size of a whole frame, and the three add up to start. The 7 bytes of
    // "hello" then begin between 8 bytes before the end of the ring and the end itself; at kSize -
    // 1 even the length is split.
    for (const int passed : {16384, 16384, start - 2 * 16384}) {
      feed(ring, frame(std::string(passed - FrameRing::kHead, 'x')));
      ASSERT_EQ(take(ring).result, FrameRing::Taken::BODY);
    }
    feed(ring, frame("hello"));
    EXPECT_EQ(take(ring).body, "hello") << start;
    EXPECT_EQ(ring.size(), 0);
  }
}

TEST(FrameRing, WaitsForTheRestOfAFrame) {
  FrameRing ring;
  const std::string whole = frame("hello");
  for (const char byte : whole.substr(0, whole.size() - 1)) {
    feed(ring, {&byte, 1});
    EXPECT_EQ(take(ring).result, FrameRing::Taken::INCOMPLETE);
  }
  // The last byte arrives together with the next frame, so one feed completes two bodies.
  feed(ring, whole.substr(whole.size() - 1) + frame("next"));
  EXPECT_EQ(take(ring).body, "hello");
  EXPECT_EQ(take(ring).body, "next");
}

TEST(FrameRing, FillsToTheLastByte) {
  FrameRing ring;
  feed(ring, frame(std::string(1000, 'a')));
  // Moves the ring 1002 bytes on, so that filling it has to wrap.
  take(ring);
  feed(ring, std::string(FrameRing::kSize, '\1'));
  EXPECT_TRUE(ring.full());
  EXPECT_TRUE(ring.room().empty());
}

TEST(FrameRing, DropsEverythingAfterABadLength) {
  const struct {
    // Built with an explicit length where a zero byte comes first, as a plain literal would end
    // there.
    std::string bytes;
    // The length counts its own two bytes, so 2 would mean an empty body and is bad, while 3
    // yields the single letter "m".
    FrameRing::Taken result;
  } cases[] = {
      {std::string("\0\2more", 6), FrameRing::Taken::BAD_LENGTH},
      {std::string("\0\0more", 6), FrameRing::Taken::BAD_LENGTH},
      {"\x40\x03more", FrameRing::Taken::BAD_LENGTH},  // 16387
      {"\x40\x02more", FrameRing::Taken::INCOMPLETE},  // 16386
      {std::string("\0\3more", 6), FrameRing::Taken::BODY},
  };
  for (const auto& c : cases) {
    FrameRing ring;
    feed(ring, c.bytes);
    EXPECT_EQ(take(ring).result, c.result) << testing::PrintToString(c.bytes);
    EXPECT_EQ(ring.size() == 0, c.result == FrameRing::Taken::BAD_LENGTH);
  }
}

TEST(CheckValue, SumsOverlappingWords) {
  // Adds the words at offsets 0 and 1, high byte first: 0x01020304 + 0x02030405.
  EXPECT_EQ(checkValue("\1\2\3\4\5\6", 1), 0x03050709u);
  // The second argument multiplies: twice 0x03050709.
  EXPECT_EQ(checkValue("\1\2\3\4\5\6", 2), 0x060A0E12u);
  EXPECT_EQ(checkValue("\1\2\3\4\5\6", 0), 0u);
  EXPECT_EQ(checkValue("\1\2\3\4", 1), 0u);
  // 0xFFFFFFFF added twice wraps around at 32 bits.
  EXPECT_EQ(checkValue("\xFF\xFF\xFF\xFF\xFF\xFF", 1), 0xFFFFFFFEu);
}

}  // namespace
