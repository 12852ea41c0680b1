#pragma once
// Reveals the prizes of ten draws. A chest bursts open, and for each prize, the best first, a ball
// flies from it to the place where the prize then glows up. The player has them all already:
// closing the panel early only ends the show.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/widget/Thing.h"
#include "engine/armature/Armature.h"

class WeaponLotResultCell;

class WeaponLotResultPanel : public BasePanel {
public:
  WeaponLotResultPanel();
  ~WeaponLotResultPanel() override;

  // One prize only floats up, and the panel stays closed.
  static void showSingleResult(const Thing& prize);
  // Opens, and begins the show anew. The type is the draw's.
  void showResult(Things prizes, uint32_t type);

private:
  void initUI() override;
  void onOpen() override;
  void onClose() override;
  void reset();

  // --- The show, in its order
  void openChest(const std::string& variant);
  void showNextElmt();
  void throwBall();
  void doShowElmt(WeaponLotResultCell& cell, const Thing& prize);

  // Plays the movement once, then goes on.
  void playThen(eng::Armature& figure, const std::string& movement, std::function<void()> next);

  Things m_prizes;
  size_t m_shown = 0;

  // All that the show makes stands in here, and goes with one sweep.
  Child<eng::ui::Layout> m_stage{*this, "show_layout"};
};
