/*
 * Drives the screen of one item around m_path, the chain from that item down to the material in
 * view. stepDown lengthens the chain and stepBackTo shortens it; both end in showItem, which
 * redraws the chain and shows a recipe or drops for its last entry. updateUI starts the chain
 * afresh and has to run before anything that reads its last entry. Mounting sends the item at the
 * top of the chain, composing the one at its end.
 */
#include "Classes/game/refit/RefitMaterialPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/DotaItemCfgMaster.h"
#include "Classes/CfgMaster/ItemDropTipCfgMaster.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/Needs.h"
#include "Classes/game/refit/DropItem.h"
#include "Classes/game/refit/RefitControl.h"
#include "Classes/game/refit/RefitLook.h"
#include "Classes/game/tips/ItemDropTipListPanel.h"

using namespace eng;

namespace {

using CellStat = RefitMaterialCell::CellStat;

constexpr float kSmallCell = 0.6f;
constexpr float kMaterialPitch = 72;  // as the pictures of the branches have it
constexpr float kCountDrop = 46;      // below its cell's middle

RefitControl& control() { return the<RefitControl>(); }

const vo::DotaItemCfg* rowOf(uint32_t item) {
  return the<DotaItemCfgMaster>().getDotaItemCfg(item);
}

}  // namespace

RefitMaterialPanel::RefitMaterialPanel()
    : BasePanel("ui_v2/RefitMaterialPanelUI.ExportJson"), GuideContainer(GUIDE_UI_REFIT_MATERIAL) {}

void RefitMaterialPanel::initUI() {
  m_itemCell = make<RefitMaterialCell>();
  widget<ui::Image>("item_info_layout/item_img").add(m_itemCell);
  m_productCell = make<RefitMaterialCell>();
  widget<ui::Image>("tree_info_layout/item_img").add(m_productCell);

  whenTapped(*m_mount, &RefitMaterialPanel::mount);
  whenTapped(*m_compose, &RefitMaterialPanel::compose);
  // With three items in the path the new length is 2. With one it is 0, which stepBackTo ignores.
  whenTapped(*m_back, [this] { stepBackTo(m_path.size() - 1); });
  // Row 0 is the item itself, so a tap on row 1 keeps two entries. A tap on the last row asks for
  // the full length and changes nothing.
  m_pathList->onSelect(
      {this, [this](ui::ListView&, int index) { stepBackTo(static_cast<size_t>(index) + 1); }});
  m_stages->onSelect({this, &RefitMaterialPanel::goToStage});
}

void RefitMaterialPanel::openWithItemID(uint32_t part, uint32_t item) {
  // An unknown item leaves the panel as it was, with the old part and item.
  if (!rowOf(item)) return;
  m_part = part;
  m_item = item;
  open();
  updateUI();
}

void RefitMaterialPanel::updateUI() {
  // Ends the wait that compose began, before the return below could skip it.
  closeLoading();
  const vo::DotaItemCfg* const row = rowOf(m_item);
  if (!row) return;
  m_itemCell->show(m_item);
  m_name->setText(row->dotaitemname());
  m_desc->setText(row->dotaitemdesc());
  showBonuses();
  setUsable(*m_mount, control().getItemCnt(m_item) > 0);
  m_path = {m_item};
  showItem();
  guideShown();
}

void RefitMaterialPanel::showBonuses() {
  const std::vector<RefitLook::Bonus> bonuses = RefitLook::bonusesOf(m_item);
  // A known item has a fixed number of bonuses, so the same labels are written each time, and a
  // missing bonus blanks what an earlier item left there.
  for (size_t i = 0; i < bonuses.size(); ++i) {
    const std::string attr = "attr" + std::to_string(i + 1);
    const auto [name, value] = bonuses[i];
    widget<ui::Label>(attr + "_txt").setText(name);
    widget<ui::Label>(attr + "_val_txt").setText(value != 0 ? intToString(value) : "");
  }
}

Node* RefitMaterialPanel::getGuideNodeByName(const std::string& name) {
  return name == "mosaic_btn" ? ifTappable(&*m_mount) : nullptr;
}

// --- The walk

void RefitMaterialPanel::stepDown(uint32_t material) {
  m_path.push_back(material);
  showItem();
}

