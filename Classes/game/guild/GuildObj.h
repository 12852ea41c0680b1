#pragma once
// What the server last told about guilds.

#include "Classes/ProtoDescCpp/CSGuildMsg.pb.h"

struct GuildObj {
  vmsg::CSQueryGuildLstRsp list;  // with the player's own applications
  vmsg::CSGuildInfoRsp own;
  vmsg::CSAllGuildReqRsp applications;  // to his own guild
  vmsg::CSMyGuildReqRsp appliedTo;
  vmsg::CSOtherGuildRsp other;  // the last one that he has looked at
};
