/*
 * Covers and clears the screen with one sequence of tile fades on a dark background, raising an
 * event between them and another at the end.
 */
#include "Classes/game/fight/hud/CTransitionLayer.h"

#include "engine/actions/Actions.h"
#include "engine/app/View.h"

using namespace eng;

namespace {

constexpr Color kDark{25, 0, 0};
constexpr int kRows = 12;
constexpr float kSeconds = 1;  // each way

}  // namespace

void CTransitionLayer::startAct() {
  const Size screen = view().visibleSize();
  // Keeps the tiles about square: a screen of 1920 by 1080 gives 12 * 1920 / 1080 = 21.3, cut to
  // 21 columns.
  const int columns = static_cast<int>(kRows * screen.width / screen.height);
  setBackground(kDark);
  setTiles({columns, kRows, TileOrder::TowardBottomLeft, 1});
  // The reversed fade brings the tiles in and the second takes them away. Each step waits for the
  // one before, so the events come after 1 and 2 seconds.
  run(sequence({
      make<TileFade>(kSeconds, columns, kRows, TileOrder::TowardBottomLeft)->reversed(),
      make<Call>(Handler<Node&>{this,
                                [this] {
                                  setTouchEnabled(false);  // the player may take over again
                                  DispatchEvent(TRANSITION_MID_EVENT, this);
                                }}),
      make<TileFade>(kSeconds, columns, kRows, TileOrder::TowardTopRight),
      make<Call>(Handler<Node&>{this, [this] { finish(TRANSITION_COMPLETE); }}),
  }));
}
