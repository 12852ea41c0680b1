#pragma once
// Shows what is in a package, and opens it.

#include "Classes/basic/panel/ClosedPanel.h"

class PackageInfoPanel : public ClosedPanel {
public:
  void showPackage(uint32_t /*package*/) {}
};
