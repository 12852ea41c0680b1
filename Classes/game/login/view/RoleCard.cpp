/*
 * Fills a card with a role and switches its parts by state: an empty card shows only the
 * invitation, the others show head, name and level.
 */
#include "Classes/game/login/view/RoleCard.h"

#include "Classes/basic/widget/HeroHead.h"

using namespace eng;

void RoleCard::setState(State state) {
  m_state = state;
  widget<ui::Widget>("txt_add_role_img").setVisible(state == EMPTY);
  widget<ui::Widget>("role_card_normal_img").setVisible(state != SELECTED);
  widget<ui::Widget>("role_card_selected_img").setVisible(state == SELECTED);
  for (const char* name : {"role_head_img", "role_name_txt", "role_level_txt"})
    widget<ui::Widget>(name).setVisible(state != EMPTY);
  // A selected card ignores further taps; an empty one still takes them.
  setTouchEnabled(state != SELECTED);
}

void RoleCard::setRoleInfo(const vmsg::CSPlayerRoleInfo& role) {
  m_role = role;
  // Brings back the parts that an empty card hides, and also ends a selection.
  setState(NORMAL);
  showHeroHead(widget<ui::Image>("role_head_img"), role.showid());
  setFittedText(widget<ui::Label>("role_name_txt"), role.nick(), 170);
  widget<ui::Label>("role_level_txt").setText("Lv." + std::to_string(role.level()));
}
