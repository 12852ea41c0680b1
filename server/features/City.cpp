// The scenes where players see each other: who is there, and what the others do.
#include "Classes/CfgMaster/OSDCfgMaster.h"
#include "server/World.h"
#include "server/features/Features.h"

namespace server {
namespace {

vmsg::CSPlayerOSDInfo& addAction(vmsg::VLogicSvr2CliMsg& news, vmsg::PLAYER_ACTION_IN_SCENE kind) {
  auto& push = *news.mutable_sceneosdrespond()->mutable_syncplayerosdinfo_push();
  vmsg::CSPlayerOSDInfo& action = *push.add_playerosdinfos();
  action.set_type(kind);
  return action;
}

template <class Visit>
void forOthersInScene(World& world, const Session& session, Visit visit) {
  if (session.scene == 0) return;
  for (Session& other : world.sessions()) {
    if (&other != &session && other.scene == session.scene) visit(other);
  }
}

void tellOthers(World& world, const Session& session, vmsg::VLogicSvr2CliMsg& news) {
  forOthersInScene(world, session, [&news](Session& other) {
    fillHead(news, vmsg::CMD_SCENE_SYNC_NOTIFY, other.uin);
    other.send(news);
  });
}

void changeScene(Call& call) {
  leaveScene(call.world, call.session);
  const uint32_t scene = call.request.sceneosdrequest().playerchangescene_rqst().newsceneid();
  call.session.scene = scene;
  // A city is where the player is found again; the other shared scenes are fights.
  if (the<OSDCfgMaster>().getOSDCfgByID(scene)) call.role().mutable_player()->set_sceneid(scene);
}

void leave(Call& call) { leaveScene(call.world, call.session); }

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

  vmsg::VLogicSvr2CliMsg news;
  *addAction(news, vmsg::PLAYER_ACTION_ENTER).mutable_playerenterscene() = *call.session.place;
  tellOthers(call.world, call.session, news);
}

// One thing that a player does, and how the others hear of it.
template <auto Asked, auto Told, vmsg::PLAYER_ACTION_IN_SCENE Kind>
void act(Call& call) {
  if (call.session.scene == 0) return;
  auto step = (call.request.sceneosdrequest().*Asked)();
  step.set_uin(call.session.uin);
  place(call, step);
  vmsg::VLogicSvr2CliMsg news;
  *(addAction(news, Kind).*Told)() = step;
  tellOthers(call.world, call.session, news);
}

void queryPlayers(Call& call) {
  auto& answer = *call.reply().mutable_sceneosdrespond()->mutable_queryplayersceneosdinfo_rsp();
  forOthersInScene(call.world, call.session, [&answer](const Session& other) {
    if (other.place) *answer.add_playerspos() = *other.place;
  });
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

Feature cityCommands() { return kCommands; }

void leaveScene(World& world, Session& session) {
  if (session.place) {
    vmsg::VLogicSvr2CliMsg news;
    addAction(news, vmsg::PLAYER_ACTION_LEAVE).set_playerleavesceneuin(session.uin);
    tellOthers(world, session, news);
  }
  session.scene = 0;
  session.place.reset();
}

}  // namespace server
