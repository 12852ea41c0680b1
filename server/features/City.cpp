// The scenes where players see each other: who is there, and what the others do.
#include "Classes/CfgMaster/OSDCfgMaster.h"
#include "server/Feature.h"
#include "server/Limits.h"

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

void leaveScene(Turn& turn, Session& session) {
  if (session.place) {
    tellOthers(turn, session, vmsg::PLAYER_ACTION_LEAVE).set_playerleavesceneuin(session.uin);
  }
  session.scene = 0;
  session.place.reset();
}

void changeScene(Call& call) {
  leaveScene(call, call.session);
  const uint32_t scene = call.request.sceneosdrequest().playerchangescene_rqst().newsceneid();
  call.session.scene = scene;
  // A city is where the player is found again; the other shared scenes are fights.
  if (the<OSDCfgMaster>().getOSDCfgByID(scene)) call.role().mutable_player()->set_sceneid(scene);
}

void leave(Call& call) { leaveScene(call, call.session); }

vmsg::CSPlayerCommInScene lookOf(Call& call) {
  const vmsg::CSPlayerInfo& player = call.role().player();
  vmsg::CSPlayerCommInScene look;
  look.set_uin(call.session.uin);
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
  if (isNew) *call.session.place.emplace().mutable_comm() = lookOf(call);
  *call.session.place->mutable_scenepoint() = step.scenepoint();
  *call.session.place->mutable_direct() = step.direct();
  if (!isNew) return;

  *tellOthers(call, call.session, vmsg::PLAYER_ACTION_ENTER).mutable_playerenterscene() =
      *call.session.place;
}

// One thing that a player does, and how the others hear of it.
template <auto Asked, auto Told, vmsg::PLAYER_ACTION_IN_SCENE Kind>
void act(Call& call) {
  if (call.session.scene == 0) return;
  auto step = (call.request.sceneosdrequest().*Asked)();
  step.set_uin(call.session.uin);
  place(call, step);
  *(tellOthers(call, call.session, Kind).*Told)() = step;
}

void queryPlayers(Call& call) {
  auto& answer = *call.reply().mutable_sceneosdrespond()->mutable_queryplayersceneosdinfo_rsp();
  for (const Session* const other : othersInScene(call, call.session)) {
    if (answer.playerspos_size() == kMostPlayersSeen) break;
    if (other->place) *answer.add_playerspos() = *other->place;
  }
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
};

}  // namespace

Feature cityFeature() { return {.commands = kCommands, .leave = leaveScene}; }

}  // namespace server
