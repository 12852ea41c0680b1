/*
 * Fills a day's row from the award table. setInfo() comes first and leaves the button dim;
 * setTodayCanSign() then wakes it for the one row whose turn it is.
 */
#include "Classes/game/signin/SignInListItem.h"

#include "Classes/CfgMaster/DailyRegAwardCfgMaster.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/Needs.h"
#include "Classes/game/tips/TipControl.h"

namespace {

constexpr int kDayText = 805;
constexpr int kClaimNoun = 3063;

}  // namespace

Things SignInListItem::awardsOf(unsigned day) {
  const auto* const row = the<CDailyRegAwardCfgMaster>().GetCfg(day);
  return row ? thingsOf(row->awardlst()) : Things{};
}

void SignInListItem::setInfo(unsigned day, bool isSigned) {
  widget<eng::ui::Label>("day_txt").setText(CVLib::formatText(TextStr(kDayText), day));
  m_button->setVisible(isSigned);
  setUsable(*m_button, false);

  const Things awards = awardsOf(day);
  for (size_t i = 0; i < std::size(m_cells); ++i) {
    // Cleared before the check, so with a single award the second cell ends up empty.
    m_cells[i].clear();
    if (i >= awards.size()) continue;
    const Thing thing = awards[i];
    m_cells[i].show(thing.type, thing.cfgID, thing.count);
    // The thing is captured by value, because the list of awards is gone by the time of a tap.
    whenTapped(*m_cells[i], [thing] {
      the<TipControl>().showItemTipPanel(thing.type, thing.cfgID, thing.count, true);
    });
  }
}

void SignInListItem::setTodayCanSign(eng::Handler<> sign) {
  m_button->setVisible(true);
  m_button->setBright(true);
  m_button->setTitle(NounStr(kClaimNoun));
  whenTapped(*m_button, [sign] { sign(); });
}
