// A hero fights with what is not his: a weapon from the ground, the gens of a run. Meanwhile the
// server tells the player's own values anew. He fights on with what he had, and the player owns
// afterwards what he owned.
#include "Classes/game/fight/scene/Battleground.h"
#include "Classes/game/login/LoginControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/rules/Runs.h"
#include "server/roles/Awards.h"
#include "server/roles/Profile.h"
#include "tests/shake/Mishaps.h"

namespace {

using namespace vmsg;
using server::Role;

constexpr uint32_t kMinigunOnGround = 22;
constexpr uint32_t kMinigun = 1120;
constexpr uint32_t kSecondWeapon = 210;
constexpr uint32_t kGenWeapon = 710;
constexpr uint32_t kAttackGen = 1;
constexpr uint32_t kGenRate = 2000;

struct Loan {
  const char* place;
  uint32_t weapon;
  uint32_t attackRate;  // of the gens
  bool isInPlaceOfHis;  // in the weapon bar
  uint32_t pickup = 0;  // brings it, unless he comes with it

  friend void PrintTo(const Loan& loan, std::ostream* out) { *out << loan.place; }
};

constexpr Loan kLoans[] = {
    {"Stage", kMinigun, 0, false, kMinigunOnGround},
    {"Endless", kGenWeapon, kGenRate, true},
    {"Tower", kGenWeapon, kGenRate, false},
};

// Declared ahead because News points to its methods, while the class takes News as a parameter.
class Borrowed;

struct News {
  const char* name;
  void (Borrowed::*come)();

  friend void PrintTo(const News& news, std::ostream* out) { *out << news.name; }
};

class Borrowed : public MishapTest, public testing::WithParamInterface<std::tuple<Loan, News>> {
public:
  // The list is made inside the class because the methods it names are private.
  static std::vector<News> news() {
    return {{"HisValues", &Borrowed::valuesCome},
            {"NewLink", &Borrowed::linkIsLost},
            {"Midnight", &Borrowed::dayBegins},
            {"VipLevel", &Borrowed::vipLevelComes}};
  }

protected:
  struct Grip {
    uint32_t weapon;
    uint32_t attack;
    bool operator==(const Grip&) const = default;
    friend void PrintTo(const Grip& grip, std::ostream* out) {
      *out << "weapon " << grip.weapon << " with attack " << grip.attack;
    }
  };

  // With no more weapons than he needs to change: an emptied one must lead back to his own.
  static void equip(Role& role) {
    giveEverything(role);
    // Where the loan takes a place in the weapon bar, he needs a second weapon of his own to
    // change to when it is empty. last_thing() is the one just given.
    if (std::get<Loan>(GetParam()).isInPlaceOfHis) {
      server::give(role, server::Thing{vmsg::THING_WEAPON, kSecondWeapon, 1});
      role.add_weapon_array(role.last_thing());
    }
    role.add_bought_gens(kAttackGen);
    buyGenWeapon(role, kGenWeapon);
  }

  // What the game's hero holds at this moment, as opposed to ownGrip(), which is worked out from
  // the role that the server has stored.
  static Grip grip() { return {hero().getWeaponCfgID(), hero().getObj().AtkVal}; }
  Grip ownGrip() {
    const CSPlayerDetailInfo own = server::detailInfo(storedRole());
    return {own.weapon().cfgid(), own.atk()};
  }

  void pickUp(uint32_t thing) {
    // Remembered first, because the pickup shows only as a change of weapon. The buff is placed
    // where he stands, so that he need not walk to it.
    const uint32_t before = hero().getWeaponCfgID();
    scene().field().floorBuffs.addFloorBuff(thing, ROLE_PARTY_PLAYER, hero().position());
    EXPECT_TRUE(game.waitFor([&] { return hero().getWeaponCfgID() != before; }, 5));
  }

  void runDry() {
    const uint32_t weapon = hero().getWeaponCfgID();
    // Leaves the borrowed weapon next to no time to fire, so that it is soon empty and he changes
    // to another.
    hero().gun().setBulletTime(0.05f);
    holdFire();
    EXPECT_TRUE(game.waitFor([&] { return hero().getWeaponCfgID() != weapon; }, 5));
    holdFire(false);
  }

private:
  void valuesCome() {
    the<LoginControl>().getProxy().sendQueryPlayerDetailInfoRqst();
    waitForReply(CMD_PLAYER_QUERY_DETAIL);
  }
  void linkIsLost() {
    strike(Blow::CUT);
    reconnect();
  }
  // 13 hours lead past midnight from any time after eleven in the morning.
  void dayBegins() { advance(13 * 3600); }
  void vipLevelComes() {
    changeRole([](Role& role) { role.mutable_player()->set_viplv(role.player().viplv() + 1); });
    // The change is made on the server, so the client asks for its values to learn of it.
    valuesCome();
  }
};

TEST_P(Borrowed, StaysHisUntilTheEndAndNoLonger) {
  const auto& [loan, news] = GetParam();
  goTo(placeCalled(loan.place), equip);
  if (loan.pickup != 0) pickUp(loan.pickup);
  // What he fights with before the news comes is the measure for afterwards.
  const Grip lent = grip();
  ASSERT_EQ(lent.weapon, loan.weapon);

  (this->*news.come)();
  EXPECT_TRUE(shoots());
  EXPECT_EQ(grip(), lent);

  runDry();
  EXPECT_TRUE(shoots());
  // Read after the news, since a new VIP level or day may have changed what is stored.
  const Grip own = ownGrip();
  // The first place in the bar leads back to the loan if it lies there. Otherwise it leads to his
  // own weapon, with its attack raised by the gens of the run; on the Stage that rate is 0.
  game.tap("weapon_bg_0");
  EXPECT_EQ(grip(), loan.isInPlaceOfHis
                        ? lent
                        : (Grip{own.weapon, rules::raised(own.attack, loan.attackRate)}));

  takeHome();
  // Back home neither the weapon nor the raised attack may remain in the player's own values.
  const UserInfo& user = the<UserObj>().info;
  EXPECT_EQ((Grip{user.weaponCfgID, user.ATK}), own);
}

// Three loans with four kinds of news make twelve tests.
INSTANTIATE_TEST_SUITE_P(
    , Borrowed, testing::Combine(testing::ValuesIn(kLoans), testing::ValuesIn(Borrowed::news())),
    [](const auto& each) {
      // Joins both names, as in StageHisValues or TowerMidnight.
      return std::string(std::get<Loan>(each.param).place) + std::get<News>(each.param).name;
    });

}  // namespace
