// The transport against a peer that behaves well, badly, or not at all.

#include <arpa/inet.h>
#include <gmock/gmock.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <filesystem>

#include "Classes/socket/NetConnection.h"
#include "tests/net/Peer.h"

namespace {

// Runs a NetConnection against a test peer on the loopback address and compares result codes,
// bodies and open descriptors. A test first calls connect(), which also makes the peer accept, and
// then moves bodies with send() and receive(). Recv can report that nothing or only part of a
// frame is there, so receive() keeps polling and leaves the body it got in a shared member.
class Link : public testing::Test {
protected:
  void connect() {
    // A failed assertion leaves just this helper, not the test that called it; accept is then
    // skipped.
    ASSERT_EQ(link.Connect("127.0.0.1", peer.port()), TCPSocket::SOCK_OK);
    peer.accept();
  }
  int send(const std::string& text) {
    return link.Send(text.data(), static_cast<int>(text.size()));
  }

  // Polls until something else than "nothing yet" comes.
  int receive() {
    // With a pause of one millisecond per round, this gives up after a minute or a little more.
    for (int i = 0; i < 60'000; ++i) {
      // Recv writes into this buffer, so it needs its full size again in each round; the resize
      // below has cut it to the last length.
      body.assign(FrameRing::kMaxBody, '\0');
      int length = 0;
      const int result = link.Recv(body.data(), length);
      body.resize(length);
      if (result != TCPSocket::SOCK_NO_DATA && result != TCPSocket::SOCK_INCOMPLETE) return result;
      usleep(1000);
    }
    return TCPSocket::SOCK_NO_DATA;
  }

  // Whether the system takes more bytes from the link.
  bool canWrite() const {
    // Finds the link's socket by its remote port, starting after the three standard streams. The
    // peer's accepted end has a different remote port, and a listening socket has no remote end at
    // all, so neither is taken for the link.
    for (int descriptor = 3; descriptor < 64; ++descriptor) {
      sockaddr_in other{};
      socklen_t size = sizeof(other);
      if (getpeername(descriptor, reinterpret_cast<sockaddr*>(&other), &size) != 0) continue;
      if (other.sin_port != htons(peer.port())) continue;
      pollfd wait{.fd = descriptor, .events = POLLOUT, .revents = 0};
      // A timeout of 0 asks for the present state without waiting.
      return poll(&wait, 1, 0) > 0;
    }
    return false;
  }

  Peer peer;
  NetConnection link;
  std::string body;
};

// Reading the directory opens a descriptor of its own, but it is counted each time, so two results
// can still be compared.
ptrdiff_t openFiles() {
  return std::distance(std::filesystem::directory_iterator("/proc/self/fd"), {});
}

TEST_F(Link, CarriesBodiesBothWays) {
  connect();
  EXPECT_EQ(send("hello"), TCPSocket::SOCK_OK);
  EXPECT_EQ(peer.receiveFrame(), "hello");

  const std::string longest(FrameRing::kMaxBody, 'x');
  peer.sendFrame("first");
  peer.sendFrame(longest);
  EXPECT_EQ(receive(), TCPSocket::SOCK_OK);
  EXPECT_EQ(body, "first");
  EXPECT_EQ(receive(), TCPSocket::SOCK_OK);
  EXPECT_EQ(body, longest);
}

TEST_F(Link, FindsAPeerByItsNameAgainAndAgain) {
  EXPECT_EQ(link.Connect("no such name", peer.port()), TCPSocket::SOCK_FAILED);
  EXPECT_FALSE(link.IsConnect());
  EXPECT_EQ(link.Connect("localhost", peer.port()), TCPSocket::SOCK_OK);
  peer.accept();

  TCPSocket socket;
  ASSERT_EQ(socket.CreateByHostname("localhost", peer.port()), TCPSocket::SOCK_OK);
  ASSERT_EQ(socket.Reconnect(), TCPSocket::SOCK_OK);
  // Two connections were opened, one by CreateByHostname and one by Reconnect, so two have to be
  // accepted before the message is read.
  peer.accept();
  peer.accept();
  ASSERT_EQ(socket.SendMsg("hello", 5, false), TCPSocket::SOCK_OK);
  EXPECT_EQ(peer.receiveFrame(), "hello");
}

TEST_F(Link, IsNotConnectedWhenRefused) {
  peer.stopListening();
  EXPECT_EQ(link.Connect("127.0.0.1", peer.port()), TCPSocket::SOCK_FAILED);
  EXPECT_FALSE(link.IsConnect());
  // The next message tries again, and gives up.
  EXPECT_EQ(send("hello"), TCPSocket::SOCK_ERROR);
  EXPECT_EQ(send("hello"), TCPSocket::SOCK_NONE);
}

TEST_F(Link, HoldsOneConnectionAtATime) {
  connect();
  const ptrdiff_t before = openFiles();
  // Each new connection must release the one before it, or the count would grow with every round.
  for (int i = 0; i < 5; ++i) connect();
  EXPECT_EQ(openFiles(), before);
}

TEST_F(Link, DeliversWhatCameBeforeTheEnd) {
  connect();
  peer.sendFrame("good");
  peer.sendFrame("bye");
  // The peer is gone before the first receive, so both frames must be handed out before the end is
  // reported.
  peer.hangUp();
  EXPECT_EQ(receive(), TCPSocket::SOCK_OK);
  EXPECT_EQ(receive(), TCPSocket::SOCK_OK);
  EXPECT_EQ(body, "bye");
  EXPECT_EQ(receive(), TCPSocket::SOCK_PEER_CLOSED);
  EXPECT_EQ(send("hello"), TCPSocket::SOCK_NONE);
}

TEST_F(Link, ABodyMustFitTheSendBuffer) {
  connect();
  EXPECT_EQ(send(""), TCPSocket::SOCK_BAD_ARGUMENT);
  // With the two bytes of the length in front this makes 8192; one more byte is refused and also
  // ends the connection.
  const std::string longest(8190, 'x');
  EXPECT_EQ(send(longest), TCPSocket::SOCK_OK);
  EXPECT_EQ(peer.receiveFrame(), longest);
  EXPECT_EQ(send(longest + 'x'), TCPSocket::SOCK_OVERFLOW);
  EXPECT_FALSE(link.IsConnect());
}

TEST_F(Link, WhatASlowPeerLeavesGoesOutLater) {
  connect();
  const std::string sentence(3000, 'x');
  int sent = 0;
  for (; canWrite(); ++sent) ASSERT_EQ(send(sentence), TCPSocket::SOCK_OK);
  ASSERT_EQ(send(sentence), TCPSocket::SOCK_OK);  // this one has to wait
  // Reads sent + 1 frames, the extra one being the message that had to wait. Each read makes room,
  // and Flush uses it to push out what the link still holds.
  for (int i = 0; i <= sent; ++i) {
    ASSERT_EQ(peer.receiveFrame(), sentence) << i << " of " << sent;
    EXPECT_EQ(link.Flush(), TCPSocket::SOCK_OK);
  }
}

}  // namespace
