/*
 * Wires up the field, the send button and the grid of emoticons that the chat panels share. cellOf
 * places the faces and is asked again to find the tapped one, so picture and touch area agree.
 * Where a line goes is left to the derived panel, through send and readers.
 */
#include "Classes/game/chat/BaseChatPanel.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/ext/AnimSprite.h"
#include "Classes/game/chat/ChatControl.h"
#include "Classes/game/chat/ChatMarkup.h"
#include "engine/text/Utf8.h"

using namespace eng;

void BaseChatPanel::initUI() {
  whenTapped("send_btn", &BaseChatPanel::sendLine);
  whenTapped("expression_btn", [this] { m_emoticons->setEnabled(!m_emoticons->isEnabled()); });
  whenTapped(*m_emoticons, &BaseChatPanel::pickEmoticon);
  m_emoticons->setEnabled(false);

  for (int emoticon = 1; emoticon <= chat::kEmoticons; ++emoticon) {
    const Rect cell = cellOf(emoticon);
    const auto face = AnimSprite::create(chat::emoticonFile(emoticon), cell.size(), 1, 0.1f);
    if (!face) continue;
    face->setPosition(cell.middle());
    m_emoticons->add(face, 1);
  }
}

Rect BaseChatPanel::cellOf(int emoticon) const {
  // Emoticons count from 1, so one is taken off first. With 12 to a row, a step of 49 and the
  // first at (29, 331), number 14 falls in column 1 of row 1: its middle is (78, 282) and its cell
  // begins at (58, 262). Rows run downwards, hence the minus.
  const auto column = static_cast<float>((emoticon - 1) % m_grid.perRow);
  const auto row = static_cast<float>((emoticon - 1) / m_grid.perRow);
  const Point middle = m_grid.first + Point{column, -row} * m_grid.step;
  constexpr float kSize = chat::kEmoticonSize;
  return {middle.x - kSize / 2, middle.y - kSize / 2, kSize, kSize};
}

void BaseChatPanel::pickEmoticon() {
  const Point place = m_emoticons->toLocal(m_emoticons->touchCurrent());
  log("x=%f y=%f", place.x, place.y);
  for (int emoticon = 1; emoticon <= chat::kEmoticons; ++emoticon) {
    if (cellOf(emoticon).contains(place)) addEmoticon(chat::emoticonCode(emoticon));
  }
  m_emoticons->setEnabled(false);
  goOnWriting();
}

void BaseChatPanel::addEmoticon(const std::string& code) {
  const std::string before = m_input->text();
  m_input->typed(code);
  // The field may take just a part of the code, and a piece such as "[#1" would be no emoticon, so
  // the former text is put back.
  if (m_input->text() != before + code) m_input->setText(before);
}

void BaseChatPanel::sendLine() {
  // A line of which withoutUnseen leaves nothing is not sent and stays in the field. Clearing
  // comes before takeBackWords, which fills an empty field only.
  if (!withoutUnseen(m_input->text()).empty() && send(m_input->text())) m_input->setText("");
  takeBackWords();
  goOnWriting();  // one line seldom comes alone
}

void BaseChatPanel::takeBackWords() {
  if (m_input->text().empty()) m_input->setText(the<ChatControl>().takeBack(readers()));
}

void BaseChatPanel::showEndOf(Node& lines, float height) {
  // A few lines still get the full height of the view, so that they start at its top and not at
  // its bottom.
  const float top = std::max(height, m_records->size().height);
  m_records->setInnerSize({m_records->size().width, top});
  lines.setPosition(0, top);
  m_records->jumpToBottom();
}
