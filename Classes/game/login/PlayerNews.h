#pragma once
// Handles the server's news about the player: keeps the data, shows the change, and enters the
// first scene when everything for it is there. LoginProxy hands the news on.

#include "Classes/ProtoDescCpp/CSGoldMsg.pb.h"
#include "Classes/ProtoDescCpp/CSPlayerMsg.pb.h"

namespace news {

// --- A role comes in
void roleLoggedIn(uint32_t uin);
void roleCreated(const vmsg::CSRegPlayerInfoRsp& reply, uint32_t uin);

// --- The player's data
void player(const vmsg::CSQueryPlayerInfoRsp& reply);
void detail(const vmsg::CSPlayerDetailInfo& detail);
void levelAndExp(const vmsg::CSPlayerLvUpRsp& reply);
void coin(uint64_t coin);
void gold(const vmsg::CSGoldInfo& gold);
void fightPower(const vmsg::CSFightPowerNotify& notify);
void signedIn(const vmsg::CSDailyRegInfo& signIn);

}  // namespace news
