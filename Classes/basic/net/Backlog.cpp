#include "Classes/basic/net/Backlog.h"

#include <algorithm>
#include <utility>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/net/HeartBeat.h"
#include "Classes/basic/net/QNetMgr.h"
#include "Classes/basic/panel/CLoadingLayer.h"
#include "Classes/basic/scene/SceneManager.h"
#include "Classes/game/login/GameInf.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/rules/Commands.h"
#include "engine/app/Director.h"
#include "engine/app/Scheduler.h"
#include "engine/base/Log.h"

using namespace vmsg;

namespace {

// Each begins with a role anew.
constexpr uint32_t kLogins[] = {CMD_LOGIN, CMD_PLAYER_QUERY_ROLES, CMD_PLAYER_REGISTER,
                                CMD_PLAYER_ROLE_LOGIN};

// Whoever sends these looks after the answer himself, and begins again without one.
constexpr uint32_t kUnkept[] = {CMD_LOGIN, CMD_PLAYER_QUERY_ROLES, CMD_PLAYER_QUICK_LOGIN};

// News of the moment, which are stale by the time the link is back.
constexpr uint32_t kFleeting[] = {
    CMD_SCENE_QUERY_PLAYERS, CMD_SCENE_MOVE,           CMD_SCENE_LEAVE,
    CMD_SCENE_SET_POSITION,  CMD_SCENE_CHANGE,         CMD_SCENE_START_ATTACK,
    CMD_SCENE_STOP_ATTACK,   CMD_SCENE_USE_SKILL,      CMD_DEFENCE_HIT_MONSTER,
    CMD_DEFENCE_HIT_SELF,    CMD_DEFENCE_DESTROY_BASE, CMD_DEFENCE_SUBMIT_MONSTERS,
    CMD_BOSS_REPORT_DAMAGE};

// Stale by then as well, but whoever sends these wants to hear that they were lost.
constexpr uint32_t kDropped[] = {CMD_CHAT_SEND};

constexpr uint32_t kDeeds[] = {
    CMD_BAG_WEAR_EQUIP, CMD_BAG_SELL, CMD_BAG_BUY_ITEM, CMD_BAG_ENLARGE, CMD_ITEM_OPEN_PACKAGE,
    CMD_EQUIP_LEVEL_UP, CMD_EQUIP_STAR_STEP, CMD_EQUIP_REFIT, CMD_WEAPON_LEVEL_UP,
    CMD_WEAPON_STAR_STEP, CMD_WEAPON_REFIT, CMD_WEAPON_SOUL_FLOP, CMD_FRAGMENT_COMPOSE,
    CMD_PART_COMPOSE, CMD_PART_INLAY, CMD_PART_LEVEL_UP, CMD_PLAYER_BUY_MANUAL, CMD_PLAYER_EVOLVE,
    CMD_PLAYER_ATTR_STRENGTHEN, CMD_PLAYER_LOTTERY_DRAW, CMD_PLAYER_BUY_BLACK_MARKET,
    CMD_PLAYER_RESET_BLACK_MARKET, CMD_PLAYER_BUY_COIN, CMD_PLAYER_SIGN_IN,
    CMD_PLAYER_GET_MONTH_CARD_AWARD, CMD_PLAYER_GET_FREE_MANUAL, CMD_PLAYER_CLAIM_STORED_MANUAL,
    CMD_PLAYER_GET_VIP_DAILY_AWARD, CMD_PLAYER_GET_VIP_AWARD, CMD_PLAYER_FETCH_RANK_AWARD,
    CMD_PLAYER_GENE_STRENGTHEN, CMD_PLAYER_GENE_STRENGTHEN_CONFIRM, CMD_GOLD_BUY,
    CMD_GOLD_BUY_STORE, CMD_GOLD_APP_ORDER, CMD_GOLD_APP_ORDER_DONE, CMD_STORE_BUY,
    CMD_STORE_BUY_LIMITED, CMD_COUPON_CLAIM, CMD_COUPON_CLAIM_FIRST_CHARGE,
    CMD_COUPON_CLAIM_SPRING_PACKAGE, CMD_MAIL_GET_ATTACHMENTS, CMD_FRIEND_RECEIVE_MANUAL,
    CMD_FRIEND_RECEIVE_ALL_MANUAL, CMD_GUILD_CREATE, CMD_TASK_RECEIVE, CMD_TASK_COMMIT,
    CMD_TASK_COMMIT_DAILY, CMD_TASK_REFRESH_DAILY, CMD_TASK_COMMIT_MILESTONE,
    // The way in: asked twice, the server would make two heroes, or log in two.
    CMD_PLAYER_REGISTER, CMD_PLAYER_ROLE_LOGIN,
    // Fights: the steps that lead into one, and the ends that bring its awards.
    CMD_PLAYER_QUERY_FIGHT_DETAIL, CMD_FRIEND_INVITE_FIGHT, CMD_WAR_MAP_START, CMD_WAR_MAP_END,
    CMD_WAR_MAP_START_ELITE, CMD_WAR_MAP_END_ELITE, CMD_WAR_MAP_RESET_ELITE, CMD_WAR_MAP_SWEEP,
    CMD_WAR_MAP_SWEEP_ELITE, CMD_WAR_MAP_PASS_DAILY_INSTANCE, CMD_WAR_MAP_BUY_FIGHTS,
    CMD_WAR_MAP_CLAIM_STAR_AWARD, CMD_WAR_MAP_BUY_BULLETS, CMD_WAR_MAP_RELIVE, CMD_ENDLESS_BUY_GENE,
    CMD_ENDLESS_START, CMD_ENDLESS_END, CMD_TOWER_START, CMD_TOWER_END, CMD_BOSS_DELEGATE,
    CMD_BOSS_ATTEND_OR_LEAVE, CMD_BOSS_RELIVE, CMD_ARENA_FIND_OPPONENT, CMD_ARENA_GET_AWARD,
    CMD_ARENA_BUY_FIGHT, CMD_ARENA_START_FIGHT, CMD_ARENA_END_FIGHT, CMD_ARENA_BUY_STORE,
    CMD_ARENA_REFRESH_STORE, CMD_ARENA_CLEAR_COOLDOWN};

// Done once, the fight is over: a second time the server has nothing to pay for.
constexpr uint32_t kFightEnds[] = {
    CMD_WAR_MAP_END, CMD_WAR_MAP_END_ELITE, CMD_WAR_MAP_PASS_DAILY_INSTANCE,
    CMD_ENDLESS_END, CMD_TOWER_END,         CMD_ARENA_END_FIGHT};

constexpr float kSilence = 10;  // seconds until the link is doubted, and between the doubts
constexpr int kMostDoubts = 2;

bool canBeDoneTwice(const VCli2LogicSvrMsg& request) {
  const uint32_t command = request.msg_head().msgid();
  return rules::isQuestion(command) || std::ranges::count(kFightEnds, command) > 0;
}

}  // namespace

