/*
 * Hands account, role and purchase calls to the Java side through callJavaHelper, where each
 * signature string must match its argument list in order and type.
 */
#include "Classes/platform/ZelkInf.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/platform/JavaHelper.h"

std::string ZelkInf::getSDKUid() {
  return callJavaHelper("ZelkInf::getSDKUid", "getZelkUid", "()Ljava/lang/String;").value_or("");
}

void ZelkInf::submitPlayerInfo(const std::string& uidInGame, const std::string& userNameInGame,
                               const std::string& roleLevel, int zoneID,
                               const std::string& zoneName) {
  callJavaHelper("ZelkInf::submitPlayerInfo", "doZelkSubmitRoleInfo",
                 "(Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;ILjava/lang/String;)V",
                 {uidInGame, userNameInGame, roleLevel, zoneID, zoneName});
}

void ZelkInf::buy(int productID, int money, const std::string& productName,
                  const std::string& orderID) {
  // The buyer's uid and spare are read from the shared UserObj at the moment of the call, so that
  // object must be filled before a purchase starts.
  const UserInfo& user = the<UserObj>().info;
  callJavaHelper("ZelkInf::buy", "doZelkPay",
                 "(IILjava/lang/String;Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;)V",
                 {productID, money, productName, orderID, user.uid, user.spare});
}
