#pragma once
// How far a role is with today's tasks.

#include "Classes/CfgDescCpp/DailyTaskCfg.pb.h"
#include "server/Role.pb.h"
#include "server/Session.h"

namespace server {

vmsg::CSTask dailyTask(const Role& role, const com::cfg::vo::DailyTaskCfg& row);
vmsg::CSDailyTaskInfo dailyTasks(const Role& role);
// As unasked news.
void showDailyTasks(const Role& role, Message& news);

}  // namespace server
