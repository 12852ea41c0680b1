#pragma once
// The link is cut or the server is killed, at once or just as a request is under way.
//
//   strikeAt(vmsg::CMD_BAG_SELL, {"", Blow::KILL, Loss::ANSWER});
//   game.tap("sell_btn");
//   recover();

#include <optional>

#include "tests/shake/Keeper.h"

enum class Blow { CUT, KILL };
enum class Loss { REQUEST, ANSWER };

struct Mishap {
  const char* name;
  Blow blow;
  Loss loss;

  // The two that differ most; all four in a long run.
  static std::vector<Mishap> all();
  friend void PrintTo(const Mishap& mishap, std::ostream* out) { *out << mishap.name; }
};

class MishapTest : public KeeperTest {
protected:
  MishapTest();

  void strike(Blow blow);
  // When the game sends this next.
  void strikeAt(uint32_t command, const Mishap& mishap);
  void waitForStrike();
  // Waits for that, and connects again. The request must be answered then, and done once.
  void recover();

  void expectViewOfStoredRole();

private:
  void meddle();

  uint32_t m_command = 0;
  Mishap m_mishap{};
  std::optional<server::Role> m_roleAtStrike;
};
