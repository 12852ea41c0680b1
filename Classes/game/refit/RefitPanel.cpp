/*
 * Shows the part of the chosen tab and redraws it from RefitControl's stored data when a tab is
 * chosen or an answer comes. Opening the panel asks the server again and waits. refit hands the
 * old values to the done panel, sends the request and waits; refitDone then plays the flashes,
 * redraws the part and opens the done panel. Since part() indexes the table of tabs with the
 * current choice, a tab must be chosen before anything is drawn.
 */
#include "Classes/game/refit/RefitPanel.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/Badge.h"
#include "Classes/basic/widget/Effects.h"
#include "Classes/basic/widget/Needs.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/refit/RefitControl.h"
#include "Classes/game/refit/RefitDonePanel.h"
#include "Classes/game/refit/RefitLook.h"
#include "Classes/game/refit/RefitMaterialPanel.h"
#include "engine/armature/Armature.h"

using namespace eng;

namespace {

using CellStat = RefitMaterialCell::CellStat;

// Ties each tab's button to its part. TabRow gets the buttons in this order too, so the chosen
// index fits both.
constexpr struct Tab {
  const char* button;
  rules::RefitPart part;
} kTabs[] = {
    {"tab_weapon_btn", rules::PART_WEAPON}, {"tab_armor_btn", rules::PART_ARMOUR},
    {"tab_shoes_btn", rules::PART_SHOES},   {"tab_cloak_btn", rules::PART_CLOAK},
    {"tab_amulet_btn", rules::PART_AMULET},
};
constexpr Point kBadgePlace{0.36f, 0.18f};

constexpr int kRows = 3;
constexpr int kColumns = 2;
constexpr Size kCellPitch{112, 108};

constexpr char kItemFlash[] = "ut00039";
constexpr char kPartFlash[] = "ut00080";

RefitControl& control() { return the<RefitControl>(); }

std::vector<std::string> tabButtons() {
  std::vector<std::string> buttons;
  for (const Tab& tab : kTabs) buttons.emplace_back(tab.button);
  return buttons;
}

// Mounted comes first, so an item in place isn't offered again. Otherwise enough in the bag or a
// recipe that can be finished in steps will do: with 1 held of 2 needed, the cell is ADDABLE only
// if the item can be composed.
CellStat statOf(const com::cfg::vo::DotaLvUpNeed& need, const vmsg::CSDotaPart& part) {
  const uint32_t item = need.dotaitemid();
  if (rules::isMounted(item, part.items())) return CellStat::DONE;
  const bool isInReach = control().getItemCnt(item) >= need.dotaitemcnt() ||
                         control().isItemCanComposeCountCompose(item);
  return isInReach ? CellStat::ADDABLE : CellStat::MISSING;
}

}  // namespace

RefitPanel::RefitPanel()
    : BasePanel("ui_v2/RefitPanelUI.ExportJson",
                {.clickOutToClose = false, .backgroundImage = true, .moneyBar = true}),
      GuideContainer(GUIDE_UI_REFIT),
      m_tabs(*this, tabButtons(), {this, &RefitPanel::showPart}, TabRow::Titles::LARGE) {}

void RefitPanel::initUI() {
  whenTapped("back_btn", &RefitPanel::close);
  whenTapped(*m_refit, &RefitPanel::refit);

  ui::Layout& grid = widget<ui::Layout>("cells_layout");
  for (int i = 0; i < kRows * kColumns; ++i) {
    const Ref<RefitMaterialCell> cell = make<RefitMaterialCell>();
    const int row = i / kColumns;
    cell->setName("cell_" + intToString(i));
    // Fills the grid row by row from the top left, with y counted from the bottom. Cell 3 is in
    // row 1, column 1, so it stands 112 to the right of cell 0 and 108 below it.
    cell->setPosition(
        cell->size().width / 2 + kCellPitch.width * static_cast<float>(i % kColumns),
        grid.size().height - cell->size().height / 2 - kCellPitch.height * static_cast<float>(row));
    whenTapped(*cell, &RefitPanel::chooseCell);
    grid.add(cell);
    m_cells.push_back(cell);
  }
}

void RefitPanel::onOpen() {
  // A choice below 0 becomes the first tab, since part() would otherwise index before the table.
  // Later openings keep the tab that was chosen last.
  m_tabs.choose(std::max(m_tabs.chosen(), 0));
  refresh();
}

void RefitPanel::refresh() {
  control().sendRefitQueryRqst();
  // The wait ends in updateUI, whether the server answers or refuses.
  showLoading();
}

