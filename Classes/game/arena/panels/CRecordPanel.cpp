/*
 * Lists the player's arena records. Opening sends the query and puts up the loading sign, updateUI
 * takes the sign away and builds one CRecordItem for each record, and closing empties the list.
 * The items hold no state of their own beyond their widgets: the records stay with CArenaControl,
 * which also handles the tap on the button.
 */
#include "Classes/game/arena/panels/CRecordPanel.h"

#include <cstdlib>
#include <vector>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/tool/TimeEx.h"
#include "Classes/game/arena/ArenaTexts.h"
#include "Classes/game/arena/CArenaControl.h"
#include "Classes/rules/Arena.h"

using namespace eng;

namespace {

constexpr size_t kLongestRecordText = 200;  // bytes

ArenaText sentenceFor(const vmsg::CSArenaOneRecord& record) {
  // Must come before the plain cases: here the opponent was the one fighting back. A fight back by
  // the player himself falls through to the ordinary sentences.
  if (record.isfightback() && !record.ismechallenger())
    return record.ismewin() ? TEXT_ARENA_REVENGE_FAILED : TEXT_ARENA_AVENGED;
  if (record.ismewin()) return TEXT_ARENA_WON;
  return record.ismechallenger() ? TEXT_ARENA_LOST : TEXT_ARENA_BEATEN;
}

std::string textOf(const vmsg::CSArenaOneRecord& record) {
  // intToString brings the minus itself, so only the plus is added: 12 gives "+12", 0 gives "+0",
  // -7 stays "-7".
  const std::string score =
      (record.scorechange() >= 0 ? "+" : "") + intToString(record.scorechange());
  return CVLib::cutText(CVLib::formatText(TextStr(sentenceFor(record)), record.opponentname(),
                                          std::abs(int64_t{record.coinchange()}), score),
                        kLongestRecordText);
}

class CRecordItem : public BaseLayout {
public:
  CRecordItem() : BaseLayout("ui_v2/record_item_ui.ExportJson") {}

  void setInfo(const vmsg::CSArenaOneRecord& record) {
    m_text->setText(textOf(record));
    m_date->setText(TimeEx::parseSecondToDate(record.time(), "YMD"));
    m_fightBack->setEnabled(rules::allowsFightBack(record));
    // The lambda keeps its own copy, because the list the record came from is gone once updateUI
    // returns.
    whenTapped(*m_fightBack, [record] { the<CArenaControl>().fightBack(record); });
  }

private:
  Child<ui::Label> m_text{*this, "record_txt"};
  Child<ui::Label> m_date{*this, "time_txt"};
  Child<ui::Button> m_fightBack{*this, "fight_btn"};
};

}  // namespace

void CRecordPanel::onOpen() {
  m_none->setVisible(false);
  the<CArenaControl>().getProxy().sendArenaQueryRecordRqst();
  showLoading();
}

void CRecordPanel::updateUI() {
  closeLoading();
  const auto& records = the<CArenaControl>().getArenaObj().records();
  // The records are kept with the oldest first, so they are copied backwards.
  const std::vector newestFirst(records.rbegin(), records.rend());
  m_none->setVisible(records.empty());
  fillList<CRecordItem>(*m_list, newestFirst, &CRecordItem::setInfo);
}

void CRecordPanel::onClose() {
  closeLoading();
  the<CArenaControl>().setHasNewRecord(false);
  m_list->removeAllItems();
}