void RefitMaterialPanel::stepBackTo(size_t length) {
  // Only a real shortening passes. The path so keeps its first item, and showItem has a last one
  // to read.
  if (length == 0 || length >= m_path.size()) return;
  m_path.resize(length);
  showItem();
}

void RefitMaterialPanel::showItem() {
  m_pathList->removeAllItems();
  for (const uint32_t step : m_path) {
    const Ref<RefitMaterialCell> cell = make<RefitMaterialCell>(kSmallCell);
    cell->show(step);
    m_pathList->addItem(cell);
  }

  const vo::DotaItemCfg* const row = rowOf(m_path.back());
  // Without a recipe there is nothing further down, so the drops take its place. An item without a
  // config row goes the same way.
  const bool hasRecipe = row && !row->dotaitemneeds().empty();
  m_recipe->setEnabled(hasRecipe);
  m_drops->setEnabled(!hasRecipe);
  if (hasRecipe)
    showRecipe(*row);
  else
    showDrops(m_path.back());
}

void RefitMaterialPanel::showRecipe(const vo::DotaItemCfg& item) {
  const int count = item.dotaitemneeds_size();
  m_productCell->show(item.dotaitemid());
  // The number of materials picks the picture: three give "share/tree_line_3.png". A recipe with
  // another count needs a picture of that name.
  m_branches->setPicture("share/tree_line_" + intToString(count) + ".png");
  setUsable(*m_compose, control().isItemCanCompose(item.dotaitemid()));

  m_materials->removeAll();
  const Point middle = m_materials->localRect().middle();
  for (int i = 0; i < count; ++i) {
    const uint32_t material = item.dotaitemneeds(i).dotaitemid();
    const uint32_t needed = item.dotaitemneeds(i).dotaitemcnt();
    const uint32_t held = control().getItemCnt(material);

    const Ref<RefitMaterialCell> cell = make<RefitMaterialCell>(kSmallCell);
    cell->setName("node_" + intToString(i));
    // Spreads the cells evenly about the middle. For three, 2 * i + 1 - count is -2, 0 and 2, so
    // they stand at -72, 0 and 72; two stand at -36 and 36.
    cell->setPosition(middle.x + kMaterialPitch * static_cast<float>(2 * i + 1 - count) / 2,
                      middle.y);
    // The count is for one product. Too few only leaves the cell in its plain look, and it can
    // still be tapped to walk down.
    cell->show(material, held >= needed ? CellStat::DONE : CellStat::SHOWN);
    whenTapped(*cell, [this, material] { stepDown(material); });
    m_materials->add(cell);

    const Ref<ui::Widget> label = m_countPattern->clone();
    label->setVisible(true);
    label->setPosition(0, -kCountDrop);
    showHeld(static_cast<ui::Label&>(*label), held, needed);
    cell->add(label);
  }
}

void RefitMaterialPanel::showDrops(uint32_t item) {
  // The button belongs to the drop layout, so it is set only here. With a path of one there is
  // nothing to go back to.
  setUsable(*m_back, m_path.size() > 1);
  const auto* const tip =
      the<ItemDropTipCfgMaster>().GetOneCfg(static_cast<int>(item), vmsg::THING_PART);
  // The list is emptied, or it would keep the stages of the material seen before.
  if (!tip) return m_stages->removeAllItems();
  fillList<DropItem>(*m_stages, tip->warlist(), [item](DropItem& row, const auto& stage) {
    row.setInfo(item, stage.wartype(), stage.warid());
  });
}

// --- What it does

void RefitMaterialPanel::mount() {
  // Closes without waiting. RefitControl::onMounted takes the answer, shows the bonuses and
  // updates the refit panel.
  control().sendRefitMosaicRqst(m_part, m_item);
  close();
}

void RefitMaterialPanel::compose() {
  // The panel stays open here; onComposed calls updateUI, which ends the wait and puts the walk
  // back at the item.
  control().sendRefitComposeRqst(m_path.back());
  showLoading();
}

void RefitMaterialPanel::goToStage(ui::ListView& list, int row) {
  // The Ref keeps the row alive past close, as its stage is read after that. A row that isn't a
  // DropItem is ignored.
  const Ref<DropItem> stage = dynamic_cast<DropItem*>(list.item(static_cast<size_t>(row)));
  if (!stage) return;
  close();
  ItemDropTipListPanel::goToStage(stage->getWarType(), stage->getWarID());
}
