#include "Classes/basic/net/Backlog.h"

#include <algorithm>
#include <utility>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/net/QNetMgr.h"
#include "Classes/game/login/UserObj.h"

using namespace vmsg;

namespace {

// Each begins with a role anew.
constexpr uint32_t kLogins[] = {CMD_LOGIN, CMD_PLAYER_QUERY_ROLES, CMD_PLAYER_REGISTER,
                                CMD_PLAYER_ROLE_LOGIN};

// News of the moment, which are stale by the time the link is back.
constexpr uint32_t kFleeting[] = {
    CMD_SCENE_QUERY_PLAYERS, CMD_SCENE_MOVE,           CMD_SCENE_LEAVE,
    CMD_SCENE_SET_POSITION,  CMD_SCENE_CHANGE,         CMD_SCENE_START_ATTACK,
    CMD_SCENE_STOP_ATTACK,   CMD_SCENE_USE_SKILL,      CMD_DEFENCE_HIT_MONSTER,
    CMD_DEFENCE_HIT_SELF,    CMD_DEFENCE_DESTROY_BASE, CMD_DEFENCE_SUBMIT_MONSTERS,
    CMD_BOSS_REPORT_DAMAGE,  CMD_TOWER_REPORT,         CMD_CHAT_SEND};

}  // namespace

void Backlog::send(VCli2LogicSvrMsg&& request) {
  const uint32_t command = request.msg_head().msgid();
  const bool isLogin = std::ranges::count(kLogins, command) > 0;
  if (isLogin) clear();
  if (isLogin || command == CMD_PLAYER_QUICK_LOGIN) return the<QNetMgr>().SendPkg(request);

  if (!m_isHeld) the<QNetMgr>().SendPkg(request);
  if (std::ranges::count(kFleeting, command) == 0)
    m_entries.emplace_back(Entry{std::move(request), the<UserObj>().getQuickLoginKey()});
}

void Backlog::answered(uint32_t command) {
  const auto commandOf = [](const Entry& entry) { return entry.request.msg_head().msgid(); };
  const auto asked = std::ranges::find(m_entries, command, commandOf);
  if (asked != m_entries.end()) m_entries.erase(m_entries.begin(), std::next(asked));
}

void Backlog::clear() {
  m_entries.clear();
  m_isHeld = false;
}

void Backlog::repeatAfter(const std::function<void()>& askForState) {
  std::deque<Entry> owed = std::exchange(m_entries, {});
  m_isHeld = false;
  askForState();
  for (Entry& entry : owed) {
    entry.request.mutable_msg_head()->set_quickloginkey(entry.loginKey);
    the<QNetMgr>().SendPkg(entry.request);
    m_entries.push_back(std::move(entry));
  }
}
