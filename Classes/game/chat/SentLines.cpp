/*
 * Matches answers to lines by order alone: the front of m_underWay is the line that the next
 * answer concerns, and an answer with none under way changes nothing.
 */
#include "Classes/game/chat/SentLines.h"

#include <algorithm>
#include <utility>

void SentLines::delivered() {
  if (!m_underWay.empty()) m_underWay.pop_front();
}

const SentLines::Line* SentLines::refused() {
  if (m_underWay.empty()) return nullptr;
  m_refused.push_back(std::move(m_underWay.front()));
  m_underWay.pop_front();
  return &m_refused.back();
}

std::string SentLines::takeBack(Readers readers) {
  // Refused lines are appended, so the first match is the oldest.
  const auto line = std::ranges::find(m_refused, readers, &Line::readers);
  if (line == m_refused.end()) return "";
  std::string text = std::move(line->text);
  m_refused.erase(line);
  return text;
}
