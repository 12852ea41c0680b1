#pragma once
// The player's switches, kept by the server. All are off until they are known.

class SetSysControl {
public:
  bool isSet(unsigned /*index*/) const { return false; }
};
