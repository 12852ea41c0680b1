/*
 * Turns a scene id into a fresh scene object. The row found for the id gives the scene's type, and
 * two constant tables pair an id or a type with a function that makes the matching class. The
 * table by id goes first, and only for stage fights, since a few of those need a class of their
 * own; the table by type settles the rest.
 */
#include "Classes/basic/scene/SceneTypes.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/SceneCfgMaster.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/game/arena/CArenaFightScene.h"
#include "Classes/game/bosswar/CBossWarFightScene.h"
#include "Classes/game/city/CityScene.h"
#include "Classes/game/city/EntryScene.h"
#include "Classes/game/endless/CEndlessFightScene.h"
#include "Classes/game/fight/CFightMapScene.h"
#include "Classes/game/guardact/GuardActScene.h"
#include "Classes/game/guild/fight/GuildFightScene.h"
#include "Classes/game/login/LoginScene.h"
#include "Classes/game/nihility/CNihilityFightScene.h"
#include "Classes/game/nihility/CNihilityGoldScene.h"
#include "Classes/game/tutorial/CFightGuideMapScene.h"
#include "Classes/game/tutorial/CFightGuideScene.h"
#include "Classes/game/tutorial/Lesson.h"

namespace {

// Each class gets its own instance of this function, all with one signature, so that their
// addresses fit the same table column.
template <class T>
eng::Ref<BaseScene> makeScene() {
  return eng::make<T>();
}

struct SceneClass {
  unsigned key;
  eng::Ref<BaseScene> (*make)();
};

// The lessons of a new role have the type of a stage fight.
constexpr SceneClass kByID[] = {
    {lesson::kFirstScene, makeScene<CFightGuideScene>},
    {lesson::kMapScene, makeScene<CFightGuideMapScene>},
};

constexpr SceneClass kByType[] = {
    {vmsg::SCENE_LOGIN, makeScene<LoginScene>},
    {vmsg::SCENE_CITY, makeScene<CityScene>},
    {vmsg::SCENE_STAGE, makeScene<CFightMapScene>},
    {vmsg::SCENE_GUARD, makeScene<GuardActScene>},
    {vmsg::SCENE_ENDLESS, makeScene<CEndlessFightScene>},
    {vmsg::SCENE_GUILD_THIEF, makeScene<CGuildThiefDefScene>},
    {vmsg::SCENE_GUILD_BALK, makeScene<CGuildBalkCleanScene>},
    {vmsg::SCENE_ARENA, makeScene<CArenaFightScene>},
    {vmsg::SCENE_ENTRY, makeScene<EntryScene>},
    {vmsg::SCENE_TOWER, makeScene<CNihilityFightScene>},
    {vmsg::SCENE_TOWER_GOLD, makeScene<CNihilityGoldScene>},
    {vmsg::SCENE_BOSS_WAR, makeScene<CBossWarFightScene>},
};

}  // namespace

eng::Ref<BaseScene> makeSceneOf(unsigned sceneID) {
  const auto* const row = the<SceneCfgMaster>().getSceneCfgByID(sceneID);
  if (!row) return nullptr;
  // An ordinary stage matches no row of kByID and falls through to kByType, which gives
  // CFightMapScene. A lesson's id counts only while its row has the stage type.
  if (row->scenetype() == vmsg::SCENE_STAGE) {
    for (const SceneClass& each : kByID) {
      if (each.key == sceneID) return each.make();
    }
  }
  for (const SceneClass& each : kByType) {
    if (each.key == row->scenetype()) return each.make();
  }
  // Reached when the row's type is not in kByType; a new scene type needs a row there.
  return nullptr;
}
