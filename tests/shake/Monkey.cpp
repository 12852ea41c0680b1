/*
 * Plays the game by weighted chance. move draws one act from a table, carries it out and lets the
 * game run on for some steps. Acts that need a widget ask onAnyWidget, which weighs the visible
 * targets by how often their kind was chosen before, counted in m_taps for the life of the monkey.
 * Keys and fingers may stay down from one move to the next, until a later move or letGo releases
 * them.
 */
#include "tests/shake/Monkey.h"

#include <algorithm>
#include <numeric>

#include "Classes/basic/panel/BasePanel.h"
#include "engine/app/Director.h"
#include "engine/app/View.h"
#include "engine/base/Log.h"
#include "engine/input/Keys.h"
#include "engine/input/TextInput.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/TableView.h"

using eng::Node;
using eng::Point;
using eng::ui::Widget;

namespace {

// A key listed twice is drawn twice as often: D comes up in two of nine draws.
constexpr const char* kHeldKeys[] = {"W", "A", "S", "D", "D", "Left", "Space", "Space", "J"};
constexpr const char* kHitKeys[] = {"K", "L", "Left Shift", "Q", "E", "Return", "Escape"};
constexpr int kFingers[] = {3, 4};  // the others are the fighting player's
constexpr const char* kWords[] = {
    "Ann",
    "Bob",
    "WELCOME",
    "%s%n%d",
    "<b>&amp;</",
    "#12#",
    "\xe9\x87\x91\xf0\x9f\x98\x80",
    " ",
    "0",
    "a\x01\xff",
    "Wwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwww"};
constexpr std::string_view kWaysOut[] = {"close_btn",    "back_btn",    "return_btn", "exit_btn",
                                         "no_btn",       "cancel_btn",  "giveup_btn", "pause_btn",
                                         "gold_add_btn", "coin_add_btn"};

void collectTargets(const Node& node, std::vector<const Node*>& found) {
  const auto* const widget = dynamic_cast<const Widget*>(&node);
  // A hidden node or disabled widget takes its whole subtree with it, whereas one that merely
  // ignores touches is still searched for children.
  if (!node.isVisible() || (widget && !widget->isEnabled())) return;
  if (widget ? widget->isTouchEnabled() : dynamic_cast<const eng::ui::TableView*>(&node) != nullptr)
    found.push_back(&node);
  for (const eng::Ref<Node>& child : node.children()) collectTargets(*child, found);
}

// "MailPanel/item_" for every numbered item of that panel.
std::string kindOf(const Node& target) {
  // The walk starts at the target itself, so a panel is its own screen; without a panel above, it
  // ends at the root.
  const Node* screen = &target;
  while (screen->parent() && !dynamic_cast<const BasePanel*>(screen)) screen = screen->parent();
  std::string kind = screen->name() + "/" + target.name();
  std::erase_if(kind, [](char letter) { return letter >= '0' && letter <= '9'; });
  return kind;
}

// Mere backgrounds, which have nothing to offer but to close their panel, count as such.
bool isWayOut(const Node& target) {
  return std::ranges::count(kWaysOut, target.name()) > 0 ||
         dynamic_cast<const BasePanel*>(&target) || dynamic_cast<const BasePanel*>(target.parent());
}

}  // namespace

void Monkey::move() {
  // The shares must add up to 100, because the loop that picks a move has no other bound. A roll
  // of 60 passes tapWidget, leaving 4, which is below 6 and gives tapTwice.
  constexpr struct {
    size_t share;  // of a hundred
    void (Monkey::*act)();
  } kMoves[] = {
      {56, &Monkey::tapWidget},  {6, &Monkey::tapTwice},   {6, &Monkey::tapWithTwoFingers},
      {2, &Monkey::tapAnywhere}, {6, &Monkey::moveFinger}, {5, &Monkey::drag},
      {2, &Monkey::turnWheel},   {7, &Monkey::moveKey},    {5, &Monkey::hitKey},
      {1, &Monkey::lookAway},    {4, &Monkey::wait}};
  // Typing comes on top of the move drawn below, not instead of it.
  if (eng::textInput().receiver() && m_dice.below(3) > 0) type();

  size_t roll = m_dice.below(100);
  const auto* move = kMoves;
  for (; roll >= move->share; ++move) roll -= move->share;
  (this->*move->act)();
  m_game.step(static_cast<int>(m_dice.below(14)));
}

void Monkey::letGo() {
  eng::keys().releaseAll();
  for (const int finger : kFingers) m_game.lift(finger);
}

// --- Where he points

