// Goals for a long way. They come in chains, of which the role sees the first unclaimed one.
#include <algorithm>

#include "Classes/CfgMaster/MilestoneCfgMaster.h"
#include "server/Feature.h"
#include "server/roles/Awards.h"
#include "server/roles/DailyTasks.h"
#include "server/roles/Progress.h"

namespace server {
namespace {

// What can be read off a role. Other features tell their records themselves, by reach().
void keepRecords(Role& role) {
  const vmsg::CSPlayerInfo& player = role.player();
  reach(role, vmsg::MILESTONE_TARGET_LEVEL, player.level());
  reach(role, vmsg::MILESTONE_TARGET_STAGE, player.newestwarmapid());
  reach(role, vmsg::MILESTONE_TARGET_WEAPONS,
        static_cast<uint32_t>(role.weapons().weapons_size()) + 1);  // with the one in hand
  reach(role, vmsg::MILESTONE_TARGET_TOWER_FLOOR, player.nothinglandinfo().floor());
}

// Null when the whole chain is claimed.
const vo::MilestoneCfg* firstUnclaimed(const Role& role, const vo::MilestoneCfg& first) {
  const vo::MilestoneCfg* row = &first;
  // A chain that runs in a circle ends as well.
  for (int left = role.claimed_milestones_size(); row && left >= 0; --left) {
    if (std::ranges::count(role.claimed_milestones(), row->milestoneid()) == 0) return row;
    const uint32_t next = row->nextmilestoneid();
    row = next ? the<MilestoneCfgMaster>().getMilestoneCfgByID(next) : nullptr;
  }
  return nullptr;
}

vmsg::CSMilestoneInfo milestones(const Role& role) {
  vmsg::CSMilestoneInfo info;
  for (const vo::MilestoneCfg& first : the<MilestoneCfgMaster>().rows()) {
    if (first.firstmilestoneid() != first.milestoneid()) continue;
    const vo::MilestoneCfg* const row = firstUnclaimed(role, first);
    if (!row) continue;
    const uint32_t progress = reached(role, row->target().targettype());
    const bool isReached = progress >= row->target().r1();
    *info.add_milestones() = taskRecord(
        row->milestoneid(), isReached ? vmsg::TASK_COMMITTABLE : vmsg::TASK_IN_PROGRESS, progress);
  }
  return info;
}

void showMilestones(const Role& role, Message& news) {
  *news.mutable_taskrespond()->mutable_milestonestatnotify() = milestones(role);
}

// The city asks only for these, and marks its entry for the daily tasks too.
void queryMilestones(Call& call) {
  keepRecords(call.role());
  *call.reply().mutable_taskrespond()->mutable_querymilestonersp() = milestones(call.role());
  call.carries(vmsg::CMD_TASK_MILESTONE_NOTIFY);
  showDailyTasks(call.role(), call.notice(vmsg::CMD_TASK_DAILY_NOTIFY));
  call.carries(vmsg::CMD_TASK_DAILY_NOTIFY);
}

void commitMilestone(Call& call) {
  Role& role = call.role();
  const uint32_t id = call.request.taskrequest().commitmilestonerqst();
  const auto isClaimable = [id](const vmsg::CSTask& task) {
    return task.taskid() == id && task.taskstat() == vmsg::TASK_COMMITTABLE;
  };
  const vmsg::CSMilestoneInfo listed = milestones(role);
  require(std::ranges::any_of(listed.milestones(), isClaimable), Reason::MISSING);

  const vo::MilestoneAward& award =
      known(the<MilestoneCfgMaster>().getMilestoneCfgByID(id)).award();
  give(role, {coins(award.coin()), gold(award.gold()), thingOf(award)});
  role.add_claimed_milestones(id);
  keepRecords(role);
  *call.reply().mutable_taskrespond()->mutable_commitmilestonersp() = milestones(role);
  call.carries(vmsg::CMD_TASK_MILESTONE_NOTIFY);
}

constexpr Command kCommands[] = {
    {vmsg::CMD_TASK_QUERY_MILESTONES, queryMilestones},
    {vmsg::CMD_TASK_COMMIT_MILESTONE, commitMilestone},
};

constexpr Push kPushes[] = {{vmsg::CMD_TASK_MILESTONE_NOTIFY, showMilestones}};

}  // namespace

Feature milestonesFeature() {
  return {.commands = kCommands, .pushes = kPushes, .settle = keepRecords};
}

}  // namespace server
