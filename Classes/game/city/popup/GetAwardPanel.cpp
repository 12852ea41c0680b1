/*
 * Works out which daily awards the player can still claim and offers them one at a time. onOpen
 * takes the list from awardsOfToday, and popAward moves its last award to the screen, or closes
 * the panel when none is left. A claim sends its request and goes on to the next award at once.
 * Until claimed is called, m_isClaimPending keeps an open panel from building its list anew and a
 * closing one from refreshing the city's entry, as the player's data may not yet show the claim.
 */
#include "Classes/game/city/popup/GetAwardPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CVLib/CVTime.h"
#include "Classes/CfgMaster/CfgElement.h"
#include "Classes/CfgMaster/VIPCfgMaster.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tool/Global.h"
#include "Classes/basic/widget/ImageNumber.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/city/NotificationControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/player/PlayerControl.h"

using namespace eng;

namespace {

enum TextID { TEXT_MONTH_CARD_AWARD = 2601, TEXT_VIP_AWARD = 2602 };
constexpr unsigned kAmountDigits = 28;
constexpr unsigned kAwardsLeftTag = 1;

}  // namespace

GetAwardPanel::GetAwardPanel() : BasePanel("ui_v2/GetAwardPanelUI.ExportJson") {}
GetAwardPanel::~GetAwardPanel() = default;

std::vector<GetAwardPanel::Award> GetAwardPanel::awardsOfToday() {
  const UserInfo& user = the<UserObj>().info;
  const int64_t now = the<Global>().getSvrTimeRelative();
  std::vector<Award> awards;

  const vmsg::CSMonthCardInfo& card = user.monthCardInfo;
  if (now < card.endtime() && !CVLib::CVTimeUtils::IsSameDay(card.lastawardtime(), now)) {
    // Pushed first and so shown last: popAward takes from the back, where the VIP award comes to
    // lie.
    awards.push_back({TEXT_MONTH_CARD_AWARD, "share/icon_gold.png", card.gold(),
                      [] { the<PlayerControl>().sendGetMonthCardAwardRqst(); }});
  }
  if (user.isVIPDailyClaimed) return awards;

  const auto* const privilege = the<VIPCfgMaster>().getVIPCfg(vmsg::VIP_DAILY_AWARD);
  if (const unsigned count = privilege ? elementOr(privilege->vipparam(), user.VIPLv) : 0) {
    awards.push_back({TEXT_VIP_AWARD,
                      ItemUtils::getItemIcon(vmsg::THING_ITEM, vmsg::ITEM_ID_SWEEP_CARD), count,
                      [] { the<PlayerControl>().sendGetVIPDailyAwardRqst(); }});
  }
  return awards;
}

// The award on the screen has already left m_awards, so with two to claim the open panel answers 1
// while it shows the first.
size_t GetAwardPanel::getAwardCnt() { return isOpen() ? m_awards.size() : awardsOfToday().size(); }

void GetAwardPanel::initUI() {
  whenTapped("get_btn", &GetAwardPanel::claim);
  whenTapped("close_btn", &GetAwardPanel::popAward);
  m_amount = make<ImageNumber>(kAmountDigits);
  m_amount->setAnchor({0, 0});
  m_amount->setPosition(m_icon->size().width / 2 + 8, 0);
  m_icon->add(m_amount);
}

void GetAwardPanel::onOpen() {
  m_awards = awardsOfToday();
  popAward();
}

void GetAwardPanel::popAward() {
  // Also closes a panel that was opened with nothing to offer, since onOpen ends here.
  if (m_awards.empty()) return close();
  const Award& award = m_awards.back();
  widget<ui::Label>("award_desc_txt").setText(TextStr(award.textID));
  m_icon->setPicture(award.icon);
  m_amount->setNum(std::to_string(award.amount), 0, "x");
  // Copied out because pop_back destroys the award that the reference names, while claim needs the
  // function later.
  m_claimShown = award.claim;
  m_awards.pop_back();
}

void GetAwardPanel::claim() {
  m_claimShown();
  // Has to be set before popAward: after the last award that call closes the panel, and onClose
  // reads the flag.
  m_isClaimPending = true;
  popAward();
}

void GetAwardPanel::claimed() {
  m_isClaimPending = false;
  // Makes up for the refresh that onClose left out; if the panel is still open, its closing does
  // it.
  if (!isOpen()) updateEntry();
}

void GetAwardPanel::updateAwards() {
  if (!isOpen()) return updateEntry();
  if (!m_isClaimPending) onOpen();
}

void GetAwardPanel::onClose() {
  if (!m_isClaimPending) updateEntry();
}

void GetAwardPanel::updateEntry() {
  the<CityControl>().updateEntry();
  the<NotificationControl>().pushNotification(ENTRY_DAILY_AWARD, kAwardsLeftTag, isMeetAutoOpen());
}
