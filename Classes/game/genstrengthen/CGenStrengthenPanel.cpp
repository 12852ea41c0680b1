/*
 * Lets the player choose a type of strengthening and pay for it, and draws the genes' totals.
 * Opening sends a query and selects the regular type at once, so the price is there before the
 * answer, while the bars wait for updateUI(). A purchase goes from doGenCost(), which deals with
 * the currency, to doGen(), which hands the chosen type to the effect panel. The totals come from
 * UserObj, and the cap and prices from the row of the player's level.
 */
#include "Classes/game/genstrengthen/CGenStrengthenPanel.h"

#include <algorithm>

#include "Classes/CVLib/CVFormat.h"
#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/GenTypeCfgMaster.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/BarPercent.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/game/genstrengthen/CGenStrengthenControl.h"
#include "Classes/game/genstrengthen/CGenStrengthenEffectPanel.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/tips/TipControl.h"
#include "Classes/rules/Genes.h"

using namespace eng;

namespace {

constexpr int kSpendGoldText = 2703;
constexpr size_t kLongestTip = 199;

CGenStrengthenControl& genes() { return the<CGenStrengthenControl>(); }

bool isPaidInCoins(uint32_t type) { return rules::geneCurrency(type) == vmsg::THING_COIN; }

}  // namespace

CGenStrengthenPanel::CGenStrengthenPanel()
    : BasePanel("ui_v2/gen_panel_ui.ExportJson", {.backgroundImage = true, .moneyBar = true}),
      GuideContainer(GUIDE_UI_GEN_STRENGTHEN) {}

void CGenStrengthenPanel::initUI() {
  whenTapped(*m_strengthen, &CGenStrengthenPanel::doGenCost);
  for (uint32_t type = vmsg::GENE_REGULAR; type <= vmsg::GENE_SUPER; ++type)
    whenTapped(buttonOf(type), [this, type] { selectType(type); });
}

void CGenStrengthenPanel::onOpen() {
  query();
  selectType(vmsg::GENE_REGULAR);
}

void CGenStrengthenPanel::query() {
  genes().getProxy().sendQueryGenStrengthenRqst();
  showLoading();
}

ui::Button& CGenStrengthenPanel::buttonOf(uint32_t type) {
  // Widget names count from 0 and types from 1: type 1 has the button "type_btn_0".
  return widget<ui::Button>("type_btn_" + intToString(type - 1));
}

void CGenStrengthenPanel::selectType(uint32_t type) {
  const vo::GenTypeCfg* const row = the<CGenTypeCfgMaster>().GetCfgByType(type);
  if (!row) return;
  // Leaving before m_type is set keeps the earlier choice, with its price and highlight.
  if (the<UserObj>().info.VIPLv < row->limitviplv())
    return the<TipControl>().ShowVipLimitTip(row->limitviptip());

  m_type = type;
  const uint32_t cost = genes().getCostByType(type);
  m_currency->setPicture(ItemUtils::getCurrencyIcon(rules::geneCurrency(type)));
  m_cost->setText("x" + intToString(cost));
  // The cost goes in before the cut, so the limit holds for the finished text.
  m_tip->setText(CVLib::cutText(CVLib::formatText(row->costtip(), cost), kLongestTip));
  m_tank->setPicture("gen_ui/gen_type_big_img_" + intToString(type - 1) + ".png");
  for (uint32_t each = vmsg::GENE_REGULAR; each <= vmsg::GENE_SUPER; ++each)
    buttonOf(each).setHighlighted(each == type);
}

void CGenStrengthenPanel::updateUI() {
  // The loading ends even when the level has no row and nothing is redrawn.
  closeLoading();
  const vo::PlayerEnforceCfg* const row = genes().getLevelCfg();
  if (!row) return;

  const UserInfo& user = the<UserObj>().info;
  const uint32_t cap = rules::geneCap(*row);
  showGene("atk", user.totalAtkEnforceAdd, cap, row->atkadd());
  showGene("hp", user.totalHpEnforceAdd, cap, row->hpadd());
  showGene("def", user.totalDefEnforceAdd, cap, row->defadd());
  // The smallest total decides: with a cap of 100, totals of 100, 100 and 99 still allow a
  // purchase, and only 100 in all three shows the full picture and disables the button.
  const bool isFull =
      std::min({user.totalAtkEnforceAdd, user.totalHpEnforceAdd, user.totalDefEnforceAdd}) >= cap;
  m_full->setVisible(isFull);
  m_strengthen->setEnabled(!isFull);
  guideShown();
}

void CGenStrengthenPanel::showGene(const std::string& gene, uint32_t points, uint32_t cap,
                                   uint32_t worth) {
  widget<ui::LoadingBar>(gene + "_bar_bg/bar").setPercent(barPercent(points, cap));
  widget<ui::Label>(gene + "_bar_bg/bar_txt").setText(intToString(points) + "/" + intToString(cap));
  // Multiplied in 64 bits, as the product may outgrow 32: 70000 points worth 70000 each make
  // 4900000000.
  widget<ui::Label>(gene + "_up_txt").setText(std::to_string(uint64_t{points} * worth));
}

void CGenStrengthenPanel::doGenCost() {
  const uint32_t cost = genes().getCostByType(m_type);
  // The gold tip gets doGen() as a callback to run later, whereas the coin tip answers at once
  // whether to go on.
  if (!isPaidInCoins(m_type))
    the<TipControl>().GoldCostTip(cost, {this, &CGenStrengthenPanel::doGen},
                                  TextStr(kSpendGoldText));
  else if (the<TipControl>().CoinCostTip(cost))
    doGen();
}

void CGenStrengthenPanel::doGen() { genes().getGenEffPanel().openWithType(m_type); }

Node* CGenStrengthenPanel::getGuideNodeByName(const std::string& name) {
  if (name == "back_btn") return ifTappable(find("close_btn"));
  return name == "gene_btn" ? ifTappable(&*m_strengthen) : nullptr;
}
