/*
 * Sends the end of a fight and keeps at it until an answer, a refusal or a change of scene. send()
 * keeps the request and the running scene's id, and a timer then calls repeat(). answered() drops
 * the request and the timer together.
 */
#include "Classes/game/fight/EndReport.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/scene/BaseScene.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/fight/CFightObj.h"
#include "engine/app/Scheduler.h"

namespace {

constexpr float kRepeatAfter = 10;  // as long as the wait is shown
constexpr float kTimeToReadRefusal = 3;

uint64_t runningScene() {
  const BaseScene* const scene = BaseScene::running();
  return scene ? scene->id() : 0;
}

void leave(uint64_t scene) {
  // The player may have gone elsewhere during the delay, and a later scene must not be closed.
  if (scene != runningScene()) return;
  the<CFightObj>().restoreRealWeapon();
  the<CityControl>().returnToCity();
}

}  // namespace

void EndReport::send(std::function<void()> request) {
  // Ends an earlier wait, so that only one timer runs.
  answered();
  m_request = std::move(request);
  m_scene = runningScene();
  m_mayRepeat = true;
  eng::scheduler().every(kRepeatAfter, {this, &EndReport::repeat});
  m_request();
}

void EndReport::sendOnce(std::function<void()> request) {
  send(std::move(request));
  // After send(), which sets it to true.
  m_mayRepeat = false;
}

void EndReport::repeat() {
  if (runningScene() != m_scene) return answered();
  m_mayRepeat ? m_request() : refused();
}

void EndReport::answered() {
  m_request = nullptr;
  eng::scheduler().cancel({this, &EndReport::repeat});
}

void EndReport::refused() {
  // Without a waiting end, or on a second refusal, nothing happens.
  if (!m_request) return;
  answered();
  eng::scheduler().once(kTimeToReadRefusal, {this, [scene = m_scene] { leave(scene); }});
}
