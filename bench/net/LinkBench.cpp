// Asking the server and handing on its answers, beside the same bytes with bare protobuf over a
// bare socket.
#include <arpa/inet.h>
#include <benchmark/benchmark.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <pthread.h>
#include <sched.h>
#include <sys/socket.h>
#include <unistd.h>

#include <array>
#include <atomic>
#include <ctime>
#include <string>
#include <thread>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/net/QBaseProxy.h"
#include "Classes/game/login/LoginObj.h"
#include "Classes/socket/wire/Seal.h"
#include "bench/Limits.h"
#include "engine/base/Log.h"

namespace {

constexpr bench::Limit kLimits[] = {{"times_bare", 1.2}};

constexpr int kBatch = 50;  // as many as a busy city sends between two polls

// The friend answer is what FriendProxy listens for. The five roles only give the message some
// size, so that parsing it is work for both sides.
vmsg::VLogicSvr2CliMsg makeReply() {
  vmsg::VLogicSvr2CliMsg reply;
  vmsg::MsgHead& head = *reply.mutable_msg_head();
  head.set_msgid(vmsg::CMD_FRIEND_DELETE);
  head.set_uid(1);
  head.set_act(1);
  head.set_seq(1);
  head.set_msgtype(vmsg::MsgHead::MSG_TYPE_REQUEST);
  reply.mutable_friendrespond()->set_frienddelrsp(42);
  for (int i = 0; i < 5; ++i) {
    vmsg::CSPlayerRoleInfo& role =
        *reply.mutable_playerrespond()->mutable_rolelst_rsp()->add_rolelst();
    role.set_uin(i);
    role.set_showid(1);
    role.set_nick("Somebody");
    role.set_level(10);
    role.set_exp(5000);
    role.set_weaponcfgid(58);
  }
  return reply;
}

// Puts the length in front as two bytes, high byte first, and counts these two in it: a body of
// 300 bytes gives 302, sent as 0x01 0x2e. A body may therefore have 65,533 bytes at most.
std::string framed(const std::string& body) {
  const size_t length = body.size() + 2;
  return std::string{static_cast<char>(length >> 8), static_cast<char>(length)} + body;
}

// As game and server do. Answers that were held back would count as our time: the game polls.
void sendAtOnce(int socket) {
  const int on = 1;
  setsockopt(socket, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
}

// What the kernel does for a message costs more or less by where its two ends run.
void runOnFirstProcessor() {
  cpu_set_t first;
  CPU_ZERO(&first);
  CPU_SET(0, &first);
  pthread_setaffinity_np(pthread_self(), sizeof first, &first);
}

// Answers each request frame with the same reply, on a thread of its own.
class Answerer {
public:
  explicit Answerer(std::string reply) : m_reply(std::move(reply)) {
    sockaddr_in where{};
    where.sin_family = AF_INET;
    where.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof(where);
    // The port is still 0 here, so the system picks a free one, and getsockname() tells which. As
    // listen() is done before the constructor ends, a client can connect even if the thread has
    // not yet come to accept().
    bind(m_listener, reinterpret_cast<sockaddr*>(&where), size);
    listen(m_listener, 1);
    getsockname(m_listener, reinterpret_cast<sockaddr*>(&where), &size);
    port = ntohs(where.sin_port);
    m_thread = std::thread([this] { serve(); });
  }
  ~Answerer() {
    // The thread ends only when its client hangs up, so the connection must be closed before this
    // runs, or the join waits forever.
    m_thread.join();
    close(m_listener);
  }

  // Until a whole batch more has been answered.
  void waitForBatch() {
    // A batch may be answered in several pieces, say 20 and then 30. wait() returns when the count
    // is no longer the one seen, and the loop looks again. Subtracting, rather than setting 0,
    // keeps answers counted beyond this batch.
    for (int seen; (seen = m_answered) < kBatch;) m_answered.wait(seen);
    m_answered -= kBatch;
  }

  uint16_t port;

private:
  void serve() {
    runOnFirstProcessor();
    const int client = accept(m_listener, nullptr, nullptr);
    sendAtOnce(client);
    std::string buffer(1 << 16, '\0');
    std::string answers;
    size_t filled = 0;
    ssize_t got;
    // TCP keeps no borders between messages, so one recv() may bring several frames and a part of
    // the next. With three frames of 40 bytes and 10 more, filled is 130, at ends at 120, three
    // replies go out and the 10 bytes wait for their rest.
    while ((got = recv(client, buffer.data() + filled, buffer.size() - filled, 0)) > 0) {
      filled += got;
      size_t at = 0;
      answers.clear();
      int count = 0;
      while (filled - at >= 2) {
        const size_t length =
            static_cast<uint8_t>(buffer[at]) << 8 | static_cast<uint8_t>(buffer[at + 1]);
        if (filled - at < length) break;
        at += length;
        answers += m_reply;
        ++count;
      }
      // Moves the unfinished frame to the front and restores the full size. At 65,536 bytes the
      // buffer has room for the longest frame that two bytes can announce.
      buffer.erase(0, at).resize(1 << 16);
      filled -= at;
      send(client, answers.data(), answers.size(), MSG_NOSIGNAL);
      // Raised only after send(), so that when waitForBatch() returns, the replies have already
      // been handed to the kernel and reading them is not spent waiting for the answerer.
      m_answered += count;
      m_answered.notify_one();
    }
    close(client);
  }

  const std::string m_reply;
  const int m_listener = socket(AF_INET, SOCK_STREAM, 0);
  std::atomic<int> m_answered = 0;
  std::thread m_thread;
};

// Both sides count here: BareLink::read() directly, and FriendProxy through this handler. It has
// to be set to 0 before our half of each round.
int handled = 0;
void onDeleted(uint64_t /*uin*/) { ++handled; }

class FriendProxy : public QBaseProxy {
public:
  FriendProxy() {
    listen({REPLY(vmsg::CMD_FRIEND_DELETE, friendrespond, frienddelrsp, onDeleted)});
  }
  void sendDel(uint64_t uin) {
    request(vmsg::CMD_FRIEND_DELETE)->mutable_friendrequest()->set_frienddelrqst(uin);
  }
};

// The same without any of our classes.
class BareLink {
public:
  explicit BareLink(uint16_t port) {
    sockaddr_in where{};
    where.sin_family = AF_INET;
    where.sin_port = htons(port);
    where.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    connect(m_socket, reinterpret_cast<sockaddr*>(&where), sizeof(where));
    sendAtOnce(m_socket);
  }
  ~BareLink() { close(m_socket); }

  void ask(uint64_t uin) {
    vmsg::VCli2LogicSvrMsg request;
    vmsg::MsgHead& head = *request.mutable_msg_head();
    head.set_msgid(vmsg::CMD_FRIEND_DELETE);
    head.set_uid(1);
    head.set_act(1);
    head.set_seq(m_sequence++);
    head.set_msgtype(vmsg::MsgHead::MSG_TYPE_REQUEST);
    head.set_routeid(3);
    head.set_appid(20);
    request.mutable_friendrequest()->set_frienddelrqst(uin);
    const size_t size = request.ByteSizeLong();
    // Leaves two bytes in front for the length, which is known only now. The check value's bytes
    // are counted and sent but not filled in: the answerer looks at nothing but the length, and
    // the frame is as long as one with a check value.
    request.SerializeToArray(m_buffer.data() + 2, static_cast<int>(size));
    const size_t length = 2 + size + kCheckValueBytes;
    m_buffer[0] = static_cast<char>(length >> 8);
    m_buffer[1] = static_cast<char>(length);
    send(m_socket, m_buffer.data(), length, MSG_NOSIGNAL);
  }

  // Shares m_buffer with ask(), so all asking must be done before. Frames read are not moved out
  // of the way, so everything awaited has to fit into 65,536 bytes: with 50 replies, up to 1,310
  // bytes each.
  void read(int replies) {
    size_t filled = 0;
    size_t at = 0;
    while (replies > 0) {
      filled += recv(m_socket, m_buffer.data() + filled, m_buffer.size() - filled, 0);
      while (filled - at >= 2) {
        const size_t length =
            static_cast<uint8_t>(m_buffer[at]) << 8 | static_cast<uint8_t>(m_buffer[at + 1]);
        if (filled - at < length) break;
        vmsg::VLogicSvr2CliMsg reply;
        reply.ParseFromArray(m_buffer.data() + at + 2, static_cast<int>(length - 2));
        handled += reply.has_friendrespond();
        at += length;
        --replies;
      }
    }
  }

private:
  const int m_socket = socket(AF_INET, SOCK_STREAM, 0);
  uint32_t m_sequence = 0;
  std::array<char, 65536> m_buffer{};
};

// Of this thread's own work: other programs and the answering thread do not count.
template <class Work>
double secondsOf(Work work) {
  const auto now = [] {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + 1e-9 * static_cast<double>(time.tv_nsec);
  };
  const double start = now();
  work();
  return now() - start;
}

void askAndHear(benchmark::State& state) {
  eng::setLogToConsole(false);
  const std::string reply = framed(makeReply().SerializeAsString());
  Answerer forBare(reply), forUs(reply);
  BareLink bareLink(forBare.port);
  the<LoginObj>().setCurSvrInfo({.zoneID = 3, .name = "Bench"});
  QNetMgr& net = the<QNetMgr>();
  net.InitNetConnection("127.0.0.1", forUs.port);
  FriendProxy proxy;

  double bare = 0, ours = 0;
  // Each side sends its whole batch, then waits outside the measured time until all is answered,
  // and only then reads.
  for (auto _ : state) {
    bare += secondsOf([&] {
      for (int i = 0; i < kBatch; ++i) bareLink.ask(i);
    });
    forBare.waitForBatch();
    bare += secondsOf([&] { bareLink.read(kBatch); });

    handled = 0;
    ours += secondsOf([&] {
      for (int i = 0; i < kBatch; ++i) proxy.sendDel(i);
    });
    forUs.waitForBatch();
    // One DoRecv() need not bring the whole batch, so it is called until the handler has counted
    // all. Asking IsConnect() ends the loop if the link breaks, when the count could no longer be
    // reached.
    ours += secondsOf([&] {
      while (handled < kBatch && net.IsConnect()) net.DoRecv();
    });
  }
  // Without this the destructor of forUs would wait for its thread forever. The bare link needs no
  // such line: it is declared after forBare, so it is closed first.
  net.InitNetConnection("", 0);  // hangs up
  state.SetItemsProcessed(state.iterations() * kBatch);
  state.counters["times_bare"] = ours / bare;
}
// 2,000 rounds of 50 make 100,000 requests for each side. The time reported for a round covers
// both sides and the waiting; the limit looks only at the ratio of the two sums.
BENCHMARK(askAndHear)->Iterations(100000 / kBatch)->Unit(benchmark::kMicrosecond);

}  // namespace

int main(int count, char** arguments) { return bench::run(count, arguments, kLimits); }
