#pragma once
// A fight's scene stands still until the server has answered its end, so the end is sent again and
// again: the link may have been lost. The server pays for one only. A mode's proxy holds one:
//
//   m_end.send([result] { ... request(vmsg::CMD_HUNT_END) ... });
//   m_end.answered();  // in DoRsp
//   m_end.refused();   // in fault

#include <cstdint>
#include <functional>

#include "engine/base/Object.h"

class EndReport : public eng::Object {
public:
  // Now, and again until there is an answer or another scene.
  void send(std::function<void()> request);
  // For an end that the server would book twice. No answer in time is as good as a refusal.
  void sendOnce(std::function<void()> request);
  void answered();
  // No result will come: the player reads why, and is led out of the scene.
  void refused();

private:
  void repeat();

  std::function<void()> m_request;  // empty while no end waits for its answer
  uint64_t m_scene = 0;
  bool m_mayRepeat = true;
};
