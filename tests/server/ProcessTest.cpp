// The server as a program of its own.
#include "server/process/ServerProcess.h"

#include "tests/server/ServerTest.h"

namespace {

TEST_F(ServerTest, StartsBesideTheGameAndEndsWithIt) {
  stop();
  {
    const server::ServerProcess process(m_settings);
    EXPECT_THAT(process.directory(), testing::StartsWith("http://" + m_settings.address + ":"));
    EXPECT_EQ(server::ServerProcess(m_settings).directory(), "") << "one for each address";
    connect().login("u1");
  }
  start();  // which needs the address again
  connect().login("u1");
}

}  // namespace
