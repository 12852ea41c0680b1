/*
 * Fills the card of one piece of equipment from its table row and its own level. The constructor
 * copies a layout that serves as pattern, so several cards can stand side by side. updateInfo()
 * writes the piece's values, and showAddVal() separately adds the comparison with another piece,
 * which only the panel can work out.
 */
#include "Classes/game/bag/EquipInfoCell.h"

#include "Classes/CfgMaster/EquipmentCfgMaster.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/game/bag/WornEquipment.h"
#include "Classes/game/equiplib/EquipLibControl.h"

using namespace eng;

namespace {

// Parts count from 1 and the array from 0, so part 1 reads 18 and part 4 reads 21.
constexpr int kPartNouns[] = {18, 19, 20, 21};
// In the order of the attribute ids, which also start at 1: id 1 reads 3030, id 7 reads 3080. A
// new attribute goes at the end.
constexpr int kAttributeNouns[] = {3030, 3025, 3028, 3029, 3026, 3027, 3080};

}  // namespace

EquipInfoCell::EquipInfoCell(const ui::Layout& pattern, bool isWorn) : m_isWorn(isWorn) {
  initLayoutWithUICopy(pattern);
}

void EquipInfoCell::initUI() {
  m_stars.fitInto(widget<ui::Widget>("stars"));
  widget<ui::Image>("status_img").setVisible(m_isWorn);
  // Hides the comparison until somebody sets one.
  showAddVal(0);
}

void EquipInfoCell::show(const char* label, const std::string& text) {
  widget<ui::Label>(label).setText(text);
}

void EquipInfoCell::updateInfo(const vmsg::CSEquipInfo& piece) {
  const vo::EquipmentCfg* const found = rowOf(piece);
  // A piece without a row still gets a card, with the empty row's values.
  const vo::EquipmentCfg& row = found ? *found : vo::EquipmentCfg::default_instance();
  widget<ui::Image>("equip_img")
      .setPicture(ItemUtils::getItemIcon(vmsg::THING_EQUIPMENT, piece.equipid()));
  widget<ui::Image>("bg_equip_img").setPicture(ItemUtils::getColorBgImg(row.color()));
  m_stars.setStarNum(row.initstar());
  setFittedText(widget<ui::Label>("equip_name_txt"), row.equipname(), 270);
  show("equip_part_val_txt", nounAt(kPartNouns, row.part() - 1));
  show("equip_level_val_txt", "Lv." + std::to_string(piece.level()));
  show("max_lev_txt",
       std::to_string(the<EquipLibControl>().getEquipLibObj().getEquipMaxLvUpLv(piece.equipid())));
  show("equip_desc_txt", row.equipdesc());
  show("sale_price_val_txt", std::to_string(row.coinprice()));

  // Unsigned on purpose for the check below: id 0 minus 1 wraps to the largest value, so one
  // comparison catches both 0 and ids above 7.
  const uint32_t attribute = row.attr().attrid();
  if (attribute - 1 >= std::size(kAttributeNouns))
    log("[error]EquipInfoCell::updateInfo,invalid attr id %u", attribute);
  show("base_attr_txt", nounAt(kAttributeNouns, attribute - 1));
  show("base_attr_val_txt", std::to_string(worthOf(piece)));
}

// The amount has no sign; colour and arrow tell the direction. A difference of -35 shows 35 in red
// with the arrow down, and 0 hides both.
void EquipInfoCell::showAddVal(int64_t difference) {
  auto& amount = widget<ui::Label>("base_attr_add_val_txt");
  amount.setText(std::to_string(std::abs(difference)));
  amount.setColor(difference > 0 ? Color{0, 255, 0} : Color{255, 0, 0});
  amount.setVisible(difference != 0);
  auto& arrow = widget<ui::Image>("arrow_img");
  arrow.setPicture(difference > 0 ? "share/arrow_up_img.png" : "share/down_arrow_img.png");
  arrow.setVisible(difference != 0);
}
