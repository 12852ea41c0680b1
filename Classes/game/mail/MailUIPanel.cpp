/*
 * Shows a copy of the mails that MailControl holds and sends the player's wishes to the server.
 * Opening asks for the mails and puts up the loading sign; updateUI takes that away and fills
 * m_listed and the rows in one order, so that a row's number is an index into m_listed. Taps and
 * both buttons work on that copy until updateUI or onClose changes it.
 */
#include "Classes/game/mail/MailUIPanel.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tool/TimeEx.h"
#include "Classes/game/mail/MailControl.h"
#include "Classes/game/mail/MailInfoPanel.h"
#include "Classes/rules/Limits.h"

using namespace eng;

namespace {

enum Nouns { NOUN_SENDER = 1006, NOUN_TIME_LEFT = 1025 };
constexpr float kTitleWidth = 520;

}  // namespace

void MailListItem::updateMailInfo(const vmsg::CSMail& mail) {
  // A negative time counts as 0; -5 cast straight to unsigned would show as more than four billion
  // seconds.
  const auto secondsLeft = static_cast<unsigned>(std::max(mail.remaintime(), 0));
  setFittedText(widget<ui::Label>("title_txt"), mail.mailhead(), kTitleWidth);
  widget<ui::Label>("sender_txt").setText(NounStr(NOUN_SENDER));
  widget<ui::Label>("time_txt")
      .setText(TimeEx::getTimeStr(secondsLeft, "dhms") + NounStr(NOUN_TIME_LEFT));
  widget<ui::Image>("stat_icon")
      .setPicture(MailObj::isNew(mail) ? "other/icon_unread.png" : "other/icon_read.png");
  widget<ui::Image>("attach_icon").setVisible(MailObj::hasThingsToTake(mail));
}

void MailUIPanel::initUI() {
  m_list->onSelect({this, &MailUIPanel::openMail});
  whenTapped("get_all_btn", &MailUIPanel::doGetAllAttach);
  whenTapped("del_btn", &MailUIPanel::deleteOld);
}

void MailUIPanel::onOpen() {
  // Hidden until the answer tells whether the box is empty.
  m_noMails->setVisible(false);
  query();
}

void MailUIPanel::query() {
  the<MailControl>().getProxy().sendQueryMail();
  showLoading();
}

void MailUIPanel::onClose() {
  m_listed.clear();
  m_list->removeAllItems();
}

void MailUIPanel::updateUI() {
  closeLoading();
  m_listed.clear();
  for (const auto& [id, mail] : the<MailControl>().getMailObj().mails()) m_listed.push_back(mail);
  // The map gives the mails by rising ID, and the stable partition keeps that order in both
  // halves: 3 read, 5 unread, 8 read, 9 unread become 5, 9, 3, 8.
  std::ranges::stable_partition(m_listed, [](const vmsg::CSMail& mail) { return !mail.hadread(); });

  m_count->setText(std::to_string(m_listed.size()) + "/" + std::to_string(rules::kMostMails));
  m_noMails->setVisible(m_listed.empty());
  refillList<MailListItem>(*m_list, m_listed, &MailListItem::updateMailInfo);
}

void MailUIPanel::openMail(ui::ListView&, int row) {
  MailInfoPanel& details = the<MailControl>().getMailInfoPanel();
  // A tap is ignored while a mail is already open.
  if (!details.isOpen()) details.showMail(m_listed.at(static_cast<size_t>(row)));
}

void MailUIPanel::doGetAllAttach() {
  std::vector<uint64_t> mailIDs;
  for (const vmsg::CSMail& mail : m_listed) {
    if (MailObj::hasThingsToTake(mail)) mailIDs.push_back(mail.mailid());
  }
  if (mailIDs.empty()) return log("[warn]MailUIPanel::doGetAllAttach, no mail can get attach");
  the<MailControl>().getProxy().sendGetAttachAll(mailIDs);
}

void MailUIPanel::deleteOld() {
  if (m_listed.empty()) return log("[warn]mail list is empty.");
  the<MailControl>().getProxy().sendAutoDelRqst();
}
