#pragma once
// The items that feed equipment.

#include "Classes/CfgDescCpp/EquipExpItemCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CEquipExpItemCfgMaster : public CCfgKeyMaster<&vo::EquipExpItemCfgSet::equipexpitemcfg,
                                                    &vo::EquipExpItemCfg::itemcfgid> {};
