#pragma once
// One row: the opponent of a player's first arena fight.

#include "Classes/CfgDescCpp/ArenaRandHeroCfg.pb.h"
#include "Classes/CfgMaster/CCfgOneRowMaster.h"

class CArenaRandHeroCfgMaster
    : public CCfgOneRowMaster<&vo::ArenaRandHeroCfgSet::arenarandherocfg> {};
