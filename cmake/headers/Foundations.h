#pragma once
// Client.h, and those of the client's own headers that most features stand on.

#include "Classes/CVLib/CVFormat.h"
#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"
#include "Classes/basic/net/QBaseProxy.h"
#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/tool/OnDemand.h"
#include "Classes/event/CQEventMgr.h"
#include "cmake/headers/Client.h"
