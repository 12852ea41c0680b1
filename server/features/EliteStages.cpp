// The elite stages. Those of a chapter are won in their order, once a day, and again after a reset.
// They cost no stamina.
#include <algorithm>

#include "Classes/CfgMaster/EliteWarMapCfgMaster.h"
#include "Classes/rules/Stages.h"
#include "server/Feature.h"
#include "server/Lists.h"
#include "server/roles/Awards.h"
#include "server/roles/Belongings.h"
#include "server/roles/Evolution.h"
#include "server/roles/Fights.h"
#include "server/roles/Profile.h"
#include "server/roles/Progress.h"

namespace server {
namespace {

// For each reset that was made before on that day: the first is free.
constexpr uint32_t kResetGold = 20;

using Stage = vo::EliteWarMapCfg;

const vmsg::CSWarMapRequest& asked(const Call& call) { return call.request.warmaprequest(); }
vmsg::CSWarMapRespond& answer(Call& call) { return *call.reply().mutable_warmaprespond(); }

// The row is handed out by reference and startStage and win compare its address with that from
// nextStage, so both lookups have to lead to the same objects.
const Stage& rowOf(uint32_t stage) {
  return known(the<EliteWarMapCfgMaster>().getEliteWarMapCfg(stage));
}

// The order of this list is the order of play: nextStage walks it from the front, and
// chapterToGoOnWith takes its last stage for the end of the chapter. An empty list means that
// there is no such chapter.
const std::vector<const Stage*>& stagesOf(uint32_t chapter) {
  return the<EliteWarMapCfgMaster>().getEliteWarChapter(chapter);
}

// It hangs on the progress in the ordinary stages alone. Winning elite stages opens no further
// chapter.
uint32_t openChapters(const Role& role) {
  return rules::openEliteChapters(role.player().newestwarmapid());
}

void requireOpen(const Role& role, uint32_t chapter) {
  // A chapter without stages is turned down first. Chapter 0 would pass the comparison below, so
  // only this test can stop it.
  require(!stagesOf(chapter).empty());
  require(chapter <= openChapters(role), Reason::NOT_OPEN);
}

// Won today and not reset since. The lasting record is newest_elite_stage, which a reset leaves as
// it is.
bool isWon(const Role& role, const Stage& stage) {
  return has(role.daily().elite_stages_won(), stage.id());
}

// Null when the chapter is done.
const Stage* nextStage(const Role& role, uint32_t chapter) {
  // With stages A, B and C and only A won, this gives B. It reads the day's list afresh, so a win
  // or a reset shows at the next call.
  for (const Stage* const stage : stagesOf(chapter)) {
    if (!isWon(role, *stage)) return stage;
  }
  return nullptr;
}

// Besides being the reply, this is what resetChapter and sweepChapter base their checks on, so the
// client and the server judge by the same numbers.
vmsg::CSEliteWarInfo chapterInfo(const Role& role, uint32_t chapter) {
  vmsg::CSEliteWarInfo info;
  info.set_elitewarid(chapter);
  for (const Stage* const stage : stagesOf(chapter)) {
    if (isWon(role, *stage)) info.add_fightmapids(stage->id());
  }
  // The counter of resets belongs to the day and not to a chapter: a reset of one chapter uses up
  // one for the others too.
  info.set_remainresetcnt(privilegeLeft(role, vmsg::VIP_RESET_ELITE, role.daily().elite_resets()));
  info.set_maxelitewarmapid(role.newest_elite_stage());
  // With no reset made today the price is 0, after one it is 20, after two 40.
  info.set_resetcost(kResetGold * role.daily().elite_resets());
  return info;
}

// The first with a stage that was never won.
uint32_t chapterToGoOnWith(const Role& role) {
  uint32_t chapter = 1;
  // The test for an empty chapter has to come before back(). When all is won, the result is one
  // past the last chapter, which queryChapter cuts down to an open one. Comparing ids works only
  // while they grow from chapter to chapter.
  while (!stagesOf(chapter).empty() && stagesOf(chapter).back()->id() <= role.newest_elite_stage())
    ++chapter;
  return chapter;
}

void queryChapter(Call& call) {
  const Role& role = call.role();
  const uint32_t named = asked(call).queryelitewarmap_rqst().elitewarid();
  // Whoever names chapter 5 with 3 open is shown 3. With none open this is 0, which the next line
  // lifts to 1.
  const uint32_t chapter = std::min(named ? named : chapterToGoOnWith(role), openChapters(role));
  *answer(call).mutable_queryelitewarmap_rsp() = chapterInfo(role, std::max(chapter, 1u));
}

// Shared by a fight that was won and by each step of a sweep, so both pay, record and count alike.
void win(Role& role, const Stage& stage, vmsg::CSEliteAward& award) {
  // A fight across midnight is paid, but the new day begins at the chapter's first stage.
  if (nextStage(role, stage.warid()) == &stage)
    role.mutable_daily()->add_elite_stages_won(stage.id());
  // After a reset an early stage is won again, and must not pull the record back.
  role.set_newest_elite_stage(std::max(role.newest_elite_stage(), stage.id()));

  Things things = drawPackage(stage.packageid());
  // A stage without chances skips the draw, so drawOne never gets an empty list. Otherwise one
  // more thing joins the package.
  if (const auto chances = rules::eliteChances(stage); !chances.empty())
    things.push_back(thingOf(*drawOne(chances)));
  earn(role, things);
  // Once for each stage, so a sweep of three stages counts three.
  count(role, vmsg::DAILY_TARGET_ELITE_STAGE);
  award.set_elitewarmapid(stage.id());
  addAwards(*award.mutable_award(), things);
}

void startStage(Call& call) {
  const Stage& stage = rowOf(asked(call).startelitewarmap_rqst().elitewarmapid());
  Role& role = call.role();
  requireOpen(role, stage.warid());
  // A finished chapter gives null here, which equals no stage, so it is refused until a reset.
  require(nextStage(role, stage.warid()) == &stage, Reason::NOT_OPEN);
  // The room is asked for before the fight, since win pays out without looking at the bag.
  require(freeCells(role) >= rules::kFreeCellsForElite, Reason::BAG_FULL);
  beginFight(role, vmsg::CMD_WAR_MAP_START_ELITE, stage.id());
  answer(call).mutable_startelitewarmap_rsp()->set_elitewarmapid(stage.id());
}

void endStage(Call& call) {
  const auto& fight = asked(call).endelitewarmap_rqst();
  // It names the same command and stage as beginFight did in startStage, and comes before anything
  // is paid.
  endFight(call.role(), vmsg::CMD_WAR_MAP_START_ELITE, fight.elitewarmapid());
  // The skill is trained by its use, even when the fight was lost.
  trainEvolutionSkill(call.role(), fight.evolutionusecnt());
  vmsg::CSEliteAward& award = *answer(call).mutable_endelitewarmap_rsp()->mutable_eliteaward();
  award.set_elitewarmapid(fight.elitewarmapid());
  const Stage& stage = rowOf(fight.elitewarmapid());
  // A sweep may have won it since the start.
  if (fight.score() > 0 && !isWon(call.role(), stage)) win(call.role(), stage, award);
}

void resetChapter(Call& call) {
  const uint32_t chapter = asked(call).resetelitewarmap_rqst().elitewarid();
  Role& role = call.role();
  requireOpen(role, chapter);
  // Taken before anything changes: the resets left, the price and the stages to erase all come
  // from it. On the second reset of a day it holds a price of 20, while the reply, made
  // afterwards, already shows 40.
  const vmsg::CSEliteWarInfo before = chapterInfo(role, chapter);
  require(before.remainresetcnt() > 0, Reason::TOMORROW);
  require(!before.fightmapids().empty(), Reason::NOTHING_TO_RESET);
  take(role, gold(before.resetcost()));

  Daily& daily = *role.mutable_daily();
  daily.set_elite_resets(daily.elite_resets() + 1);
  // Only the stages of this chapter go. Those won today in other chapters stay won.
  eraseIf(*daily.mutable_elite_stages_won(),
          [&](uint32_t id) { return has(before.fightmapids(), id); });
  *answer(call).mutable_resetelitewarmap_rsp() = chapterInfo(role, chapter);
}

// A bag that fills up stops it. That is no refusal: the client tells it in its own words.
void sweepChapter(Call& call) {
  const uint32_t chapter = asked(call).sweepelitewarmap_rqst().elitewarid();
  Role& role = call.role();
  requireOpen(role, chapter);
  require(rules::canSweepElite(chapterInfo(role, chapter)), Reason::NOT_OPEN);

  auto& reply = *answer(call).mutable_sweepelitewar_rsp();
  // Each win puts its stage on the day's list, so nextStage moves on and the loop ends with null.
  while (const Stage* const stage = nextStage(role, chapter)) {
    // Asked again before each stage, because the things just won take up cells. The stages swept
    // so far stay won and paid.
    if (freeCells(role) < rules::kFreeCellsForElite) {
      reply.set_errorno(1);
      break;
    }
    win(role, *stage, *reply.add_awardlist());
  }
  *reply.mutable_info() = chapterInfo(role, chapter);
}

constexpr Command kCommands[] = {
    {vmsg::CMD_WAR_MAP_QUERY_ELITE, queryChapter}, {vmsg::CMD_WAR_MAP_START_ELITE, startStage},
    {vmsg::CMD_WAR_MAP_END_ELITE, endStage},       {vmsg::CMD_WAR_MAP_RESET_ELITE, resetChapter},
    {vmsg::CMD_WAR_MAP_SWEEP_ELITE, sweepChapter},
};

}  // namespace

Feature eliteStagesFeature() { return {.commands = kCommands}; }

}  // namespace server
