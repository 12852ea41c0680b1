/*
 * Fills a list with the player's equipment and sends the tapped piece to EquipLibPanel. Opening
 * the panel fetches the pieces anew, sorts them, builds a row for each and marks the one that
 * EquipLibPanel is showing. A tap closes this panel and then shows the piece there.
 */
#include "Classes/game/equiplib/EquipSelPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/widget/CBaseItem.h"
#include "Classes/basic/widget/CStarProgressBar.h"
#include "Classes/basic/widget/ThingSlot.h"
#include "Classes/game/equiplib/EquipInfoLayout.h"
#include "Classes/game/equiplib/EquipLibControl.h"
#include "Classes/game/equiplib/EquipLibPanel.h"
#include "engine/base/Log.h"

using namespace eng;
using rules::Gear;

namespace {

class EquipSelItem : public CBaseItem {
public:
  EquipSelItem() : CBaseItem("ui_v2/equip_sel_panel_item.ExportJson") {}
  ~EquipSelItem() override { log("destroy EquipSelItem"); }

  // The texts come from two sources: name, part and stars from the table row of the cfgID, the
  // value from the piece itself, since it depends on more than the cfgID.
  void setInfo(const EquipLibOneInfo& info) {
    const Gear piece = rules::gearOf(info.equip);
    const auto& row = EquipLibObj::rowOf(piece.cfgID);
    m_cell.show(vmsg::THING_EQUIPMENT, piece.cfgID);
    widget<ui::Label>("name_txt").setText(row.equipname());
    widget<ui::Label>("attr_txt")
        .setText(EquipLibObj::attributeOf(piece.cfgID) + " " + EquipInfoLayout::valueText(piece));
    widget<ui::Label>("part_txt").setText(EquipLibObj::getEquipPosStr(row.part()));
    widget<ui::Image>("in_use_pic").setVisible(info.isWorn);
    m_stars.setStarNum(row.initstar());
  }

  void setSelected(bool selected) override {
    CBaseItem::setSelected(selected);
    widget<ui::Image>("sel_bg").setVisible(selected);
    widget<ui::Image>("sel_stat_pic").setVisible(selected);
  }

private:
  void initUI() override { m_stars.fitInto(widget<ui::Widget>("stars")); }

  ThingSlot m_cell{*this, "bg_cell"};
  CStarProgressBar m_stars{CStarProgressBar::kEquipStars};
};

}  // namespace

EquipSelPanel::EquipSelPanel()
    : BasePanel("ui_v2/equip_sel_panel.ExportJson"), GuideContainer(GUIDE_UI_EQUIP_SEL) {}

// What is worn comes first, then the higher level.
void EquipSelPanel::onOpen() {
  EquipLibControl& control = the<EquipLibControl>();
  std::vector<EquipLibOneInfo> pieces = control.getEquipLibObj().getAllEquips();
  // Pairs compare the worn flag before the level, and true is greater than false: a worn piece of
  // level 3 precedes an unworn one of level 40. Equal pairs keep the order of getAllEquips().
  std::ranges::stable_sort(pieces, std::greater(), [](const EquipLibOneInfo& piece) {
    return std::pair(piece.isWorn, piece.equip.level());
  });

  // Compared by GUID, as two pieces may share a cfgID and just one of them is shown.
  const uint64_t shown = control.getEquipLibPanel().getGear().guid;
  fillList<EquipSelItem>(*m_rows, pieces, [&](EquipSelItem& row, const EquipLibOneInfo& piece) {
    row.setInfo(piece);
    row.setSelected(piece.equip.equipguid() == shown);
    // The handler keeps its own Gear, because the local list of pieces is gone by the time of a
    // tap.
    whenTapped(row, [this, gear = rules::gearOf(piece.equip)] { choose(gear); });
  });
  m_rows->layOutItems();
  m_none->setVisible(pieces.empty());
  guideShown();
}

void EquipSelPanel::choose(const Gear& piece) {
  close();
  the<EquipLibControl>().getEquipLibPanel().show(piece);
}

Node* EquipSelPanel::getGuideNodeByName(const std::string& name) {
  // Row 0 is the first after sorting, thus a worn piece if there is one.
  return name == "first_equip_item" && isOpen() ? ifTappable(m_rows->item(0)) : nullptr;
}
