// The war map: how far the player has come.
#include <algorithm>

#include "Classes/CfgMaster/WarMapCfgMaster.h"
#include "server/features/Features.h"

namespace server {
namespace {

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

void queryStages(Call& call) {
  const auto& asked = call.request.warmaprequest().warmapquery_rqst();
  const auto& stages = the<CWarMapCfgMaster>();
  const uint32_t from = std::max(asked.fromid(), 1u);
  const uint32_t to = std::min(asked.toid(), static_cast<uint32_t>(stages.rows().size()));

  auto& answer = *call.reply().mutable_warmaprespond()->mutable_warmapquery_rsp();
  answer.set_fromid(from);
  answer.set_toid(to);
  answer.set_newestwarmapid(call.role().player().newestwarmapid());
  for (uint32_t id = from; id <= to; ++id) {
    const auto* const row = stages.GetWarMapCfgByID(id);
    if (!row) break;
    const bool isPlayed = id <= static_cast<uint32_t>(call.role().stages_size());
    *answer.add_infos() =
        isPlayed ? call.role().stages(static_cast<int>(id) - 1) : freshStage(*row);
  }
}

constexpr Command kCommands[] = {{vmsg::CMD_WAR_MAP_QUERY, queryStages}};

}  // namespace

Feature stageCommands() { return kCommands; }

}  // namespace server
