// The scenes where players see each other: who is there, and what the others do.
#include "Classes/CfgMaster/OSDCfgMaster.h"
#include "Classes/CfgMaster/SceneCfgMaster.h"
#include "Classes/rules/Defence.h"
#include "server/Feature.h"
#include "server/Limits.h"
#include "server/Pace.h"
#include "server/features/events/DefenceRoom.h"

namespace server {
namespace {

std::vector<Session*> othersInScene(Turn& turn, const Session& session) {
  if (session.scene == 0) return {};
  std::vector<Session*> others = turn.online();
  std::erase_if(others, [&session](const Session* other) {
    return other == &session || other->scene != session.scene;
  });
  return others;
}

// An action of the session's role, to be filled.
vmsg::CSPlayerOSDInfo& tellOthers(Turn& turn, const Session& session,
                                  vmsg::PLAYER_ACTION_IN_SCENE kind) {
  std::vector<uint32_t> others;
  for (const Session* const other : othersInScene(turn, session)) others.push_back(other->uin);
  auto& news = *turn.noticeTo(others, vmsg::CMD_SCENE_SYNC_NOTIFY).mutable_sceneosdrespond();
  vmsg::CSPlayerOSDInfo& action = *news.mutable_syncplayerosdinfo_push()->add_playerosdinfos();
  action.set_type(kind);
  return action;
}

void tellEntering(Turn& turn, const Session& session) {
  *tellOthers(turn, session, vmsg::PLAYER_ACTION_ENTER).mutable_playerenterscene() = *session.place;
}

void tellLeaving(Turn& turn, const Session& session) {
  tellOthers(turn, session, vmsg::PLAYER_ACTION_LEAVE).set_playerleavesceneuin(session.uin);
}

void leaveScene(Turn& turn, Session& session) {
  if (session.place) tellLeaving(turn, session);
  if (session.scene == rules::kDefenceScene) leaveDefence(turn, session);
  session.scene = 0;
  session.place.reset();
}

// A city is where the player is found again; the other shared scenes are fights.
bool isCity(uint32_t scene) {
  const auto& cities = the<OSDCfgMaster>().rows();
  return std::ranges::count(cities, scene, &vo::OSDCfg::sceneid) > 0;
}

void changeScene(Call& call) {
  const uint32_t scene = call.request.sceneosdrequest().playerchangescene_rqst().newsceneid();
  known(the<SceneCfgMaster>().getSceneCfgByID(scene));
  require(admitNews<ScenePace>(call), Reason::TOO_FAST);
  leaveScene(call, call.session);
  call.session.scene = scene;
  if (scene == rules::kDefenceScene) joinDefence(call);
  if (!isCity(scene)) return;
  call.role().mutable_player()->set_sceneid(scene);
  payForDefence(call.role());
}

// Only cities say goodbye, and one may do so when the player is in a fight already.
void leave(Call& call) {
  if (isCity(call.session.scene)) leaveScene(call, call.session);
}

vmsg::CSPlayerCommInScene lookOf(uint32_t uin, const Role& role) {
  const vmsg::CSPlayerInfo& player = role.player();
  vmsg::CSPlayerCommInScene look;
  look.set_uin(uin);
  look.set_nick(player.nick());
  look.set_weaponcfgid(player.weaponcfgid());
  look.set_showid(player.showid());
  look.set_viplvl(player.viplv());
  return look;
}

// Keeps where the player is. Whoever is seen for the first time enters.
template <class Step>
void place(Call& call, const Step& step) {
  const bool isNew = !call.session.place;
  if (isNew) *call.session.place.emplace().mutable_comm() = lookOf(call.session.uin, call.role());
  *call.session.place->mutable_scenepoint() = step.scenepoint();
  *call.session.place->mutable_direct() = step.direct();
  if (isNew) tellEntering(call, call.session);
}

// No news tells of another weapon or title, so the figure goes and a new one comes.
void showNewLook(Turn& turn, const Role*, const Role& role) {
  Session* const session = turn.sessionOf(role.player().uin());
  if (!session || !session->place) return;
  const vmsg::CSPlayerCommInScene look = lookOf(session->uin, role);
  if (look.SerializeAsString() == session->place->comm().SerializeAsString()) return;
  require(admitNews<ScenePace>(turn, *session), Reason::TOO_FAST);
  *session->place->mutable_comm() = look;
  tellLeaving(turn, *session);
  tellEntering(turn, *session);
}

// One thing that a player does, and how the others hear of it.
template <auto Asked, auto Told, vmsg::PLAYER_ACTION_IN_SCENE Kind>
void act(Call& call) {
  if (call.session.scene == 0 || !admitNews<ScenePace>(call)) return;
  auto step = (call.request.sceneosdrequest().*Asked)();
  step.set_uin(call.session.uin);
  require(step.IsInitialized());  // half a place would stay, and spoil everybody's list of players
  require(isOnAMap(step.scenepoint()) && isOnAMap(step.direct()));
  place(call, step);
  *(tellOthers(call, call.session, Kind).*Told)() = step;
}

// The defence tells no position on entering: all begin on the same spot.
void placeDefender(Call& call) {
  vmsg::CSPlayerSetPosInScene start;
  start.mutable_scenepoint()->set_xpos(rules::kDefenceStartX);
  start.mutable_scenepoint()->set_ypos(rules::kDefenceStartY);
  start.mutable_direct()->set_xpos(1);
  start.mutable_direct()->set_ypos(0);
  if (!call.session.place) place(call, start);
}

void queryPlayers(Call& call) {
  auto& answer = *call.reply().mutable_sceneosdrespond()->mutable_queryplayersceneosdinfo_rsp();
  for (const Session* const other : othersInScene(call, call.session)) {
    if (answer.playerspos_size() == kMostPlayersSeen) break;
    if (other->place) *answer.add_playerspos() = *other->place;
  }
  if (call.session.scene != rules::kDefenceScene) return;
  placeDefender(call);
  showDefence(call, answer);
}

using Asked = vmsg::CSSceneOSDRequest;
using Told = vmsg::CSPlayerOSDInfo;

constexpr Command kCommands[] = {
    {vmsg::CMD_SCENE_CHANGE, changeScene},
    {vmsg::CMD_SCENE_LEAVE, leave},
    {vmsg::CMD_SCENE_QUERY_PLAYERS, queryPlayers},
    {vmsg::CMD_SCENE_MOVE,
     act<&Asked::playermove_rqst, &Told::mutable_playermoveinscene, vmsg::PLAYER_ACTION_MOVE>},
    {vmsg::CMD_SCENE_SET_POSITION,
     act<&Asked::playersetpos_rqst, &Told::mutable_playersetposinscene,
         vmsg::PLAYER_ACTION_SET_POSITION>},
    {vmsg::CMD_SCENE_START_ATTACK, act<&Asked::playerstartatk_rqst, &Told::mutable_playerstartatk,
                                       vmsg::PLAYER_ACTION_START_ATTACK>},
    {vmsg::CMD_SCENE_STOP_ATTACK, act<&Asked::playerstopatk_rqst, &Told::mutable_playerstopatk,
                                      vmsg::PLAYER_ACTION_STOP_ATTACK>},
    {vmsg::CMD_SCENE_USE_SKILL,
     act<&Asked::playerskill_rqst, &Told::mutable_playerskill, vmsg::PLAYER_ACTION_USE_SKILL>},
};

}  // namespace

Feature cityFeature() {
  return {.commands = kCommands, .changed = showNewLook, .leave = leaveScene};
}

}  // namespace server
