#pragma once
// Posts what players do, as JSON texts, to a service that evaluates it. The file click_stream.json
// says where that is; without an address nothing is sent. Texts travel on a thread of their own: of
// those that wait the newest goes first, and one that does not get through is told in the log and
// dropped.
//
//   the<ClickStream>().send(R"({"event":"tap"})");

#include <condition_variable>
#include <mutex>
#include <stop_token>
#include <string>
#include <thread>
#include <vector>

#include "Classes/CVLib/CVSingleton.h"

class ClickStream : public CVLib::Lasting {
public:
  ClickStream();

  void send(const std::string& event);

private:
  void run(const std::stop_token& end);
  void post(const std::string& event, const std::stop_token& end) const;

  const std::string m_address;
  std::mutex m_mutex;  // of the events
  std::condition_variable_any m_news;
  std::vector<std::string> m_events;
  std::jthread m_worker;  // from the first event on
};
