/*
 * Hands events from the callers to one worker thread, which posts them. send and run share
 * m_events under m_mutex, and m_news wakes the worker; the lock is not held while posting, so a
 * slow network does not hold up a caller.
 */
#include "Classes/game/login/ClickStream.h"

#include <utility>

#include "Classes/game/login/HttpProxy.h"
#include "Classes/game/update/Transfer.h"
#include "engine/base/Log.h"
#include "engine/files/Json.h"

using eng::log;

namespace {

std::string readAddress() {
  const auto file = eng::json::read("click_stream.json");
  return file ? eng::json::text(*file, "address") : "";
}

}  // namespace

ClickStream::ClickStream() : m_address(readAddress()) {
  the<HttpProxy>();  // makes the transfer library ready for other threads
}

void ClickStream::send(const std::string& event) {
  if (m_address.empty()) return;
  const std::lock_guard lock(m_mutex);
  m_events.push_back(event);
  m_news.notify_one();
  // Tested under the lock, so that two first events cannot start two threads.
  if (!m_worker.joinable()) m_worker = std::jthread([this](std::stop_token end) { run(end); });
}

void ClickStream::run(const std::stop_token& end) {
  log("[trace]EvtLogControl::pthreadSendEvtID");
  std::unique_lock lock(m_mutex);
  while (m_news.wait(lock, end, [this] { return !m_events.empty(); }) && !end.stop_requested()) {
    // Takes the whole batch at once. Events sent meanwhile gather in the emptied list and wait
    // until this batch is through, even though they are newer.
    std::vector<std::string> events = std::exchange(m_events, {});
    lock.unlock();
    for (; !events.empty() && !end.stop_requested(); events.pop_back()) post(events.back(), end);
    lock.lock();
  }
}

void ClickStream::post(const std::string& event, const std::stop_token& end) const {
  // The callback answers false once the thread is to end.
  const int failure =
      Transfer().post(m_address, event, [&](double, double) { return !end.stop_requested(); });
  if (failure == 0) return;
  log("[warn]EvtLogControl::pthreadSendEvtID,curl_easy_perform() failed:%s",
      Transfer::problem(failure));
  log("[warn]EvtLogControl::pthreadSendEvtID,fail to send data=[%s]", event.c_str());
}
