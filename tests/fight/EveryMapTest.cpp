// Whatever the player does and however the frames come, a fight stays sound and can be ended.
#include <random>
#include <sstream>

#include "Classes/CfgMaster/EliteWarMapCfgMaster.h"
#include "Classes/CfgMaster/WarMapCfgMaster.h"
#include "Classes/game/fight/CFightObj.h"
#include "Classes/game/fight/ai/SkillChoice.h"
#include "Classes/game/fight/ground/CSceneItem.h"
#include "Classes/game/fight/scene/Battleground.h"
#include "Classes/game/fight/scene/HeroControl.h"
#include "Classes/game/fight/scene/HeroWeapons.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/login/UserObj.h"
#include "engine/app/Director.h"
#include "engine/app/Random.h"
#include "engine/ui/Pointer.h"
#include "server/roles/Awards.h"
#include "tests/player/FightTest.h"

using namespace eng;

namespace {

// Plays fights on the stages of both stage tables with seeded random input and uneven frame
// lengths. WildPlayerTest supplies the input, the frames and the checks made after each frame, and
// every jump into a stage restores the player's data saved in SetUp(), so that one fight leaves
// nothing to the next. EveryMapTest then gives the hero a much stronger attack and lets an
// automatic player win. StandingHeroTest instead puts him beside a prop in each section and waits
// until the chasing monsters have reached him. Both deal the stages out by their test parameter.
struct StageMap {
  FightType type;
  uint32_t stage;
  unsigned scene;
};

// The order counts: ordinary stages come first and elite ones after them, and a stage's index
// decides its share and the seed it is played with.
std::vector<StageMap> allStages() {
  std::vector<StageMap> stages;
  for (const auto& row : the<CWarMapCfgMaster>().rows())
    stages.push_back({FightType::STAGE, row.id(), row.mapid()});
  for (const auto& row : the<EliteWarMapCfgMaster>().rows())
    stages.push_back({FightType::ELITE_STAGE, row.id(), row.mapid()});
  return stages;
}

// A launcher, a minigun and a beam beside the pistol.
void carryManyWeapons(server::Role& role) {
  role.mutable_player()->set_level(40);
  for (const uint32_t weapon : {920, 1120, 720}) {
    give(role, server::Thing{vmsg::THING_WEAPON, weapon, 1});
    role.add_weapon_array(role.last_thing());
  }
}

}  // namespace

class WildPlayerTest : public FightTest {
protected:
  void SetUp() override {
    enterField(carryManyWeapons);
    // Copied after the field is entered, so the copy already includes the weapons given above.
    m_player = the<UserObj>().info;
  }

  void jumpInto(const StageMap& map) {
    the<UserObj>().info = m_player;
    jumpIntoStage(map.type, map.stage, map.scene);
  }

  // Never out of anything: these tests are about all that lies between the purchases.
  void stepSupplied(float seconds) {
    // He is healed between frames, so a blow larger than his full health can still fell him within
    // one. A dead hero stays dead, which lets the fight end.
    if (!hero().checkIsDied()) hero().setHP(hero().getMaxHP());
    if (scene().weapons().isAllWeaponOutBullet() || hero().gun().getBulletTime() < 1)
      scene().weapons().fillAllWeaponBullet(false);
    // The stepper is called directly because the length of each frame is chosen by the caller.
    game.stepper().step(seconds);
    stepServer();  // whom it never answers has no link
  }

  void tapIfInReach(std::string_view name) {
    // A button that is absent or out of reach is skipped, since random input comes at moments when
    // a button may not be usable.
    const ui::Widget* const button = game.find(name);
    if (button && ui::isInReach(*button)) game.tap(*button);
  }

  void doAnything() {
    constexpr const char* kButtons[] = {"trick_layout/skill_button", "skill_layout/skill_button",
                                        "dodge_layout/skill_button", "change_weapon_btn",
                                        "weapon_bg_2"};
    // Of 16 equal rolls, 0 to 5 steer, 6 to 9 work the fire button, 10 to 14 tap one of the five
    // buttons and 15 pauses. A roll of 12, for example, taps entry 2, the dodge.
    const auto roll = m_dice() % 16;
    if (roll < 6) {
      // Three of the five entries lead right, so he gets on through the map in spite of the random
      // steps. The braces evaluate the two rolls from left to right, which keeps a seed
      // repeatable.
      constexpr float kMostlyOn[] = {-1, 0, 1, 1, 1};
      steer({kMostlyOn[m_dice() % 5], static_cast<float>(m_dice() % 3) - 1});
    } else if (roll < 10) {
      // Rolls 7 to 9 hold the button and 6 lets it go. The button is looked up without a null
      // check, so it must exist whenever this runs.
      holdFire(roll != 6 && ui::isInReach(*game.find("fire_button")));
    } else if (roll < 15) {
      // Full energy, so that a skill is not refused for lack of it.
      hero().setEP(hero().getMaxEP());
      tapIfInReach(kButtons[roll - 10]);
    } else {
      tapIfInReach("pause_btn");
      // The frames give the pause panel time to show its button. If the fight were not resumed
      // here, the check after the frame would fail.
      game.step(2);
      tapIfInReach("resume_btn");
    }
  }

