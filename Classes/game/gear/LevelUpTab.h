#pragma once
// The tab on which a weapon or a piece of equipment is fed: six cells for the chosen materials,
// what they give and cost, a button that chooses for the player and one that feeds them.

#include "Classes/game/gear/GearStock.h"
#include "Classes/game/gear/GearTab.h"
#include "Classes/game/gear/MaterialCells.h"

class LevelUpTab : public GearTab {
public:
  void show(const rules::Gear& gear) override;
  void resetUI() override { m_cells.stopFlying(); }
  bool isBusy() const override { return m_cells.isFlying(); }
  // The server has taken the materials.
  void showLvUpDoneEff();

  // --- For the guide
  eng::Node* getMaterialCell() const { return &m_cells.frame(0); }
  eng::Node* getAutoSelBtn() const { return &*m_auto; }
  eng::Node* getLevelUpBtn() const { return &*m_levelUp; }

protected:
  static constexpr int kAtCapText = 206;

  struct Style {
    const char* autoButton;
    const char* expLabel;
    int eatGearQuestion;   // a text
    unsigned itemProduct;  // is offered when there is nothing to feed
  };
  LevelUpTab(GearStock& stock, const Style& style);

  virtual void showMissingExp() = 0;
  virtual void showUnusedCell(size_t cell) = 0;
  virtual void openChooser() = 0;
  // Whether the automatic choice takes it when the items are not enough.
  virtual bool isCheap(const Material& /*gear*/) const { return false; }
  virtual void send(const std::vector<Consume>& consumes) = 0;

  bool isLvFull();

  rules::Gear m_gear;
  MaterialCells m_cells;

private:
  void initUI() override;
  void updateCells();
  void doAutoSel();
  void doLvUp();
  bool canPay() const;  // or else offers coins
  void onConfirmLvUp();
  MaterialChoice& choice() const { return m_stock.getUpMaterials(); }
  uint64_t cost() const { return rules::feedingCoins(m_gear.kind, choice().chosen().size()); }

  GearStock& m_stock;
  const Style m_style;
  Child<eng::ui::Button> m_auto{*this, m_style.autoButton};
  Child<eng::ui::Button> m_levelUp{*this, "do_lv_up_btn"};
  Child<eng::ui::Label> m_exp{*this, m_style.expLabel};
  Child<eng::ui::Label> m_coins{*this, "coin_txt"};
};
