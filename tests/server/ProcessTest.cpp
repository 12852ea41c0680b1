// The server as a program of its own.
#include "server/process/ServerProcess.h"

#include "tests/server/ServerTest.h"

namespace {

TEST_F(ServerTest, StartsBesideTheGameAndEndsWithIt) {
  stop();
  uint32_t role = 0;
  {
    const server::ServerProcess process(m_settings);
    EXPECT_THAT(process.directory(), testing::StartsWith("http://" + m_settings.address + ":"));
    EXPECT_EQ(server::ServerProcess(m_settings).directory(), "") << "one for each address";
    Client client = connect();
    client.login("u1");
    role = client.registerRole("Max");
  }
  start();  // which needs the address again
  Client client = connect();
  client.login("u1");
  client.loginRole(role);
}

}  // namespace
