#pragma once
// What lies over the city's map: the hero's head block, the money bar, the experience bar, the
// main task, the notice button and three bars of entries. CityControl keeps the one that there is,
// and each city scene puts it into its layer.

#include "Classes/basic/panel/BaseLayout.h"
#include "Classes/basic/panel/GuideContainer.h"

class BottomEntryLayout;
class HeadEntryLayout;
class ImageNumber;
class ModuleFlyIn;
class MoneyBar;
class TaskTrace;
class TopEntryLayout;

class CityScreenView : public BaseLayout, public GuideContainer {
public:
  CityScreenView();
  ~CityScreenView() override;

  // --- Show the player's data; nothing while nobody is logged in
  void updateUI();
  void updateExp();
  void updateFightPower();
  void updateGold();
  void updateCoin();
  void updateManual();
  void updateTask();
  void updateEntry();

  // --- Entries
  void badgeEntryBtn(unsigned entryID, unsigned number);
  // The notice button is there while a notice waits.
  void updateNotification();
  void unfoldEntry();
  // Lets the module's entry fly in; nothing for a module without one.
  void moduleOpen(unsigned moduleID);
  bool isModuleFlying() const;

  // Moves the money bar over the panels, and back.
  void bringAssetsToTop();
  void bringAssetsToBottom();

  void makeWayForGuide(const std::string& name) override;
  eng::Node* getGuideNodeByName(const std::string& name) override;
  void onEnter() override;
  void onLeave() override;

private:
  void initUI() override;
  void buildHeadBlock();
  void placeIntoCorners();
  void startFlight(unsigned entryID);
  void flyArrived(unsigned moduleID, unsigned entryID);

  eng::Ref<ImageNumber> m_level, m_vipLevel, m_fightPower;
  eng::Ref<MoneyBar> m_moneyBar;
  eng::Ref<TaskTrace> m_trace;
  eng::Ref<HeadEntryLayout> m_headEntries;
  eng::Ref<TopEntryLayout> m_topEntries;
  eng::Ref<BottomEntryLayout> m_bottomEntries;
  eng::Ref<ModuleFlyIn> m_flyIn;
  Child<eng::ui::Layout> m_head{*this, "head_layout"};
  Child<eng::ui::Layout> m_exp{*this, "exp_layout"};
  Child<eng::ui::Button> m_notice{*this, "notify_btn"};
};