  // Answers where everybody was after each frame, and how he fared.
  std::vector<float> playWildly(unsigned seed, float seconds) {
    // Seeding on each call makes the input depend on the seed alone and not on earlier fights.
    m_dice.seed(seed);
    std::vector<float> trace;
    while (scene().fightTime() < seconds && !scene().isFightOver() && !HasFailure()) {
      if (m_dice() % 4 == 0) doAnything();
      // Half the frames last from 1/10 to 1/29 of a second, the others from 1/30 to 1/120, so long
      // and short frames follow each other at random.
      stepSupplied(1.f /
                   static_cast<float>(m_dice() % 2 ? 10 + m_dice() % 20 : 30 + m_dice() % 91));
      EXPECT_FALSE(scene().isFightPaused() || director().isPaused());
      for (const CQStageEntity& fighter : scene().roster().getStageEntities()) {
        const Point place = fighter.position();
        EXPECT_TRUE(std::isfinite(place.x) && std::isfinite(place.y)) << fighter.name();
        // Three values for each fighter, in roster order, so a changed order of the fighters shows
        // up as a difference too.
        trace.insert(trace.end(), {place.x, place.y, static_cast<float>(fighter.getHP())});
      }
    }
    // Pad and fire are let go, so that nothing is still held in whatever the caller does next.
    steer({});
    holdFire(false);
    return trace;
  }

  static std::string whoIsWhere() {
    std::ostringstream text;
    for (const CQStageEntity& fighter : scene().roster().getStageEntities())
      text << " " << fighter.name() << " at " << fighter.position().x << "," << fighter.position().y
           << " in state " << static_cast<int>(fighter.getMyState()) << ";";
    return text.str();
  }

  UserInfo m_player;
  std::minstd_rand m_dice;
};

TEST_F(WildPlayerTest, TheSameSeedAndTheSameFingersGiveTheSameFight) {
  const auto fight = [this](unsigned chance) {
    // The fight draws from this generator and the fingers from m_dice, which always gets 5 here.
    // It is seeded before the jump, so that anything drawn while entering repeats as well.
    eng::random().seed(chance);
    jumpInto(allStages().at(7));
    return playWildly(5, 25);
  };
  const std::vector<float> first = fight(1);
  // Another seed must change the fight, otherwise the equality below would prove nothing.
  EXPECT_TRUE(fight(2) != first);
  const std::vector<float> again = fight(1);
  // The comparison stops at the end of the shorter trace. If the second fight merely went on
  // longer, this index would equal the first one's size, so the sizes are compared separately.
  const auto apart = std::ranges::mismatch(again, first).in1 - again.begin();
  EXPECT_EQ(apart, std::ssize(first)) << "the first value that differs";
  EXPECT_EQ(again.size(), first.size());
}

// The maps are dealt out to several tests, which run side by side.
constexpr size_t kShares = 8;
class EveryMapTest : public WildPlayerTest, public testing::WithParamInterface<size_t> {};
INSTANTIATE_TEST_SUITE_P(Share, EveryMapTest, testing::Range<size_t>(0, kShares));

TEST_P(EveryMapTest, AfterWildPlayItCanStillBeWon) {
  // It is set in the saved copy because jumpInto() writes that copy over the player's data.
  m_player.HP = 10'000'000;  // no blow fells him between two frames
  const std::vector<StageMap> stages = allStages();
  // Share 3, for example, plays the stages 3, 11, 19 and so on, so each stage falls to exactly one
  // share.
  for (size_t i = GetParam(); i < stages.size(); i += kShares) {
    SCOPED_TRACE("scene " + std::to_string(stages[i].scene));
    jumpInto(stages[i]);
    playWildly(static_cast<unsigned>(i) + 1, 25);
    // After one failure playWildly() would return at once for each later stage, so there is no
    // point in going on.
    if (HasFailure()) return;
    if (scene().isFightOver()) continue;

    CQStageEntityObj mighty = hero().getObj();
    // The assignments run from right to left: the copy's attack is multiplied by 30 and then
    // written to the player's data. The hero gets the same value when the copy is handed back
    // below.
    the<UserObj>().info.ATK = mighty.AtkVal *= 30;
    hero().setObj(mighty);
    Ace ace;
    // At 20 frames a second this allows 150 seconds of fight.
    for (int frame = 0; frame < 150 * 20 && !scene().isFightOver(); ++frame) {
      ace.play();
      stepSupplied(1.f / 20);
    }
    ace.letGo();
    // A fight can also be over because he lost, so his state decides and not the end of the loop.
    if (hero().getMyState() == ActionState::WINNING) continue;
    game.savePicture("fight_stuck_" + std::to_string(stages[i].scene) + ".png");
    ADD_FAILURE() << "not won; these are left:" << whoIsWhere();
  }
}

