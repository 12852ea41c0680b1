/*
 * Keeps the latest activity list and passes the server's answers on to the bag, the dialogs and
 * the activity panel. A query's answer replaces the whole list, the answer to a gift code or
 * first-charge claim only updates statuses in it, and a spring claim asks for a new list.
 */
#include "Classes/game/act/CActControl.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/act/CActPanel.h"
#include "Classes/game/act/CDKPanel.h"
#include "Classes/game/act/HappyNewYearPanel.h"
#include "Classes/game/act/pages/ActNewYearGiftBagLayout.h"
#include "Classes/game/bag/BagControl.h"

namespace {

enum TextID { TEXT_CODE_ACCEPTED = 2201, TEXT_FIRST_CHARGE_GIFT = 2202 };

}  // namespace

CActPanel& CActControl::getActPanel() { return m_actPanel.get(); }
CDKPanel& CActControl::getCDKPanel() { return m_cdkPanel.get(); }
HappyNewYearPanel& CActControl::getHappyNewYearPanel() { return m_happyNewYearPanel.get(); }

void CActControl::doQueryAllPkgStatusRsp(const vmsg::CSQueryAllPkgStatusRsp& reply) {
  m_acts = reply.allacts();
  m_actPanel.ifOpen(&CActPanel::updateUI);
}

void CActControl::doClaimCouponRsp(const vmsg::CSClaimCouponRsp& reply) {
  onClaimed(reply.baginfo(), reply.allacts(), TEXT_CODE_ACCEPTED);
}

void CActControl::doClaimFirstChargePkgRsp(const vmsg::CSClaimFirstChargePkgRsp& reply) {
  onClaimed(reply.baginfo(), reply.allacts(), TEXT_FIRST_CHARGE_GIFT);
}

// The server lists the activities always in the same order.
void CActControl::onClaimed(const vmsg::CSBagInfo& bag, const Acts& acts, int textID) {
  BasePanel::closeLoading();
  the<BagControl>().setBagInfo(bag);
  the<CommonDialog>().show(TextStr(textID));
  // Entries are paired by position, and the smaller size keeps the index inside both lists: with 6
  // held and 4 received, the first 4 change. Only the status is copied; the other fields stay as
  // the last query brought them.
  for (int i = 0; i < std::min(acts.size(), m_acts.size()); ++i)
    m_acts[i].set_status(acts[i].status());
  m_actPanel.ifOpen(&CActPanel::updateContent);
}

void CActControl::doClaimSpringPkgRsp(const vmsg::CSClaimSpringPkgRsp& reply) {
  the<BagControl>().setBagInfo(reply.baginfo());
  if (reply.pkgid() == ActNewYearGiftBagLayout::giftPackage())
    getHappyNewYearPanel().openWithPkgID(reply.pkgid());
  floatAwards(thingsOf(reply.awardlst()));
  // m_acts is untouched here. The query's answer brings the new statuses and, if the activity
  // panel is open, its updateUI ends the wait that the gift page's greet began.
  m_proxy.sendQueryAllPkgStatusRqst();
}
