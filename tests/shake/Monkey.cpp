#include "tests/shake/Monkey.h"

#include "engine/app/Director.h"
#include "engine/app/View.h"
#include "engine/base/Log.h"
#include "engine/input/Keys.h"
#include "engine/input/TextInput.h"
#include "engine/ui/Pointer.h"

using eng::Point;
using eng::ui::Widget;

namespace {

constexpr const char* kKeys[] = {"W", "A", "S",          "D", "D", "Space",
                                 "K", "L", "Left Shift", "Q", "E"};
constexpr const char* kWords[] = {
    "Ann",
    "WELCOME",
    "%s%n%d",
    "<b>&amp;</",
    "#12#",
    "\xe9\x87\x91\xf0\x9f\x98\x80",
    " ",
    "0",
    "a\x01\xff",
    "Wwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwww"};
// It would log the monkey out before he has seen anything.
constexpr std::string_view kSpared = "exit_btn";

void collect(const eng::Node& node, std::vector<const Widget*>& found) {
  const auto* const widget = dynamic_cast<const Widget*>(&node);
  if (!node.isVisible() || (widget && !widget->isEnabled())) return;
  if (widget && widget->isTouchEnabled() && widget->name() != kSpared) found.push_back(widget);
  for (const eng::Ref<eng::Node>& child : node.children()) collect(*child, found);
}

}  // namespace

void Monkey::play(unsigned moves) {
  constexpr struct {
    size_t share;  // of a hundred
    void (Monkey::*act)();
  } kMoves[] = {{55, &Monkey::tapWidget}, {8, &Monkey::tapTwice},  {4, &Monkey::tapAnywhere},
                {6, &Monkey::drag},       {3, &Monkey::turnWheel}, {4, &Monkey::type},
                {12, &Monkey::moveKey},   {8, &Monkey::wait}};
  while (moves-- > 0) {
    size_t roll = m_dice.below(100);
    const auto* move = kMoves;
    for (; roll >= move->share; ++move) roll -= move->share;
    (this->*move->act)();
    m_game.step(static_cast<int>(m_dice.below(14)));
  }
  eng::keys().releaseAll();
}

Point Monkey::anywhere() {
  const eng::Size screen = eng::view().visibleSize();
  return {static_cast<float>(m_dice.below(static_cast<size_t>(screen.width))),
          static_cast<float>(m_dice.below(static_cast<size_t>(screen.height)))};
}

std::optional<Point> Monkey::anyWidget() {
  std::vector<const Widget*> widgets;
  collect(*eng::director().runningScene(), widgets);
  while (!widgets.empty()) {
    const size_t chosen = m_dice.below(widgets.size());
    const Widget& widget = *widgets[chosen];
    const Point middle = widget.worldRect().middle();
    if (eng::view().visibleRect().contains(middle) && eng::ui::nodeAt(middle) == &widget) {
      eng::log("[monkey]%s", widget.name().c_str());
      return middle - eng::view().visibleOrigin();
    }
    widgets.erase(widgets.begin() + static_cast<ptrdiff_t>(chosen));
  }
  return {};
}

void Monkey::tapWidget() { m_game.tap(anyWidget().value_or(anywhere())); }

void Monkey::tapTwice() {
  const Point place = anyWidget().value_or(anywhere());
  m_game.tap(place);
  m_game.tap(place);
}

void Monkey::tapAnywhere() { m_game.tap(anywhere()); }

void Monkey::drag() {
  const Point from = anyWidget().value_or(anywhere());
  m_game.drag(from, anywhere());
}

void Monkey::turnWheel() {
  const Point place = anywhere() + eng::view().visibleOrigin();
  eng::ui::turnWheel(place, static_cast<float>(m_dice.below(11)) - 5);
}

void Monkey::type() {
  if (eng::textInput().receiver()) m_game.type(m_dice.oneOf(kWords));
}

void Monkey::moveKey() {
  const std::string key = m_dice.oneOf(kKeys);
  m_dice.below(2) == 0 ? m_game.press(key) : m_game.release(key);
}

void Monkey::wait() { m_game.run(1); }
