/*
 * Shows up to three cells on an ellipse and turns them by a third of a round for each step.
 * m_cells is kept in order from the front, so a turn animates the cells and then rotates the
 * vector to match. When there are more heroes than cells, next() and previous() first give the
 * cell that crosses the back a new hero, reckoned from the old m_selected.
 */
#include "Classes/game/login/view/HeroTrack.h"

#include <algorithm>
#include <numbers>

#include "Classes/basic/widget/EllipseMove.h"
#include "engine/actions/Actions.h"

using namespace eng;

namespace {

constexpr size_t kPlaces = 3;
// 270 degrees, the lowest point of the ellipse; with steps of 120 degrees the other places are 30
// and 150.
constexpr float kFront = 1.5f * std::numbers::pi_v<float>;
constexpr float kStep = 2 * std::numbers::pi_v<float> / kPlaces;
constexpr float kTurnSeconds = 1.6f;

ellipse_info track(float startAngle, float sweepAngle, bool clockwise) {
  return {.a = 300,
          .b = 20,
          .startAngle = startAngle,
          .sweepAngle = sweepAngle,
          .clockwise = clockwise};
}

// No time and no sweep: the move only puts the cell at its angle.
void place(Node& cell, float angle) { cell.run(make<EllipseMove>(0.0f, track(angle, 0, false))); }

}  // namespace

bool HeroTrack::init() {
  if (!Layout::init()) return false;
  for (size_t i = 0; i < std::min(m_heroes.size(), kPlaces); ++i) {
    m_cells.push_back(make<UFOCell>());
    m_cells[i]->updateRole(i == 2 ? heroAt(-1) : m_heroes[i]);
    add(m_cells[i]);
    place(*m_cells[i], kFront + static_cast<float>(i) * kStep);
  }
  if (!m_cells.empty()) m_cells.front()->selected(true);
  return true;
}

uint32_t HeroTrack::heroAt(int steps) const {
  const auto count = static_cast<int>(m_heroes.size());
  // Adding count keeps the remainder from going negative: with 5 heroes, 0 selected and -1 step,
  // (0 - 1 + 5) % 5 = 4.
  return m_heroes[static_cast<size_t>((static_cast<int>(m_selected) + steps + count) % count)];
}

void HeroTrack::next() {
  if (!hasNext()) return;
  // The cell at the left back swings to the right back, where the hero after the next one belongs.
  // With exactly three heroes it already shows that one.
  if (m_heroes.size() > kPlaces) m_cells.back()->updateRole(heroAt(2));
  turn(true);
  m_selected = (m_selected + 1) % m_heroes.size();
  selectFront();
}

void HeroTrack::previous() {
  if (!hasPrevious()) return;
  if (m_heroes.size() > kPlaces) m_cells[1]->updateRole(heroAt(-2));
  turn(false);
  // Adds size - 1 instead of subtracting 1, as the index is unsigned: with 5 heroes, 0 becomes 4.
  m_selected = (m_selected + m_heroes.size() - 1) % m_heroes.size();
  selectFront();
}

// A turn that still runs gives way to the new one, which begins where the old one would have ended.
void HeroTrack::turn(bool clockwise) {
  m_cells.front()->selected(false);
  // Two heroes swing to and fro: the one behind comes back the way that it went.
  const float gap = !clockwise && !isEndless() ? -kStep : kStep;
  for (size_t i = 0; i < m_cells.size(); ++i) {
    // Reckoned from the cell's rank and not from its present position, so interrupted turns leave
    // no offset.
    const float angle = kFront + static_cast<float>(i) * gap;
    m_cells[i]->stopAllActions();
    m_cells[i]->run(make<Eased>(Ease::BackOut,
                                make<EllipseMove>(kTurnSeconds, track(angle, kStep, clockwise))));
  }
  const auto newFront = clockwise ? m_cells.begin() + 1 : m_cells.end() - 1;
  std::rotate(m_cells.begin(), newFront, m_cells.end());
}

void HeroTrack::selectFront() {
  m_cells.front()->selected(true);
  m_onSelect(selectedHero());
}
