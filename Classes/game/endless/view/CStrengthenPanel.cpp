/*
 * Fills the list with five rows that sell gens and begins the endless fight when the enter button
 * is tapped. A row writes its icon, text and price from the gen it is handed, while the text
 * passed to updateRandDesc goes to a label of the panel itself.
 */
#include "Classes/game/endless/view/CStrengthenPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/ThingSlot.h"
#include "Classes/game/fight/CFightControl.h"
#include "Classes/game/fight/CFightObj.h"
#include "Classes/rules/Runs.h"

using namespace eng;

namespace {

constexpr int kOffers = 5;  // the gens behind these are for the tower alone
constexpr int kRandomGenText = 401;

class CStrengthenItem : public GenItem {
public:
  CStrengthenItem() : GenItem("ui_v2/strengthen_item_ui.ExportJson", "cost_btn") {}

private:
  void show(int index, const vmsg::CSGen& gen) override {
    // The random offer shows a count of 0 and a fixed text, whatever gen comes with it; its price
    // is taken from the gen like that of the others.
    const bool isRandom = index == rules::kRandomGen;
    m_icon.show(vmsg::THING_GOLD, 0, isRandom ? 0 : gen.cnt());
    m_description->setText(isRandom ? TextStr(kRandomGenText) : getDescByGenInfo(gen));
    m_price->setText(std::to_string(gen.costcoin()));
  }

  ThingSlot m_icon{*this, "icon_bg"};
  Child<ui::Label> m_description{*this, "desc_txt"};
  Child<ui::Label> m_price{*this, "cost_btn/btn_txt"};
};

}  // namespace

void CStrengthenPanel::initUI() {
  updateRandDesc("");  // binds the label before the rows bring theirs of the same name
  auto& list = widget<ui::ListView>("list_layer/list");
  for (int i = 0; i < kOffers; ++i) addItem(list, make<CStrengthenItem>());
  whenTapped("enter_btn", &CStrengthenPanel::startFight);
}

void CStrengthenPanel::startFight() {
  the<CFightControl>().beginFight(FightType::ENDLESS);
  showLoading();
}
