/*
 * Steps through a presentation in which the end of one movement starts the next. The entry appears
 * and is offered; a tap plays the take-off, whose end calls the first handler; the owner answers
 * with flyTo(), and the arrival plays the landing, after which the node removes itself.
 * m_isOffered marks the one phase in which a tap counts.
 */
#include "Classes/game/city/hud/ModuleFlyIn.h"

#include <cmath>
#include <numbers>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/basic/widget/Effects.h"
#include "Classes/basic/widget/Fonts.h"
#include "Classes/basic/widget/NodeColorUtil.h"
#include "Classes/game/city/EntryControl.h"
#include "engine/actions/Actions.h"
#include "engine/app/View.h"

using namespace eng;

namespace {

constexpr char kEffect[] = "ut00011";
constexpr char kAppear[] = "fly01";
constexpr char kShine[] = "fly02";
constexpr char kTakeOff[] = "fly03";
constexpr char kLand[] = "fly04";

constexpr int kTapToGoOnText = 1693;
constexpr uint8_t kDimming = 64;
constexpr float kFlightSeconds = 0.2f;
constexpr float kFlightEase = 1.6f;

}  // namespace

ModuleFlyIn::ModuleFlyIn(unsigned entryID, std::string words, Handler<> onTakeOff,
                         Handler<> onArrived)
    : m_entryID(entryID),
      m_words(std::move(words)),
      m_onTakeOff(std::move(onTakeOff)),
      m_onArrived(std::move(onArrived)) {}

bool ModuleFlyIn::init() {
  if (!BaseLayout::init()) return false;
  setName("bg_mask");
  setKeys("enter");
  setPosition(view().visibleOrigin());
  setSize(view().visibleSize());
  setBackground(kBlack, kDimming);
  // The mask and the button share one handler, so a tap anywhere on the screen is enough.
  whenTapped(*this, &ModuleFlyIn::accept);
  const Point middle = localRect().middle();

  armatures().load(CToolUtils::effectFile(kEffect));
  m_effect = make<Armature>(kEffect);
  m_effect->setPosition(middle);
  // Listening starts before the first movement is played, since its end is what makes the offer.
  m_effect->onMovement({this, &ModuleFlyIn::onBtnEffPlayEvent});
  add(m_effect);

  m_button = the<EntryControl>().createEntryBtn(m_entryID);
  m_button->setName("func" + std::to_string(m_entryID));
  m_button->setPosition(middle);
  whenTapped(*m_button, &ModuleFlyIn::accept);
  add(m_button);

  m_label = make<ui::Label>(m_words, textFont(28));
  m_label->setColor({0, 255, 0});
  m_label->renderer().setOutline({0.8f, {255, 255, 0}});
  NodeColorUtil::addShadow(*m_label);
  m_label->setPosition(middle - Point{0, m_button->size().height});
  add(m_label);
  const Ref<ui::Label> hint = make<ui::Label>(TextStr(kTapToGoOnText), textFont(24));
  hint->setPosition(0, -m_label->size().height - 10);
  m_label->add(hint);

  // Button and words stay hidden until the appearing movement has ended.
  offer(false);
  m_effect->play(kAppear, Armature::Loop::Once);
  // A figure that is missing would never tell that it has ended, and the mask would stay for ever.
  return m_effect->isPlaying();
}

void ModuleFlyIn::onBtnEffPlayEvent(Armature&, MovementEvent event, const std::string& movement) {
  // Other events are passed over. The shining movement loops and has no branch below: it is the
  // tap that ends it.
  if (event != MovementEvent::Complete) return;
  if (movement == kAppear) {
    m_effect->play(kShine, Armature::Loop::Forever);
    offer(true);
  } else if (movement == kTakeOff) {
    clearBackground();
    offer(false);
    // Nothing here leads on to the landing by itself: that takes the call of flyTo() by this
    // handler.
    m_onTakeOff();
  } else if (movement == kLand) {
    // The effect is unloaded after its last movement, when the figure is no longer needed.
    unloadEffect(kEffect);
    removeFromParent();
  }
}

void ModuleFlyIn::offer(bool on) {
  m_isOffered = on;
  m_button->setVisible(on);
  m_label->setVisible(on);
}

void ModuleFlyIn::accept() {
  // Clears the flag with the first tap, so further taps cannot start the take-off again.
  if (std::exchange(m_isOffered, false)) m_effect->play(kTakeOff, Armature::Loop::Once);
}

void ModuleFlyIn::flyTo(Point world) {
  const Point target = toLocal(world);
  const Point way = target - m_effect->position();
  // Turns the counterclockwise angle of atan2 into a clockwise rotation for a figure that points
  // down when unturned: flying straight down gives 0, to the right -90, straight up -180.
  m_effect->setRotation(-std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float> - 90);
  m_effect->run(sequence({make<Eased>(Ease::In, make<MoveTo>(kFlightSeconds, target), kFlightEase),
                          make<Call>(Handler<Node&>{this, &ModuleFlyIn::flyArrived})}));
}

void ModuleFlyIn::flyArrived() {
  // Set before the handler runs, because the owner's isModuleFlying() reads it and the handler
  // goes on to open panels. Touch is switched off as well, so the mask takes no more taps while
  // the landing still plays.
  m_hasArrived = true;
  setTouchEnabled(false);
  m_effect->play(kLand, Armature::Loop::Once);
  m_onArrived();
}
