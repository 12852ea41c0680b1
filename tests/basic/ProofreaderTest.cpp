// The kit's proofreader, on small screens with one flaw each.
#include "tests/kit/Proofreader.h"

#include <gmock/gmock.h>

#include "engine/app/Director.h"
#include "engine/ui/LayoutFile.h"
#include "engine/ui/TouchGroup.h"
#include "tests/kit/Game.h"

TEST(Proofreader, FindsTextsOutOfPlace) {
  // The frame is 200 wide around x 300 and so ends at 400. A text centred at 390 runs over that
  // edge, while one centred at 300 fits.
  const std::string frame = R"({"kind": "image", "picture": "share/panel.png", "nine": [],
                                "position": [300, 300], "size": [200, 100]})";
  // An empty flaw means that nothing may be reported. The last case puts a text where the third
  // one leaves the screen, but behind a touchable layout of full size, and a text covered like
  // that is not judged.
  const struct {
    const char* widgets;  // in front of the frame
    std::string flaw;
  } cases[] = {
      {R"({"kind": "label", "text": "Fits", "position": [300, 300]})", ""},
      {R"({"kind": "label", "text": "Too far out", "position": [390, 300]})", "crosses the edge"},
      {R"({"kind": "label", "text": "Too far out", "position": [10, 600]})", "leaves the screen"},
      {R"({"kind": "label", "text": "One", "position": [300, 300]},
          {"kind": "label", "text": "Two", "position": [310, 305]})",
       "lies under"},
      {R"({"kind": "label", "text": "One two three", "area": [90, 28], "position": [600, 300]})",
       "a line too many"},
      {R"({"kind": "list", "size": [60, 200], "position": [600, 300],
           "children": [{"kind": "label", "text": "Wider than its list"}]})",
       "is cut off"},
      {R"({"kind": "label", "text": "Behind a panel", "position": [10, 600]},
          {"kind": "layout", "size": [1280, 720], "touch": true})",
       ""},
  };
  kit::Game game;
  eng::Scene& scene = *eng::director().runningScene();
  for (const auto& each : cases) {
    const kit::TemporaryFolder folder;
    // The frame comes first among the children, so that the widgets of the case are drawn on top
    // of it. Widgets may hold several objects, joined by commas as in the JSON list.
    folder.put("screen", R"({"sheets": ["ui_v2/share.plist"],
        "root": {"kind": "layout", "children": [)" +
                             frame + ',' + each.widgets + "]}}");
    const auto screen = eng::make<eng::ui::TouchGroup>();
    screen->add(eng::ui::readLayout((folder.path() / "screen").string()));
    // The game is shared by all cases, so the screen of the case before has to go first, or its
    // flaw would be reported again.
    scene.removeAll();
    scene.add(screen);
    game.stepper().draw();
    // ElementsAre with one matcher demands exactly one report, so a second complaint about the
    // same screen fails the case too.
    if (each.flaw.empty())
      EXPECT_THAT(kit::proofread(scene), testing::IsEmpty());
    else
      EXPECT_THAT(kit::proofread(scene), testing::ElementsAre(testing::HasSubstr(each.flaw)));
  }
}
