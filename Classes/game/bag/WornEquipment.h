#pragma once
// Compares a piece of equipment with what the player wears.

#include "Classes/CfgDescCpp/EquipmentCfg.pb.h"
#include "Classes/ProtoDescCpp/CSBagMsg.pb.h"

// Null when the table lacks it.
const com::cfg::vo::EquipmentCfg* rowOf(const vmsg::CSEquipInfo& piece);

// Null when the player wears nothing on that part of the body.
const vmsg::CSEquipInfo* wornAt(uint32_t part);

// What its card says that it gives.
int64_t worthOf(const vmsg::CSEquipInfo& piece);

// Whether its place is empty, or holds one of a lesser make. Levels don't count: the finer one goes
// further when it is fed. Pieces that raise different attributes are not compared.
bool isWorthWearing(const vmsg::CSEquipInfo& piece);
