/*
 * Reads the notice, breaks it into lines of at most 26 characters and hangs it in a scroll area
 * that starts at the top.
 */
#include "Classes/game/login/view/NoticePanel.h"

#include <algorithm>

#include "Classes/basic/tool/CToolUtils.h"
#include "engine/files/Files.h"

using namespace eng;

namespace {

constexpr size_t kCharactersPerLine = 26;

}  // namespace

void NoticePanel::initUI() {
  whenTapped("ok_btn", &NoticePanel::close);
  // A missing file leaves the notice empty.
  m_text->setText(limitWidth(files().read("notice").value_or(""), kCharactersPerLine));
  const Size view = m_scroll->size();
  const float height = std::max(m_text->size().height, view.height);
  m_scroll->setInnerSize({view.width, height});
  // Anchored at its top left corner, a short text starts at the top of the view instead of the
  // bottom.
  m_text->setAnchor({0, 1});
  m_text->setPosition(0, height);
  m_scroll->jumpToTop();
}

std::string NoticePanel::limitWidth(const std::string& text, size_t characters) {
  std::vector<std::string> all;
  CToolUtils::parseUTFStr(text, all);
  std::string lines;
  size_t inLine = 0;
  for (size_t i = 0; i < all.size(); ++i) {
    lines += all[i];
    inLine = all[i] == "\n" ? 0 : inLine + 1;
    // With a limit of 3, "abcdefg" becomes "abc", "def" and "g"; the last character gets no break
    // after it.
    if (inLine < characters || i + 1 == all.size()) continue;
    lines += '\n';
    inLine = 0;
  }
  return lines;
}
