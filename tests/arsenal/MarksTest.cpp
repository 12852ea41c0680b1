// The city's marks for what the player could do with what he has.
#include "Classes/rules/Refit.h"
#include "tests/arsenal/ArsenalTest.h"

namespace {

using server::item;
using server::Role;

// All is there but the coins.
struct Chance {
  // Becomes the suffix of the test's name through PrintTo, so it must be unique and consist of
  // letters, digits or underscores.
  const char* name;
  EntryID entry;
  // A plain function pointer, so the lambdas of the table cannot capture anything.
  void (*prepare)(Role& role);

  friend void PrintTo(const Chance& chance, std::ostream* out) { *out << chance.name; }
};

const Chance kChances[] = {
    {"Weapon", ENTRY_WEAPON_LIB,
     [](Role& role) {
       inHand(role).set_cfgid(kPistolThreeStars);
       inHand(role).set_level(35);
       // The copy that the advance uses up; the weapon in hand already stands at level 35, which
       // this advance asks for.
       addWeapon(role, kPistolThreeStars);
       server::give(role, {item(kStock, 7), item(kScope, 5)});
     }},
    {"Equipment", ENTRY_EQUIPMENT,
     [](Role& role) {
       carry(role, kCoinThreeStars, 35);
       carry(role, kCoinThreeStars);
       server::give(role, item(kPlate, 7));
     }},
    {"Evolution", ENTRY_EVOLUTION,
     [](Role& role) {
       role.mutable_player()->set_level(60);
       server::give(role, item(101, 9));
     }},
    {"Refit", ENTRY_REFIT,
     [](Role& role) {
       server::Refit& weapon = *role.add_refits();
       // Mounts one of each item that the first step of the weapon part names, so that nothing but
       // coins can be wanting.
       for (const auto& need : rules::refitStep(rules::PART_WEAPON, 0)->dotalvupneeds())
         weapon.add_mounted(need.dotaitemid());
     }},
};

class MarksTest : public PlayerTest, public testing::WithParamInterface<Chance> {
protected:
  void enterWith(uint64_t coins) {
    enterOpenCity([=](Role& role) {
      GetParam().prepare(role);
      // Set after prepare, so that the number of coins given here holds whatever prepare has done.
      role.mutable_player()->set_coin(coins);
    });
  }
};

TEST_P(MarksTest, AreThereAfterTheLogin) {
  enterWith(50'000);
  EXPECT_TRUE(isMarked(GetParam().entry));
}

TEST_P(MarksTest, FollowTheCoins) {
  enterWith(0);
  EXPECT_FALSE(isMarked(GetParam().entry));
  // The coins arrive while the player is in the city, so the mark has to appear without another
  // login.
  changeRole([](Role& role) { server::give(role, server::coins(50'000)); });
  EXPECT_TRUE(isMarked(GetParam().entry));
}

// With the empty prefix the tests are called MarksTest.FollowTheCoins/Weapon and so on.
INSTANTIATE_TEST_SUITE_P(, MarksTest, testing::ValuesIn(kChances),
                         testing::PrintToStringParamName());

}  // namespace