void RefitPanel::onClose() {
  closeLoading();  // a panel that closed above this one may just have made it ask again
  // Takes away flashes that may still be playing before their effects are unloaded.
  m_effects->removeAll();
  for (const char* figure : {kItemFlash, kPartFlash}) unloadEffect(figure);
}

uint32_t RefitPanel::part() const { return kTabs[m_tabs.chosen()].part; }

// --- What it shows

void RefitPanel::updateUI() {
  closeLoading();
  showPart();
}

void RefitPanel::showPart() {
  const vmsg::CSDotaPart& shown = control().getPart(part());
  m_icon->setPicture(RefitLook::iconOf(part()));
  m_level->setText("Lv." + intToString(shown.lv()));
  RefitLook::showValues(*this, "_val_txt", shown);
  showCells();

  const auto* const step = control().getNextStep(part());
  m_price->setVisible(step != nullptr);
  m_hint->setVisible(step != nullptr);
  // No next step but a level means that the part is at the top. At level 0 without a step, as for
  // a part that the server hasn't told of, neither the price nor this text appears.
  m_atTop->setVisible(!step && shown.lv() > 0);
  if (step) m_cost->setText(intToString(step->costcoin()));
  setUsable(*m_refit, control().isPartCanRefit(part()));
  badgeTabs();
  guideShown();
}

void RefitPanel::showCells() {
  const auto* const step = control().getNextStep(part());
  int i = 0;
  for (const Ref<RefitMaterialCell>& cell : m_cells) {
    // i moves on only when a need is used. A step with four needs fills cells 0 to 3 and empties 4
    // and 5; without a step all are emptied.
    if (step && i < step->dotalvupneeds_size()) {
      const auto& need = step->dotalvupneeds(i++);
      cell->show(need.dotaitemid(), statOf(need, control().getPart(part())));
    } else {
      cell->show(0, CellStat::EMPTY);
    }
    // An empty cell has no item to open, so it takes no taps.
    cell->setTouchEnabled(cell->getStat() != CellStat::EMPTY);
  }
}

void RefitPanel::badgeTabs() {
  for (const Tab& tab : kTabs) {
    // The same test as in RefitControl::notifyRefit, but for each tab, so that parts out of view
    // are marked too.
    const bool hasWork = control().isPartCanRefit(tab.part) || control().isPartCanAdd(tab.part);
    showMark(widget<ui::Button>(tab.button), hasWork, kBadgePlace);
  }
}

Node* RefitPanel::getGuideNodeByName(const std::string& name) {
  if (name != "material_cell") return GuideContainer::getGuideNodeByName(name);
  if (m_cells.empty()) return nullptr;
  // Points the guide at the first item that can be added, or at the last cell if there is none.
  const auto addable = std::ranges::find_if(
      m_cells, [](const auto& cell) { return cell->getStat() == CellStat::ADDABLE; });
  return ifTappable(addable != m_cells.end() ? *addable : m_cells.back());
}

// --- What it does

void RefitPanel::chooseCell(RefitMaterialCell& cell) {
  // A mounted item is only explained; the others open the material panel for this part. Empty
  // cells don't get here, as showCells turns off their touch.
  if (cell.getStat() == CellStat::DONE)
    return the<BagControl>().explain(vmsg::THING_PART, cell.getItemID());
  control().getRefitMaterialPanel().openWithItemID(part(), cell.getItemID());
}

// The wait keeps the tabs still: the cells that flash are those of this part.
void RefitPanel::refit() {
  control().getRefitDonePanel().refitPart(part());
  control().sendRefitLvUpRqst(part());
  showLoading();
}

void RefitPanel::refitDone() {
  closeLoading();
  // Stops a second request while the flashes play. showPart decides about the button again at the
  // end.
  m_refit->setTouchEnabled(false);
  for (const Ref<RefitMaterialCell>& cell : m_cells) {
    if (cell->getStat() != CellStat::EMPTY) flash(kItemFlash, *cell);
  }
  // Only this flash carries a handler, so the redraw and the done panel come once, however many
  // cells flash.
  flash(kPartFlash, *m_icon, {this, [this] {
                                showPart();
                                control().getRefitDonePanel().open();
                              }});
}

void RefitPanel::flash(const char* figure, const Node& over, Handler<> onDone) {
  loadEffect(figure);
  // The cells and the icon have other parents than the effects, so the middle goes through world
  // coordinates into those of m_effects.
  playOnce(*m_effects, figure, m_effects->toLocal(over.worldRect().middle()), 0, std::move(onDone));
}
