#pragma once
// One row of prices, ratios and switches for the whole game.

#include "Classes/CfgDescCpp/GlobalCfg.pb.h"
#include "Classes/CfgMaster/CCfgOneRowMaster.h"

class CGlobalCfg : public CCfgOneRowMaster<&vo::GlobalCfgSet::globalcfg> {};
