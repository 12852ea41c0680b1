// Sheets and textures, and what nodes leave on the canvas, pixel by pixel.
#include <SDL.h>
#include <SDL_image.h>
#include <gmock/gmock.h>

#include "engine/app/View.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/graphics/ProgressNode.h"
#include "engine/graphics/Shapes.h"
#include "engine/graphics/Sprite.h"
#include "engine/ui/Layout.h"
#include "tests/kit/Game.h"

namespace {

using eng::frames;
using eng::make;
using eng::Node;
using eng::Rect;
using eng::Ref;
using eng::Size;
using eng::Sprite;
using eng::textures;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// A picture of 3 x 3 pixels in nine colours, and a stage of 12 x 12 that letters are read from:
//   r g b
//   c m y
//   w k .    (. is transparent)
constexpr std::string_view kLetters = "rgbcmywk.";
// Same order as kLetters: letterAt() finds a colour here and uses its index to pick the letter.
constexpr uint32_t kColors[] = {0xffff0000, 0xff00ff00, 0xff0000ff, 0xff00ffff, 0xffff00ff,
                                0xffffff00, 0xffffffff, 0xff404040, 0x00000000};

// Lets nodes draw into a surface in memory and reads the pixels back as letters. Frame and design
// size are both 12 x 12, so one point is one pixel. Log lines are collected too, so a test can ask
// for silence as well as for a message.
class PictureTest : public testing::Test {
protected:
  static constexpr int kSide = 12;

  PictureTest() {
    eng::setLogListener([this](std::string_view line) { log.emplace_back(line); });
    eng::files().start(folder.path(), folder.path());
    eng::view().setFrameSize({kSide, kSide});
    eng::view().setDesignSize({kSide, kSide});
    SDL_Surface* const nine = SDL_CreateRGBSurfaceWithFormat(0, 3, 3, 32, SDL_PIXELFORMAT_ARGB8888);
    for (int i = 0; i < 9; ++i) {
      // Index 5, for example, goes to column 5 % 3 = 2 and row 5 / 3 = 1, which is the y at the
      // end of the second row.
      const SDL_Rect pixel{i % 3, i / 3, 1, 1};
      SDL_FillRect(nine, &pixel, kColors[i]);
    }
    IMG_SavePNG(nine, (folder.path() / "nine.png").c_str());
    SDL_FreeSurface(nine);
    // The frame "beyond" reaches over the picture on three sides: from y -5 with height 6 only row
    // 0 is left, and from x 2 only the last column. The entry "odd" is no object and has to be
    // passed over in silence.
    folder.put("nine.plist", R"({"frames": {
      "all": {"x": 0, "y": 0, "w": 3, "h": 3}, "top/right": {"x": 2, "y": 0, "w": 1, "h": 1},
      "beyond": {"x": 2, "y": -5, "w": 1e9, "h": 6}, "odd": 7}})");
  }
  ~PictureTest() override {
    // The order matters: textures belong to the renderer and go before it, and the renderer draws
    // into the stage, so the surface goes last. The canvas is reset by hand because members are
    // destroyed only after this body, when its renderer would be gone.
    frames().removeAll();
    textures().removeAll();
    canvas.reset();
    SDL_DestroyRenderer(renderer);
    SDL_FreeSurface(stage);
    // The listener holds this fixture's address and must not outlast it.
    eng::setLogListener({});
  }

  // The stage's rows from the top; "-" is the background.
  std::vector<std::string> draw(Node& node) {
    // The background is a colour that none of the nine letters has, so letterAt() can tell it from
    // a drawn pixel.
    canvas->begin({1, 2, 3});
    node.visit(*canvas, eng::Look{});
    canvas->end();
    // SDL may queue drawing commands; presenting carries them out before the pixels are read.
    SDL_RenderPresent(renderer);
    std::vector<std::string> rows;
    for (int y = 0; y < kSide; ++y) {
      std::string row;
      for (int x = 0; x < kSide; ++x) row += letterAt(x, y);
      // Rows of pure background are left out, so an expected list holds only rows with something
      // in them and does not say how high they stand.
      if (row != std::string(kSide, '-')) rows.push_back(row);
    }
    return rows;
  }

  char letterAt(int x, int y) const {
    // The pitch counts bytes and may be more than four per pixel of width, so the row is found in
    // bytes before the cast.
    const auto* const row = static_cast<const uint8_t*>(stage->pixels) + y * stage->pitch;
    const uint32_t pixel = reinterpret_cast<const uint32_t*>(row)[x];
    if (pixel == 0xff010203) return '-';
    const auto* const found = std::find(std::begin(kColors), std::end(kColors), pixel);
    // A blended or otherwise unexpected colour becomes '?', which makes the comparison fail
    // visibly.
    return found == std::end(kColors) ? '?' : kLetters[static_cast<size_t>(found - kColors)];
  }

  kit::TemporaryFolder folder;
  std::vector<std::string> log;
  // The next three members are built in this order because each takes the one before it.
  SDL_Surface* stage =
      SDL_CreateRGBSurfaceWithFormat(0, kSide, kSide, 32, SDL_PIXELFORMAT_ARGB8888);
  SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(stage);
  std::unique_ptr<eng::Canvas> canvas = std::make_unique<eng::Canvas>(renderer);
};

