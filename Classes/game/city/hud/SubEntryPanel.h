#pragma once
// The open entries of one group, side by side over the dimmed city. A tap beside them closes it.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/GuideContainer.h"

class SubEntryPanel : public BasePanel, public GuideContainer {
public:
  enum Type { WEAPONS, GROWTH, SOCIAL, CHALLENGE, BUSINESS };

  SubEntryPanel();

  void openWithType(Type type);
  void badgeEntryBtn(unsigned entryID, unsigned number);
  eng::Node* getGuideNodeByName(const std::string& name) override;

private:
  void initUI() override;
  void showEntries(const std::vector<unsigned>& entries);
  void enter(unsigned entryID);
  eng::ui::Widget* getEntryBtn(unsigned entryID) const;

  Child<eng::ui::Layout> m_buttons{*this, "entries_layout"};
};
