#pragma once
// Chooses the account to log in with, on the one platform that has two.

#include "Classes/basic/panel/ClosedPanel.h"

class KalvineLoginPanel : public ClosedPanel {};
