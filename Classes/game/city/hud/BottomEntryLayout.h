#pragma once
// The bar in the lower right corner: one button from which the hero's own entries unfold, to the
// left and upwards. It starts folded.

#include "Classes/game/city/hud/EntryBar.h"

class BottomEntryLayout : public EntryBar {
public:
  using EntryBar::EntryBar;

  void onEnter() override;
  void updateEntry() override;
  void unfoldEntry();
  bool isEntryUnfold() const { return m_isUnfolded; }
  // In the world: where the entry or its group rests; the corner button while the bar is folded.
  eng::Point calcEntryPos(unsigned entryID) const;

private:
  // The buttons of one direction, the nearest first.
  struct Arm {
    eng::Point step;
    Buttons buttons;
  };

  void initUI() override;
  eng::Ref<eng::ui::Button> makeButton(unsigned entryID) override;
  void foldEntry();
  void setUnfolded(bool isUnfolded);
  void spreadButtons();
  void playButtonEffect(const char* movement);
  void onUnfoldEntry();
  eng::Point placeOf(const Arm& arm, size_t index) const;

  Arm m_arms[2]{{{-kButtonDistance, 0}, {}}, {{0, kButtonDistance}, {}}};
  bool m_isUnfolded = false;
  Child<eng::ui::Button> m_unfold{*this, "unfold_btn"};
  Child<eng::ui::Button> m_fold{*this, "fold_btn"};
};
