#pragma once
// The calendar of the daily sign-in.

#include "Classes/basic/panel/ClosedPanel.h"

class SignInPanel : public ClosedPanel {};
