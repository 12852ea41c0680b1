#pragma once
// How a piece of equipment stands to what the player wears.

#include "Classes/CfgDescCpp/EquipmentCfg.pb.h"
#include "Classes/ProtoDescCpp/CSBagMsg.pb.h"

// Null when the table lacks it.
const com::cfg::vo::EquipmentCfg* rowOf(const vmsg::CSEquipInfo& piece);

// Null when the player wears nothing on that part of the body.
const vmsg::CSEquipInfo* wornAt(uint32_t part);

// Pieces that raise different attributes are not compared.
bool isBetter(const com::cfg::vo::EquipmentCfg& piece, const com::cfg::vo::EquipmentCfg& other);
