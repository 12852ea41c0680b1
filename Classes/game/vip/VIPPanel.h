#pragma once
// What each VIP level gives.

#include "Classes/basic/panel/ClosedPanel.h"

class VIPPanel : public ClosedPanel {};
