/*
 * Shows one mail, known by its id alone and looked up in the store whenever needed. showMail()
 * uses the stored content or asks for it; the answer reaches updateMailContent() through
 * MailControl, and so does that to take(), which redraws the button.
 */
#include "Classes/game/mail/MailInfoPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/Needs.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/mail/MailControl.h"
#include "Classes/game/tips/AwardRow.h"

using namespace eng;

namespace {

enum Nouns { NOUN_TAKE = 3063, NOUN_TAKEN = 3064 };
constexpr float kTitleWidth = 560;
const Rect kThingsArea{150, 110, 450, 100};

}  // namespace

void MailInfoPanel::initUI() {
  whenTapped(*m_take, &MailInfoPanel::take);
  for (ThingSlot& slot : m_slots) whenTapped(*slot, [&slot] { the<BagControl>().explain(slot); });
}

void MailInfoPanel::showMail(const vmsg::CSMail& mail) {
  m_mailID = mail.mailid();
  open();
  if (the<MailControl>().getMailObj().findContent(m_mailID)) return updateMailContent();
  // Shows the title while the text is on its way. The empty content has no mailbody, so the note
  // that nothing is attached stays hidden until the real one comes.
  show(mail, {});
  showLoading();
  the<MailControl>().getProxy().sendReadMail(m_mailID);
}

void MailInfoPanel::updateMailContent() {
  closeLoading();
  const MailObj& box = the<MailControl>().getMailObj();
  const vmsg::CSMail* const mail = box.findMail(m_mailID);
  const vmsg::CSReadMailRsp* const content = box.findContent(m_mailID);
  // Either can be missing: the mail may have been deleted, or the answer may belong to another
  // one. What is on show then stays.
  if (mail && content) show(*mail, *content);
}

void MailInfoPanel::show(const vmsg::CSMail& mail, const vmsg::CSReadMailRsp& content) {
  setFittedText(widget<ui::Label>("mail_title_txt"), mail.mailhead(), kTitleWidth);
  widget<ui::Label>("mail_content_txt").setText(content.mailbody());

  m_things.clear();
  for (const vmsg::CSMailAttach& thing : content.attach())
    m_things.push_back({thing.attachtype(), thing.attachcfgid(), thing.attachcnt()});
  showInSlots(m_slots, m_things, kThingsArea, Align::Left);
  widget<ui::Label>("attach_tip_txt").setVisible(!m_things.empty());
  widget<ui::Label>("nothing_txt").setVisible(m_things.empty() && content.has_mailbody());

  // Having things is not enough: once they are taken they remain visible, but the button is out of
  // use.
  const bool canTake = !m_things.empty() && !mail.hadgetattach();
  setUsable(*m_take, canTake);
  m_take->setTitle(NounStr(canTake ? NOUN_TAKE : NOUN_TAKEN));
}

void MailInfoPanel::take() {
  // Looked up anew, because a fresh list replaces the stored mails and a kept pointer would
  // dangle.
  const vmsg::CSMail* const mail = the<MailControl>().getMailObj().findMail(m_mailID);
  if (!mail || !MailObj::hasThingsToTake(*mail)) return;
  showLoading();
  the<MailControl>().getProxy().sendGetAttachOne(m_mailID);
}
