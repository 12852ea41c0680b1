#pragma once
// The account's roles on the chosen server: the picked one stands in the middle and is played.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/game/login/view/RoleCard.h"
#include "Classes/game/role/CMainHero.h"

class ChooseRolePanel : public BasePanel {
public:
  ChooseRolePanel()
      : BasePanel("ui_v2/ChooseRolePanelUI.ExportJson",
                  {.clickOutToClose = false, .backButton = true}) {}

  // The list of roles has come.
  void updateUI();

  // The roles under numbers of their own, which begin at 56.
  void selectRoleByTag(int tag) { selectRole(getIndexByTag(tag)); }
  static constexpr int getIndexByTag(int tag) { return tag - kFirstTag; }
  static constexpr int getTagByIndex(int index) { return index + kFirstTag; }

private:
  static constexpr int kFirstTag = 56;

  void initUI() override;
  void onOpen() override;

  void choose(eng::ui::ListView& list, int index);
  void selectRole(int index);
  void updateRole(uint32_t showID, uint32_t weaponCfgID);
  void enter();

  Child<eng::ui::ListView> m_roles{*this, "roles_list"};
  Child<eng::ui::Label> m_name{*this, "enter_layout/role_name_txt"};
  eng::Ref<eng::Node> m_disc;
  eng::Ref<CMainHero> m_hero;
  eng::Ref<RoleCard> m_selected;  // null while the account has no role
};