TEST_F(PictureTest, SheetsNameTheirFrames) {
  frames().addSheet("nine.plist");
  // Adding the same sheet again must be harmless and leave no line in the log.
  frames().addSheet("nine.plist");
  ASSERT_NE(frames().find("top/right"), nullptr);
  EXPECT_EQ(frames().find("top/right")->source, Rect(2, 0, 1, 1));
  EXPECT_EQ(frames().find("beyond")->source, Rect(2, 0, 1, 1));  // what there is of it
  // Without metadata the texture is named after the sheet. A textureFileName, as in the next case,
  // is looked for beside the sheet: a/b.plist with c.jpg gives a/c.jpg.
  EXPECT_EQ(eng::Frames::readSheet("nine.plist")->textureFile, "nine.png");
  folder.put("a/b.plist", R"({"metadata": {"textureFileName": "c.jpg"}})");
  EXPECT_EQ(eng::Frames::readSheet("a/b.plist")->textureFile, "a/c.jpg");
  EXPECT_THAT(log, IsEmpty());
}

TEST_F(PictureTest, TheLastSheetWinsAndUnloadingHurtsNobody) {
  // Has its own "all", one pixel wide instead of three, so the width tells which sheet won.
  folder.put("other.plist", R"({"metadata": {"textureFileName": "nine.png"},
                                "frames": {"all": {"x": 1, "y": 1, "w": 1, "h": 1}}})");
  frames().addSheet("nine.plist");
  const auto old = make<Sprite>("top/right");
  frames().addSheet("other.plist");
  EXPECT_EQ(frames().find("all")->source.width, 1);
  // Takes away top/right, but "all" now belongs to the later sheet and has to stay.
  frames().removeSheet("nine.plist");
  EXPECT_EQ(frames().find("top/right"), nullptr);
  EXPECT_NE(frames().find("all"), nullptr);
  frames().removeAll();
  textures().remove("nine.png");
  textures().remove("nine.pvr.ccz");
  EXPECT_FALSE(textures().isCached("nine.png"));
  // Puts the middle of the one-pixel sprite at 2.5, which is column 2. It still shows its b, since
  // it holds its texture itself although frames and cache are empty.
  old->setPosition(2.5f, 2.5f);
  EXPECT_THAT(draw(*old), ElementsAre("--b---------"));
}

TEST_F(PictureTest, MissingAndBrokenPicturesAreToldOnce) {
  folder.put("broken.png", "\x89PNG\r\n\x1a\n garbage");
  folder.put("lost.plist", R"({"frames": {"x": {"w": 1}}})");
  // Three rounds, but six lines in all: a fault is told only the first time. The empty name finds
  // nothing and is not told at all.
  for (int i = 0; i < 3; ++i) {
    // An unknown frame name still gives a sprite, of size zero, whereas fromFile() gives null.
    EXPECT_EQ(make<Sprite>("nobody")->size(), Size{});
    EXPECT_EQ(Sprite::fromFile("none.png"), nullptr);
    EXPECT_EQ(Sprite::fromFile("broken.png"), nullptr);
    EXPECT_EQ(Sprite::fromFile("folder"), nullptr);
    frames().addSheet("lost.plist");
    EXPECT_FALSE(eng::findPicture("nothing.png"));
    EXPECT_FALSE(eng::findPicture(""));
  }
  EXPECT_THAT(log, ElementsAre(HasSubstr("no frame nobody"), HasSubstr("none.png is missing"),
                               HasSubstr("broken.png is broken"), HasSubstr("folder is missing"),
                               HasSubstr("lost.png is missing"), HasSubstr("nothing.png")));
}

