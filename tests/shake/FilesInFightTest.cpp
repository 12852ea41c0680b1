// No kind of fight reads a file while it runs: the player would feel the stall.
#include "tests/shake/Places.h"

namespace {

std::vector<Place> fights() {
  std::vector<Place> all = PlacesTest::places();
  std::erase_if(all, [](const Place& place) { return !place.isFight(); });
  return all;
}

class FilesInFight : public PlacesTest, public testing::WithParamInterface<Place> {};

TEST_P(FilesInFight, AreReadBefore) {
  goTo(GetParam());
  takeFilesAway();
  game.forget();

  game.press("Space");
  for (const char* const key : {"K", "L", "Left Shift", "Q", "E", "Escape", "Return"}) {
    game.hit(key);
    game.run(2);
    hero().setHP(hero().getMaxHP());
  }
  game.release("Space");
  kill(hero());
  // A result may read its own.
  game.waitFor([this] { return scene().isFightOver() || game.has("revive_btn"); }, 10);
}

INSTANTIATE_TEST_SUITE_P(, FilesInFight, testing::ValuesIn(fights()),
                         testing::PrintToStringParamName());

}  // namespace
