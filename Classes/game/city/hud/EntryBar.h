#pragma once
// The bars of entry buttons on the city's screen. Each takes over a part of that screen's layout,
// has a button for those of its entries that are open, and opens the feature on a tap.

#include <map>
#include <span>

#include "Classes/basic/panel/BaseLayout.h"

class EntryBar : public BaseLayout {
public:
  static constexpr float kButtonDistance = 108;

  explicit EntryBar(eng::ui::Layout& host);
  bool init() override;

  // Follows what has opened and closed.
  virtual void updateEntry() = 0;
  // Null for an entry that is closed, or not this bar's.
  eng::ui::Button* getEntryBtn(unsigned entryID) const;
  void badgeEntryBtn(unsigned entryID, unsigned number);

protected:
  using Buttons = std::vector<eng::Ref<eng::ui::Button>>;

  // The buttons of those entries that are open, in their order; new ones are added to the parent.
  Buttons showOpenEntries(std::span<const unsigned> entries, eng::Node& parent);

  virtual eng::Ref<eng::ui::Button> makeButton(unsigned entryID);
  virtual void mark(eng::ui::Button& button, bool on);
  virtual void enter(unsigned entryID);
  void removeEntryBtn(unsigned entryID);

private:
  eng::ui::Button& addEntryBtn(unsigned entryID, eng::Node& parent);

  eng::Ref<eng::ui::Layout> m_host;
  std::map<unsigned, eng::Ref<eng::ui::Button>> m_buttons;
};

// Below the hero's head: chat, mail and settings.
class HeadEntryLayout : public EntryBar {
public:
  using EntryBar::EntryBar;
  void updateEntry() override;

private:
  eng::Ref<eng::ui::Button> makeButton(unsigned entryID) override;
  void mark(eng::ui::Button& button, bool on) override;
  void enter(unsigned entryID) override;
};

// Below the money bar: offers and the things of the day, in rows from right to left.
class TopEntryLayout : public EntryBar {
public:
  using EntryBar::EntryBar;
  void updateEntry() override;
};
