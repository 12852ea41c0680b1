/*
 * Prompts the player to charge, either because gold is short or because a feature needs a higher
 * VIP level. The two openWith methods store the reason and its number before they call open, and
 * onOpen builds the panel from these and the player's current level. Below the top level it shows
 * the gold still missing for the next level and the package that comes with it; at the top level a
 * shorter block takes its place. The buttons lead on to the privileges or the shop.
 */
#include "Classes/basic/tips/PromptPayPanel.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "Classes/CfgMaster/PackageCfgMaster.h"
#include "Classes/CfgMaster/VIPCfgMaster.h"
#include "Classes/CfgMaster/VIPLvCfgMaster.h"
#include "Classes/basic/tips/TipControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/shop/ShopControl.h"
#include "Classes/game/utils/Text.h"
#include "Classes/game/vip/VIPControl.h"

using namespace eng;

namespace {

constexpr unsigned kVipDigits = 25;
constexpr int kMostAwards = 4;
constexpr int kCentredVertically = 5;
constexpr float kGap = 8;
constexpr float kAwardGap = 20;
constexpr size_t kLongestText = 99;

enum TextID {
  TEXT_PACKAGE_OF_LEVEL = 802,
  TEXT_GOLD_TO_NEXT_LEVEL = 1803,
  TEXT_FIRST_PACKAGE = 1805,
  TEXT_GOLD_SHORT = 2016,
};

template <class... Arguments>
std::string fill(std::string_view text, const Arguments&... arguments) {
  // Cut after the places are filled, so the limit holds for the finished sentence.
  return CVLib::cutText(CVLib::formatText(text, arguments...), kLongestText);
}

Ref<ImageNumber> addLevelNumber(ui::Layout& to) {
  const Ref<ImageNumber> number = make<ImageNumber>(kVipDigits);
  // Anchored at the left edge, so that the point from behind() is where the digits begin.
  number->setAnchor({0, 0.5f});
  to.add(number);
  return number;
}

void showLevel(ImageNumber& number, unsigned level) {
  number.setNum(std::to_string(level), 0, "vip", 0);
}

// Reads the left node's present size, so its text or number must be set first, and a row has to be
// laid out from left to right.
Point behind(const Node& left) { return left.position() + Point{left.size().width + kGap, 0}; }

unsigned topVipLevel() {
  // The last row counts as the top, so the table must be sorted by rising level. With an empty
  // table the top is 0 and each player counts as being there.
  const auto& levels = the<VIPLvCfgMaster>().rows();
  return levels.empty() ? 0 : levels[levels.size() - 1].viplv();
}

}  // namespace

void PromptPayPanel::initUI() {
  m_currentLevel = addLevelNumber(m_intro);
  m_nextLevel = addLevelNumber(m_intro);
  m_topLevel = addLevelNumber(m_top);
  m_awards->setArrangement(ui::Layout::Arrangement::Horizontal);
  whenTapped("see_privilege_btn", &PromptPayPanel::seePrivileges);
  whenTapped("charge_btn", &PromptPayPanel::charge);
}

void PromptPayPanel::openWithDiffGold(unsigned shortfall) {
  // This flag tells which of m_shortfall and m_module is valid; the other may still hold a value
  // from an earlier opening.
  m_isGoldShort = true;
  m_shortfall = shortfall;
  open();
}

void PromptPayPanel::openWithVIPModule(unsigned module) {
  m_isGoldShort = false;
  m_module = module;
  open();
}

void PromptPayPanel::onOpen() {
  const unsigned level = the<UserObj>().info.VIPLv;
  // With >=, a player above the last row also gets the top block, and no row is looked up for a
  // level beyond the table.
  const bool isTop = level >= topVipLevel();
  showTitle(level);
  m_intro->setEnabled(!isTop);
  m_top->setEnabled(isTop);
  isTop ? showTopLevel(level) : showNextLevel(level);
}

void PromptPayPanel::showTitle(unsigned level) {
  if (m_isGoldShort)
    m_title->setPicture("lottery/text_gold_not_enough.png");
  else
    m_title->setPicture(level > 0 ? "lottery/text_vip_privilege_used.png"
                                  : "lottery/text_not_vip.png");
}

