#include "Classes/basic/panel/CommonDialog.h"

#include "Classes/basic/table/Text.h"

using namespace eng;

namespace {

// A text of many lines has smaller letters, so that none lies under the buttons.
void fitIn(const std::string& text, ui::Label& label) {
  constexpr float kUsualSize = 28;
  constexpr float kSmallestSize = 12;
  const Size area = label.renderer().area();
  label.setArea({area.width, 0});
  label.setText(text);
  for (float size = kUsualSize; size >= kSmallestSize; --size) {
    label.setFont({label.font().file, size});
    if (label.size().height <= area.height) break;
  }
  label.setArea(area);
}

}  // namespace

CommonDialog::CommonDialog()
    : BasePanel("ui_v2/common_dialog_ui.ExportJson"), GuideContainer(GUIDE_UI_COMMON_DIALOG) {}

void CommonDialog::initUI() {
  m_confirmX = m_confirm->position().x;
  m_shield = make<ui::Layout>();
  m_shield->setSize(size());
  m_shield->setTouchEnabled(true);
  add(m_shield, -1);
  whenTapped(*m_confirm, [this] { closeAndCall(m_onConfirm); });
  whenTapped(*m_decline, [this] { closeAndCall(m_onDecline); });
}

void CommonDialog::show(const std::string& text) {
  open();
  fitIn(text, *m_text);
  showButtons("", "");
  m_onConfirm = m_onDecline = nullptr;
}

void CommonDialog::show(const std::string& text, Handler<> onConfirm,
                        const std::string& confirmText, const std::string& declineText) {
  open();
  log("[trace]CommonDialog,text=%s", text.c_str());
  fitIn(text, *m_text);
  showButtons(confirmText, declineText);
  m_onConfirm = std::move(onConfirm);
  m_onDecline = nullptr;
  guideShown();
}

void CommonDialog::insist(const std::string& text, Handler<> onConfirm,
                          const std::string& confirmText) {
  show(text, std::move(onConfirm), confirmText);
  m_shield->setEnabled(true);
  m_close->setEnabled(false);
}

void CommonDialog::ask(const std::string& text, Handler<> onConfirm) {
  constexpr int kCancelNoun = 30;
  show(text, std::move(onConfirm), "", NounStr(kCancelNoun));
}

void CommonDialog::offer(const std::string& text, const Choice& left, const Choice& right) {
  show(text, right.onChosen, right.title, left.title);
  m_onDecline = left.onChosen;
}

void CommonDialog::query() {
  if (m_decline->isEnabled()) close();
}

// A single button stands below the text.
void CommonDialog::showButtons(const std::string& confirmText, const std::string& declineText) {
  const bool isQuestion = !declineText.empty();
  m_shield->setEnabled(false);
  m_close->setEnabled(true);
  m_decline->setVisible(isQuestion);
  m_decline->setEnabled(isQuestion);
  m_decline->setTouchEnabled(isQuestion);
  m_decline->setTitle(declineText);
  m_confirm->setKeys(isQuestion ? "" : "enter");
  m_confirm->setTitle(confirmText.empty() ? NounStr(kOkNoun) : confirmText);
  m_confirm->setPosition(isQuestion ? m_confirmX : m_text->position().x, m_confirm->position().y);
}

// A copy of the handler: what the closing shows may set another one.
void CommonDialog::closeAndCall(Handler<> handler) {
  close();
  handler();
}

Node* CommonDialog::getGuideNodeByName(const std::string& name) {
  const bool isTarget = name == "ok_btn" && m_confirm->isVisible() && m_confirm->isTouchEnabled();
  return isTarget ? &*m_confirm : nullptr;
}
