/*
 * Opening clears the panel and sends two queries, one for the list and one for the player's own
 * rank. The answers arrive separately through CFightEndlessControl, which calls updateUI() and
 * updateMyRank() while the panel is open. The enter button leads on to the panel that sells gens.
 */
#include "Classes/game/endless/view/CFightEndlessRankPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/endless/CFightEndlessControl.h"
#include "Classes/game/endless/view/CStrengthenPanel.h"
#include "Classes/game/rank/CRankControl.h"
#include "Classes/game/rank/Places.h"

using namespace eng;

namespace {

constexpr int kRanksListed = 50;
constexpr float kNameWidth = 240;

class CFightEndlessRankItem : public BaseLayout {
public:
  CFightEndlessRankItem() : BaseLayout("ui_v2/endless_rank_item_ui.ExportJson") {}

  // The rank counts from 0, so the stripe falls on the second, fourth and every further even
  // place.
  void setInfo(size_t rank, const vmsg::CSRankInfo& player) {
    showPlace(m_medal, m_rank, rank);
    m_stripe->setVisible(rank % 2 == 1);
    setFittedText(*m_name, player.nick(), kNameWidth);
    m_score->setText(std::to_string(player.value()));
  }

private:
  Child<ui::Image> m_stripe{*this, "bg_img"};
  Child<ui::Image> m_medal{*this, "rank_img"};
  Child<ui::Label> m_rank{*this, "rank_txt"};
  Child<ui::Label> m_name{*this, "name_txt"};
  Child<ui::Label> m_score{*this, "score_txt"};
};

}  // namespace

void CFightEndlessRankPanel::onOpen() {
  // Emptied first, so that the last visit's ranks don't show while the answers are under way. The
  // tip is hidden too, since nobody knows yet whether the list is empty.
  m_table->removeAllItems();
  m_emptyTip->setVisible(false);
  m_myRank->setText("");
  CRankControl& rankings = the<CRankControl>();
  rankings.setIsRankPanel(false);
  // Both ends are included: 0 to 49 are 50 places.
  rankings.sendRankQueryRqst(vmsg::RANK_ENDLESS, 0, kRanksListed - 1);
  rankings.sendRankQueryMyRankRqst(vmsg::RANK_ENDLESS);
}

void CFightEndlessRankPanel::updateUI() {
  const auto& ranks = the<CRankControl>().getRankList().infos();
  m_emptyTip->setVisible(ranks.empty());
  m_table->setEnabled(!ranks.empty());
  // The place comes from the order of the list, which must therefore arrive sorted.
  size_t rank = 0;
  fillList<CFightEndlessRankItem>(
      *m_table, ranks, [&](auto& row, const auto& player) { row.setInfo(rank++, player); });
}

void CFightEndlessRankPanel::updateMyRank(int rank) { m_myRank->setText(placeText(rank)); }

void CFightEndlessRankPanel::goToGens() {
  close();
  the<CFightEndlessControl>().getStrengthenPanel().open();
}
