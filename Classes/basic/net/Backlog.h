#pragma once
// The requests that the server is not known to have answered. After a lost link they go out again,
// marked as repeated; what the server has done already it does not do twice, but answers as it did
// before. So whoever asks gets one answer, however late, or finds himself on the login screen.

#include <deque>
#include <functional>

#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"

class Backlog {
public:
  void send(vmsg::VCli2LogicSvrMsg&& request);
  // Answers keep their order: all that was asked before this command has arrived as well.
  void answered(uint32_t command);

  // A new link would refuse everything but a login, so the rest waits from now on,
  void hold() { m_isHeld = true; }
  // until the role is given up,
  void clear();
  // or is back. The state that is asked for first cannot undo what the late answers bring about.
  void repeatAfter(const std::function<void()>& askForState);

private:
  struct Entry {
    vmsg::VCli2LogicSvrMsg request;
    uint64_t loginKey;  // at that time: with its place in the sequence it names the request
  };

  std::deque<Entry> m_entries;
  bool m_isHeld = false;
};
