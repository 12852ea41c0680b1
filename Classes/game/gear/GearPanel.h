#pragma once
// The screen of one weapon or one piece of equipment: its card, and beside it the tab that the
// player has chosen. A subclass brings the card and the tabs; this class keeps them in step with
// what the player owns. What the player does not own is shown without tabs.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/GuideContainer.h"
#include "Classes/basic/panel/TabRow.h"
#include "Classes/game/gear/AdvanceTab.h"
#include "Classes/game/gear/GearCard.h"
#include "Classes/game/gear/LevelUpTab.h"

class GearPanel : public BasePanel, public GuideContainer {
public:
  const rules::Gear& getGear() const { return m_gear; }
  // Shows it as the player has it now.
  void updateUI();
  void refresh() override { updateUI(); }

  // --- The server's answers
  void onLevelledUp();
  virtual void playAdvEffect();
  // By an advance or a refit.
  void onImproved();
  // A refusal: the shown tab begins anew.
  void doRspError();

  eng::Node* getGuideNodeByName(const std::string& name) override;

protected:
  struct Tab {
    const char* button;
    const char* layout;
    GearTab* tab;
    bool isHidden = false;  // the button: nothing opens the tab yet
  };
  GearPanel(std::string layoutFile, uint32_t sound, GuideUIType guideType, GearStock& stock);

  // For initUI(). The first tabs are those of the level-up, the advance and the refit. The buttons
  // of others look the same whatever is shown.
  void bind(GearCard& card, const char* cardLayout, std::vector<Tab> tabs);
  void show(const rules::Gear& gear);
  void onClose() override;
  // The card celebrates so many levels, which may be none.
  virtual void playLvUpEff(uint32_t levels) { m_card->playLvUpEff(levels); }
  // Before another tab, another thing, or the end.
  virtual void leaveTab();

private:
  enum { LEVEL_UP_TAB, ADVANCE_TAB, REFIT_TAB };

  void showChildLayout(int tab);
  eng::ui::Button& buttonOf(const Tab& tab) { return widget<eng::ui::Button>(tab.button); }
  LevelUpTab& levelUpTab() const { return static_cast<LevelUpTab&>(*m_tabs[LEVEL_UP_TAB].tab); }
  AdvanceTab& advanceTab() const { return static_cast<AdvanceTab&>(*m_tabs[ADVANCE_TAB].tab); }

  GearStock& m_stock;
  rules::Gear m_gear;
  GearCard* m_card = nullptr;
  std::vector<Tab> m_tabs;
  std::optional<TabRow> m_buttons;
  GearTab* m_shown = nullptr;
};
