#pragma once
// A weapon's figures as all screens show them, by its row, level and colour. A weapon without a row
// has 0 of everything.

#include <cstdint>

class WeaponUtils {
public:
  // The attack on screen: getWeaponAtk() and getWeaponAddCoe() together.
  static uint32_t getShownAtk(uint32_t cfgID, uint32_t level, uint32_t color);
  // For one second of fire, with the bonus of the weapon array.
  static uint32_t getWeaponAtk(uint32_t cfgID, uint32_t level, uint32_t color);
  static uint32_t getWeaponAddCoe(uint32_t cfgID, uint32_t level, uint32_t color);
  // Of its element.
  static uint32_t getWeaponAtkAttr(uint32_t cfgID, uint32_t level, uint32_t color);
  // What each level adds.
  static uint32_t getWeaponAtkAddVal(uint32_t cfgID);
};
