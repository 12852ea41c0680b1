/*
 * Turns server replies about the player into updates of UserObj, then refreshes the screens that
 * show the changed values. A role that logs in or is created goes through prepareGame(), which
 * raises the login-prepare flag. The next player() reply finds the flag, lowers it and enters the
 * first scene; further ones just refresh the data. Handlers that compare old with new read the old
 * value from UserObj first, because the update overwrites it.
 */
#include "Classes/game/login/PlayerNews.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/scene/SceneManager.h"
#include "Classes/basic/tips/CPopTipLayer.h"
#include "Classes/basic/tool/Global.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/chat/ChatControl.h"
#include "Classes/game/city/AutoPopControl.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/city/popup/GetAwardPanel.h"
#include "Classes/game/city/popup/LevelUpPanel.h"
#include "Classes/game/firearms/CFireArmsObj.h"
#include "Classes/game/guide/GuideControl.h"
#include "Classes/game/login/EvtLogControl.h"
#include "Classes/game/login/LoginControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/pay/UserGoldControl.h"
#include "Classes/game/shop/ShopControl.h"
#include "Classes/game/signin/SignInControl.h"
#include "Classes/game/task/TaskControl.h"
#include "Classes/game/tutorial/CFightGuideControl.h"
#include "Classes/game/vip/VIPControl.h"
#include "engine/base/Log.h"

using eng::log;

namespace {

enum Events { EVENT_REGISTERED = 10026, EVENT_LEVEL_TWO = 10142, EVENT_LEVEL_UP = 11003 };

// From here on the server's next word about the player opens the first scene.
void prepareGame(uint32_t uin) {
  the<UserObj>().setUin(uin);
  the<CFireArmsObj>().reset();
  the<LoginControl>().getProxy().sendHeartBeatRqst();
  the<LoginControl>().onLoginGetData();
  the<UserObj>().setLoginPrepare(true);
}

void enterFirstScene() {
  const UserInfo& user = the<UserObj>().info;
  log("the weapon cfg id == %u", user.weaponCfgID);
  // The newcomer mark has to be set before the player reply arrives. Both ways in set it,
  // roleCreated() to true and roleLoggedIn() to false, so the answer from an earlier role does not
  // linger.
  if (the<GuideControl>().isNewcomer())
    the<CFightGuideControl>().enterFightGuideScene();
  else
    SceneManager::sharedSceneManager().enterScene(user.sceneID);
  the<UserGoldControl>().doLoginSubmitPlayerinfo();
}

void celebrateLevel(int before, int now) {
  CityControl& city = the<CityControl>();
  city.showLvUpEffect();
  LevelUpPanel& panel = city.getLevelUpPanel();
  panel.levelup(before, now);
  // With no running scene, or one that is not a city, the panel is handed to AutoPopControl
  // instead of being opened at once.
  const BaseScene* const scene = BaseScene::running();
  if (scene && scene->isCity())
    panel.open();
  else
    the<AutoPopControl>().addPopPanel(&panel);

  the<EvtLogControl>().logByLv(EVENT_LEVEL_UP, std::to_string(now));
  if (now == 2) the<EvtLogControl>().logByLv(EVENT_LEVEL_TWO, "");
}

}  // namespace

namespace news {

void roleLoggedIn(uint32_t uin) {
  log("[trace]role login uin=>%u", uin);
  prepareGame(uin);
  log("[trace]login success uin=>%u", uin);
  the<GuideControl>().setNewcomer(false);
  the<EvtLogControl>().doZelkLogin();
}

void roleCreated(const vmsg::CSRegPlayerInfoRsp& reply, uint32_t uin) {
  the<EvtLogControl>().log(EVENT_REGISTERED, 0);
  the<UserObj>().updateUserInfo(reply.playerinfo());
  log("login success uin=>%u", uin);
  // Comes after updateUserInfo(), so the uin passed in replaces the one taken from the reply.
  prepareGame(uin);
  the<GuideControl>().setNewcomer(true);
  the<EvtLogControl>().logTDGameAddRole(reply.playerinfo().nick());
  the<EvtLogControl>().doZelkLogin();
}

void player(const vmsg::CSQueryPlayerInfoRsp& reply) {
  UserObj& user = the<UserObj>();
  // Read before updateUserInfo() overwrites it. Outside a login the local value wins: if he is in
  // scene 3 and the reply still says 2, he stays in 3.
  const uint32_t area = user.info.sceneID;
  user.updateUserInfo(reply.playerinfo());
  if (user.getLoginPrepare()) {
    user.setLoginPrepare(false);
    enterFirstScene();
  } else {
    user.info.sceneID = area;  // he has gone there by himself; the server may not know it yet
  }
  the<ChatControl>().followGuild();
  the<SignInControl>().updateSignInRsp(false);
  the<CityControl>().getGetAwardPanel().updateAwards();
}

void detail(const vmsg::CSPlayerDetailInfo& detail) {
  the<UserObj>().updateUserDetailInfo(detail);
  the<CityControl>().updateFightPower();  // after the login its screen may have been there first
  the<BagControl>().notifyUses();
  the<BagControl>().updateBag();
}

void levelAndExp(const vmsg::CSPlayerLvUpRsp& reply) {
  // Must be taken before updateLvExp(), or the old and new level would be equal and no rise would
  // ever be noticed.
  const int before = the<UserObj>().info.level;
  const int now = static_cast<int>(reply.lv());
  the<UserObj>().updateLvExp(now, static_cast<int>(reply.exp()));
  the<CityControl>().updateExp();
  // A gain of exp alone stops here, with the exp display already refreshed. From level 5, a reply
  // with 5 ends here, while one with 6 goes on to the awards and the panel.
  if (now <= before) return;
  the<TaskControl>().updateAwards();
  celebrateLevel(before, now);
  the<BagControl>().notifyUses();
}

void coin(uint64_t coin) {
  const uint64_t before = the<UserObj>().info.coin;
  the<UserObj>().updateCoin(coin);
  the<CityControl>().updateCoin();
  the<ShopControl>().updatePrices();
  the<BagControl>().notifyUses();
  // The difference is unsigned and wraps when coins are spent, but the cast to int brings the sign
  // back: 100 to 130 gives 30, and 100 to 70 gives -30.
  the<CPopTipLayer>().ShowAwardTip(vmsg::THING_COIN, 0, static_cast<int>(coin - before));
}

void gold(const vmsg::CSGoldInfo& gold) {
  the<UserObj>().updateGold(gold.gold(), gold.totalgoldbymoney());
  the<CityControl>().updateGold();
  the<VIPControl>().updateGold();
  the<ShopControl>().updatePrices();
}

void fightPower(const vmsg::CSFightPowerNotify& notify) {
  const uint64_t before = the<UserObj>().info.fightPower;
  the<UserObj>().updateFightPower(notify.fightpower());
  // Just a rise plays the effect: 900 to 950 does, 950 to 900 does not. The city display is
  // refreshed in both cases.
  if (notify.fightpower() > before)
    the<Global>().showFpUpEff(static_cast<int>(before), static_cast<int>(notify.fightpower()));
  the<CityControl>().updateFightPower();
}

void signedIn(const vmsg::CSDailyRegInfo& signIn) {
  the<UserObj>().updateDailyRegInfo(signIn);
  // True marks the answer to a sign-in; player() passes false, since its data come with every
  // player reply.
  the<SignInControl>().updateSignInRsp(true);
}

}  // namespace news
