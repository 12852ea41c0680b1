#pragma once
// Buttons of which one is chosen. The chosen one takes no taps and has the bright title.
//
//   TabRow m_tabs{*this, {"weapon_btn", "equip_btn", "item_btn"}, {this, &BagPanel::showTab}};
//   void BagPanel::onOpen() { m_tabs.choose(0); }

#include <string>
#include <vector>

#include "Classes/basic/panel/BaseLayout.h"

class TabRow {
public:
  // How much larger the chosen title is than the others: not at all, a little, or by a fifth.
  enum class Titles { EQUAL, GROWING, LARGE };

  TabRow(BaseLayout& owner, std::vector<std::string> buttons, eng::Handler<int> onChoose,
         Titles titles = Titles::EQUAL, eng::Color chosenTitle = {255, 250, 174});

  // What a tap on the button does. Tells the handler, also when the tab was chosen already.
  void choose(int tab);
  // Something else is shown than any of the tabs. The handler hears nothing.
  void chooseNone() { light(-1); }
  int chosen() const { return m_chosen; }  // -1 at first

private:
  void light(int tab);
  eng::ui::Button& button(int tab) const;

  BaseLayout& m_owner;
  std::vector<std::string> m_buttons;
  eng::Handler<int> m_onChoose;
  Titles m_titles;
  eng::Color m_chosenTitle;
  int m_chosen = -1;
};
