// The war map: how far the player has come, and the fights there.
#include <algorithm>

#include "Classes/CfgMaster/WarMapCfgMaster.h"
#include "server/Feature.h"
#include "server/roles/Awards.h"
#include "server/roles/Belongings.h"
#include "server/roles/Fights.h"
#include "server/roles/Progress.h"

namespace server {
namespace {

constexpr uint32_t kMostStars = 3;
constexpr int kRoomForDrops = 6;
constexpr uint32_t kBoxOpened = 2;

const vo::WarMapCfg& rowOf(uint32_t stage) {
  return known(the<CWarMapCfgMaster>().GetWarMapCfgByID(stage));
}

// The stages are numbered without a gap; the fights of other features follow far behind.
uint32_t lastStage() {
  uint32_t last = 0;
  while (the<CWarMapCfgMaster>().GetWarMapCfgByID(last + 1)) ++last;
  return last;
}

vmsg::CSWarMapInfo freshStage(const vo::WarMapCfg& row) {
  vmsg::CSWarMapInfo stage;
  stage.set_score(0);
  stage.set_fightcnt(0);
  stage.set_boughtcnt(0);
  stage.set_totalcnt(row.repeatnum());
  for (const auto& award : row.hidenawards()) {
    vmsg::CSWarMapHidenAwardElmt& box = *stage.add_hidenawards();
    box.set_packageid(award.winawardid());
    box.set_pacakcestatus(0);
  }
  return stage;
}

void countFightsAnew(Role& role) {
  for (vmsg::CSWarMapInfo& stage : *role.mutable_stages()) stage.set_fightcnt(0);
}

// A stage for each level.
void advanceRival(Role& rival) {
  rival.mutable_player()->set_newestwarmapid(std::min(rival.player().level(), lastStage()));
}

vmsg::CSWarMapInfo& stageOf(Role& role, uint32_t id) {
  while (role.stages_size() < static_cast<int>(id)) {
    *role.add_stages() = freshStage(rowOf(static_cast<uint32_t>(role.stages_size()) + 1));
  }
  return *role.mutable_stages(static_cast<int>(id) - 1);
}

void queryStages(Call& call) {
  const auto& asked = call.request.warmaprequest().warmapquery_rqst();
  const uint32_t from = std::max(asked.fromid(), 1u);
  const uint32_t to = std::min(asked.toid(), lastStage());

  auto& answer = *call.reply().mutable_warmaprespond()->mutable_warmapquery_rsp();
  answer.set_fromid(from);
  answer.set_toid(to);
  answer.set_newestwarmapid(call.role().player().newestwarmapid());
  for (uint32_t id = from; id <= to; ++id) *answer.add_infos() = stageOf(call.role(), id);
}

void startStage(Call& call) {
  const uint32_t id = call.request.warmaprequest().warmapstart_rqst().warmapid();
  const vo::WarMapCfg& row = rowOf(id);
  Role& role = call.role();
  require(id <= role.player().newestwarmapid() + 1, Reason::NOT_OPEN);
  require(role.player().level() >= row.level(), Reason::LEVEL);
  vmsg::CSWarMapInfo& stage = stageOf(role, id);
  require(stage.fightcnt() < stage.totalcnt(), Reason::TOMORROW);
  require(freeCells(role) >= kRoomForDrops, Reason::BAG_FULL);

  take(role, stamina(row.manual()));
  stage.set_fightcnt(stage.fightcnt() + 1);
  beginFight(role, vmsg::CMD_WAR_MAP_START, id);
  call.reply().mutable_warmaprespond()->mutable_warmapstart_rsp()->set_warmapid(id);
}

// A box opens once, for the first of its things.
void openBoxes(Role& role, const vmsg::CSWarMapEndRqst& fight, vmsg::CSWarMapInfo& stage,
               vmsg::CSWarMapEndRsp& answer) {
  const int count = std::min(fight.hidenawardcell_size(), stage.hidenawards_size());
  for (int i = 0; i < count; ++i) {
    vmsg::CSWarMapHidenAwardElmt& box = *stage.mutable_hidenawards(i);
    if (fight.hidenawardcell(i) != 1 || box.pacakcestatus() == kBoxOpened) continue;
    box.set_pacakcestatus(kBoxOpened);
    const Things things = drawPackage(box.packageid());
    earn(role, things);
    if (!things.empty()) *answer.add_hidenawards() = awardOf(things.front());
  }
}

void endStage(Call& call) {
  const auto& fight = call.request.warmaprequest().warmapend_rqst();
  Role& role = call.role();
  endFight(role, vmsg::CMD_WAR_MAP_START, fight.warmapid());
  auto& answer = *call.reply().mutable_warmaprespond()->mutable_warmapend_rsp();
  answer.set_awardcoin(0);
  answer.set_awardexp(0);
  if (fight.score() == 0) return;

  const vo::WarMapCfg& row = rowOf(fight.warmapid());
  vmsg::CSWarMapInfo& stage = stageOf(role, fight.warmapid());
  stage.set_score(std::clamp(fight.score(), stage.score(), kMostStars));
  role.mutable_player()->set_newestwarmapid(
      std::max(role.player().newestwarmapid(), fight.warmapid()));
  answer.set_awardcoin(row.coin());
  answer.set_awardexp(row.exp());
  earn(role, {coins(row.coin()), experience(row.exp())});
  for (const uint32_t package : row.packageids()) {
    const Things things = drawPackage(package);
    earn(role, things);
    addAwards(*answer.mutable_packawards(), things);
  }
  openBoxes(role, fight, stage, answer);
  count(role, vmsg::DAILY_TARGET_STAGE);
}

constexpr Command kCommands[] = {
    {vmsg::CMD_WAR_MAP_QUERY, queryStages},
    {vmsg::CMD_WAR_MAP_START, startStage},
    {vmsg::CMD_WAR_MAP_END, endStage},
};

}  // namespace

Feature stagesFeature() {
  return {.commands = kCommands, .newRival = advanceRival, .newDay = countFightsAnew};
}

}  // namespace server
