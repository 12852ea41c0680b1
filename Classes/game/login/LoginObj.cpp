/*
 * Holds the servers, the roles and the current choice in memory, and keeps the recent ones in the
 * settings as plain names. A stored server name is of use only together with the server list, so
 * m_servers must be filled before recent servers can be found. Choosing a server also copies its
 * zone into UserObj. Changes to the settings are flushed at once.
 */
#include "Classes/game/login/LoginObj.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/login/UserObj.h"
#include "engine/base/Log.h"
#include "engine/files/Settings.h"

using eng::log;
using eng::settings;

namespace {

constexpr int kMostRecent = 3;
constexpr char kRecentCount[] = "recent_login_svr_num";
constexpr char kRecentRole[] = "recent_login_role_name";
constexpr char kMovieDone[] = "is_start_movie_done";

std::string recentKey(int number) { return "recent_login_svr_" + std::to_string(number); }

}  // namespace

const svr_info& LoginObj::getCurSvrInfo() {
  // An empty name stands for no choice yet. If neither list has a server, the caller gets that
  // blank entry.
  if (!m_current.name.empty()) return m_current;

  if (!getRecentLoginSvrInfos().empty())
    setCurSvrInfo(m_recent.back());
  else if (!m_servers.empty())
    setCurSvrInfo(m_servers.front());
  else
    log("[error]LoginObj::getCurSvrInfo, fail to get svr info!");
  return m_current;
}

void LoginObj::setCurSvrInfo(const svr_info& server) {
  m_current = server;
  UserInfo& user = the<UserObj>().info;
  user.zoneID = server.zoneID;
  user.zoneName = server.name;
  log("[trace]LoginObj::setCurSvrInfo,zoneid=[%d],zonename=[%s]", server.zoneID,
      server.name.c_str());
}

const std::vector<svr_info>& LoginObj::getRecentLoginSvrInfos() {
  m_recent.clear();
  // Bounds whatever the settings hold: 7 reads as 3, and -1 as none.
  const int count = std::clamp(settings().getInt(kRecentCount), 0, kMostRecent);
  for (int i = 1; i <= count; ++i) {
    const std::string name = settings().getText(recentKey(i));
    const auto server = std::ranges::find(m_servers, name, &svr_info::name);
    if (server != m_servers.end()) m_recent.push_back(*server);
  }
  return m_recent;
}

void LoginObj::updateRecentLoginSvrInfo() {
  getRecentLoginSvrInfos();
  const auto known = std::ranges::find(m_recent, m_current.name, &svr_info::name);
  // With A, B, C stored, choosing B gives A, C, B, and choosing D gives B, C, D. The known entry
  // goes before the test for a full list, or A would be lost in the first case too.
  if (known != m_recent.end()) m_recent.erase(known);
  if (m_recent.size() == kMostRecent) m_recent.erase(m_recent.begin());
  m_recent.push_back(m_current);

  int number = 0;
  for (const svr_info& server : m_recent) settings().setText(recentKey(++number), server.name);
  settings().setInt(kRecentCount, number);
  settings().flush();
}

LoginObj::RoleList LoginObj::getRecentRoleInfoList() const {
  const std::string recent = settings().getText(kRecentRole);
  log("you can get recentName is %s", recent.c_str());
  RoleList roles = m_roles;
  // Roles X, Y, Z with Y played last come out as Y, X, Z. This works on a copy, so m_roles keeps
  // its order.
  std::ranges::stable_partition(
      roles, [&](const vmsg::CSPlayerRoleInfo& role) { return role.nick() == recent; });
  return roles;
}

bool LoginObj::checkInRoleList(const std::string& nick) const {
  return std::ranges::any_of(
      m_roles, [&](const vmsg::CSPlayerRoleInfo& role) { return role.nick() == nick; });
}

void LoginObj::setRecentLoginRoleName(const std::string& nick) {
  log("set the recent name is %s", nick.c_str());
  settings().setText(kRecentRole, nick);
  settings().flush();
}

void LoginObj::setStartMovieDone() {
  log("[trace]LoginObj,setStartMovieDone");
  settings().setInt(kMovieDone, 1);
  settings().flush();
}

bool LoginObj::getIsStartMovieDone() const { return settings().getInt(kMovieDone) > 0; }

// The farewell is not touched, so a reason stored before still reaches the title.
void LoginObj::resetOnConnClose() {
  log("[trace]LoginObj,reset data on connection close.");
  m_roles.clear();
  m_servers.clear();
  m_recent.clear();
  m_otherPlayer.Clear();
  m_otherDetail.Clear();
}
