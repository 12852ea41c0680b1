#pragma once
// What several weapon screens show in the same way.

#include <string>

#include "Classes/rules/Gear.h"
#include "engine/ui/Controls.h"

namespace WeaponLook {

std::string attack(const rules::Gear& weapon);
std::string elementAttack(const rules::Gear& weapon);
std::string levelCapText(const rules::Gear& weapon);
// "3/10"
std::string levelOfCap(const rules::Gear& weapon);
// The mark of the weapon in hand or of one in the array; others hide the image.
void showUse(eng::ui::Image& mark, uint64_t guid);
void setUsePicture(eng::ui::Image& mark, bool isInHand);

}  // namespace WeaponLook
