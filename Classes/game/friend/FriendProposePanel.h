#pragma once
// Proposes players as friends.

#include "Classes/basic/panel/ClosedPanel.h"

class FriendProposePanel : public ClosedPanel {};
