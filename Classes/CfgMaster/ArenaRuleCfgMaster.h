#pragma once
// One row with the rules of the arena.

#include "Classes/CfgDescCpp/ArenaRuleCfg.pb.h"
#include "Classes/CfgMaster/CCfgOneRowMaster.h"

class CArenaRuleCfgMaster : public CCfgOneRowMaster<&vo::ArenaRuleCfgSet::arenarulecfg> {};
