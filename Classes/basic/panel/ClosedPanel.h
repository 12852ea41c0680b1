#pragma once
// A panel whose feature is not there yet: it stays closed and says so in the log.

#include "Classes/basic/panel/BasePanel.h"

class ClosedPanel : public BasePanel {
public:
  void open() override { eng::log("[warn]%s is not there yet", typeName().c_str()); }
  bool isMeetAutoOpen() override { return false; }
};
