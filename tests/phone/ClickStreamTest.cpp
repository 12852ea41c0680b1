// What players do, on its way to the service that evaluates it.
#include <gmock/gmock.h>

#include "Classes/game/login/EvtLogControl.h"
#include "engine/files/Files.h"
#include "tests/kit/HttpServer.h"
#include "tests/kit/Stage.h"

using testing::UnorderedElementsAre;

// The test shares the posted list with the service, so it waits for two entries before it compares
// them.
TEST_F(Stage, EventsReachTheServiceThatTheSettingNames) {
  kit::HttpServer service;
  kit::TemporaryFolder setting;
  setting.put("click_stream.json", R"({"address": ")" + service.url() + R"(clickstream"})");
  // In front, so that this click_stream.json is found before one of the same name elsewhere.
  eng::files().addSearchPathInFront(setting.path().string() + "/");
  the<EvtLogControl>().sendEvtID(R"({"tap":1})");
  the<EvtLogControl>().sendEvtID(R"({"tap":2})");
  EXPECT_TRUE(game.waitFor([&] { return service.posted().size() == 2; }));
  // Either order will do; each entry is the path, a space and the body.
  EXPECT_THAT(service.posted(),
              UnorderedElementsAre(R"(/clickstream {"tap":1})", R"(/clickstream {"tap":2})"));
}