Point Monkey::anywhere() {
  const eng::Size screen = eng::view().visibleSize();
  return {static_cast<float>(m_dice.below(static_cast<size_t>(screen.width))),
          static_cast<float>(m_dice.below(static_cast<size_t>(screen.height)))};
}

size_t Monkey::appetiteFor(const Node& target) const {
  constexpr size_t kForWhatIsNew = 1'000'000;
  constexpr size_t kDislikeOfLeaving = 40;
  const auto known = m_taps.find(kindOf(target));
  const size_t taps = known == m_taps.end() ? 1 : 1 + known->second;
  // A new kind weighs 1,000,001, after one tap 250,001, and a new way out 25,001. The leading 1
  // keeps even a much tapped kind above zero, so that it can still be drawn.
  return 1 + kForWhatIsNew / (taps * taps) / (isWayOut(target) ? kDislikeOfLeaving : 1);
}

Point Monkey::onAnyWidget() {
  std::vector<const Node*> targets;
  collectTargets(*eng::director().runningScene(), targets);
  std::vector<size_t> appetites;
  for (const Node* const target : targets) appetites.push_back(appetiteFor(*target));

  // To ask what is in reach is slow, so only the chosen one is asked about.
  while (const size_t sum = std::reduce(appetites.begin(), appetites.end())) {
    size_t chosen = 0;
    // Walks the weights until the roll falls within one. With weights 5 and 3, a roll of 6 passes
    // the first and lands in the second with 1 left. Weights of zero are stepped over.
    for (size_t roll = m_dice.below(sum); roll >= appetites[chosen]; ++chosen)
      roll -= appetites[chosen];
    // Struck out before it is tried, so a target out of reach is not drawn again and the loop ends
    // once all weights are zero.
    appetites[chosen] = 0;

    const Node& target = *targets[chosen];
    const eng::Rect area = target.worldRect();
    const auto offCentre = [this](float length) {
      // Gives -0.4 to 0.4 of the length: on a width of 200, at most 80 from the middle, which
      // leaves the edges out.
      return length * (static_cast<float>(m_dice.below(81)) - 40) / 100;
    };
    const Point place = area.middle() + Point{offCentre(area.width), offCentre(area.height)};
    // A target covered by another node at this place is passed over without being counted.
    if (!eng::view().visibleRect().contains(place) || eng::ui::nodeAt(place) != &target) continue;
    ++m_taps[kindOf(target)];
    eng::log("[monkey]%s", kindOf(target).c_str());
    // Places are handed to the game relative to the visible origin, as those of anywhere are.
    return place - eng::view().visibleOrigin();
  }
  return anywhere();
}

// --- What he does

void Monkey::tapWidget() { m_game.tap(onAnyWidget()); }

void Monkey::tapTwice() {
  const Point place = onAnyWidget();
  m_game.tap(place);
  m_game.tap(place);
}

void Monkey::tapWithTwoFingers() {
  // The first choice is already counted when the second is made, which makes another kind likelier
  // for the second finger.
  for (const int finger : kFingers) m_game.hold(finger, onAnyWidget());
  for (const int finger : kFingers) m_game.lift(finger);
}

void Monkey::tapAnywhere() { m_game.tap(anywhere()); }

// It stays down while he goes on.
void Monkey::moveFinger() {
  const int finger = m_dice.oneOf(kFingers);
  if (m_dice.below(2) == 0)
    m_game.hold(finger, onAnyWidget());
  else
    m_game.lift(finger);
}

void Monkey::drag() {
  // Drawn in a statement of its own, since C++ leaves the order of arguments open and the same
  // dice could otherwise give another drag.
  const Point from = onAnyWidget();
  m_game.drag(from, anywhere());
}

void Monkey::turnWheel() {
  // The wheel goes to the engine directly and not through the game, so the origin is added back
  // here.
  const Point place = anywhere() + eng::view().visibleOrigin();
  eng::ui::turnWheel(place, static_cast<float>(m_dice.below(11)) - 5);
}

void Monkey::type() {
  for (size_t deleted = m_dice.below(20); deleted > 0; --deleted)
    eng::textInput().receiver()->deletePressed();
  m_game.type(m_dice.oneOf(kWords));
}

void Monkey::moveKey() {
  const std::string key = m_dice.oneOf(kHeldKeys);
  if (m_dice.below(2) == 0)
    m_game.press(key);
  else
    m_game.release(key);
}

void Monkey::hitKey() { m_game.hit(m_dice.oneOf(kHitKeys)); }

void Monkey::lookAway() {
  m_game.stepper().toBackground();
  m_game.run(static_cast<double>(m_dice.below(10)));
  m_game.stepper().toForeground();
}

void Monkey::wait() { m_game.run(1); }
