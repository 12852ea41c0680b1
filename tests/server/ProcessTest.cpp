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
TEST(SharedServerTest, ItIsFoundByAllAndEndsWithTheLast) {
  const kit::TemporaryFolder folder;
  const server::Settings settings{.address = kit::ownAddress(),
                                  .httpPort = 0,
                                  .gamePort = 0,
                                  .roles = folder.path() / "roles.db"};
  const server::Duty duty(settings.roles);
  EXPECT_FALSE(duty.ports());

  std::optional<server::ServerProcess> first(settings);
  std::optional<server::ServerProcess> second(settings);  // while that one still starts
  const std::string directory = first->directory();
  EXPECT_THAT(directory, testing::StartsWith("http://"));
  EXPECT_EQ(second->directory(), directory);
  first.reset();
  std::this_thread::sleep_for(std::chrono::seconds(3));
  EXPECT_EQ(server::ServerProcess(settings).directory(), directory);
  second.reset();
  kit::waitUntil("the server's end", [&] { return !duty.ports(); });
}

}  // namespace
