#pragma once
// The heroes to choose from, on discs that ride along an ellipse: the chosen one in front, the next
// at the right back and the previous at the left back. With three heroes or more the ride has no
// end.
//
//   HeroTrack track(playerIDs, {this, &CreateRolePanel::showHero});

#include <cstdint>
#include <vector>

#include "Classes/game/login/view/UFOCell.h"

class HeroTrack : public eng::ui::Layout {
public:
  // Rows of the player-initialisation table. The handler is told who has come to the front.
  HeroTrack(std::vector<uint32_t> playerIDs, eng::Handler<uint32_t> onSelect)
      : m_heroes(std::move(playerIDs)), m_onSelect(std::move(onSelect)) {}

  bool init() override;

  bool hasNext() const { return isEndless() || m_selected + 1 < m_heroes.size(); }
  bool hasPrevious() const { return isEndless() || m_selected > 0; }
  void next();
  void previous();
  // 0 when there are no heroes.
  uint32_t selectedHero() const { return m_heroes.empty() ? 0 : m_heroes[m_selected]; }

private:
  bool isEndless() const { return m_heroes.size() >= 3; }
  uint32_t heroAt(int steps) const;  // from the chosen one
  void turn(bool clockwise);
  void selectFront();

  std::vector<uint32_t> m_heroes;
  size_t m_selected = 0;
  std::vector<eng::Ref<UFOCell>> m_cells;  // from the front, against the clock
  eng::Handler<uint32_t> m_onSelect;
};
