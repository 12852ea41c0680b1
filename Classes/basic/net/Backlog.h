#pragma once
// The requests that the server is not known to have answered. After a lost link they go out again,
// marked as repeated; what the server has done already it does not do twice, but answers as it did
// before. So whoever asks gets one answer, however late, or finds himself on the login screen.
// A server that does not remember what it has done gets only what can be done twice; whoever waits
// for the rest hears that it came to nothing.
//
// A deed is what costs, gives or starts something. While one is owed the player waits for it, and
// no second one of its kind goes out: callers need not see to either.

#include <deque>

#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "engine/base/Object.h"

class Backlog : public eng::Object {
public:
  static bool isDeed(const vmsg::VCli2LogicSvrMsg& request);

  void send(vmsg::VCli2LogicSvrMsg&& request);
  // Answers keep their order: all that was asked before this command has arrived as well.
  void answered(uint32_t command);

  // Each request that waits for its answer, the oldest first.
  template <class Visit>
  void forEachOwed(Visit visit) const {
    for (const Entry& entry : m_entries) visit(entry.request);
  }

  // The link is lost. A new one would refuse everything but a login: the rest waits from now on.
  void hold();
  // The role is given up, and with it all that waits.
  void clear();
  // The role is back: what waits goes out.
  void repeat(bool serverRemembers);

private:
  struct Entry {
    vmsg::VCli2LogicSvrMsg request;
    uint64_t loginKey;  // at that time: with its place in the sequence it names the request
    bool isDeed;
  };

  bool isOwed(uint32_t command) const;
  void followDeeds();
  void doubtLink();

  std::deque<Entry> m_entries;
  bool m_isHeld = false;
  int m_doubts = 0;  // since the last answer
};
