/*
 * Bullets are keyed by bulletid; the lookup gives find no message text of its own.
 */
#pragma once
// The bullets that weapons fire.

#include "Classes/CfgDescCpp/BulletCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CBulletCfgMaster
    : public CCfgKeyMaster<&vo::BulletCfgSet::bulletcfg, &vo::BulletCfg::bulletid> {
public:
  const Row* GetBulletCfgByID(uint32_t id) const { return find(id, __func__); }
};
