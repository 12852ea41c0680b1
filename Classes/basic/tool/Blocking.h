#pragma once
// Runs a step during which the whole game stands still, such as connecting. It starts a moment
// later, so that the loading sign is on the screen by then:
//
//   BasePanel::showLoading();
//   doBlocking({this, &GameInf::connect});

#include "engine/base/Handler.h"

void doBlocking(eng::OwnedHandler<float> step);
