// The normal stages of the war map: how far the player has come, his fights and sweeps there, and
// the boxes that a chapter's stars open. The server believes the stars and kills that it is told,
// and only bounds them.
#include "Classes/rules/Stages.h"

#include <algorithm>
#include <utility>

#include "Classes/CfgMaster/BuyInstanceCfgMaster.h"
#include "Classes/CfgMaster/CfgElement.h"
#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "Classes/CfgMaster/WarMapCfgMaster.h"
#include "server/Feature.h"
#include "server/roles/Awards.h"
#include "server/roles/Belongings.h"
#include "server/roles/Evolution.h"
#include "server/roles/Fights.h"
#include "server/roles/Profile.h"
#include "server/roles/Progress.h"

namespace server {
namespace {

// The same in every chapter.
constexpr struct StarBox {
  // Also the key of the box: claims are sent and stored by this number, so changing it would cut
  // the stored claims off from their box.
  uint32_t stars;
  uint32_t package;
} kStarBoxes[] = {{15, 44001}, {30, 44002}, {45, 44003}};

const vmsg::CSWarMapRequest& asked(const Call& call) { return call.request.warmaprequest(); }
vmsg::CSWarMapRespond& answer(Call& call) { return *call.reply().mutable_warmaprespond(); }

// --- Stages

const vo::WarMapCfg& rowOf(uint32_t stage) {
  // Stage ids from requests pass through here before stageOf turns the row's id into an index.
  require(stage <= rules::lastStage());
  return known(the<CWarMapCfgMaster>().GetWarMapCfgByID(stage));
}

// The total is the table's number alone. What the VIP level and purchases add comes in stageOf,
// the next time the stage is asked for.
void allowFightsOfDay(vmsg::CSWarMapInfo& stage, const vo::WarMapCfg& row) {
  stage.set_fightcnt(0);
  stage.set_boughtcnt(0);
  stage.set_totalcnt(row.repeatnum());
}

// The boxes keep the order of the row, because openHiddenBoxes matches them with the client's
// cells by position alone.
vmsg::CSWarMapInfo freshStage(const vo::WarMapCfg& row) {
  vmsg::CSWarMapInfo stage;
  stage.set_score(0);
  allowFightsOfDay(stage, row);
  for (const auto& award : row.hidenawards()) {
    vmsg::CSWarMapHidenAwardElmt& box = *stage.add_hidenawards();
    box.set_packageid(award.winawardid());
    box.set_pacakcestatus(0);
  }
  return stage;
}

// The list has no gaps: stage n lies at index n - 1, and whatever is missing up to it is made on
// the way. With 3 stages stored, asking for stage 5 adds 4 and 5 and returns index 4. So even a
// query can make the role's record grow.
vmsg::CSWarMapInfo& stageOf(Role& role, const vo::WarMapCfg& row) {
  while (role.stages_size() < static_cast<int>(row.id()))
    *role.add_stages() = freshStage(rowOf(static_cast<uint32_t>(role.stages_size()) + 1));
  vmsg::CSWarMapInfo& stage = *role.mutable_stages(static_cast<int>(row.id()) - 1);
  // Reckoned anew: his VIP level may have risen since.
  stage.set_totalcnt(row.repeatnum() + privilege(role, vmsg::VIP_SWEEP) + stage.boughtcnt());
  return stage;
}

// Stars and opened boxes stay, only the counts of the day begin again. The id goes up for every
// stored stage, also where the table has no row for it, or all later stages would get the wrong
// row.
void countFightsAnew(Role& role) {
  uint32_t id = 0;
  for (vmsg::CSWarMapInfo& stage : *role.mutable_stages()) {
    if (const auto* const row = the<CWarMapCfgMaster>().GetWarMapCfgByID(++id))
      allowFightsOfDay(stage, *row);
  }
}

// A stage for each level.
void advanceRival(Role& rival) {
  rival.mutable_player()->set_newestwarmapid(std::min(rival.player().level(), rules::lastStage()));
}

// --- Star boxes

uint32_t lastChapter() { return rules::chapterReached(rules::lastStage()); }

// Stages that the player has not reached may have no record yet and add nothing. The id is widened
// before 1 is taken off, so that an id of 0 would give -1 and not a huge unsigned number.
uint32_t starsOfChapter(const Role& role, uint32_t chapter) {
  uint32_t stars = 0;
  for (const vo::WarMapCfg* const row : the<CWarMapCfgMaster>().getWarChapter(chapter)) {
    if (const auto* const stage = elementAt(role.stages(), int64_t{row->id()} - 1))
      stars += stage->score();
  }
  return stars;
}

bool isClaimed(const Role& role, uint32_t chapter, const StarBox& box) {
  return std::ranges::any_of(role.star_boxes(), [&](const auto& claimed) {
    return claimed.warid() == chapter && claimed.starcnt() == box.stars;
  });
}

void showStarBoxes(const Role& role,
                   google::protobuf::RepeatedPtrField<vmsg::CSWarStarAward>& chapters) {
  // No chapter number is set in an entry, so its place tells which chapter it is. None may be left
  // out, not even one without stars.
  for (uint32_t chapter = 1, last = lastChapter(); chapter <= last; ++chapter) {
    vmsg::CSWarStarAward& awards = *chapters.Add();
    awards.set_totalstarcnt(starsOfChapter(role, chapter));
    for (const StarBox& box : kStarBoxes) {
      vmsg::CSStarAwardElmt& shown = *awards.add_starawards();
      shown.set_starcnt(box.stars);
      shown.set_staraward(box.package);
      shown.set_claimstatus(isClaimed(role, chapter, box));
    }
  }
}

void claimStarBox(Call& call) {
  const auto& claim = asked(call).claimstaraward_rqst();
  const auto* const box = std::ranges::find(kStarBoxes, claim.starcnt(), &StarBox::stars);
  // The star count must be exactly that of a box: 15 finds the first one, 16 finds none. The
  // chapter is checked as well, since it is stored with the claim below.
  require(box != std::end(kStarBoxes) && claim.warid() >= 1 && claim.warid() <= lastChapter());
  Role& role = call.role();
  require(starsOfChapter(role, claim.warid()) >= box->stars, Reason::MISSING);
  require(!isClaimed(role, claim.warid(), *box), Reason::HAVE_ALREADY);

  // The claim is stored before the list is shown, so the reply already has this box as claimed.
  // Stars are not used up: a chapter with 30 of them opens both the box for 15 and the one for 30.
  auto& claimed = *role.add_star_boxes();
  claimed.set_warid(claim.warid());
  claimed.set_starcnt(box->stars);
  auto& reply = *answer(call).mutable_claimstaraward_rsp();
  addAwards(*reply.mutable_award(), givePackage(role, box->package));
  showStarBoxes(role, *reply.mutable_warstarawards());
}

void queryStages(Call& call) {
  const auto& range = asked(call).warmapquery_rqst();
  // Ids count from 1, and the end is cut to the last stage. Where the range is then empty, as from
  // 9 to 5, the loop below does not run and the reply has no stages.
  const uint32_t from = std::max(range.fromid(), 1u);
  const uint32_t to = std::min(range.toid(), rules::lastStage());
  Role& role = call.role();

  auto& reply = *answer(call).mutable_warmapquery_rsp();
  reply.set_fromid(from);
  reply.set_toid(to);
  reply.set_newestwarmapid(role.player().newestwarmapid());
  for (uint32_t id = from; id <= to; ++id) *reply.add_infos() = stageOf(role, rowOf(id));
  showStarBoxes(role, *reply.mutable_warstarawards());
}

// --- Fights and sweeps

// They count whether they will be won or not.
void payForFights(Role& role, const vo::WarMapCfg& row, uint32_t fights) {
  vmsg::CSWarMapInfo& stage = stageOf(role, row);
  // Added in 64 bits because a sweep brings its count from the client: 2 + 4294967295 would wrap
  // to 1 in 32 bits and pass. Once this holds, the sum stored below fits as well.
  require(uint64_t{stage.fightcnt()} + fights <= stage.totalcnt(), Reason::TOMORROW);
  require(freeCells(role) > 0, Reason::BAG_FULL);
  take(role, stamina(uint64_t{row.manual()} * fights));
  stage.set_fightcnt(stage.fightcnt() + fights);
}

// Lists the drops, and answers whether all found room.
bool payWin(Role& role, const vo::WarMapCfg& row,
            google::protobuf::RepeatedPtrField<vmsg::CSAwardElement>& list) {
  // The packages are drawn one by one and not merged, so the same thing may be listed twice.
  Things drops;
  for (const uint32_t package : row.packageids())
    std::ranges::copy(drawPackage(package), std::back_inserter(drops));
  addAwards(list, drops);
  give(role, {coins(row.coin()), experience(row.exp())});
  count(role, vmsg::DAILY_TARGET_STAGE);
  return earn(role, drops);
}

void startStage(Call& call) {
  const vo::WarMapCfg& row = rowOf(asked(call).warmapstart_rqst().warmapid());
  Role& role = call.role();
  // Taken out of the session at once, so a companion serves one start at most. He is gone too when
  // one of the checks below refuses the fight.
  const Companion companion = std::exchange(call.session.memory.of<Companion>(), {});
  // One beyond the newest that was won: with 7 won, stages 1 to 8 can be fought.
  require(row.id() <= role.player().newestwarmapid() + 1, Reason::NOT_OPEN);
  payForFights(role, row, 1);
  // A uin of 0 means that he fights alone. Otherwise the companion is paid for and noted for the
  // day.
  if (companion.uin) {
    take(role, coins(companion.price));
    role.mutable_daily()->add_companions(companion.uin);
  }
  // The fight is booked under its stage, and endStage hands endFight the stage that the client
  // names.
  beginFight(role, vmsg::CMD_WAR_MAP_START, row.id());
  answer(call).mutable_warmapstart_rsp()->set_warmapid(row.id());
}

// Summed in 64 bits, so that large counts from the client do not wrap before countKills gets them.
uint64_t killsOf(const vmsg::CSWarMapEndRqst& fight) {
  uint64_t kills = 0;
  for (const vmsg::CSKillMonsterInfo& kind : fight.monsterinfos()) kills += kind.monstercnt();
  return kills;
}

// A box opens once, and is shown by the first of its things.
void openHiddenBoxes(Role& role, const vmsg::CSWarMapEndRqst& fight, vmsg::CSWarMapInfo& stage,
                     vmsg::CSWarMapEndRsp& reply) {
  // The client's list may be longer or shorter than the stage's. Only places that both have are
  // looked at.
  const int count = std::min(fight.hidenawardcell_size(), stage.hidenawards_size());
  for (int i = 0; i < count; ++i) {
    vmsg::CSWarMapHidenAwardElmt& box = *stage.mutable_hidenawards(i);
    // A cell of 1 means that the box was opened in this fight. The status lies in the role's own
    // record, so a box opened in an earlier fight is passed over.
    if (fight.hidenawardcell(i) != 1 || box.pacakcestatus() == rules::kBoxOpened) continue;
    box.set_pacakcestatus(rules::kBoxOpened);
    const Things things = drawPackage(box.packageid());
    earn(role, things);
    if (!things.empty()) *reply.add_hidenawards() = awardOf(things.front());
  }
}

void endStage(Call& call) {
  const auto& fight = asked(call).warmapend_rqst();
  Role& role = call.role();
  // The fight is closed before anything is paid. Kills and the use of the evolution skill count
  // for a lost fight too, so they are booked before the question of winning.
  endFight(role, vmsg::CMD_WAR_MAP_START, fight.warmapid());
  countKills(role, killsOf(fight));
  trainEvolutionSkill(role, fight.evolutionusecnt());
  const vo::WarMapCfg& row = rowOf(fight.warmapid());
  const bool isWon = fight.score() > 0;
  auto& reply = *answer(call).mutable_warmapend_rsp();
  reply.set_awardcoin(isWon ? row.coin() : 0);
  reply.set_awardexp(isWon ? row.exp() : 0);
  if (!isWon) return;

  vmsg::CSWarMapInfo& stage = stageOf(role, row);
  // The best result stays, and a claim of more than kMostStars is cut to that. A win with 1 star
  // after one with 3 leaves 3.
  stage.set_score(std::max(stage.score(), std::min(fight.score(), rules::kMostStars)));
  // Playing an old stage again must not set him back: with 7 as the newest, winning stage 3 leaves
  // 7.
  role.mutable_player()->set_newestwarmapid(std::max(role.player().newestwarmapid(), row.id()));
  payWin(role, row, *reply.mutable_packawards());
  openHiddenBoxes(role, fight, stage, reply);
}

// All rounds or none: the client counts those that it has asked for.
void sweepStage(Call& call) {
  const auto& sweep = asked(call).sweepwar_rqst();
  const vo::WarMapCfg& row = rowOf(sweep.warmapid());
  Role& role = call.role();
  require(sweep.sweepround() > 0);
  // Stricter than a fight, which may go one stage further: only what has been won can be swept.
  require(the<CGlobalCfg>().row().sweeponoff() == 1 && row.id() <= role.player().newestwarmapid(),
          Reason::NOT_OPEN);
  // The fights left today bound the rounds, and with them the loop below. It asks for one free
  // cell only, however many rounds there are.
  payForFights(role, row, sweep.sweepround());
  take(role, item(vmsg::ITEM_ID_SWEEP_CARD, sweep.sweepround()));

  auto& reply = *answer(call).mutable_sweepwar_rsp();
  reply.set_errorno(0);
  for (uint32_t i = 0; i < sweep.sweepround(); ++i) {
    vmsg::CSSweepAward& round = *reply.add_awardlst();
    round.set_coin(row.coin());
    round.set_exp(row.exp());
    // The bag may fill up during the rounds. The sweep then goes on, and one round whose drops did
    // not all find room is enough to set the mark.
    if (!payWin(role, row, *round.mutable_award())) reply.set_errorno(1);
  }
  call.carryBag(*reply.mutable_baginfo());
}

// One more today, as long as the table has a price for it.
void buyFight(Call& call) {
  const auto& purchase = asked(call).buyinstance_rqst();
  const vo::WarMapCfg& row = rowOf(purchase.warid());
  Role& role = call.role();
  require(purchase.count() == 1);
  require(row.id() <= role.player().newestwarmapid() + 1, Reason::NOT_OPEN);
  // The number of this purchase, which is also its place in the price table: after 2 purchases the
  // third price is due. With 5 rows there can be 5 purchases a day.
  const uint32_t bought = stageOf(role, row).boughtcnt() + 1;
  const CBuyInstanceCfgMaster& prices = the<CBuyInstanceCfgMaster>();
  require(bought <= static_cast<uint32_t>(prices.rows().size()), Reason::TOMORROW);
  take(role, gold(known(prices.GetBuyCostCfgByCnt(bought)).cost()));
  stageOf(role, row).set_boughtcnt(bought);

  // Asked for again after the purchase is stored, since stageOf works out the total. An earlier
  // value would be one fight short.
  const vmsg::CSWarMapInfo& stage = stageOf(role, row);
  auto& reply = *answer(call).mutable_buyinstance_rsp();
  reply.set_warid(row.id());
  reply.set_totalcnt(stage.totalcnt());
  reply.set_usedcnt(stage.fightcnt());
  reply.set_boughtcnt(stage.boughtcnt());
}

constexpr Command kCommands[] = {
    {vmsg::CMD_WAR_MAP_QUERY, queryStages},   {vmsg::CMD_WAR_MAP_START, startStage},
    {vmsg::CMD_WAR_MAP_END, endStage},        {vmsg::CMD_WAR_MAP_SWEEP, sweepStage},
    {vmsg::CMD_WAR_MAP_BUY_FIGHTS, buyFight}, {vmsg::CMD_WAR_MAP_CLAIM_STAR_AWARD, claimStarBox},
};

}  // namespace

Feature stagesFeature() {
  return {.commands = kCommands, .newRival = advanceRival, .newDay = countFightsAnew};
}

}  // namespace server
