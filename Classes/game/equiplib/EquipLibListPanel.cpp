/*
 * Rebuilds the list when a tab is chosen: it gathers the player's pieces, drops those of other
 * parts, sorts the rest and cuts them into rows of two. It also finds the first piece for the
 * guide.
 */
#include "Classes/game/equiplib/EquipLibListPanel.h"

#include <tuple>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/EquipmentCfgMaster.h"
#include "Classes/game/equiplib/EquipLibControl.h"
#include "Classes/game/equiplib/EquipLibListItem.h"

using namespace eng;

EquipLibListPanel::EquipLibListPanel()
    : BasePanel("ui_v2/equip_lib_list_panel.ExportJson", {.backgroundImage = true}),
      GuideContainer(GUIDE_UI_EQUIP_LIB_LIST) {}

// What is worn comes first, then the better colour, then the higher level.
void EquipLibListPanel::filterEquipByPart(int part) {
  const CEquipmentCfgMaster& table = the<CEquipmentCfgMaster>();
  std::vector<EquipLibOneInfo> pieces = the<EquipLibControl>().getEquipLibObj().getAllEquips();
  // A piece without a table row has no part, so it appears under the tab for all parts alone.
  std::erase_if(pieces, [&](const EquipLibOneInfo& piece) {
    const vo::EquipmentCfg* const row = table.GetEquipCfgByID(piece.equip.equipid());
    return part != kAllParts && (!row || row->part() != static_cast<uint32_t>(part));
  });
  // The tuple is compared from left to right: colour 4 at level 1 comes before colour 3 at level
  // 50, and a worn piece before both. Equal pieces keep the order of getAllEquips.
  std::ranges::stable_sort(pieces, std::greater(), [&](const EquipLibOneInfo& piece) {
    return std::tuple(piece.isWorn, table.GetEquipColor(piece.equip.equipid()),
                      piece.equip.level());
  });

  m_rows->removeAllItems();
  // Five pieces make rows from 0, 2 and 4, the last with one piece.
  for (size_t first = 0; first < pieces.size(); first += EquipLibListItem::kPieces) {
    const Ref<EquipLibListItem> row = make<EquipLibListItem>();
    row->setEquipInfo(std::span(pieces).subspan(first));
    m_rows->addItem(row);
  }
  m_rows->layOutItems();
  m_none->setVisible(pieces.empty());
  guideShown();
}

Node* EquipLibListPanel::getGuideNodeByName(const std::string& name) {
  if (name != "first_equip_item" || !isOpen()) return nullptr;
  // The cast holds because filterEquipByPart adds no other kind of row.
  auto* const row = static_cast<EquipLibListItem*>(m_rows->item(0));
  return row ? ifTappable(&row->getFirstItemNode()) : nullptr;
}
