#include "Classes/game/vip/VIPDetailLayout.h"

#include <algorithm>

#include "Classes/CfgMaster/CfgElement.h"
#include "Classes/CfgMaster/PackageCfgMaster.h"
#include "Classes/CfgMaster/VIPCfgMaster.h"
#include "Classes/CfgMaster/VIPLvCfgMaster.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/basic/widget/Thing.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/vip/VipLine.h"
#include "Classes/game/vip/VipProgress.h"

using namespace eng;

namespace {

constexpr size_t kLongestPrivilege = 99;
constexpr float kLevelScale = 0.8f;
constexpr float kLevelAside = 90;

std::string privilegesOf(uint32_t level) {
  std::string text;
  for (const vo::VIPCfg& row : the<VIPCfgMaster>().rows()) {
    const uint32_t value = elementOr(row.vipparam(), level);
    if (value == 0) continue;
    if (!text.empty()) text += "\n\n";
    text += CVLib::cutText(CVLib::formatText(row.desc(), value), kLongestPrivilege);
  }
  return text;
}

// None at the top, and while the player is too young to open it.
Things nextGift() {
  const VipProgress vip = VipProgress::ofPlayer();
  if (vip.isAtTop) return {};
  const uint32_t id = the<VIPLvCfgMaster>().getVIPLvCfg(vip.level + 1)->packageid();
  const auto* const package = the<CPackageCfgMaster>().GetPackageCfgByID(id);
  if (!package || static_cast<uint32_t>(the<UserObj>().info.level) < package->openlv()) return {};
  return thingsOfPackage(id);
}

}  // namespace

void VIPDetailLayout::initUI() {
  m_level = VipLine::addLevelNumber(*getRootLayout());
  m_level->setScale(kLevelScale);
  const auto& caption = widget<ui::Image>("privilege_img");
  m_level->setPosition(caption.position() - Point{caption.size().width / 2 + kLevelAside, 0});
  m_stars = make<CStarProgressBar>(CStarProgressBar::kWeaponStars);
  m_stars->fitInto(widget<ui::Widget>("weapon_stars"));
  for (ThingSlot& slot : m_awards) explainOnTap(slot);
  explainOnTap(m_weapon);
}

void VIPDetailLayout::explainOnTap(ThingSlot& slot) {
  whenTapped(*slot, [&slot] { the<BagControl>().explain(slot); });
}

void VIPDetailLayout::updateUI(uint32_t level) {
  const bool hasNext = level < VipProgress::topLevel();
  VipLine::showLevel(*m_level, level);
  showPrivileges("permission_scroll_1", level);
  if (hasNext) showPrivileges("permission_scroll_2", level + 1);
  widget<ui::Widget>("permission_scroll_2").setEnabled(hasNext);
  widget<ui::Widget>("next_privilege_img").setVisible(hasNext);
  widget<ui::Widget>("vip_full_tip").setVisible(!hasNext);
}

void VIPDetailLayout::showPrivileges(const char* scrollView, uint32_t level) {
  auto& view = widget<ui::ScrollView>(scrollView);
  auto& label = view.get<ui::Label>("permission_desc_txt");
  label.setText(privilegesOf(level));
  const float height = std::max(label.size().height, view.size().height);
  view.setInnerSize({view.size().width, height});
  label.setPosition(label.position().x, height);
}

// Their left edges meet.
void VIPDetailLayout::moveWeaponBelow(const ui::Image& cell) {
  const float aside = ((*m_weapon).size().width - cell.size().width) / 2;
  (*m_weapon).setPosition(cell.position().x + aside, (*m_weapon).position().y);
}

void VIPDetailLayout::updateAwardCell() {
  const bool isAtTop = VipProgress::ofPlayer().isAtTop;
  widget<ui::Widget>("next_vip_gift").setVisible(!isAtTop);
  widget<ui::Widget>("no_gift_img").setVisible(isAtTop);
  m_weapon.clear();
  for (ThingSlot& slot : m_awards) slot.clear();

  size_t filled = 0;
  for (const Thing& thing : nextGift()) {
    if (thing.type != vmsg::THING_WEAPON) {
      if (filled < std::size(m_awards))
        m_awards[filled++].show(thing.type, thing.cfgID, thing.count);
    } else if (const auto* const weapon = the<CWeaponCfgMaster>().GetWeaponCfgByID(thing.cfgID)) {
      m_weapon.show(thing.type, thing.cfgID, thing.count);
      m_stars->setStarNum(weapon->initstar());
    }
  }
  if (filled < std::size(m_awards)) moveWeaponBelow(*m_awards[filled]);
}
