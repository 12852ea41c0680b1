#pragma once
// Offers the gift for a player's first purchase.

#include "Classes/basic/panel/ClosedPanel.h"

class FirstChargePanel : public ClosedPanel {};