void PromptPayPanel::showTopLevel(unsigned level) {
  showLevel(*m_topLevel, level);
  m_topLevel->setPosition(behind(*m_topCall));
  // Only x follows the number; the height stays as it was laid out.
  m_topUser->setPosition(behind(*m_topLevel).x, m_topUser->position().y);
  // The module is looked up only when it is the reason for opening.
  const auto* const module = m_isGoldShort ? nullptr : the<VIPCfgMaster>().getVIPCfg(m_module);
  if (m_isGoldShort)
    m_topPrompt->setText(fill(TextStr(TEXT_GOLD_SHORT), m_shortfall));
  else
    m_topPrompt->setText(module ? module->toplvprompt() : "");
}

void PromptPayPanel::showNextLevel(unsigned level) {
  const unsigned next = level + 1;
  const auto* const row = the<VIPLvCfgMaster>().getVIPLvCfg(next);
  const unsigned bought = the<UserObj>().info.totalGoldByMoney;
  const unsigned needed = row ? row->needgold() : 0;

  showLevel(*m_currentLevel, level);
  m_currentLevel->setPosition(behind(*m_currentText));
  // The subtraction is unsigned and must not go below 0. With 100 needed, 30 bought leaves 70, and
  // 150 bought gives 100 - 100 = 0. Without a row, needed is 0 and so is the result.
  m_goldText->setText(fill(TextStr(TEXT_GOLD_TO_NEXT_LEVEL), needed - std::min(needed, bought)));
  m_nextText->setPosition(behind(*m_goldText));
  showLevel(*m_nextLevel, next);
  m_nextLevel->setPosition(behind(*m_nextText));

  if (const std::string prompt = promptFor(next); !prompt.empty()) m_prompt->setText(prompt);
  m_packageTitle->setText(level == 0 ? TextStr(TEXT_FIRST_PACKAGE)
                                     : fill(TextStr(TEXT_PACKAGE_OF_LEVEL), next));
  // The gift for a first charge needs both: no gold bought and level 0. A player who has bought
  // some but is still at level 0 sees the next level's package.
  const bool isFirstCharge = bought == 0 && level == 0;
  const unsigned levelPackage = row ? row->packageid() : 0;
  showPackage(isFirstCharge ? the<CGlobalCfg>().row().firstchargegiftpkg() : levelPackage);
}

std::string PromptPayPanel::promptFor(unsigned nextLevel) const {
  if (m_isGoldShort) return fill(TextStr(TEXT_GOLD_SHORT), m_shortfall);
  const auto* const module = the<VIPCfgMaster>().getVIPCfg(m_module);
  if (!module) return "";
  const int index = static_cast<int>(nextLevel);
  // The list is indexed by the level itself: next level 3 reads index 3, so index 0 belongs to
  // level 0. A list that is too short gives 0.
  const unsigned value = index < module->vipparam_size() ? module->vipparam(index) : 0;
  return fill(module->vipextraperm(), nextLevel, value);
}

void PromptPayPanel::showPackage(unsigned package) {
  m_awards->removeAll();
  // Package 0 means none. The old awards are already gone by then, so the row simply stays empty.
  const auto* const row = package ? the<CPackageCfgMaster>().GetPackageCfgByID(package) : nullptr;
  const int count = row ? std::min(row->elmtlst_size(), kMostAwards) : 0;
  for (int i = 0; i < count; ++i) {
    const auto& element = row->elmtlst(i);
    const Ref<IconFrameCell> cell = make<IconFrameCell>();
    // centreAwards finds the first cell by this name.
    cell->setName("cell_" + std::to_string(i));
    cell->setInfo(element.elementtype(), element.elementid(), element.elementcntmin());
    cell->setGravity(kCentredVertically);
    cell->setMargin({.right = kAwardGap});
    whenTapped(*cell, &PromptPayPanel::showThing);
    m_awards->add(cell);
  }
  centreAwards();
}

void PromptPayPanel::centreAwards() {
  // There is one gap fewer than cells, so one is added in advance. With a width of 500 and four
  // cells of 100, 520 - 4 * 120 leaves 40, and the first cell gets a left margin of 20.
  float free = m_awards->size().width + kAwardGap;
  for (const Ref<Node>& cell : m_awards->children()) free -= cell->size().width + kAwardGap;
  // Null when the package has no awards; then there is nothing to centre.
  if (auto* const first = m_awards->find<IconFrameCell>("cell_0"))
    first->setMargin({.left = free / 2, .right = kAwardGap});
}

void PromptPayPanel::showThing(IconFrameCell& cell) {
  the<TipControl>().showItemTipPanel(cell.getType(), cell.getCfgID(), cell.getCnt(), false);
}

void PromptPayPanel::seePrivileges() { the<VIPControl>().getVIPPanel().open(); }

void PromptPayPanel::charge() {
  close();
  the<ShopControl>().getRmbShopPanel().open();
}
