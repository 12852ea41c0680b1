/*
 * Shows the account's roles as a list of cards, with the picked role's hero on a hovering disc.
 * updateUI() fills the list and picks the first role; taps go through choose() to selectRole(),
 * which keeps m_selected, the hero and the name in step. enter() then logs in with the role of
 * m_selected, and a free card leads to the panel for making a new one.
 */
#include "Classes/game/login/view/ChooseRolePanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/login/LoginControl.h"
#include "Classes/game/login/LoginObj.h"
#include "Classes/game/login/view/CreateRolePanel.h"
#include "Classes/game/login/view/RoleBackdrop.h"
#include "Classes/game/login/view/RoleCard.h"
#include "Classes/rules/Limits.h"
#include "engine/actions/Actions.h"
#include "engine/graphics/Sprite.h"

using namespace eng;

namespace {

constexpr float kHeroScale = 1.6f;
constexpr float kListShift = 408;  // the layout shows the list in the middle
constexpr float kServerNameWidth = 270;
constexpr float kNameWidth = 470;  // up to the list
constexpr float kCornerGap = 10;

}  // namespace

void ChooseRolePanel::initUI() {
  addRoleBackdrop(*this);
  auto& server = widget<ui::Layout>("svr_layout");
  // The panel's far corner, taken through world coordinates into those of the layout's parent,
  // because the layout need not be a direct child. With the corner at (1280, 720) and a layout of
  // 300 by 80, the position becomes (970, 630).
  const Point corner = server.parent()->toLocal(toWorld({size().width, size().height}));
  server.setPosition(corner -
                     Point{server.size().width + kCornerGap, server.size().height + kCornerGap});
  m_roles->setPosition(m_roles->position() + Point{kListShift, 0});
  m_roles->onSelect({this, &ChooseRolePanel::choose});
  whenTapped("enter_btn", &ChooseRolePanel::enter);

  m_disc = make<Node>();
  m_disc->add(make<Sprite>("start/ufo.png"));
  add(m_disc);
}

void ChooseRolePanel::onOpen() {
  // A panel opened again starts afresh: the old movement ends and the disc returns to the middle
  // before it hovers anew.
  m_disc->stopAllActions();
  m_disc->setPosition(size().width / 2, size().height / 2);
  hover(*m_disc);
  widget<ui::Layout>("roles_layout")
      .run(make<Eased>(Ease::BackOut, make<CardTurn>(0.6f, 90.0f, -72.0f)));
}

void ChooseRolePanel::updateUI() {
  setFittedText(widget<ui::Label>("svr_layout/svr_name_val_txt"),
                the<LoginObj>().getCurSvrInfo().name, kServerNameWidth);
  const auto roles = the<LoginObj>().getRecentRoleInfoList();
  // Dropped before the list is refilled, so selectRole() does not touch a card of the old list,
  // and enter() does nothing while there is no role.
  m_selected.reset();
  fillList<RoleCard>(*m_roles, roles, &RoleCard::setRoleInfo);
  // The free card goes last, so the indices of the roles match those in the list of roles.
  if (roles.size() < rules::kRolesOfAccount) {  // a free card invites to make another
    const Ref<RoleCard> free = make<RoleCard>();
    free->setState(RoleCard::EMPTY);
    m_roles->addItem(free);
  }
  if (!roles.empty()) selectRole(0);
}

void ChooseRolePanel::choose(ui::ListView&, int index) {
  auto* const card = dynamic_cast<RoleCard*>(m_roles->item(static_cast<size_t>(index)));
  if (!card) return;
  // The picked role stays picked while the other panel opens.
  if (card->getState() == RoleCard::EMPTY) return the<LoginControl>().getCreateRolePanel().open();
  selectRole(index);
}

void ChooseRolePanel::selectRole(int index) {
  auto* const card = dynamic_cast<RoleCard*>(m_roles->item(static_cast<size_t>(index)));
  if (!card || card->getState() == RoleCard::EMPTY) return;
  // The old card is reset before the new one is marked. In the other order, picking the same card
  // twice would leave it NORMAL.
  if (m_selected) m_selected->setState(RoleCard::NORMAL);
  m_selected = card;
  card->setState(RoleCard::SELECTED);
  const vmsg::CSPlayerRoleInfo& role = card->getRoleInfo();
  updateRole(role.showid(), role.weaponcfgid());
  setFittedText(*m_name, role.nick(), kNameWidth);
}

void ChooseRolePanel::updateRole(uint32_t showID, uint32_t weaponCfgID) {
  const Ref<CMainHero> hero = CMainHero::createForShow(showID, weaponCfgID);
  // The new hero is made before the old one is removed, so if none can be made the former stays on
  // the disc.
  if (!hero) return;
  if (m_hero) m_disc->remove(m_hero);
  m_hero = hero;
  m_hero->setScale(kHeroScale);
  m_disc->add(m_hero, 1);
}

void ChooseRolePanel::enter() {
  if (!m_selected) return;
  const vmsg::CSPlayerRoleInfo& role = m_selected->getRoleInfo();
  showLoading();
  the<LoginControl>().getProxy().sendRoleLoginRqst(static_cast<uint32_t>(role.uin()));
  // The name is noted as soon as the request is sent, without waiting for the reply.
  the<LoginObj>().setRecentLoginRoleName(role.nick());
}
