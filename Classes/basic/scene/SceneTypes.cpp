#include "Classes/basic/scene/SceneTypes.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/SceneCfgMaster.h"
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
    {1, makeScene<LoginScene>},           {2, makeScene<CityScene>},
    {3, makeScene<CFightMapScene>},       {4, makeScene<GuardActScene>},
    {5, makeScene<CEndlessFightScene>},   {6, makeScene<CGuildThiefDefScene>},
    {7, makeScene<CGuildBalkCleanScene>}, {8, makeScene<CArenaFightScene>},
    {10, makeScene<EntryScene>},          {11, makeScene<CNihilityFightScene>},
    {12, makeScene<CNihilityGoldScene>},  {13, makeScene<CBossWarFightScene>},
};

}  // namespace

eng::Ref<BaseScene> makeSceneOf(unsigned sceneID) {
  const auto* const row = the<SceneCfgMaster>().getSceneCfgByID(sceneID);
  if (!row) return nullptr;
  if (row->scenetype() == 3) {
    for (const SceneClass& each : kByID) {
      if (each.key == sceneID) return each.make();
    }
  }
  for (const SceneClass& each : kByType) {
    if (each.key == row->scenetype()) return each.make();
  }
  return nullptr;
}
