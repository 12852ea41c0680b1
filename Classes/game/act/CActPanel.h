#pragma once
// The activities: a tab for each on the left, and the chosen one's page on the right.

#include <map>

#include "Classes/basic/panel/BasePanel.h"

class ActLayout;

class CActPanel : public BasePanel {
public:
  CActPanel();
  ~CActPanel() override;

  void refresh() override { query(); }
  void query() override;
  // The list has come anew; the chosen tab stays if it is still there.
  void updateUI();
  // Shows the chosen activity's page as the activity now stands.
  void updateContent();

private:
  void initUI() override;
  void onOpen() override { query(); }
  void onClose() override;
  void setTypeIdx(int index);
  ActLayout* pageOf(uint32_t type);

  int m_chosen = 0;
  std::map<uint32_t, eng::Ref<ActLayout>> m_pages;  // by type, made when first shown
  Child<eng::ui::ListView> m_tabs{*this, "act_list"};
  Child<eng::ui::Layout> m_pageArea{*this, "act_layout"};
};
