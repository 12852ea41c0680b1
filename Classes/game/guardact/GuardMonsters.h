#pragma once
// The monsters of the common defence by the server's ids. It makes them as the news name them, and
// reports what the own hero has dealt and what those do that this client controls. News about a
// monster that has fallen, or cannot be made, are ignored.

#include <map>
#include <optional>
#include <set>

#include "Classes/ProtoDescCpp/CSCVZMsg.pb.h"
#include "Classes/ProtoDescCpp/CSSenceOSD.pb.h"
#include "Classes/basic/tool/Watched.h"
#include "engine/base/Object.h"
#include "engine/base/Types.h"

class CBaseFightScene;
class DummyEnemy;

class GuardMonsters : public eng::Object {
public:
  explicit GuardMonsters(CBaseFightScene& scene) : m_scene(scene) {}

  // --- The server's news
  void addMonster(const vmsg::CSOSDMonstersInfo& present);
  void doControlNotify(const vmsg::CSCVZControlNotify& news);
  // The list ends at the first that has fallen or cannot be made; later news bring the others.
  void doMonstersInfoNotify(const vmsg::CSCVZMonsters& news);
  void remove(uint32_t id);
  void syncHP(uint32_t id, uint64_t hp);
  // It goes down with the base that it has destroyed.
  void endAtBase(uint32_t id);

  // --- This client's reports
  void countHurt(uint32_t id, uint64_t hurt) { m_unreported[id] += hurt; }
  // Every frame: arrivals at the bases, walks and casts, and now and then the hurts.
  void update(float seconds);

  // Null unless it is alive.
  DummyEnemy* find(uint32_t id) const;

private:
  DummyEnemy* initOneDummyEnemy(uint32_t id, eng::Point place, uint32_t level, uint32_t wave);
  eng::Point randMonsterPos(uint32_t lane) const;
  void reportArrival(DummyEnemy& monster) const;
  void doUploadHitMonster();

  CBaseFightScene& m_scene;
  std::map<uint32_t, Watched<DummyEnemy>> m_monsters;
  std::set<uint32_t> m_fallen;
  std::map<uint32_t, uint64_t> m_unreported;
  float m_sinceReport = 0;
};

// The point of that number on the defence's map, if it has one.
std::optional<eng::Point> numberedPlace(const CBaseFightScene& scene, uint32_t number);
