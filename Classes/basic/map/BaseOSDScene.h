#pragma once
// A map that the player shares with others: one hero for each of them, moved as the server tells,
// and the player's own among them. New arrivals wait in a queue, and one a second is let in, so
// that a full city does not slow a frame down. Each appears as the last news left him.

#include <map>
#include <string>

#include "Classes/basic/map/CBaseMapScene.h"
#include "Classes/basic/map/OSDSceneInf.h"

class CMainHero;

class BaseOSDScene : public CBaseMapScene, public OSDSceneInf {
public:
  BaseOSDScene();
  ~BaseOSDScene() override;
  bool init() override;

  // Null for a player who is not shown.
  CMainHero* getRole(uint32_t uin) const;
  CMainHero* getOwnRole() const;
  // Gives the own hero the weapon that the player holds now.
  void handleHeroWeaponChange();

  void addRoleQueue(const vmsg::CSPlayerPosInScene& player) override;
  void addRole(const vmsg::CSPlayerCommInScene& player, eng::Point position,
               eng::Point direction) override;
  void removeRole(uint32_t uin) override;
  void setRolePos(uint32_t uin, eng::Point position, eng::Point direction) override;
  void moveRoleByDirection(uint32_t uin, eng::Point position, eng::Point direction) override;
  void moveRoleToDestination(uint32_t uin, eng::Point position) override;

protected:
  // Where a hero appears when the server has named no place.
  static constexpr eng::Point kBirthPoint{300, 100};

  uint32_t ownUin() const { return m_ownUin; }
  // The own hero's figure and the ring at his feet.
  void loadHeroRes() override;
  void removeOtherRoles();
  // Lets the next waiting player in when it is time, and keeps everybody on the ground.
  void updateRoleToScene(float seconds);

private:
  struct Newcomer {
    vmsg::CSPlayerCommInScene look;
    eng::Point place;
    float side = 0;  // where he looks, by its sign
    eng::Point way;  // {} while he stands
  };

  eng::Ref<CMainHero> createRole(const vmsg::CSPlayerCommInScene& player);
  void addRoleToSceneInter();
  void letWaitingWalkOn(float seconds);
  void changeWaiting(uint32_t uin, eng::Point position, eng::Point direction, eng::Point way);
  // The nearest point on which the hero can stand with his whole width.
  eng::Point onGround(const CMainHero& role, eng::Point point) const;

  std::map<uint32_t, Newcomer> m_waiting;
  std::map<uint32_t, eng::Ref<CMainHero>> m_roles;
  uint32_t m_ownUin = 0;
  float m_sinceArrival = 0;
};
