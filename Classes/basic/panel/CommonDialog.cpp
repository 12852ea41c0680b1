/*
 * Shows one dialog in several forms, all of which go through a show(). That opens the panel, then
 * sets text, buttons and handlers anew; insist(), askForPrice() and offer() add their own part
 * afterwards, as it would be reset otherwise. Each button ends in closeAndCall() with its handler.
 * Plain messages of the same moment are gathered in m_news, while a question replaces them.
 */
#include "Classes/basic/panel/CommonDialog.h"

#include "Classes/basic/scene/SceneManager.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/TextInArea.h"
#include "engine/app/Scheduler.h"

using namespace eng;

namespace {

// Of a short text; a long one gets smaller letters, and leaves the buttons free.
constexpr float kLetterSize = 28;

}  // namespace

CommonDialog::CommonDialog()
    : BasePanel("ui_v2/common_dialog_ui.ExportJson"), GuideContainer(GUIDE_UI_COMMON_DIALOG) {}

void CommonDialog::initUI() {
  // Kept before showButtons() first moves the button below the text.
  m_confirmX = m_confirm->position().x;
  m_shield = make<ui::Layout>();
  m_shield->setSize(size());
  m_shield->setTouchEnabled(true);
  // Behind the other widgets, so the buttons still get their taps, but as large as the panel: a
  // tap beside the layout ends here when it is enabled.
  add(m_shield, -1);
  whenTapped(*m_confirm, [this] { closeAndCall(m_onConfirm); });
  whenTapped(*m_decline, [this] { closeAndCall(m_onDecline); });
  whenTapped(*m_close, [this] { closeAndCall(m_onClose); });
}

void CommonDialog::show(const std::string& text) {
  open();
  showText(text, true);
  showButtons("", "");
  // Else "OK" on a plain message would run what an earlier question had set.
  m_onConfirm = m_onDecline = m_onClose = nullptr;
}

void CommonDialog::show(const std::string& text, Handler<> onConfirm,
                        const std::string& confirmText, const std::string& declineText) {
  open();
  log("[trace]CommonDialog,text=%s", text.c_str());
  // With nothing to run and nothing to decline it is a mere message, which may be joined with
  // others.
  showText(text, !onConfirm && declineText.empty());
  showButtons(confirmText, declineText);
  m_onConfirm = std::move(onConfirm);
  m_onDecline = m_onClose = nullptr;
  guideShown();
}

void CommonDialog::insist(const std::string& text, const Choice& choice, Handler<> onClose) {
  show(text, choice.onChosen, choice.title);
  // After show(), whose showButtons() switches the shield off.
  m_shield->setEnabled(true);
  m_onClose = std::move(onClose);
}

void CommonDialog::ask(const std::string& text, Handler<> onConfirm) {
  constexpr int kCancelNoun = 30;
  show(text, std::move(onConfirm), "", NounStr(kCancelNoun));
}

void CommonDialog::askForPrice(const std::string& text, Handler<> onConfirm) {
  ask(text, std::move(onConfirm));
  // After ask(): the open() within it runs onOpen(), which clears the mark.
  m_isAboutPrice = true;
}

void CommonDialog::offer(const std::string& text, const Choice& left, const Choice& right) {
  show(text, right.onChosen, right.title, left.title);
  m_onDecline = left.onChosen;
}

void CommonDialog::query() {
  if (m_isAboutPrice) close();
}

void CommonDialog::onOpen() {
  m_isUnread = SceneManager::sharedSceneManager().isLoading();
  m_isAboutPrice = false;
}

void CommonDialog::onClose() {
  m_isUnread = false;
  forgetNews();
}

void CommonDialog::showUnread() {
  // Opened without show(), so text, buttons and handlers stay as they were set.
  if (m_isUnread) open();
}

void CommonDialog::showText(const std::string& text, bool isMessage) {
  if (!isMessage) {
    forgetNews();
    return setTextInArea(*m_text, text, kLetterSize);
  }
  // "A" and then "B" give two lines; a second "A" is found in the text and not added. So is a
  // message that is part of another.
  if (m_news.find(text) == m_news.npos) m_news += m_news.empty() ? text : "\n" + text;
  setTextInArea(*m_text, m_news, kLetterSize);
  scheduler().once(0, {this, &CommonDialog::forgetNews});
}

// A single button stands below the text.
void CommonDialog::showButtons(const std::string& confirmText, const std::string& declineText) {
  const bool isQuestion = !declineText.empty();
  m_shield->setEnabled(false);
  m_decline->setVisible(isQuestion);
  m_decline->setEnabled(isQuestion);
  m_decline->setTouchEnabled(isQuestion);
  m_decline->setTitle(declineText);
  // The key answers only where there is a single button; a question has to be tapped.
  m_confirm->setKeys(isQuestion ? "" : "enter");
  m_confirm->setTitle(confirmText.empty() ? NounStr(kOkNoun) : confirmText);
  m_confirm->setPosition(isQuestion ? m_confirmX : m_text->position().x, m_confirm->position().y);
}

// A copy of the handler: what the closing shows may set another one.
void CommonDialog::closeAndCall(Handler<> handler) {
  // Closed first, so that a dialog shown by the handler stays open.
  close();
  handler();
}

Node* CommonDialog::getGuideNodeByName(const std::string& name) {
  // The guide's name for the button differs from the layout's, "yes_btn", so the usual search
  // would not find it.
  const bool isTarget = name == "ok_btn" && m_confirm->isVisible() && m_confirm->isTouchEnabled();
  return isTarget ? &*m_confirm : nullptr;
}
