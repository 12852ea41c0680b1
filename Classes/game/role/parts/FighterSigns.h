#pragma once
// The numbers and words that spring up above a fighter's head. They are no nodes but rows of a
// list, which is drawn as a whole: in a crowded fight thousands of them rise at once.

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/nodes/Node.h"

class FighterFigure;

class FighterSigns : public eng::Node {
public:
  // Hangs itself on the fighter, who calls update().
  FighterSigns(eng::Node& fighter, const FighterFigure& figure);

  // So that the first hit of a fight reads no file.
  static void preload();

  // A number that comes soon after another one waits a little, so that both can be read.
  void ShowBloodNum(uint64_t amount, bool isHeal, double now);
  void showMiss();
  void FloatText(const std::string& text);
  void update(float seconds) override;

  // The number that is shown for an amount: a little off, so that equal hits look alive.
  static uint64_t randDamage(uint64_t amount);

  enum class Kind { Damage, Heal, Miss };
  struct Sign {
    uint64_t number;  // 0 for a miss
    Kind kind;
    float width;
    float startY;
    float age = 0;
  };
  // Those that are seen now, the latest last.
  const std::vector<Sign>& rising() const { return m_rising; }

protected:
  void draw(eng::Canvas& canvas, const eng::Look& look) override;

private:
  struct Waiting {
    uint64_t amount;
    bool isHeal;
    float secondsLeft;
  };

  void showNumber(const Waiting& number);
  void letRise(Kind kind, uint64_t number);
  eng::Look lookOf(const Sign& sign, const eng::Look& look) const;

  eng::Node& m_fighter;
  const FighterFigure& m_figure;
  std::optional<double> m_lastNumberTime;
  std::vector<Waiting> m_waiting;
  std::vector<Sign> m_rising;
};