TEST_F(PictureTest, EncryptedPicturesAreReadWithTheirKeyOnly) {
  const std::string plain = *eng::files().read("nine.png");
  const std::string secret = eng::encrypted(plain, {1, 2, 3, 0xfffffffc});
  folder.put("secret.png", secret);
  // Too short to hold the picture, so it fails even with the right key.
  folder.put("cut.png", secret.substr(0, 20));
  EXPECT_EQ(Sprite::fromFile("secret.png"), nullptr);
  textures().setKey(1, 2, 3, 0xfffffffc);
  EXPECT_EQ(Sprite::fromFile("cut.png"), nullptr);
  EXPECT_THAT(log, ElementsAre(HasSubstr("secret.png is broken: damaged, or encrypted"),
                               HasSubstr("cut.png is broken: damaged, or encrypted")));
  // The file that failed without a key has to load now, so the failure must not be remembered. The
  // plain picture has to stay readable while a key is set.
  for (const char* const name : {"secret.png", "nine.png"}) {
    const auto sprite = Sprite::fromFile(name);
    ASSERT_TRUE(sprite) << name;
    sprite->setAnchor({0, 0});
    EXPECT_THAT(draw(*sprite), ElementsAre("rgb---------", "cmy---------", "wk----------"));
  }
  textures().setKey(0, 0, 0, 0);
}

TEST_F(PictureTest, SpritesShowTheirPart) {
  const auto sprite = Sprite::fromFile("nine.png");
  sprite->setAnchor({0, 0});
  EXPECT_THAT(draw(*sprite), ElementsAre("rgb---------", "cmy---------", "wk----------"));
  sprite->setFlip({true, false});
  EXPECT_THAT(draw(*sprite), ElementsAre("bgr---------", "ymc---------", "-kw---------"));
  sprite->setFlip({});
  // Scaling by -1 mirrors the picture about its left edge, so it needs x 3 to cover columns 0 to 2
  // again and look like the flipped one.
  sprite->setPosition(3, 0);
  sprite->setScaleX(-1);
  EXPECT_THAT(draw(*sprite), ElementsAre("bgr---------", "ymc---------", "-kw---------"));
  // The part is counted from the top left of the picture: row 1, two pixels from column 0, hence
  // "cm".
  const auto part = Sprite::fromFile("nine.png", {0, 1, 2, 1});
  part->setAnchor({0, 0});
  EXPECT_THAT(draw(*part), ElementsAre("cm----------"));
}

TEST_F(PictureTest, NineSlicesKeepTheirCorners) {
  const auto sprite = Sprite::fromFile("nine.png");
  sprite->setAnchor({0, 0});
  // An empty centre stands for the middle third, here the one pixel m. At 6 x 5 the corners stay
  // one pixel wide and the centre grows to 4 x 3.
  sprite->setNineSlice({});
  sprite->setSize({6, 5});
  EXPECT_THAT(draw(*sprite), ElementsAre("rggggb------", "cmmmmy------", "cmmmmy------",
                                         "cmmmmy------", "wkkkk-------"));
  // The centre takes the full height, so only the left and right columns keep their width: at 5
  // wide, one r, three g and one b.
  sprite->setNineSlice({1, 0, 1, 3});  // the height has no corners
  sprite->setSize({5, 3});
  EXPECT_THAT(draw(*sprite), ElementsAre("rgggb-------", "cmmmy-------", "wkkk--------"));
  sprite->setNineSlice({});
  // Flipped both ways, the corners change places too: the transparent one comes to the top left
  // and r to the bottom right.
  sprite->setFlip({true, true});
  sprite->setSize({4, 3});
  EXPECT_THAT(draw(*sprite), ElementsAre("-kkw--------", "ymmc--------", "bggr--------"));
  // Nothing is compared here; drawing a negative width and an enormous height only has to come to
  // an end.
  sprite->setSize({-5, 1e9f});
  draw(*sprite);
}

