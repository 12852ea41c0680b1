/*
 * Covers the running scene with an overlay while m_isAsked or m_isOwed is set. Both kinds of wait
 * begin through cover(), which does nothing more when the overlay is up, and end through
 * uncoverWhenDone(), which removes it once both flags are down. Only the wait of a panel runs
 * against a timer.
 */
#include "Classes/basic/panel/CLoadingLayer.h"

#include "Classes/CVLib/CVSingleton.h"
#include "engine/app/Director.h"
#include "engine/app/View.h"
#include "engine/base/Log.h"
#include "engine/input/Touch.h"

using namespace eng;

namespace {

constexpr int kAboveScene = 1000;
constexpr float kPatience = 10;  // seconds
constexpr float kUnseen = 0.3f;  // seconds; most answers come sooner, and the tip would only flash

}  // namespace

OnDemand<CLoadingLayer>& CLoadingLayer::ofPanels() { return the<OnDemand<CLoadingLayer>>(); }

bool CLoadingLayer::init() {
  if (!Layer::init()) return false;
  frames().addSheet("ui_v2/loading_ui.plist");
  setTouchPriority(kFirstTouchPriority);
  setTouchSwallow(true);
  setTouchEnabled(true);

  m_tip = make<Sprite>("loading_ui/loading_tip.png");
  m_tip->setPosition(view().visibleMiddle());
  add(m_tip, 100);
  m_frame = make<Sprite>("loading_ui/1.png");
  m_frame->setPosition(m_tip->size().width / 2 - 100, m_tip->size().height / 2);
  m_tip->add(m_frame);

  // Twelve pictures of 0.06 s make a round of 0.72 s.
  FrameAnimation animation{.frames = {}, .secondsPerFrame = 0.06f};
  for (int i = 1; i <= 12; ++i)
    animation.frames.push_back("loading_ui/" + std::to_string(i) + ".png");
  m_animation = forever(make<Animate>(animation));
  return true;
}

void CLoadingLayer::showLoading(Handler<> onTimeout) {
  m_onTimeout = std::move(onTimeout);
  if (!cover()) return;
  // Set only after cover(), which takes a raised flag to mean that the overlay is up already.
  m_isAsked = true;
  // A repeated call starts the ten seconds afresh.
  unschedule({this, &CLoadingLayer::giveUp});
  schedule(kPatience, {this, &CLoadingLayer::giveUp});
}

void CLoadingLayer::doLoadingDone() {
  m_isAsked = false;
  uncoverWhenDone();
}

void CLoadingLayer::waitForDeed(bool isOwed) {
  // False skips cover() and just ends this wait. Without a running scene cover() fails and nothing
  // is noted as owed.
  m_isOwed = isOwed && cover();
  uncoverWhenDone();
}

bool CLoadingLayer::cover() {
  if (isLoading()) return true;
  Scene* const scene = director().runningScene();
  if (!scene) {
    log("[error]CLoadingLayer::showLoading fail,running scene is null.panel=%s",
        typeName().c_str());
    return false;
  }
  uncoverWhenDone();      // the scene that has just been left still holds it
  touches().cancelAll();  // those that are down already must not tap either
  m_tip->setPosition(view().visibleMiddle());
  m_tip->setVisible(false);
  m_frame->run(m_animation);
  // Runs on the frame, not on the tip: a touch stops the tip's actions and must not cancel its
  // appearing. An answer after 0.2 s stops it before anything was seen.
  m_frame->run(sequence({make<Delay>(kUnseen),
                         make<Call>(Handler<Node&>{this, [this] { m_tip->setVisible(true); }})}));
  scene->add(this, kAboveScene);
  return true;
}

void CLoadingLayer::uncoverWhenDone() {
  if (isLoading()) return;
  m_tip->stopAllActions();
  m_frame->stopAllActions();
  removeFromParent();
}

// While a deed is owed its panel must stay to show the outcome.
void CLoadingLayer::giveUp() {
  if (m_isOwed) return;
  // A copy, since removing the overlay leads to onLeave(), which clears the member. Called last,
  // the handler may start a new wait.
  const Handler<> onTimeout = m_onTimeout;
  doLoadingDone();
  onTimeout();
}

// The scene may be replaced while the overlay is shown.
void CLoadingLayer::onLeave() {
  Layer::onLeave();
  unscheduleAll();
  // A flag left up would make cover() believe that the next scene is covered.
  m_isAsked = m_isOwed = false;
  m_onTimeout = nullptr;
}

bool CLoadingLayer::touchBegan(const Touch&) {
  m_tip->stopAllActions();
  // Measured from the middle, not from where the tip is now, so quick taps cannot push it away.
  const Point place = view().visibleMiddle();
  const Ref<Action> shake = sequence(
      {make<MoveTo>(0.08f, place + Point{-3, -3}), make<MoveTo>(0.08f, place + Point{3, 3})});
  m_tip->run(repeat(shake, 5));
  return true;
}
