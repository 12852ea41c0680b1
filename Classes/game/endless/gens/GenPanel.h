#pragma once
// The base of the two panels that sell gens before a run, and of their rows. A panel adds its rows
// in initUI(); the server's list fills them.

#include <vector>

#include "Classes/ProtoDescCpp/CSInfiniteMsg.pb.h"
#include "Classes/basic/panel/BasePanel.h"

// "Attack +20%"
std::string getDescByGenInfo(const vmsg::CSGen& gen);

class GenItem : public BaseLayout {
public:
  GenItem(const char* layoutFile, const char* buyButton)
      : BaseLayout(layoutFile), m_buy(*this, buyButton) {}

  void setObj(int index, const vmsg::CSGen& gen);

private:
  virtual void show(int index, const vmsg::CSGen& gen) = 0;
  void buy();

  Child<eng::ui::Button> m_buy;
  int m_index = 0;
  vmsg::CSGen m_gen;
};

class GenPanel : public BasePanel {
public:
  explicit GenPanel(const char* layoutFile) : BasePanel(layoutFile, {.moneyBar = true}) {}

  virtual void updateUI();
  void updateItemByIdx(int index, const vmsg::CSGen& gen);

protected:
  void addItem(eng::ui::ListView& list, const eng::Ref<GenItem>& item);

private:
  // What the random gen has turned out to be; empty until it is bought.
  virtual void updateRandDesc(const std::string& description) = 0;
  void onOpen() override;
  void showDrawn(const std::string& description);

  Child<eng::ui::Label> m_hint{*this, "hint_txt"};
  std::vector<eng::Ref<GenItem>> m_items;
};
