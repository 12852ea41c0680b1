#pragma once
// What becomes of the lines that the player sends. Answers come in their turn; a refused line waits
// here until the field for its readers is empty, and returns there.

#include <cstdint>
#include <deque>
#include <list>
#include <string>

class SentLines {
public:
  // A channel, and on the private one also the partner.
  struct Readers {
    uint32_t channel = 0;
    uint32_t partner = 0;
    bool operator==(const Readers&) const = default;
  };
  struct Line {
    Readers readers;
    std::string text;
  };

  void sent(Readers readers, const std::string& text) { m_underWay.push_back({readers, text}); }
  void delivered();
  void allDelivered() { m_underWay.clear(); }
  // Null when none is under way. Valid until the next call.
  const Line* refused();
  // The oldest that was for them; empty when there is none.
  std::string takeBack(Readers readers);

private:
  std::deque<Line> m_underWay;
  std::list<Line> m_refused;
};
