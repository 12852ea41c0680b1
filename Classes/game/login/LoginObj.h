#pragma once
// The servers and roles that the login screens show, and what this machine remembers of the last
// logins.

#include <string>
#include <utility>
#include <vector>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/ProtoDescCpp/CSPlayerMsg.pb.h"

// One zone of the server list.
struct svr_info {
  int zoneID = 0;
  std::string name;  // also its key in the memory of recent servers
  std::string ip;    // or a host name
  std::string status;
};

// What the directory says about the whole service.
struct DirSvrInfo {
  std::string cdn;
  std::string notification;  // shown while the service is stopped
  bool isStop = false;
  std::string whitelist;  // who may play meanwhile, with commas between
};

class LoginObj : public CVLib::Lasting {
public:
  using RoleList = std::vector<vmsg::CSPlayerRoleInfo>;

  // --- Servers
  std::vector<svr_info>& getSvrInfoList() { return m_servers; }
  DirSvrInfo& getDirSvrInfo() { return m_directory; }
  void setDirSvrInfo(const DirSvrInfo& directory) { m_directory = directory; }
  // Chooses one at the first call: the last used, else the first of the list.
  const svr_info& getCurSvrInfo();
  void setCurSvrInfo(const svr_info& server);
  // At most three, the newest last.
  const std::vector<svr_info>& getRecentLoginSvrInfos();
  void updateRecentLoginSvrInfo();  // the current one is now the newest

  // --- Roles of the account
  RoleList& getRoleInfoList() { return m_roles; }
  RoleList getRecentRoleInfoList() const;  // the one played last comes first
  bool checkInRoleList(const std::string& nick) const;
  void setRecentLoginRoleName(const std::string& nick);

  // --- The movie before the first role is made
  void setStartMovieDone();
  bool getIsStartMovieDone() const;

  // --- Another player, as last asked for
  void setOtherPlayerInfo(const vmsg::CSPlayerInfo& info) { m_otherPlayer = info; }
  const vmsg::CSPlayerInfo& getOtherPlayerInfo() const { return m_otherPlayer; }
  void setOtherPlayerDetailInfo(const vmsg::CSPlayerDetailInfo& info) { m_otherDetail = info; }
  const vmsg::CSPlayerDetailInfo& getOtherPlayerDetailInfo() const { return m_otherDetail; }

  // --- Why the player is out when it was not his wish: the title tells him, once
  void setFarewell(const std::string& reason) { m_farewell = reason; }
  std::string takeFarewell() { return std::exchange(m_farewell, {}); }

  // The current server and the directory's word stay.
  void resetOnConnClose();

private:
  RoleList m_roles;
  std::vector<svr_info> m_servers;
  svr_info m_current;
  DirSvrInfo m_directory;
  std::vector<svr_info> m_recent;
  vmsg::CSPlayerInfo m_otherPlayer;
  vmsg::CSPlayerDetailInfo m_otherDetail;
  std::string m_farewell;
};
