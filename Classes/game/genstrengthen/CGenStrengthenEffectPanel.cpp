/*
 * Takes one purchase from request to decision. openWithType() opens the panel with its offer
 * disabled and sends the request, updateUI() fills in the three changes and chooses the buttons,
 * and a tap sends the decision and closes. m_type must be set before the offer arrives, as it
 * helps to decide whether the player may decline.
 */
#include "Classes/game/genstrengthen/CGenStrengthenEffectPanel.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/genstrengthen/CGenStrengthenControl.h"
#include "Classes/rules/Genes.h"

using namespace eng;

namespace {

constexpr Color kGain{1, 255, 13};
constexpr Color kLoss{255, 36, 0};

CGenStrengthenControl& genes() { return the<CGenStrengthenControl>(); }

// Why a gene has not changed, where it is at one of its ends.
const char* limitTip(uint32_t total) {
  // Zero is tested first because it needs no row; the upper end does.
  if (total == 0) return "gen_ui/down_limit_tip.png";
  const auto* const row = genes().getLevelCfg();
  return row && total == rules::geneCap(*row) ? "gen_ui/up_limit_tip.png" : "";
}

}  // namespace

CGenStrengthenEffectPanel::CGenStrengthenEffectPanel()
    : BasePanel("ui_v2/gen_eff_panel_ui.ExportJson", {.clickOutToClose = false}),
      GuideContainer(GUIDE_UI_GEN_STRENGTHEN_EFFECT) {}

void CGenStrengthenEffectPanel::initUI() {
  // Both buttons accept the offer; they differ only in when updateUI() enables them.
  whenTapped({"save_btn", "sure_btn"}, [this] { doConfirm(true); });
  whenTapped(*m_letGo, [this] { doConfirm(false); });
}

void CGenStrengthenEffectPanel::openWithType(uint32_t type) {
  m_type = type;
  m_offer->setEnabled(false);
  open();
  genes().getProxy().sendGenStrengthenRqst(type);
  showLoading({this, &CGenStrengthenEffectPanel::close});  // without an offer it has no way out
}

void CGenStrengthenEffectPanel::updateUI(const vmsg::CSPlayerEnforceMyselfRsp& offer) {
  closeLoading();
  m_offer->setEnabled(true);
  setAddStr("atk", offer.atkadd(), offer.totalatkadd());
  setAddStr("hp", offer.hpadd(), offer.totalhpadd());
  setAddStr("def", offer.defadd(), offer.totaldefadd());

  // Changes of +5, -2 and +3 have the minimum -2, so keeping and letting go are both offered. With
  // +5, 0 and +3, or with GENE_SUPER whatever the changes, only m_ok is enabled.
  const bool hasChoice =
      m_type != vmsg::GENE_SUPER && std::min({offer.atkadd(), offer.hpadd(), offer.defadd()}) < 0;
  m_keep->setEnabled(hasChoice);
  m_letGo->setEnabled(hasChoice);
  m_ok->setEnabled(!hasChoice);
  guideShown();
}

void CGenStrengthenEffectPanel::setAddStr(const std::string& gene, int change, uint32_t total) {
  ui::Label& label = widget<ui::Label>(gene + "_txt");
  label.setText((change > 0 ? "+" : "") + intToString(change));
  // No change counts as a loss at a total of 0 and as a gain at any other total.
  label.setColor(change < 0 || (change == 0 && total == 0) ? kLoss : kGain);
  widget<ui::Image>(gene + "_tip").setPicture(change == 0 ? limitTip(total) : "");
}

void CGenStrengthenEffectPanel::doConfirm(bool isKept) {
  genes().getProxy().sendGenStrengthenConfirmRqst(isKept);
  close();
  // The reply to the confirmation ends this loading through CGenStrengthenPanel::updateUI().
  showLoading();
}

Node* CGenStrengthenEffectPanel::getGuideNodeByName(const std::string& name) {
  if (name != "retain_btn") return nullptr;
  return ifTappable(m_keep->isEnabled() ? &*m_keep : &*m_ok);
}
