/*
 * Tells the server what the player's hero does in a shared scene, and tells the scene what the
 * others do. The send functions fill one request each. Incoming messages reach DoRsp(), which
 * passes them to the receiver set by setReceiver(), and news about the player himself is dropped
 * on the way. A scene must therefore register before it can hear of anybody, and stopOSD() ends
 * that.
 */
#include "Classes/game/city/CityProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/fight/LeaveAfterRefusal.h"
#include "Classes/game/guardact/GuardActScene.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/role/CMainHero.h"
#include "engine/base/Log.h"

using namespace eng;

namespace {

// The fraction is cut off: 12.9 becomes 12 and -12.9 becomes -12. Short directions would be lost
// this way, which is why the walk requests scale theirs first.
void write(vmsg::CSScenePoint& record, Point point) {
  record.set_xpos(static_cast<int32_t>(point.x));
  record.set_ypos(static_cast<int32_t>(point.y));
}

// Serves walking, placing, attacks and skills alike, whose messages share these three fields. The
// uin is always the player's own.
template <class Step>
void write(Step& step, Point direction, Point position) {
  step.set_uin(the<UserObj>().info.uin);
  write(*step.mutable_direct(), direction);
  write(*step.mutable_scenepoint(), position);
}

// Compares the lower 32 bits only, the same part that is handed on to the scene as the role's
// number.
bool isOther(uint64_t uin) { return static_cast<uint32_t>(uin) != the<UserObj>().info.uin; }

void tellArrival(OSDSceneInf& scene, const vmsg::CSPlayerPosInScene& player) {
  // An entry without a uin is skipped, as its role could not be addressed later.
  if (player.comm().has_uin() && isOther(player.comm().uin())) scene.addRoleQueue(player);
}

template <class Step>
void tellWalk(OSDSceneInf& scene, void (OSDSceneInf::*call)(uint32_t, Point, Point),
              const Step& step) {
  if (!isOther(step.uin())) return;
  // Undoes the scaling of the walk requests, so the scene gets the direction in the sender's
  // measure, apart from the cut fraction.
  const Point direction = pointOf(step.direct());
  (scene.*call)(
      static_cast<uint32_t>(step.uin()), pointOf(step.scenepoint()),
      {direction.x / CityProxy::kDirectionScale, direction.y / CityProxy::kDirectionScale});
}

template <class Step>
void tellFight(OSDSceneInf& scene, void (OSDSceneInf::*call)(uint32_t, const Step&),
               const Step& step) {
  // The whole step is passed on with its direction undivided, matching the attack and skill
  // requests, which send theirs unscaled.
  if (isOther(step.uin())) (scene.*call)(static_cast<uint32_t>(step.uin()), step);
}

void tell(OSDSceneInf& scene, const vmsg::CSPlayerOSDInfo& news) {
  // A type that is not listed has no effect.
  switch (news.type()) {
    case vmsg::PLAYER_ACTION_ENTER:
      return tellArrival(scene, news.playerenterscene());
    case vmsg::PLAYER_ACTION_LEAVE:
      if (isOther(news.playerleavesceneuin()))
        scene.removeRole(static_cast<uint32_t>(news.playerleavesceneuin()));
      return;
    case vmsg::PLAYER_ACTION_MOVE:
      return tellWalk(scene, &OSDSceneInf::moveRoleByDirection, news.playermoveinscene());
    case vmsg::PLAYER_ACTION_SET_POSITION:
      return tellWalk(scene, &OSDSceneInf::setRolePos, news.playersetposinscene());
    case vmsg::PLAYER_ACTION_START_ATTACK:
      return tellFight(scene, &OSDSceneInf::setPlayerStartAtkStat, news.playerstartatk());
    case vmsg::PLAYER_ACTION_STOP_ATTACK:
      return tellFight(scene, &OSDSceneInf::setPlayerStopAtkStat, news.playerstopatk());
    case vmsg::PLAYER_ACTION_USE_SKILL:
      return tellFight(scene, &OSDSceneInf::setPlayerSkillInScene, news.playerskill());
  }
}

// All replies go through DoRsp(), which needs the proxy's receiver.
bool takesNothing(const QBaseProxy::Envelope&) { return false; }

}  // namespace

CityProxy::CityProxy() {
  listen({{vmsg::CMD_SCENE_QUERY_PLAYERS, takesNothing},
          {vmsg::CMD_SCENE_CHANGE, takesNothing},
          {vmsg::CMD_SCENE_MOVE, takesNothing},
          {vmsg::CMD_SCENE_SYNC_NOTIFY, takesNothing}});
}