// A hero who stands close to a prop, and those who should come for him.
class StandingHeroTest : public EveryMapTest {
protected:
  static constexpr float kLongEnough =
      40;  // for the slowest, from one end of a section to the other

  void SetUp() override {
    EveryMapTest::SetUp();
    // This must follow the base SetUp(), which fills m_player.
    m_player.HP = 10'000'000;
  }

  // On each side of one prop of the section, as near as he can get.
  static std::vector<Point> placesAtAProp() {
    constexpr float kNearest = 2;
    std::vector<Point> places;
    for (const CSceneItem& prop : scene().field().props.getSceneItems()) {
      const Size block = prop.getBlockSize();
      // A prop without a block size stands in nobody's way and is passed over.
      if (block == Size{}) continue;
      // Half the block plus 2: beside a block 100 wide he stands 52 from its middle.
      const float beside = block.width / 2 + kNearest;
      for (const Point side :
           {Point{-beside, 0}, Point{beside, 0}, Point{0, block.height / 2 + kNearest}}) {
        const Point place = prop.position() + side;
        // Places outside the view bounds or on ground that cannot be walked are dropped, so fewer
        // than three may remain.
        if (scene().getViewBounds().contains(place) && scene().getGrid().isPointCanWalk(place))
          places.push_back(place);
      }
      // The first prop with a usable place is enough. If no prop has one, the list stays empty and
      // the caller has nowhere to stand.
      if (!places.empty()) break;
    }
    return places;
  }

  static bool isAtHim(const CEnemy& monster) {
    const Point gap = gapBetween(monster, hero());
    // A monster in the middle of a cast counts as having reached him at whatever distance.
    // Otherwise both gaps must lie within its ranges.
    return monster.skills().isCasting() || (gap.x <= monster.skills().getAttakRange() &&
                                            gap.y <= monster.skills().getDamageRange());
  }

  // Until each of those who chase has been at him once.
  void standAt(Point place) {
    std::set<const CEnemy*> wanted;
    for (const CEnemy* const monster : monsters()) {
      // Just those who chase at this moment are wanted; monsters that come later are not waited
      // for.
      if (monster->mind.AIType == AI_AT_WILL) wanted.insert(monster);
    }
    const float begin = scene().fightTime();
    while (!wanted.empty() && !scene().isFightOver() && scene().fightTime() < begin + kLongEnough) {
      // He is put back before each frame, so that nothing that moves him changes the place to be
      // reached.
      hero().SetEnityPosition(place);
      stepSupplied(1.f / 30);
      const std::vector<CEnemy*> here = monsters();
      std::erase_if(wanted, [&](const CEnemy* monster) {
        // Whether the monster is still in the list is asked first, because the pointer may be
        // looked into only while it is there.
        return std::ranges::count(here, monster) == 0 || isAtHim(*monster);
      });
    }
    for (const CEnemy* const monster : wanted)
      ADD_FAILURE() << monster->name() << " at " << monster->position().x << ","
                    << monster->position().y << " does not come to " << place.x << "," << place.y;
  }

  // Kills whoever is there or comes, until the next section or the end.
  void clearSection() {
    const Rect section = scene().getStageRect();
    const auto isBehind = [&] {
      // A new section is recognised by its changed stage rectangle, which is why the old one is
      // kept from the start.
      return scene().isFightOver() || scene().getStageRect() != section;
    };
    while (!isBehind()) {
      for (CEnemy* const monster : monsters()) kill(*monster);
      // Near the right edge he can go on to the next section. While the control has taken him over
      // he is left alone, so as not to disturb its walk.
      if (!scene().control().isTakenOver()) hero().SetEnityPosition({section.right() - 120, 140});
      stepSupplied(1.f / 10);
    }
    game.run(1);  // the curtain
  }
};
INSTANTIATE_TEST_SUITE_P(Share, StandingHeroTest, testing::Range<size_t>(0, kShares));

TEST_P(StandingHeroTest, IsReachedOnEveryMap) {
  const std::vector<StageMap> stages = allStages();
  for (size_t i = GetParam(); i < stages.size(); i += kShares) {
    SCOPED_TRACE("scene " + std::to_string(stages[i].scene));
    jumpInto(stages[i]);
    while (!scene().isFightOver()) {
      hero().SetEnityPosition({scene().getStageRect().middle().x, 140});
      game.run(1);  // all who wait for him have come
      // The places are worked out once for each section, before he is moved to the first of them.
      for (const Point place : placesAtAProp()) standAt(place);
      clearSection();
    }
  }
}
