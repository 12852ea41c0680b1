#include "Classes/game/vip/VIPProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/vip/VIPControl.h"

VIPProxy::VIPProxy() {
  listen({
      REPLY(vmsg::CMD_PLAYER_QUERY_VIP, playerrespond, queryvipinfo_rsp,
            the<VIPControl>().onVIPInfo),
      REPLY(vmsg::CMD_PLAYER_VIP_NOTIFY, playerrespond, vip_notify, the<VIPControl>().onVIPLevel),
      REPLY_HEADER(vmsg::CMD_PLAYER_GET_VIP_AWARD,
                   the<VIPControl>().getProxy().sendQueryVIPInfoRqst),
      REPLY(vmsg::CMD_PLAYER_QUERY_BUY_COIN, playerrespond, querybuycoin_rsp,
            the<VIPControl>().onCoinOffer),
      REPLY(vmsg::CMD_PLAYER_BUY_COIN, playerrespond, buycoin_rsp, the<VIPControl>().onCoinsBought),
  });
}
