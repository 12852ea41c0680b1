/*
 * Lists the best players of one arena level at a time. initUI builds a tab for each row of the
 * level table in reverse order, and from then on tabs and levels are converted by counting back
 * from the number of tabs. Choosing a tab empties the table and asks the server; updateUI fills it
 * when the answer fits the chosen tab. This relies on the levels being numbered from 1 without
 * gaps.
 */
#include "Classes/game/arena/panels/CArenaRankPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/ArenaLvCfgMaster.h"
#include "Classes/game/arena/ArenaTexts.h"
#include "Classes/game/arena/CArenaControl.h"
#include "Classes/game/rank/Places.h"

using namespace eng;

namespace {

constexpr float kNameWidth = 200;

class CTypeTabLayout : public BaseLayout {
public:
  CTypeTabLayout() : BaseLayout("ui_v2/arena_rank_tab_ui.ExportJson") {}

  void setLevel(const vo::ArenaLvCfg& level) {
    // The name tells the tabs apart: initUI builds the path to each button from it.
    setName("level_" + intToString(level.level()));
    m_button->setTitle(level.name());
  }

private:
  Child<ui::Button> m_button{*this, "tab_btn"};
};

class CArenaRankItem : public BaseLayout {
public:
  CArenaRankItem() : BaseLayout("ui_v2/arena_rank_item_ui.ExportJson") {}

  void setInfo(const vmsg::CSRankInfo& player, size_t place) {
    showPlace(m_medal, m_place, place);
    // place counts from 0, so the second, fourth and every further even row gets the stripe.
    m_stripe->setVisible(place % 2 == 1);
    setFittedText(*m_name, player.nick(), kNameWidth);
    m_level->setText("LV." + intToString(player.level()));
    // The ranking's value is the player's score, from which the name of his level is derived.
    m_arenaLevel->setText(CArenaObj::levelNameOf(player.value()));
    m_score->setText(std::to_string(player.value()));
  }

private:
  Child<ui::Image> m_stripe{*this, "item_bg"};
  Child<ui::Image> m_medal{*this, "medal_img"};
  Child<ui::Label> m_place{*this, "rank_txt"};
  Child<ui::Label> m_name{*this, "name_txt"};
  Child<ui::Label> m_level{*this, "level_txt"};
  Child<ui::Label> m_arenaLevel{*this, "lv_txt"};
  Child<ui::Label> m_score{*this, "score_txt"};
};

}  // namespace

void CArenaRankPanel::initUI() {
  const auto& levels = the<CArenaLvCfgMaster>().rows();
  fillList<CTypeTabLayout>(*m_tabList, std::vector(levels.rbegin(), levels.rend()),
                           &CTypeTabLayout::setLevel);
  m_tabList->layOutItems();
  std::vector<std::string> buttons;
  for (const ui::Widget* const tab : m_tabList->items())
    buttons.push_back(tab->name() + "/tab_btn");
  // Created only now, since the row needs the paths of buttons that exist once the list is filled.
  m_tabs.emplace(*this, buttons, Handler<int>{this, &CArenaRankPanel::showTab},
                 TabRow::Titles::GROWING);
}

void CArenaRankPanel::onOpen() {
  // Without tabs there is nothing to choose, and the percentage below would divide by zero.
  if (tabCount() == 0) return;
  // With 9 tabs and a player of level 3 this is tab 6, and the list jumps to 7 * 100 / 9 = 77
  // percent in whole numbers.
  const int tab = tabCount() - static_cast<int>(the<CArenaControl>().getArenaObj().level());
  m_tabs->choose(tab);
  m_tabList->jumpToPercent(static_cast<float>((tab + 1) * 100 / tabCount()));
}

void CArenaRankPanel::showTab(int tab) {
  // The old rows go at once, so they are never shown under the new tab.
  m_table->removeAllItems();
  m_nobody->setVisible(false);
  the<CArenaControl>().sendQueryArenaArmyRankRqst(levelOf(tab));
  showLoading();
}

void CArenaRankPanel::updateUI(const vmsg::CSRankQueryArenaArmyRankRsp& ranking) {
  // The main panel asks for the player's own level, whichever is shown here.
  if (!ranking.infos().empty() &&
      CArenaObj::levelOf(ranking.infos(0).value()) != levelOf(m_tabs->chosen()))
    return;
  closeLoading();
  const CArenaObj& arena = the<CArenaControl>().getArenaObj();
  m_myLevel->setText(CArenaObj::levelNameOf(arena.state().score()));
  m_myRank->setText(myRankText(arena));
  m_nobody->setVisible(ranking.infos().empty());
  size_t place = 0;
  fillList<CArenaRankItem>(*m_table, ranking.infos(), [&](CArenaRankItem& row, const auto& who) {
    row.setInfo(who, place++);
  });
}
