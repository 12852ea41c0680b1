#pragma once
// The link to the game server. There is none yet: it is never connected.

class QNetMgr {
public:
  bool IsConnect() const { return false; }
  // Handles every complete reply; below 0 when not connected.
  int DoRecv() { return -1; }
};
