/*
 * Keeps lines in bounded queues, where the oldest makes room for the newest, and bounds the
 * private partners as well. Each private line first brings its partner to the front of m_partners,
 * and the steps after that work on the front.
 */
#include "Classes/game/chat/ChatObj.h"

#include <algorithm>

namespace {

constexpr size_t kMostLines = 50;
constexpr size_t kMostPartners = 20;

}  // namespace

void ChatObj::append(Lines& lines, const vmsg::CSChatInfo& line) {
  if (lines.size() >= kMostLines) lines.pop_front();
  lines.push_back(line);
}

void ChatObj::pushSecretMsg(uint32_t partner, const vmsg::CSChatInfo& line) {
  const auto known = std::ranges::find(m_partners, partner, &Partner::uin);
  if (known == m_partners.end())
    m_partners.emplace_front().uin = partner;
  else
    m_partners.splice(m_partners.begin(), m_partners, known);
  // At 21 partners one has to go: the last, or the one before him if the last is the one the
  // player talks to. The partner just put in front is out of reach of both.
  if (m_partners.size() > kMostPartners)
    m_partners.erase(std::prev(m_partners.end(), m_partners.back().uin == m_talksTo ? 2 : 1));

  Partner& latest = m_partners.front();
  append(latest.lines, line);
  // The player's own line carries his own name, which must not replace the partner's.
  if (line.senderuin() != partner) return;
  latest.name = line.sendernick();
  latest.showID = line.showid();
}

void ChatObj::dropOwnMsg(uint32_t partner, const std::string& text) {
  const auto known = std::ranges::find(m_partners, partner, &Partner::uin);
  if (known == m_partners.end()) return;
  Lines& lines = known->lines;
  const auto line = std::find_if(lines.rbegin(), lines.rend(), [&](const vmsg::CSChatInfo& each) {
    return each.senderuin() != partner && each.msgcontent() == text;
  });
  // A reverse iterator's base lies one past its element, so it is moved on by one for base to give
  // the found line itself.
  if (line != lines.rend()) lines.erase(std::next(line).base());
}

const ChatObj::Lines& ChatObj::getSecretMsgs(uint32_t partner) const {
  // Static, because a reference to it is returned.
  static const Lines kNone;
  const auto known = std::ranges::find(m_partners, partner, &Partner::uin);
  return known == m_partners.end() ? kNone : known->lines;
}
