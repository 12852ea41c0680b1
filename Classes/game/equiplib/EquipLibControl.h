#pragma once
// The equipment library.

class EquipLibControl {
public:
  // Marks the city's entry when something can be levelled up.
  void notifyEquipLvUp() {}
};
