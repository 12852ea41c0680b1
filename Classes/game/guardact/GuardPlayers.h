#pragma once
// The other players' heroes in the common defence, which do as the shared scene tells. Its news may
// also take off or move a monster, by the monster's id. Those about one who is not shown are
// ignored.

#include <map>

#include "Classes/basic/map/OSDSceneInf.h"
#include "Classes/basic/tool/Watched.h"
#include "engine/base/Object.h"

class CBaseFightScene;
class DummyEnemy;
class DummyHero;
class GuardMonsters;

class GuardPlayers : public eng::Object, public OSDSceneInf {
public:
  // The list of those present also names the monsters.
  GuardPlayers(CBaseFightScene& scene, GuardMonsters& monsters)
      : m_scene(scene), m_monsters(monsters) {}

  void syncHP(uint32_t uin, uint64_t hp);
  // Every frame: a copy walks on until it hears otherwise.
  void keepOnTheGround();

  void addRoleQueue(const vmsg::CSPlayerPosInScene& player) override;
  void addRole(const vmsg::CSPlayerCommInScene& player, eng::Point position,
               eng::Point direction) override;
  void removeRole(uint32_t uin) override;
  void setRolePos(uint32_t uin, eng::Point position, eng::Point direction) override;
  void moveRoleByDirection(uint32_t uin, eng::Point position, eng::Point direction) override;
  void moveRoleToDestination(uint32_t uin, eng::Point position) override;
  void setPlayerStartAtkStat(uint32_t uin, const vmsg::CSPlayerStartAtk& news) override;
  void setPlayerStopAtkStat(uint32_t uin, const vmsg::CSPlayerStopAtk& news) override;
  void setPlayerSkillInScene(uint32_t uin, const vmsg::CSPlayerSkillInScene& news) override;
  void addMonster(const vmsg::CSOSDMonstersInfo& monster) override;

private:
  // Both are null also once the fight is over.
  DummyHero* find(uint32_t uin) const;
  DummyEnemy* findMonster(uint32_t id) const;
  void handleFriendHurtValueEvent(const std::string& key, eng::Object* loss);

  CBaseFightScene& m_scene;
  GuardMonsters& m_monsters;
  std::map<uint32_t, Watched<DummyHero>> m_heroes;
};
