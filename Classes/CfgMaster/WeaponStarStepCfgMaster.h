#pragma once
// How far weapons grow at each star and step, and what the next one takes.

#include "Classes/CfgDescCpp/WeaponStarStepCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CWeaponStarStepCfgMaster
    : public CCfgKeyMaster<&vo::WeaponStarStepCfgSet::weaponstarstepcfg,
                           &vo::WeaponStarStepCfg::star, &vo::WeaponStarStepCfg::step> {
public:
  const Row* GetWeaponStarStepCfgByStarAndStep(uint32_t star, uint32_t step) const {
    return find({star, step}, __func__, "%s, can not find cfg by star = %u & step = %u");
  }

  // The last step of a star, whose materials bring a weapon to the next one.
  const Row* GetWeaponStarMaterialsByStar(uint32_t star) const {
    const Row* last = nullptr;
    for (const Row& row : rows()) {
      if (row.star() == star && row.nextstar() != star) last = &row;
    }
    if (!last) cfgError("%s, can not find material by star = %u", __func__, star);
    return last;
  }

private:
  const char* repeatedKeyLine() const override {
    return "%s, star = %u & step = %u is dup cfg id !";
  }
};
