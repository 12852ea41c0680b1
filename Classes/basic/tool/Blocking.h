#pragma once
// For a step that the whole game stands still for, such as connecting. The player first sees what
// he waits for:
//
//   BasePanel::showLoading();
//   doBlocking({this, &GameInf::connect});

#include "engine/base/Handler.h"

void doBlocking(eng::OwnedHandler<float> step);
