// Switching scenes: loading step by step, and what is unloaded.
#include "Classes/CfgMaster/CCfgLoader.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/scene/GameLayer.h"
#include "Classes/basic/scene/LoadingScreen.h"
#include "Classes/basic/scene/LoadingWord.h"
#include "engine/app/View.h"
#include "engine/armature/ArmatureData.h"
#include "tests/kit/Stage.h"

using testing::Contains;
using testing::HasSubstr;
using testing::Not;

namespace {

constexpr unsigned kCity = 1001;
// Two effects and a sheet for the test of unloading: the first effect is listed by both scenes,
// the other two only by the scene that is left.
constexpr char kShared[] = "effect/ut00025/ut00025.ExportJson";
constexpr char kOwn[] = "effect/ut00037/ut00037.ExportJson";
constexpr char kOwnSheet[] = "ui_v2/start.plist";

class Scenes : public Stage {
protected:
  using Stage::Stage;

  SceneManager& scenes = SceneManager::sharedSceneManager();
};

class WideScenes : public Scenes {
protected:
  // This screen shows 1600 x 720, wider than the design, so widgets placed from the edges and from
  // the middle stand differently to each other.
  WideScenes() : Scenes({2400, 1080}) {}
};

}  // namespace

TEST_F(Scenes, ASwitchCoversTheOldSceneUntilTheNewOneIsThere) {
  CCfgLoader().LoadAllCfg();
  the<CommonDialog>().show("Hello");
  scenes.enterScene(kCity);
  LoadingScreen& screen = LoadingScreen::getInstance();
  // The fraction is cut off and not rounded: 37.9 reads 37%.
  screen.setPercentage(37.9f);
  // A dialog that was open before the switch is closed by it.
  EXPECT_FALSE(the<CommonDialog>().isOpen());
  EXPECT_TRUE(screen.isOpen());
  EXPECT_EQ(game.textOf("progress_txt"), "37%");
  EXPECT_NE(game.textOf("tip_txt"), "");
  game.savePicture("loading.png");

  ASSERT_TRUE(game.waitFor([this] { return !scenes.isLoading(); }));
  EXPECT_FALSE(screen.isOpen());  // and at once, so that the old scene does not flash up
  EXPECT_EQ(BaseScene::running()->getSceneID(), kCity);
  EXPECT_TRUE(scenes.isSceneInStack(kCity));

  game.forget();
  scenes.enterScene(kCity);
  // Entering the scene that is already running starts no loading.
  EXPECT_FALSE(scenes.isLoading());
}

TEST_F(WideScenes, TheLoadingWordLeavesTheTipReadable) {
  CCfgLoader().LoadAllCfg();
  scenes.enterScene(kCity);
  game.savePicture("loading_wide.png");
  auto& tip = dynamic_cast<eng::ui::Label&>(*game.find("tip_txt"));
  tip.setText("Monsters hit harder than you think. Keep moving!");
  // The area is made to fit, so that the rectangle below covers the text itself and not an empty
  // box around it.
  tip.setArea({});  // no larger than its text
  const eng::Rect text = tip.worldRect();

  const eng::Node& layout = *LoadingScreen::getInstance().children().front();
  int words = 0;
  for (const eng::Ref<eng::Node>& child : layout.children()) {
    if (!dynamic_cast<const LoadingWord*>(&*child)) continue;
    ++words;
    const eng::Rect word = child->worldRect();
    EXPECT_TRUE(eng::view().visibleRect().contains(word.corner()));
    // The word has to end left of the text or lie wholly below it, since y grows upwards. Either
    // is enough to keep them apart.
    EXPECT_TRUE(word.right() < text.x || word.top() < text.y) << word.right() << " " << word.top();
  }
  // Exactly one word must have been found, otherwise the checks in the loop could pass without
  // having looked at anything.
  EXPECT_EQ(words, 1);
}

