/*
 * Draws the calendar and the list from one count of signed days, which the player's data holds.
 * Both are rebuilt in full at each update. A signature goes out through the login's proxy, and the
 * answer leads to updateUI() and then popAwardTip().
 */
#include "Classes/game/signin/SignInPanel.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/ProtoDescCpp/ModuleID.pb.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/login/LoginControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/signin/SignInListItem.h"

using namespace eng;

namespace {

constexpr unsigned kDays = 25;

const vmsg::CSDailyRegInfo& state() { return the<UserObj>().info.dailyRegInfo; }

}  // namespace

bool SignInPanel::isMeetAutoOpen() {
  return the<CityControl>().isModuleOpen(vmsg::MODULE_SIGN_IN) && state().canreg();
}

void SignInPanel::updateUI() {
  // The count doubles as the index of today: with 3 signed, 0 to 2 are marked and index 3, day 4,
  // is next. At 25 no index is left, so nothing can be signed.
  const unsigned signedDays = std::min(state().regcnt(), kDays);
  const bool canSign = state().canreg() && signedDays < kDays;
  updateDayInfo(signedDays, canSign);
  updateList(signedDays, canSign);
}

void SignInPanel::updateDayInfo(unsigned signedDays, bool canSign) {
  m_marks->removeAll();
  m_today->setEnabled(canSign);
  for (unsigned i = 0; i < kDays; ++i) {
    auto& number = widget<ui::Label>("day_txt_" + std::to_string(i));
    const bool isToday = canSign && i == signedDays;
    // Today's number is hidden because m_today takes its position.
    number.setVisible(i >= signedDays && !isToday);
    if (isToday) m_today->setPosition(number.position());
    if (i >= signedDays) continue;
    const Ref<ui::Image> mark = make<ui::Image>("other/signin_done_icon.png");
    mark->setPosition(number.position());
    m_marks->add(mark);
  }
}

void SignInPanel::updateList(unsigned signedDays, bool canSign) {
  m_table->removeAllItems();
  for (unsigned i = 0; i < kDays; ++i) {
    const Ref<SignInListItem> row = make<SignInListItem>();
    row->setInfo(i + 1, i < signedDays);
    if (canSign && i == signedDays) row->setTodayCanSign({this, &SignInPanel::signIn});
    m_table->addItem(row);
  }
  // The first day that is not signed comes to the top, as far as the list can scroll.
  m_table->layOutItems();
  // With a view of 400, rows of 1000 in all and 5 days signed, the offset is 400 - 1000 + 200 =
  // -400. With 20 signed it would be 200, and is held at 0.
  const float height = m_table->innerSize().height;
  const float above = height * static_cast<float>(signedDays) / kDays;
  m_table->scrollTo({0, std::min(m_table->size().height - height + above, 0.0f)}, 0);
}

void SignInPanel::signIn() {
  the<LoginControl>().getProxy().sendDailySignInRqst();
  showLoading();
}

void SignInPanel::popAwardTip() {
  closeLoading();
  // The count must already include today's signature, as it is used as the day itself.
  for (const Thing& award : SignInListItem::awardsOf(state().regcnt())) floatUnlessCoins(award);
}
