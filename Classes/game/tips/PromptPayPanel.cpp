/*
 * Has two reasons to open, short gold or a used-up VIP module, and m_isGoldShort tells them apart
 * in the title and the prompt. Each opening method stores its reason before open(), because
 * onOpen() reads it. From there the panel shows one of two layouts: the way to the next level, or
 * the one for players at the top.
 */
#include "Classes/game/tips/PromptPayPanel.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/VIPCfgMaster.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/shop/RmbShopPanel.h"
#include "Classes/game/shop/ShopControl.h"
#include "Classes/game/vip/VIPControl.h"
#include "Classes/game/vip/VIPPanel.h"
#include "Classes/game/vip/VipLine.h"
#include "Classes/game/vip/VipOffer.h"
#include "Classes/game/vip/VipProgress.h"
#include "Classes/rules/Vip.h"

using namespace eng;
using namespace VipLine;
using namespace VipOffer;

namespace {

constexpr size_t kLongestText = 99;

enum TextID {
  TEXT_GOLD_TO_NEXT_LEVEL = 1803,
  TEXT_GOLD_SHORT = 2016,
};

template <class... Arguments>
std::string fill(std::string_view text, const Arguments&... arguments) {
  // Cuts after formatting, so the limit counts the filled-in values too.
  return CVLib::cutText(CVLib::formatText(text, arguments...), kLongestText);
}

}  // namespace

void PromptPayPanel::initUI() {
  // Two numbers belong to the layout for the next level and one to the layout for the top, which
  // are never enabled together.
  m_currentLevel = addLevelNumber(m_intro);
  m_nextLevel = addLevelNumber(m_intro);
  m_topLevel = addLevelNumber(m_top);
  whenTapped("see_privilege_btn", &PromptPayPanel::seePrivileges);
  whenTapped("charge_btn", &PromptPayPanel::charge);
}

void PromptPayPanel::openWithDiffGold(unsigned shortfall) {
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
  const bool isTop = isAtTop();
  showTitle(level);
  m_intro->setEnabled(!isTop);
  m_top->setEnabled(isTop);
  if (isTop)
    showTopLevel(level);
  else
    showNextLevel(level);
}

// What was used up may be there again: the screen below knows.
void PromptPayPanel::query() {
  // Only the module case closes; a panel about short gold stays open.
  if (!m_isGoldShort) close();
}

void PromptPayPanel::showTitle(unsigned level) {
  if (m_isGoldShort)
    m_title->setPicture("lottery/text_gold_not_enough.png");
  else
    m_title->setPicture(level > 0 ? "lottery/text_vip_privilege_used.png"
                                  : "lottery/text_not_vip.png");
}

void PromptPayPanel::showTopLevel(unsigned level) {
  // Each part is placed behind the one before it, so the order of these lines matters. The last
  // one takes only x and keeps its own height.
  showLevel(*m_topLevel, level);
  m_topLevel->setPosition(behind(*m_topCall));
  m_topUser->setPosition(behind(*m_topLevel).x, m_topUser->position().y);
  // With short gold the module may be left over from an earlier opening, so it is not looked up.
  const auto* const module = m_isGoldShort ? nullptr : the<VIPCfgMaster>().getVIPCfg(m_module);
  if (m_isGoldShort)
    m_topPrompt->setText(fill(TextStr(TEXT_GOLD_SHORT), m_shortfall));
  else
    m_topPrompt->setText(module ? module->toplvprompt() : "");
}

void PromptPayPanel::showNextLevel(unsigned level) {
  const unsigned next = level + 1;

  showLevel(*m_currentLevel, level);
  m_currentLevel->setPosition(behind(*m_currentText));
  // The text is set before the next label is placed behind it, because its width changes with the
  // amount.
  m_goldText->setText(fill(TextStr(TEXT_GOLD_TO_NEXT_LEVEL), VipProgress::ofPlayer().missing()));
  m_nextText->setPosition(behind(*m_goldText));
  showLevel(*m_nextLevel, next);
  m_nextLevel->setPosition(behind(*m_nextText));

  // An empty prompt, from a module without a row, leaves the label as it was.
  if (const std::string prompt = promptFor(next); !prompt.empty()) m_prompt->setText(prompt);
  m_packageTitle->setText(packageTitle());
  m_awards.show(packageThings(hasNeverCharged()));
}

std::string PromptPayPanel::promptFor(unsigned nextLevel) const {
  if (m_isGoldShort) return fill(TextStr(TEXT_GOLD_SHORT), m_shortfall);
  const auto* const module = the<VIPCfgMaster>().getVIPCfg(m_module);
  if (!module) return "";
  // The module's text is filled with the next level and what the module grants there: a player at
  // level 2 reads about level 3.
  return fill(module->vipextraperm(), nextLevel, rules::vipPrivilege(m_module, nextLevel));
}

void PromptPayPanel::seePrivileges() { the<VIPControl>().getVIPPanel().open(); }

void PromptPayPanel::charge() {
  close();
  the<ShopControl>().getRmbShopPanel().open();
}