// The object must be the one that the receiver belongs to: its life is kept beside the bare
// pointer to tell whether that may still be used. A second call replaces the first receiver.
void CityProxy::setReceiver(OSDSceneInf& receiver, const Object& object) {
  log("[trace]CityProxy::setOSDSceneInf,set OSDSceneInf to %s", object.typeName().c_str());
  m_receiver = &receiver;
  m_receiverLife = object.life();
}

void CityProxy::stopOSD() {
  sendPlayerLeaveRqst();
  // Ends the tie by the life alone; the pointer itself stays as it was until the next
  // setReceiver().
  m_receiverLife.reset();
  log("[trace] CityProxy::stopOSD.");
}

void CityProxy::sendPlayerChangeSceneRqst(uint32_t sceneID) {
  Request rqst = request(vmsg::CMD_SCENE_CHANGE);
  rqst->mutable_sceneosdrequest()->mutable_playerchangescene_rqst()->set_newsceneid(sceneID);
}

void CityProxy::sendPlayerMoveRqst(const CMainHero& hero, Point direction) {
  direction = direction * kDirectionScale;
  // A step straight up or down, or none at all, has no side of its own, so the hero's facing
  // supplies it.
  if (direction.x == 0) direction.x = hero.facing();
  Request rqst = request(vmsg::CMD_SCENE_MOVE);
  write(*rqst->mutable_sceneosdrequest()->mutable_playermove_rqst(), direction, hero.position());
}

void CityProxy::sendPlayerSetPosRqst(const CMainHero& hero, Point direction) {
  direction = direction * kDirectionScale;
  // Here the facing wins over the direction: for a hero with facing 1, an x of -30 or 0 becomes 1,
  // while 30 stays 30.
  if (direction.x * hero.facing() <= 0) direction.x = hero.facing();
  Request rqst = request(vmsg::CMD_SCENE_SET_POSITION);
  write(*rqst->mutable_sceneosdrequest()->mutable_playersetpos_rqst(), direction, hero.position());
}

void CityProxy::sendPlayerAtkRqst(bool begins, Point direction, Point position) {
  // Start and stop differ in command and in the field that is filled, so both have to be chosen by
  // the same flag.
  Request rqst = request(begins ? vmsg::CMD_SCENE_START_ATTACK : vmsg::CMD_SCENE_STOP_ATTACK);
  vmsg::CSSceneOSDRequest& body = *rqst->mutable_sceneosdrequest();
  if (begins)
    write(*body.mutable_playerstartatk_rqst(), direction, position);
  else
    write(*body.mutable_playerstopatk_rqst(), direction, position);
}

void CityProxy::sendPlayerSkillInSceneRqst(uint32_t skill, Point direction, Point position) {
  Request rqst = request(vmsg::CMD_SCENE_USE_SKILL);
  vmsg::CSPlayerSkillInScene& cast = *rqst->mutable_sceneosdrequest()->mutable_playerskill_rqst();
  write(cast, direction, position);
  cast.set_skillid(skill);
}

void CityProxy::DoRsp(const Envelope& reply) {
  const uint32_t command = reply.msg_head().msgid();
  // The reply to the player's own step carries nothing that the scene needs.
  if (command == vmsg::CMD_SCENE_MOVE || !reply.has_sceneosdrespond()) return;
  // Messages may still arrive after the scene has gone or before the next has registered; they are
  // dropped with a warning.
  OSDSceneInf* const scene = receiver();
  if (!scene) return log("[warn]osdsceneinf is null,ignore this osd msg %u", command);

  const vmsg::CSSceneOSDRespond& body = reply.sceneosdrespond();
  // Without an answer to the query the message is taken as a batch of news, told in the order
  // received; an empty batch does nothing.
  if (!body.has_queryplayersceneosdinfo_rsp()) {
    for (const auto& news : body.syncplayerosdinfo_push().playerosdinfos()) tell(*scene, news);
    return;
  }
  const vmsg::CSQueryPlayerSceneOSDInfoRsp& present = body.queryplayersceneosdinfo_rsp();
  // Those already present take the same path as new arrivals, so the player is left out here too.
  for (const auto& player : present.playerspos()) tellArrival(*scene, player);
  for (const auto& monster : present.monsterosdinfos()) scene->addMonster(monster);
}

// Errors to other commands, or outside the defence, have no effect here.
void CityProxy::fault(const vmsg::CSCommonErrMsg& error) {
  // Whoever is not let into the defence would wait there for a room that never comes.
  if (error.rqstcmdid() == vmsg::CMD_SCENE_CHANGE && GuardActScene::running()) leaveAfterRefusal();
}
