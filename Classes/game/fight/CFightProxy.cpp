#include "Classes/game/fight/CFightProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/scene/SceneManager.h"
#include "Classes/game/login/UserObj.h"

namespace {

constexpr unsigned kTutorialScene = 90001;

void startTutorial(const vmsg::CSPlayerDetailInfo& hero) {
  the<UserObj>().updateUserDetailInfo(hero);
  SceneManager::sharedSceneManager().enterScene(kTutorialScene);
}

}  // namespace

CFightProxy::CFightProxy() {
  listen({
      REPLY(vmsg::CMD_PLAYER_QUERY_FIGHT_DETAIL, playerrespond, querydetailinfo_rsp, startTutorial),
  });
}
