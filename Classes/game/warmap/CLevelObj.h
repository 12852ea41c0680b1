#pragma once
// What the server told about the player's stages.

#include "Classes/ProtoDescCpp/CSWarMapMsg.pb.h"

class CLevelObj {
public:
  const vmsg::CSWarMapQueryRsp& getMapInfo() const { return m_mapInfo; }

private:
  vmsg::CSWarMapQueryRsp m_mapInfo;
};
