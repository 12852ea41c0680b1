// A monkey is let loose behind every entry of the city. Nothing may crash or go missing, and there
// must always be a way back.
#include "tests/shake/Monkey.h"

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/game/city/CityScene.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/fight/CBaseFightScene.h"
#include "engine/app/View.h"
#include "engine/input/TextInput.h"
#include "engine/ui/Pointer.h"
#include "tests/player/PlayerTest.h"

namespace {

constexpr unsigned kMoves = 120;

constexpr unsigned kEntries[] = {
    ENTRY_ROLE,           ENTRY_EQUIPMENT,    ENTRY_RANKINGS,      ENTRY_GOLD_STORE,
    ENTRY_LOTTERY,        ENTRY_SOUL_CARDS,   ENTRY_CHAT,          ENTRY_MAIL,
    ENTRY_TASKS,          ENTRY_SIGN_IN,      ENTRY_BUY_COINS,     ENTRY_DAILY_ACTS,
    ENTRY_SETTINGS,       ENTRY_REFIT,        ENTRY_LIMITED_STORE, ENTRY_ACTIVITIES,
    ENTRY_DAILY_DUNGEONS, ENTRY_WAYS_TO_GROW, ENTRY_WAR_MAP,       ENTRY_FIRST_CHARGE,
    ENTRY_WEAPON_LIB,     ENTRY_WEAPON_ARRAY, ENTRY_EVOLUTION,     ENTRY_ELEMENTS,
    ENTRY_GENES,          ENTRY_FRIENDS,      ENTRY_GUILD,         ENTRY_ARENA,
    ENTRY_TOWER,          ENTRY_ELITE_STAGES, ENTRY_OUTSKIRTS,     ENTRY_BLACK_MARKET,
    ENTRY_FRAGMENTS};

class MonkeyTest : public PlayerTest {
protected:
  // The monkey may well ask for what is closed to him.
  MonkeyTest() { expectComplaint("refused: 100108"); }

  static bool isFreeInTheCity() {
    const bool isCovered = eng::ui::nodeAt(eng::view().visibleMiddle()) != nullptr;
    return dynamic_cast<CityScene*>(BaseScene::running()) && !isCovered;
  }

  // As a player would who wants to get out.
  void leaveOnce() {
    if (eng::TextReceiver* const field = eng::textInput().receiver())
      eng::textInput().close(*field);
    // A fight asks whether he really wants to go.
    const bool isFighting = CBaseFightScene::running() != nullptr;
    if (isFighting && tapAny({"giveup_btn", "sure_btn", "exit_btn", "yes_btn"})) return;
    if (tapAny({"no_btn", "cancel_btn", "close_btn", "back_btn", "return_btn", "ok_btn", "yes_btn",
                "pause_btn"}))
      return;
    game.hit("Escape");
  }

  void expectWayBack() {
    for (int tries = 0; tries < 40 && !isFreeInTheCity(); ++tries) {
      tries % 4 == 3 ? m_helpless.play(2) : leaveOnce();
      game.run(1);
    }
    if (isFreeInTheCity()) return;
    ADD_FAILURE() << "no way back from "
                  << game.savePicture(std::string("stuck_") + std::to_string(getpid()) + ".png");
  }

private:
  Monkey m_helpless{game, 0};
};

class MonkeyBehindEntry : public MonkeyTest, public testing::WithParamInterface<unsigned> {
protected:
  void play() {
    Monkey monkey(game, GetParam());
    for (unsigned round = 0; round < Dice::rounds() && !HasFailure(); ++round) {
      the<EntryControl>().enter(GetParam());
      monkey.play(kMoves);
      expectWayBack();
    }
  }
};

}  // namespace

TEST_P(MonkeyBehindEntry, Poor) {
  enterOpenCity();
  play();
}

TEST_P(MonkeyBehindEntry, Rich) {
  enterOpenCity(makeRich);
  play();
}

INSTANTIATE_TEST_SUITE_P(, MonkeyBehindEntry, testing::ValuesIn(kEntries),
                         testing::PrintToStringParamName());
