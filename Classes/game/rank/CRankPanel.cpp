/*
 * Shows the ranking of the chosen tab. Choosing a tab runs ask, which empties the list and
 * requests the ranking, the player's own place and the awards; each answer comes back through its
 * own update method. Answers may arrive after another tab was chosen, so the list and the own
 * place are compared with the current type before they are shown.
 */
#include "Classes/game/rank/CRankPanel.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/rank/CRankControl.h"
#include "Classes/game/rank/CRankItem.h"
#include "Classes/game/rank/Places.h"

using namespace eng;

namespace {

constexpr int kLastPlace = 99;

CRankControl& ranks() { return the<CRankControl>(); }

}  // namespace

void CRankPanel::initUI() {
  m_nobody->setVisible(false);
  m_list->onSelect({this, &CRankPanel::showPlayer});
}

void CRankPanel::onOpen() {
  // Comes before the tab is chosen, so that an answer for the endless ranking finds its way here
  // and not to the fight modes.
  ranks().setIsRankPanel(true);
  // With no tab chosen yet the index is below 0 and becomes the first tab; on reopening, the last
  // choice is asked for again.
  m_tabs.choose(std::max(m_tabs.chosen(), 0));
}

// The tabs stand in the order of the types.
uint32_t CRankPanel::rankType() const {
  return static_cast<uint32_t>(vmsg::RANK_FIRST + m_tabs.chosen());
}

void CRankPanel::ask() {
  m_list->removeAllItems();
  // Both ends count from 0 and are included: 0 to 99 makes a hundred places.
  ranks().sendRankQueryRqst(rankType(), 0, kLastPlace);
  ranks().sendRankQueryMyRankRqst(rankType());
  askForAwards();
}

void CRankPanel::askForAwards() { ranks().sendQueryAwardRankRqst(); }

void CRankPanel::updateUI() {
  const vmsg::CSRankQueryRsp& list = ranks().getRankList();
  if (list.ranktype() != rankType()) return;
  m_nobody->setVisible(list.infos().empty());
  size_t place = 0;
  fillList<CRankItem>(*m_list, list.infos(), [&](CRankItem& row, const vmsg::CSRankInfo& entry) {
    row.setRank(place++);
    row.setObj(entry, list.ranktype());
  });
}

void CRankPanel::updateMyRank() {
  const vmsg::CSRankQueryMyRankRsp& mine = ranks().getMyRank();
  if (mine.ranktype() != rankType()) return;
  widget<ui::Label>("my_rank_val_txt").setText(placeText(mine.rank()));
}

void CRankPanel::updateGift() {
  const auto& awards = ranks().getAwards().infos();
  // One answer covers several rankings, so the chosen one is looked up. If it is absent, the coins
  // stay as they are.
  const auto award = std::ranges::find(awards, rankType(), &vmsg::CSAwardRankInfo::ranktype);
  if (award != awards.end())
    widget<ui::Label>("coin_val_txt")
        .setText(intToString(award->haslastaward() ? award->coin() : 0));
  // Runs one second longer than the server said: 60 starts it at 61. The awards are then asked for
  // just after they fall due. Widened before adding, so the sum can't overflow.
  m_countdown.start(int64_t{ranks().getAwards().remaintime()} + 1);
}

void CRankPanel::showPlayer(ui::ListView& list, int row) {
  const auto* const item = dynamic_cast<CRankItem*>(list.item(static_cast<size_t>(row)));
  // The player's own row does nothing.
  if (!item || item->uin() == the<UserObj>().info.uin) return;
  close();
  the<BagControl>().requestOtherRoleInfo(item->uin());
}
