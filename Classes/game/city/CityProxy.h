#pragma once
// Lets the players of one scene see each other: tells the server what the own hero does, and hands
// what the others do to the scene that has registered. The city uses it, and the common defence.

#include <memory>

#include "Classes/basic/map/OSDSceneInf.h"
#include "Classes/basic/net/QBaseProxy.h"

class CMainHero;

class CityProxy : public QBaseProxy {
public:
  // The wire carries whole numbers: a direction of the pad is sent times this.
  static constexpr float kDirectionScale = 10000;

  CityProxy();

  // The scene hears the others until stopOSD(), or until it is gone.
  template <class Scene>
  void setOSDSceneInf(Scene& scene) {
    setReceiver(scene, scene);
  }
  // Leaves the scene.
  void stopOSD();

  void sendPlayerChangeSceneRqst(uint32_t sceneID);
  void sendPlayerLeaveRqst() { request(vmsg::CMD_SCENE_LEAVE); }
  void sendGetPlayersRqst() { request(vmsg::CMD_SCENE_QUERY_PLAYERS); }
  // He goes that way now, or has stopped and went that way last. When that does not tell the others
  // to which side he looks, as straight up or after a retreat, it leans there by the smallest
  // number of the wire.
  void sendPlayerMoveRqst(const CMainHero& hero, eng::Point direction);
  void sendPlayerSetPosRqst(const CMainHero& hero, eng::Point direction);
  void sendPlayerAtkRqst(bool begins, eng::Point direction, eng::Point position);
  void sendPlayerSkillInSceneRqst(uint32_t skill, eng::Point direction, eng::Point position);

  void DoRsp(const Envelope& reply) override;
  void fault(const vmsg::CSCommonErrMsg& error) override;

private:
  void setReceiver(OSDSceneInf& receiver, const eng::Object& object);
  OSDSceneInf* receiver() const { return m_receiverLife.expired() ? nullptr : m_receiver; }

  OSDSceneInf* m_receiver = nullptr;
  std::weak_ptr<void> m_receiverLife;
};
