#pragma once
// The latest lines of the world's and the guild's channel, and of the talks with the latest
// private partners. Lines stand the oldest first.

#include <deque>
#include <list>

#include "Classes/ProtoDescCpp/CSChatMsg.pb.h"

class ChatObj {
public:
  using Lines = std::deque<vmsg::CSChatInfo>;

  struct Partner {
    uint32_t uin = 0;
    // As his last line told them: the player's own lines may have pushed all of his out.
    std::string name;
    uint32_t showID = 0;
    Lines lines;
  };

  void pushWorldMsg(const vmsg::CSChatInfo& line) { append(m_world, line); }
  void pushGuildMsg(const vmsg::CSChatInfo& line) { append(m_guild, line); }
  void forgetGuild() { m_guild.clear(); }
  // A line of either side. One without content only names the partner.
  void pushSecretMsg(uint32_t partner, const vmsg::CSChatInfo& line);
  // The player's latest line to him with that text was not delivered.
  void dropOwnMsg(uint32_t partner, const std::string& text);
  // The player writes to him: however many others write, he keeps his place.
  void talkTo(uint32_t partner) { m_talksTo = partner; }

  const Lines& getWorldMsgs() const { return m_world; }
  const Lines& getGuildMsgs() const { return m_guild; }
  // The latest first.
  const std::list<Partner>& getPlayers() const { return m_partners; }
  // None for a stranger.
  const Lines& getSecretMsgs(uint32_t partner) const;

private:
  static void append(Lines& lines, const vmsg::CSChatInfo& line);

  Lines m_world;
  Lines m_guild;
  std::list<Partner> m_partners;
  uint32_t m_talksTo = 0;
};
