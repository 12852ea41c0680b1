#pragma once
// One row with the rules of the endless fight.

#include "Classes/CfgDescCpp/EndlessCfg.pb.h"
#include "Classes/CfgMaster/CCfgOneRowMaster.h"

class CEndlessCfgMaster : public CCfgOneRowMaster<&vo::EndlessCfgSet::endlesscfg> {};
