#pragma once
// Sends requests, and keeps each until the server has answered it. After a lost link it sends those
// without an answer again, marked as repeated. The server does not do them twice: what it has done
// already, it only answers again. So each request gets its one answer, even if that comes late,
// unless the player ends on the login screen. Not every server remembers what it has done. Where it
// does not, only requests that may be done twice are sent again, and the others end as refused.
//
// Some requests are deeds: they cost, give or start something. While the answer to a deed is
// missing, the loading sign covers the screen, and a second deed with the same command is not sent.
// Callers need not care for either.

#include <deque>

#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "engine/base/Object.h"

class Backlog : public eng::Object {
public:
  static bool isDeed(const vmsg::VCli2LogicSvrMsg& request);

  void send(vmsg::VCli2LogicSvrMsg&& request);
  // The answer to this command has come. Answers keep the order of the requests, so the older
  // requests are done as well.
  void answered(uint32_t command);

  // Each request that waits for its answer, the oldest first.
  template <class Visit>
  void forEachOwed(Visit visit) const {
    for (const Entry& entry : m_entries) visit(entry.request);
  }

  // The link is lost. From now on requests wait; only logins are sent.
  void hold();
  // The player has left his role: forgets all requests.
  void clear();
  // The role is logged in again: sends what waits.
  void repeat(bool serverRemembers);

private:
  struct Entry {
    vmsg::VCli2LogicSvrMsg request;
    uint64_t loginKey;  // when it was sent; with the sequence number it names the request
    bool isDeed;
  };

  bool isOwed(uint32_t command) const;
  void follow();
  void doubtLink();

  std::deque<Entry> m_entries;
  bool m_isHeld = false;
  int m_doubts = 0;  // since the last answer
};
