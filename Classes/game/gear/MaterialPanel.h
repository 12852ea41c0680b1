#pragma once
// Lists all that can be fed to a weapon or a piece of equipment; the player ticks what is to be.
// Each tick counts at once, so every way out of the panel keeps the choice.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/widget/CBaseItem.h"
#include "Classes/basic/widget/CStarProgressBar.h"
#include "Classes/basic/widget/ThingSlot.h"
#include "Classes/game/gear/GearStock.h"
#include "engine/ui/TableView.h"

// One material of the list. It is enabled while it is ticked or would still fit.
class MaterialRow : public CBaseItem {
public:
  void setInfo(const Material& material);

protected:
  MaterialRow(std::string layoutFile, const char* cell, unsigned stars)
      : CBaseItem(std::move(layoutFile)), m_cell(*this, cell), m_stars(stars) {}

private:
  void initUI() override;

  ThingSlot m_cell;
  CStarProgressBar m_stars;
  Child<eng::ui::Label> m_name{*this, "name_txt"};
  Child<eng::ui::Label> m_exp{*this, "exp_txt"};
};

class MaterialPanel : public BasePanel, private eng::ui::TableSource {
public:
  void openFor(const rules::Gear& eater);
  // Lists what the player has now.
  virtual void updateUI();

protected:
  MaterialPanel(std::string layoutFile, GearStock& stock)
      : BasePanel(std::move(layoutFile)), m_stock(stock) {}

  virtual eng::Ref<MaterialRow> makeRow() const = 0;
  virtual void onRowTapped(MaterialRow& row, size_t index);
  void onOpen() override { updateUI(); }
  // Null while it is out of sight.
  eng::Node* rowAt(size_t index) const { return m_table ? m_table->cellAt(index) : nullptr; }

private:
  void initUI() override;
  void onClose() override;

  size_t cellCount(eng::ui::TableView&) override { return m_materials.size(); }
  eng::Size cellSize(eng::ui::TableView&, size_t) override { return m_rowSize; }
  eng::Ref<eng::Node> cell(eng::ui::TableView&, size_t index, eng::Node* retired) override;

  GearStock& m_stock;
  rules::Gear m_eater;
  std::vector<Material> m_materials;
  eng::Size m_rowSize;
  eng::Ref<eng::ui::TableView> m_table;
};
