/*
 * Lays out one row of fragment cells and passes taps on with the fragment's id. Counts come from
 * FragControl, pictures from the thing that the fragment becomes.
 */
#include "Classes/game/frag/FragListItem.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/DebrisCfgMaster.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/game/frag/FragControl.h"

using namespace eng;

namespace {

constexpr Point kCountInset{10, 22};  // from the cell's lower right corner

}  // namespace

void FragListItem::setInfo(const Info& info, const Handler<uint32_t>& onChoose) {
  const float pitch = size().width / static_cast<float>(info.cellsOfRow);
  for (size_t i = 0; i < info.fragments.size(); ++i) {
    const uint32_t fragment = info.fragments[i];
    ui::Image& cell = widget<ui::Image>("cell_" + std::to_string(i));
    cell.setEnabled(true);
    showFragment(cell, fragment);
    // The place is worked out after showFragment, which may change the cell's size. With a pitch
    // of 100 and a cell 90 wide, cell 1 gets x = 100 + 45 = 145.
    cell.setPosition(pitch * static_cast<float>(i) + cell.size().width / 2, cell.position().y);
    // Handler and id are captured by value, since the tap comes after this call has returned.
    whenTapped(cell, [onChoose, fragment] { onChoose(fragment); });
  }
  widget<ui::Image>("not_own_img").setVisible(info.isFirstMissing);
}

void FragListItem::showFragment(ui::Image& cell, uint32_t fragment) {
  const vo::DebrisCfg* const row = the<CDebrisCfgMaster>().GetDebrisCfgByID(fragment);
  if (!row) return;
  const uint32_t count = the<FragControl>().getNumByCfgID(fragment);
  CToolUtils::adjustIconBgSize(vmsg::THING_FRAGMENT, fragment, &cell);

  ui::Image& icon = cell.get<ui::Image>("icon_img");
  icon.setPicture(ItemUtils::getItemIcon(row->composetype(), row->composecfgid()));
  icon.setGrey(count == 0);
  ui::Label& number = cell.get<ui::Label>("num_txt");
  number.setText(count != 0 ? intToString(count) : "");
  // Measured from the cell's middle: in a cell of 100 by 100 the number stands at (40, -28).
  number.setPosition(cell.size().width / 2 - kCountInset.x, kCountInset.y - cell.size().height / 2);
}
