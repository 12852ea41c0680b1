// The server as a program of its own.
#include "server/process/ServerProcess.h"

#include "server/process/Duty.h"
#include "tests/kit/OwnAddress.h"
#include "tests/kit/Wait.h"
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
TEST(DutyTest, OneServerAtATimeKeepsTheRolesAndIsFound) {
  const kit::TemporaryFolder folder;
  const server::Settings settings{.address = kit::ownAddress(),
                                  .httpPort = 0,
                                  .gamePort = 0,
                                  .roles = folder.path() / "roles.db"};
  const server::Duty duty(settings.roles);
  EXPECT_FALSE(duty.ports());

  std::optional<server::ServerProcess> first(settings);
  const std::string directory = first->directory();
  const std::optional<Ports> ports = duty.ports();
  ASSERT_TRUE(ports);
  EXPECT_THAT(directory, testing::HasSubstr(":" + std::to_string(ports->directory) + "/"));
  EXPECT_NE(ports->game, 0);

  const server::ServerProcess second(settings);
  EXPECT_THAT(second.problem(), testing::HasSubstr("another server"));
  EXPECT_EQ(duty.ports()->game, ports->game);
  first.reset();
  kit::waitUntil("the second server's turn", [&] { return duty.ports().has_value(); });
}

}  // namespace
