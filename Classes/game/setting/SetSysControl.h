#pragma once
// The player's switches, kept by the server. All are off until they are known.

class SetSysControl {
public:
  bool isSet(unsigned /*index*/) const { return false; }
  // The player's switches are known; only the first call counts.
  void initSet() {}
  // The server has stored what was changed.
  void doSetRsp() {}

  // A switch each, until the server sends the player's own.
  static constexpr char INIT_SET[] = "0111000000000000000000000000000000000000";
};