TEST_F(Scenes, ADialogThatComesBeneathTheLoadingScreenIsReadInTheNextScene) {
  CCfgLoader().LoadAllCfg();
  scenes.enterScene(kCity);
  // Shown during the loading, unlike a dialog from before the switch, and therefore kept for the
  // new scene. The paths below name the dialog, so that a desc_txt elsewhere is not taken for it.
  the<CommonDialog>().show("You have joined the guild.");
  ASSERT_TRUE(game.waitFor([this] { return !scenes.isLoading(); }));
  game.step(2);
  ASSERT_EQ(BaseScene::running()->getSceneID(), kCity);
  EXPECT_EQ(game.textOf("CommonDialog/desc_txt"), "You have joined the guild.");
  game.tap("CommonDialog/yes_btn");
  EXPECT_FALSE(the<CommonDialog>().isOpen());
}

TEST_F(Scenes, OnlyWhatTheNextSceneDoesNotUseIsUnloaded) {
  const eng::Ref<EmptyScene> first = eng::make<EmptyScene>();
  first->addResToList(kShared);
  first->addResToList(kOwn);
  // The test puts the sheet into the cache itself. Listing it makes the scene responsible for
  // unloading it.
  eng::frames().addSheet(kOwnSheet);
  first->addResToList(kOwnSheet);
  // A kind of file the cleaning does not know. It is passed over with a line in the log and does
  // not stop the rest.
  first->addResToList("map/strange.tmx");
  enter(first);
  const char* const pictures[] = {"effect/ut00037/ut000370.png", "ui_v2/start.png"};
  // Both pictures must be cached at this point, or finding them gone later would prove nothing.
  for (const char* picture : pictures) EXPECT_TRUE(eng::textures().isCached(picture)) << picture;

  const eng::Ref<EmptyScene> next = eng::make<EmptyScene>();
  next->addResToList(kShared);
  enter(next);
  EXPECT_TRUE(eng::armatures().isLoaded(kShared));
  EXPECT_FALSE(eng::armatures().isLoaded(kOwn));
  for (const char* picture : pictures) EXPECT_FALSE(eng::textures().isCached(picture)) << picture;
  EXPECT_THAT(game.log(), Contains(HasSubstr("ignore clean map/strange.tmx")));
}

TEST_F(Scenes, AnUnknownSceneChangesNothing) {
  const BaseScene* const before = BaseScene::running();
  // No scene has this number, which also lies above the largest signed 32-bit value. The old scene
  // keeps running and the failure is logged.
  scenes.enterScene(4000000000u);
  game.step(3);
  EXPECT_EQ(BaseScene::running(), before);
  EXPECT_THAT(game.log(), Contains(HasSubstr("create a scene fail in SceneManager::createScene")));
}

TEST_F(Scenes, TheMapHearsTapsButNoDragsNorTheStick) {
  eng::Object owner;
  std::vector<eng::Point> taps;
  BaseScene::running()
      ->getLayer<GameLayer>(LAYER_ID_GAME)
      ->addHitEventListener({&owner, [&](GameLayer&, eng::Point at) { taps.push_back(at); }});
  // A touch is a tap while it moves less than 5: 4.9 counts and 5 does not. Where it begins
  // matters as well. The last case moves by only 3 but starts in the stick's corner, so the map
  // does not hear it.
  const struct {
    eng::Point from, to;
    bool isTap;
  } cases[] = {
      {{900, 500}, {904.9f, 500}, true}, {{900, 500}, {905, 500}, false},
      {{440, 370}, {440, 370}, false},  // in the stick's corner
      {{450, 370}, {450, 370}, true},    {{445, 300}, {448, 300}, false},
  };
  for (const auto& each : cases) {
    taps.clear();
    game.drag(each.from, each.to, 1);
    EXPECT_EQ(!taps.empty(), each.isTap) << each.from.x << " to " << each.to.x;
  }
}