TEST_F(PictureTest, HolesShowWhatLiesBehind) {
  const auto root = make<Node>();
  const auto behind = make<eng::ui::Layout>();
  behind->setBackground({255, 0, 0});
  behind->setSize({12, 3});
  root->add(behind);
  const auto veil = make<eng::ui::Layout>();
  veil->setBackground({0, 0, 255});
  veil->setSize({8, 3});
  // A transparent picture and a polygon cut alike, also where they reach beyond the screen.
  const auto stencil = make<eng::PolygonNode>();
  // Covers columns 1 and 2 up to y 2, so the top row of the three stays uncut.
  stencil->addPolygon({{1, -5}, {3, -5}, {3, 2}, {1, 2}}, eng::kWhite, 0);
  const auto picture = Sprite::fromFile("nine.png", {2, 2, 1, 1});
  picture->setSize({2, 3});
  // The picture is 2 x 3 around 6,1.5 and so covers columns 5 and 6 in all three rows. Its only
  // pixel is transparent, yet it cuts: the area counts, not the colour.
  picture->setPosition(6, 1.5f);
  stencil->add(picture);
  const auto clip = make<eng::ClipNode>(stencil);
  clip->add(veil);
  root->add(clip);
  // Inverted, the blue veil shows where the stencil is not, with red in the holes; otherwise it
  // shows only within the stencil.
  clip->setInverted(true);
  EXPECT_THAT(draw(*root), ElementsAre("bbbbbrrbrrrr", "brrbbrrbrrrr", "brrbbrrbrrrr"));
  clip->setInverted(false);
  EXPECT_THAT(draw(*root), ElementsAre("rrrrrbbrrrrr", "rbbrrbbrrrrr", "rbbrrbbrrrrr"));
}

// Widgets rebuild themselves right before they are drawn.
TEST_F(PictureTest, WhatIsDrawnMayGoBeforeTheFrameEnds) {
  struct Rebuilder : Node {
    // Takes the frame from a sprite that has already been drawn in this frame, and with it the
    // last hold on the texture. The canvas has to keep what it still needs until end().
    void draw(eng::Canvas&, const eng::Look&) override { sprite->setFrame(eng::Frame{}); }
    Ref<Sprite> sprite;
  };
  const auto rebuilder = make<Rebuilder>();
  rebuilder->sprite = Sprite::fromFile("nine.png", {0, 0, 1, 1});
  rebuilder->sprite->setSize({6, 6});
  rebuilder->sprite->setPosition(6, 6);
  rebuilder->sprite->setRotation(45);
  textures().removeAll();  // only the sprite holds the texture now
  const auto root = make<Node>();
  root->add(rebuilder->sprite);
  // Added after the sprite, so that it is drawn after it.
  root->add(rebuilder);
  // Turned by 45 degrees, the square of 6 reaches about 4.2 from its middle, so this pixel near
  // the centre is well inside it.
  EXPECT_EQ(draw(*root).at(4)[6], 'r');
}

TEST_F(PictureTest, BarsGrowFromTheirPoint) {
  const auto bar = make<eng::ProgressNode>(Sprite::fromFile("nine.png", {1, 1, 1, 1}));
  bar->setAnchor({0, 0});
  bar->setSize({8, 1});
  bar->setKind(eng::ProgressNode::Kind::Bar);
  // Only the width follows the percentage; the height stays full.
  bar->setChangeRate({1, 0});
  const struct {
    // The middle is the point the bar grows from: 0 is the left edge and 1 the right. With 1 and
    // 25 percent, 8 x 0.25 = 2 pixels stand at the right end; with 0.5 and 50, four stand around
    // the centre. 400 percent is cut to a full bar.
    float middle, percent;
    std::string row;
  } cases[] = {{0, 50, "mmmm--------"},
               {1, 25, "------mm----"},
               {0.5f, 50, "--mmmm------"},
               {0, 400, "mmmmmmmm----"}};
  for (const auto& [middle, percent, row] : cases) {
    bar->setMidpoint({middle, 0});
    bar->setPercent(percent);
    EXPECT_THAT(draw(*bar), ElementsAre(row));
  }
  // Below zero counts as empty, so no row is left.
  bar->setPercent(-3);
  EXPECT_THAT(draw(*bar), IsEmpty());
}

TEST_F(PictureTest, PiesGrowClockwiseFromTheTop) {
  const auto pie = make<eng::ProgressNode>(Sprite::fromFile("nine.png", {1, 1, 1, 1}));
  pie->setAnchor({0, 0});
  pie->setSize({4, 4});
  // A quarter from the top clockwise is the upper right 2 x 2 of the 4 x 4 picture; the empty
  // lower rows do not appear in the list.
  pie->setPercent(25);
  EXPECT_THAT(draw(*pie), ElementsAre("--mm--------", "--mm--------"));
  // Now it grows the other way from the top: a quarter is the upper left, and a half fills the
  // left side over all four rows.
  pie->setReversed(true);
  EXPECT_THAT(draw(*pie), ElementsAre("mm----------", "mm----------"));
  pie->setPercent(50);
  EXPECT_THAT(draw(*pie),
              ElementsAre("mm----------", "mm----------", "mm----------", "mm----------"));
}

}  // namespace
