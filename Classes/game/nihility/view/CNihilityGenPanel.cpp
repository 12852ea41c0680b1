/*
 * Fills the shop of gens with one item for each row of GenStrengthenCfg and starts the climb from
 * its button. Buying and the general refresh are left to GenPanel, which this panel extends with
 * its own item layout and the box for the drawn gen.
 */
#include "Classes/game/nihility/view/CNihilityGenPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/GenStrengthenCfgMaster.h"
#include "Classes/game/nihility/CNihilityControl.h"
#include "Classes/rules/Runs.h"

using namespace eng;

namespace {

constexpr float kTextMargins = 40;

class CNihilityGenItem : public GenItem {
public:
  CNihilityGenItem() : GenItem("ui_v2/nihility_gen_item_ui.ExportJson", "buy_btn") {}

private:
  void show(int index, const vmsg::CSGen& gen) override {
    // The random gen shows no count, nor does a gen of which the player has none.
    m_count->setVisible(index != rules::kRandomGen && gen.cnt() != 0);
    m_count->setText("x" + std::to_string(gen.cnt()));
    // The item's index serves as the row's ID. Without such a row the other widgets keep what they
    // showed.
    const auto* const row =
        the<CGenStrengthenCfgMaster>().GetGenStrengthenCfgByID(static_cast<uint32_t>(index));
    if (!row) return;
    m_icon->setPicture("icon/" + row->icon() + ".png");
    m_name->setText(row->name());
    m_description->setText(row->desc());
    m_price->setText(std::to_string(row->costcoin()));
  }

  Child<ui::Image> m_icon{*this, "icon_img"};
  Child<ui::Label> m_name{*this, "name_txt"};
  Child<ui::Label> m_description{*this, "desc_txt"};
  Child<ui::Label> m_count{*this, "num_txt"};
  Child<ui::Label> m_price{*this, "buy_btn/coin_txt"};
};

}  // namespace

void CNihilityGenPanel::initUI() {
  auto& list = widget<ui::ListView>("item_list");
  for (int i = 0; i < the<CGenStrengthenCfgMaster>().rows().size(); ++i)
    addItem(list, make<CNihilityGenItem>());
  whenTapped("enter_btn", [] { the<CNihilityControl>().startFight(); });
}

void CNihilityGenPanel::updateUI() {
  GenPanel::updateUI();
  m_mark.reset();
  guideShown();
}

void CNihilityGenPanel::updateRandDesc(const std::string& description) {
  m_drawn->setText(description);
  m_drawnBox->setVisible(!description.empty());
  // The text must be set first, because the box takes its width from it: a text 200 wide gives a
  // box of 240. The height stays.
  m_drawnBox->setSize({m_drawn->size().width + kTextMargins, m_drawnBox->size().height});
}
