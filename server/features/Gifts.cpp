// What the activity panel gives: gift codes, the first top-up's gift, the festival, which begins
// with each role's first day and never ends, and the stamina that was kept for the role.
#include <algorithm>
#include <cctype>
#include <limits>

#include "Classes/CfgMaster/ActCfgMaster.h"
#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "Classes/CfgMaster/SpringActCfgMaster.h"
#include "Classes/rules/Activities.h"
#include "server/Feature.h"
#include "server/Lists.h"
#include "server/roles/Awards.h"

namespace server {
namespace {

using Acts = google::protobuf::RepeatedPtrField<vmsg::CSCouponActStatusItem>;

// The word must be in capitals, because claimCode raises the player's letters before it compares
// them.
struct Code {
  std::string_view word;
  uint32_t package;
};
constexpr Code kCodes[] = {{"WELCOME", 20040}, {"VONDU", 20041}};

// The greatest signed number and not the greatest unsigned one, so the time stays positive if it
// is read as a signed 32-bit value.
constexpr uint32_t kNever = std::numeric_limits<int32_t>::max();

// Keeps a first day that is already there, unless it lies in the future, as after the clock was
// set back. Such a day would hold the festival shut until the clock had caught up.
void noteFirstDay(Role& role) {
  if (!role.has_first_day() || role.first_day() > today()) role.set_first_day(today());
}

// The gift comes on the first day, like the first envelope.
int64_t openingOf(const Role& role, uint32_t day) {
  // Days 0 and 1 both open on the first day, and day 3 opens two days after it. Without the max,
  // day 0 would open a day too early.
  return midnightOf(role.first_day() + std::max(day, 1u) - 1);
}

bool hasClaimed(const Role& role, uint32_t day) { return has(role.festival_days_claimed(), day); }

void addWindow(vmsg::CSCouponActStatusItem& act, const Role& role, uint32_t day) {
  vmsg::CSSpring7DayPkgStatus& window = *act.add_spring7daystatus();
  window.set_starttime(static_cast<uint32_t>(openingOf(role, day)));
  window.set_stoptime(kNever);
  window.set_claimstatus(hasClaimed(role, day));
}

// Always in the table's order: the client matches them by position.
void listActs(Acts& acts, const Role& role) {
  // Every row gets an entry, also one whose type the switch doesn't know. Leaving it out would
  // shift the positions of those behind it.
  for (const auto& row : the<CActCfgMaster>().rows()) {
    vmsg::CSCouponActStatusItem& act = *acts.Add();
    act.set_type(row.type());
    // Stays 0 for the types that set no status below. The envelopes are among them: their state is
    // in the windows, one for each day.
    act.set_status(0);
    switch (row.type()) {
      case vmsg::ACT_TYPE_FIRST_CHARGE:
        act.set_status(role.first_charge_claimed());
        break;
      case vmsg::ACT_TYPE_FESTIVAL_GIFT:
        act.set_status(hasClaimed(role, rules::kFestivalGiftDay));
        addWindow(act, role, rules::kFestivalGiftDay);
        break;
      case vmsg::ACT_TYPE_RED_ENVELOPES:
        // Counts from 1, since day 0 would only repeat the opening of day 1.
        for (uint32_t day = 1; day <= rules::kEnvelopeDays; ++day) addWindow(act, role, day);
        break;
      case vmsg::ACT_TYPE_STORED_MANUAL:
        act.set_storedmanual(role.stored_stamina());
        break;
    }
  }
}

// Gives a package's contents, and says so in one of the three answers, which begin alike.
template <class Answer>
Things hand(Call& call, uint32_t package, Answer& answer) {
  // The package is given first, so that the bag is put into the answer with the new things in it.
  // The things are returned for those who must list them as awards.
  const Things things = givePackage(call.role(), package);
  answer.set_pkgid(package);
  call.carryBag(*answer.mutable_baginfo());
  return things;
}

void query(Call& call) {
  listActs(*call.reply().mutable_couponrespond()->mutable_allpkgstatus()->mutable_allacts(),
           call.role());
}

void claimCode(Call& call) {
  Role& role = call.role();
  std::string word = call.request.couponrequest().claimrequest().couponid();
  // The cast to unsigned char is needed because toupper is undefined for negative values, which a
  // plain char may have for letters outside ASCII.
  for (char& letter : word)
    letter = static_cast<char>(std::toupper(static_cast<unsigned char>(letter)));
  // The whole word must match: "vondu" finds VONDU, but a space before or after it is not cut off
  // and makes the code a bad one.
  const Code* const code = std::ranges::find(kCodes, word, &Code::word);
  require(code != std::end(kCodes), Reason::BAD_CODE);
  // What is stored is the word in capitals, so another spelling of the same code counts as claimed
  // too.
  require(!has(role.codes_claimed(), word), Reason::HAVE_ALREADY);

  role.add_codes_claimed(word);
  auto& answer = *call.reply().mutable_couponrespond()->mutable_claimresponse();
  hand(call, code->package, answer);
  listActs(*answer.mutable_allacts(), role);
}

void claimFirstCharge(Call& call) {
  Role& role = call.role();
  require(role.gold().totalgoldbymoney() > 0, Reason::NOT_OPEN);
  require(!role.first_charge_claimed(), Reason::HAVE_ALREADY);

  // Must come before listActs, which reads this flag for the status in the same answer.
  role.set_first_charge_claimed(true);
  auto& answer = *call.reply().mutable_couponrespond()->mutable_claimfirstchargeresponse();
  hand(call, the<CGlobalCfg>().row().firstchargegiftpkg(), answer);
  listActs(*answer.mutable_allacts(), role);
}

void claimFestivalDay(Call& call) {
  Role& role = call.role();
  const uint32_t day = call.request.couponrequest().claimspringpkgrqst().day();
  // Only the upper end is checked here. Day 0 passes, and a day without a row in the table is
  // turned away by the next line.
  require(day <= rules::kEnvelopeDays);
  const auto& row = known(the<SpringActCfgMaster>().getSpringActCfg(day));
  // Only the opening is checked. A day that was missed can still be claimed later.
  require(now() >= openingOf(role, day), Reason::NOT_OPEN);
  require(!hasClaimed(role, day), Reason::HAVE_ALREADY);

  role.add_festival_days_claimed(day);
  auto& answer = *call.reply().mutable_couponrespond()->mutable_claimspringpkgrsp();
  // Alone among the claims of packages, this one lists what was in the package, and sends no list
  // of the activities.
  addAwards(*answer.mutable_awardlst(), hand(call, row.pkgid(), answer));
}

void claimStamina(Call& call) {
  Role& role = call.role();
  require(role.stored_stamina() > 0, Reason::MISSING);
  give(role, stamina(role.stored_stamina()));
  call.reply().mutable_playerrespond()->set_claimedmanual(role.stored_stamina());
  // Cleared last, because the gift and the answer above both still read the amount.
  role.clear_stored_stamina();
}

// The stamina has a player command, so claimStamina answers in playerrespond and the others in
// couponrespond.
constexpr Command kCommands[] = {
    {vmsg::CMD_COUPON_QUERY_PACKAGES, query},
    {vmsg::CMD_COUPON_CLAIM, claimCode},
    {vmsg::CMD_COUPON_CLAIM_FIRST_CHARGE, claimFirstCharge},
    {vmsg::CMD_COUPON_CLAIM_SPRING_PACKAGE, claimFestivalDay},
    {vmsg::CMD_PLAYER_CLAIM_STORED_MANUAL, claimStamina},
};

}  // namespace

// A role that was stored without its first day begins the festival when it next plays.
Feature giftsFeature() {
  // For a role that has its first day, catching up changes nothing unless that day lies ahead of
  // today.
  return {.commands = kCommands, .newRole = noteFirstDay, .catchUp = noteFirstDay};
}

}  // namespace server
