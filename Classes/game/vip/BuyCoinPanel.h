#pragma once
// Coins for gold.

#include "Classes/basic/panel/ClosedPanel.h"

class BuyCoinPanel : public ClosedPanel {};
