#pragma once
// The map of chapters and stages.

class WarMapControl {
public:
  void sendQueryWarMapInfoRqst() {}
};
