#pragma once
// The operator's notice to all players.

#include "Classes/basic/panel/ClosedPanel.h"

class NoticePanel : public ClosedPanel {};
