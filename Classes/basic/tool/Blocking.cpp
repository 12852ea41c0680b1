/*
 * Lets the loading sign appear if its layer has been made, then schedules the step once, with or
 * without it.
 */
#include "Classes/basic/tool/Blocking.h"

#include "Classes/basic/panel/CLoadingLayer.h"
#include "engine/app/Scheduler.h"

namespace {

constexpr float kFirstFrames = 0.1f;

}  // namespace

void doBlocking(eng::OwnedHandler<float> step) {
  if (CLoadingLayer* const wait = CLoadingLayer::ofPanels().peek()) wait->appear();
  eng::scheduler().once(kFirstFrames, std::move(step));
}
