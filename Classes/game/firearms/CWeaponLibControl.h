#pragma once
// The weapon library.

class CWeaponLibControl {
public:
  void sendWeaponBagRqst() {}
};
