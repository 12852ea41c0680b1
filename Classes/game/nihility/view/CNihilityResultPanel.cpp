/*
 * Shows the result of a climb from two sources: coins and score come from the run that
 * CNihilityControl still holds, the best score and the awards from the server's end reply. Both
 * must therefore be in place before the panel opens. The awards are laid out in a box inside a
 * scroll view, weapons and their parts first.
 */
#include "Classes/game/nihility/view/CNihilityResultPanel.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/basic/widget/Thing.h"
#include "Classes/basic/widget/ThingSlot.h"
#include "Classes/game/endless/view/HBox.h"
#include "Classes/game/nihility/CNihilityControl.h"
#include "Classes/game/tips/TipControl.h"

using namespace eng;

namespace {

constexpr unsigned kAwardsPerRow = 3;
constexpr Size kAwardPlace{180, 100};
constexpr Size kAwardGap{20, 10};

class CNihilityResultItem : public BaseLayout {
public:
  CNihilityResultItem() : BaseLayout("ui_v2/nihility_result_item_ui.ExportJson") {}

  void setInfo(const Thing& award) {
    m_cell.show(award.type, award.cfgID, award.count);
    // The award is captured by value, because the list it comes from is gone by the time of a tap.
    whenTapped(*m_cell, [award] {
      the<TipControl>().showItemTipPanel(award.type, award.cfgID, award.count, false);
    });
  }

private:
  ThingSlot m_cell{*this, "cell_bg"};
};

bool isWeaponOrPartOfOne(const Thing& award) {
  return ItemUtils::getShapeType(award.type, award.cfgID) == vmsg::THING_WEAPON;
}

}  // namespace

void CNihilityResultPanel::onOpen() {
  CNihilityControl& tower = the<CNihilityControl>();
  const Things awards = thingsOf(tower.getEndRsp().awardlist());
  showRun(tower.run().getCoin(), tower.getEndRsp().maxscore(), !awards.empty());
  m_score->rollNumFromTo(0, static_cast<int>(tower.run().getScore()), 0, kRollSteps);
  showAwards(awards);
}

void CNihilityResultPanel::showAwards(Things awards) {
  // The list is this method's own copy, so it may be reordered. A stable partition keeps the
  // server's order within both groups.
  std::ranges::stable_partition(awards, isWeaponOrPartOfOne);
  const Ref<HBox> box = make<HBox>(kAwardPlace, kAwardsPerRow, kAwardGap);
  box->reset(awards.size());
  for (const Thing& award : awards) {
    const Ref<CNihilityResultItem> item = make<CNihilityResultItem>();
    item->setInfo(award);
    box->addCell(item);
  }

  // Clears the cells of an earlier showing, which would otherwise lie under the new ones.
  m_awards->removeAll();
  m_awards->add(box);
  m_awards->setInnerSize(box->size());
  // Puts the box against the top of the inner area: in one 400 high, a box of 220 gets y = 180.
  box->setPosition(0, m_awards->innerSize().height - box->size().height);
  m_mark.reset();
}
