/*
 * Lists the materials for one eater and lets a tap tick or untick them. updateUI() takes the list
 * from the stock, the table asks cell() for its rows, and onRowTapped() changes the choice held by
 * the stock, which the level-up tab reads too. A row's index means a place in m_materials, so the
 * table is reloaded whenever that list changes.
 */
#include "Classes/game/gear/MaterialPanel.h"

#include "Classes/basic/widget/ItemUtils.h"
#include "engine/base/Log.h"

using namespace eng;

void MaterialRow::initUI() {
  setTouchEnabled(false);  // the table takes the taps
  m_stars.fitInto(widget<ui::Widget>("stars"));
}

void MaterialRow::setInfo(const Material& material) {
  const bool isWeapon = material.thingType == vmsg::THING_WEAPON;
  const std::string level = isWeapon ? " Lv." + std::to_string(material.level) : "";
  m_name->setText(ItemUtils::getItemName(material.thingType, material.cfgID) + level);
  m_exp->setText(std::to_string(material.exp));
  m_cell.show(material.thingType, material.cfgID);
  m_stars.setVisible(!material.isItem());
  m_stars.setStarNum(material.stars);
}

void MaterialPanel::initUI() {
  whenTapped("ok_btn", &MaterialPanel::close);
  // This row is made only to be measured; the table gives all rows its size.
  m_rowSize = makeRow()->size();
  ui::Widget& place = widget<ui::Widget>("table");
  m_table = make<ui::TableView>(static_cast<ui::TableSource&>(*this), place.size());
  m_table->onCellTouched({this, [this](ui::TableView&, Node& row, size_t index) {
                            onRowTapped(static_cast<MaterialRow&>(row), index);
                          }});
  place.add(m_table);
}

void MaterialPanel::openFor(const rules::Gear& eater) {
  // Set before opening, since onOpen() lists the materials for it.
  m_eater = eater;
  open();
}

void MaterialPanel::updateUI() {
  m_materials = m_stock.findMat(m_eater);
  // Done before the reload, so that the ticks match what is still there to feed.
  m_stock.getUpMaterials().keepAmong(m_materials);
  m_table->reload();
  widget<ui::Label>("empty_txt").setVisible(m_materials.empty());
}

// It opens again without the old rows, which may be gone by then.
void MaterialPanel::onClose() {
  m_materials.clear();
  m_table->reload();
  widget<ui::Label>("empty_txt").setVisible(false);
}

Ref<Node> MaterialPanel::cell(ui::TableView&, size_t index, Node* retired) {
  if (index >= m_materials.size()) return nullptr;
  // A retired row still shows another material, so its contents, enabling and tick are all set
  // again below.
  const Ref<MaterialRow> row = retired ? Ref(static_cast<MaterialRow*>(retired)) : makeRow();
  const Material& material = m_materials[index];
  const MaterialChoice& choice = m_stock.getUpMaterials();
  row->setInfo(material);
  // A ticked row stays enabled even when the slots are full, or it could not be taken back.
  row->setIsEnable(choice.contains(material) || choice.hasRoomFor(material));
  row->setSelected(choice.contains(material));
  return row;
}

void MaterialPanel::onRowTapped(MaterialRow& row, size_t index) {
  MaterialChoice& choice = m_stock.getUpMaterials();
  if (!row.getIsEnable())
    return log("[warn]%s::tableCellTouched,not have enough space! now select size %zu,type %u",
               typeName().c_str(), choice.chosen().size(), m_materials[index].thingType);
  if (row.getSelected())
    choice.remove(m_materials[index]);
  else
    choice.add(m_materials[index]);
  // Whether the others still fit may have changed.
  for (size_t i = 0; i < m_materials.size(); ++i) m_table->updateCell(i);
}
