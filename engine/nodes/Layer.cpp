/*
 * Keeps a layer's touch settings and registers it with the dispatcher only from onEnter() to
 * onLeave().
 */
#include "engine/nodes/Layer.h"

#include "engine/app/View.h"

namespace eng {

Layer::Layer() { setSize(view().designSize()); }

void Layer::setTouchEnabled(bool on) {
  m_touchEnabled = on;
  // Off the stage only the setting is kept, for onEnter(). On it, has() prevents a second add(),
  // which would cancel held fingers.
  if (!onStage()) return;
  if (!on)
    touches().remove(*this);
  else if (!touches().has(*this))
    touches().add(*this, m_touchPriority, m_touchSwallow);
}

void Layer::setTouchPriority(int priority) {
  m_touchPriority = priority;
  touches().setPriority(*this, priority);
}

void Layer::setTouchSwallow(bool on) {
  m_touchSwallow = on;
  touches().setSwallow(*this, on);
}

void Layer::onEnter() {
  if (m_touchEnabled) touches().add(*this, m_touchPriority, m_touchSwallow);
  Node::onEnter();
}

void Layer::onLeave() {
  touches().remove(*this);
  Node::onLeave();
}

}  // namespace eng