// What a fight takes from the bag it does not wait for, and it may soon take another.
bool Backlog::isDeed(const VCli2LogicSvrMsg& request) {
  return std::ranges::count(kDeeds, request.msg_head().msgid()) > 0 &&
         !request.warmaprequest().buybullet_rqst().isuseitem();
}

void Backlog::send(VCli2LogicSvrMsg&& request) {
  const uint32_t command = request.msg_head().msgid();
  if (!QNetMgr::fits(request)) {
    eng::log("[error]fail to encode message %u!", command);
    // A panel begins to wait only after it has asked.
    return eng::scheduler().once(0, {this, [command] { the<QNetMgr>().dropRequest(command); }});
  }
  const bool isDeed = Backlog::isDeed(request);
  if (isDeed && isOwed(command))
    return eng::log("[warn]Backlog::send,cmd %u is under way already", command);
  if (std::ranges::count(kLogins, command) > 0) clear();
  if (std::ranges::count(kUnkept, command) > 0) return the<QNetMgr>().SendPkg(request);

  if (!m_isHeld) the<QNetMgr>().SendPkg(request);
  if (std::ranges::count(kFleeting, command) == 0)
    m_entries.emplace_back(Entry{std::move(request), the<UserObj>().getQuickLoginKey(), isDeed});
  follow();
}

bool Backlog::isOwed(uint32_t command) const {
  return std::ranges::any_of(m_entries, [command](const Entry& entry) {
    return entry.isDeed && entry.request.msg_head().msgid() == command;
  });
}

void Backlog::answered(uint32_t command) {
  const auto commandOf = [](const Entry& entry) { return entry.request.msg_head().msgid(); };
  const auto asked = std::ranges::find(m_entries, command, commandOf);
  if (asked != m_entries.end()) m_entries.erase(m_entries.begin(), std::next(asked));
  m_doubts = 0;
  follow();
}

void Backlog::hold() {
  m_isHeld = true;
  follow();
}

void Backlog::clear() {
  m_entries.clear();
  m_isHeld = false;
  follow();
}

void Backlog::repeat(bool serverRemembers) {
  std::deque<Entry> owed = std::exchange(m_entries, {});
  m_isHeld = false;
  m_doubts = 0;
  std::vector<uint32_t> dropped;
  for (Entry& entry : owed) {
    const uint32_t command = entry.request.msg_head().msgid();
    if (std::ranges::count(kDropped, command) > 0 ||
        (!serverRemembers && !canBeDoneTwice(entry.request))) {
      dropped.push_back(command);
      continue;
    }
    entry.request.mutable_msg_head()->set_quickloginkey(entry.loginKey);
    the<QNetMgr>().SendPkg(entry.request);
    m_entries.push_back(std::move(entry));
  }
  follow();
  for (const uint32_t command : dropped) the<QNetMgr>().dropRequest(command);
}

void Backlog::follow() {
  if (m_isHeld || m_entries.empty())
    eng::scheduler().cancel({this, &Backlog::doubtLink});
  else
    eng::scheduler().every(kSilence, {this, &Backlog::doubtLink});

  const bool isWaiting = !m_isHeld && std::ranges::any_of(m_entries, &Entry::isDeed);
  OnDemand<CLoadingLayer>& overlay = CLoadingLayer::ofPanels();
  if (overlay.peek() || (isWaiting && eng::director().runningScene()))
    overlay.get().waitForDeed(isWaiting);
}

// A heartbeat is answered in any case, and settles what was asked before it. When even that is not,
// the link is dead although nobody has closed it: the player must not wait for ever, nor look at
// one empty panel after the other. Closed, it is missed until he connects again, whatever else he
// is told first. Beneath the loading screen he would read nothing.
void Backlog::doubtLink() {
  if (m_doubts++ < kMostDoubts || SceneManager::sharedSceneManager().isLoading())
    return the<HeartBeat>().startHeart();
  eng::log("[warn]Backlog::doubtLink,the server is silent");
  the<QNetMgr>().CloseNetConnection();
  if (the<GameInf>().isPlaying())
    the<GameInf>().remindOfLostLink();
  else
    the<GameInf>().DoConnectionClose();
}
