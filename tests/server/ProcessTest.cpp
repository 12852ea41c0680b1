// The server as a program of its own.
#include "server/process/ServerProcess.h"

#include "server/process/Duty.h"
#include "tests/server/ServerTest.h"

namespace {

TEST_F(ServerTest, StartsBesideTheGameAndEndsWithIt) {
  stop();
  uint32_t role = 0;
  {
    const server::ServerProcess process(m_settings);
    EXPECT_THAT(process.directory(), testing::StartsWith("http://" + m_settings.address + ":"));
    Client client = connect();
    client.login("u1");
    role = client.registerRole("Max");
  }
  start();  // which needs the address again
  Client client = connect();
  client.login("u1");
  client.loginRole(role);
}

// Two games of one player, of which the first one ends.
TEST_F(ServerTest, OneAtATimeIsOnDutyAndIsFound) {
  stop();
  m_settings.gamePort = 0;
  const server::Duty duty(m_settings.roles);
  EXPECT_FALSE(duty.ports());

  std::optional<server::ServerProcess> first(m_settings);
  const std::string directory = first->directory();
  const std::optional<Ports> ports = duty.ports();
  ASSERT_TRUE(ports);
  EXPECT_THAT(directory, testing::HasSubstr(":" + std::to_string(ports->directory) + "/"));
  EXPECT_NE(ports->game, 0);

  const server::ServerProcess second(m_settings);
  EXPECT_THAT(second.problem(), testing::HasSubstr("another server"));
  EXPECT_EQ(duty.ports()->game, ports->game);
  first.reset();
  while (!duty.ports()) usleep(1000);
}

}  // namespace
