/*
 * Looks after a row of tab buttons: light() gives each its look and its tap, and choose() lights
 * one and then tells the handler.
 */
#include "Classes/basic/panel/TabRow.h"

#include "Classes/basic/panel/GuideContainer.h"

using namespace eng;

namespace {

constexpr Color kOtherTitle{123, 188, 225};
constexpr float kChosenSize = 24;
constexpr float kOtherSize = 22;
constexpr float kLargeScale = 1.2f;

}  // namespace

TabRow::TabRow(BaseLayout& owner, std::vector<std::string> buttons, Handler<int> onChoose,
               Titles titles, Color chosenTitle)
    : m_owner(owner),
      m_buttons(std::move(buttons)),
      m_onChoose(std::move(onChoose)),
      m_titles(titles),
      m_chosenTitle(chosenTitle) {}

void TabRow::choose(int tab) {
  // Keeps -1 from the handler; chooseNone() goes straight to light().
  if (tab < 0 || tab >= static_cast<int>(m_buttons.size())) return;
  // Lit first, so chosen() already gives the new tab inside the handler.
  light(tab);
  m_onChoose(tab);
}

void TabRow::light(int tab) {
  m_chosen = tab;
  for (int i = 0; i < static_cast<int>(m_buttons.size()); ++i) {
    ui::Button& each = button(i);
    each.setTitleColor(i == tab ? m_chosenTitle : kOtherTitle);
    if (m_titles == Titles::GROWING)
      each.setTitleFont({each.titleRenderer().font().file, i == tab ? kChosenSize : kOtherSize});
    if (m_titles == Titles::LARGE) each.titleRenderer().setScale(i == tab ? kLargeScale : 1);
    each.setHighlighted(i == tab);
    each.setTouchEnabled(i != tab);
    // Taps are wired here and nowhere else: until the first choose() or chooseNone() the buttons
    // do nothing.
    each.onTap({&m_owner, [this, i](ui::Widget& tapped) {
                  GuideContainer::tellTapped(tapped);
                  choose(i);
                }});
  }
}

ui::Button& TabRow::button(int tab) const {
  // Looked up at each use, so a row can be made before its owner's layout is read.
  return m_owner.widget<ui::Button>(m_buttons[static_cast<size_t>(tab)]);
}
