// What people describe becomes pictures and sounds, or a mistake with its place.
#include <SDL_image.h>
#include <gmock/gmock.h>
#include <rapidjson/document.h>

#include <filesystem>
#include <fstream>
#include <sstream>

#include "tests/content/Tool.h"
#include "tests/kit/Game.h"

namespace {

namespace fs = std::filesystem;
using testing::HasSubstr;

// A small content folder of its own: two colours, three parts, one table.
class PictureTest : public testing::Test {
protected:
  void SetUp() override {
    // The tests lean on how these parts differ: plate needs one word after its name, icon_gem is
    // the only icon, and snake uses itself, which has to be refused.
    m_folder.put("content/pictures/parts/parts.art",
                 "colour ink 000000\n"
                 "colour red ff0000\n"
                 "part icon_gem 100x100 tint=red\n"
                 "  circle 50 50 40 fill=tint\n"
                 "part plate words\n"
                 "  box 0 0 w h fill=red\n"
                 "part snake\n"
                 "  snake\n");
    // Only the last two rows pass only=ItemType:2, and the icon "null" stands for no picture, so
    // that filter leaves gem_2 alone. The two kinds of quotes are both meant to be read.
    m_folder.put("content/tables/ItemCfg.txt",
                 "Itemcfg { ItemID: 1 ItemType: 1 ItemIcon: \"gem_red\" }\n"
                 "Itemcfg { ItemID: 2 ItemType: 2 ItemIcon: 'gem_2' }\n"
                 "Itemcfg { ItemID: 3 ItemType: 2 ItemIcon: \"null\" }\n");
    m_folder.put("content/sounds/voices.tune", "voice beep wave=sine\n");
  }
  // What the tool says; nothing when all is well.
  std::string run(const std::string& command, const std::string& name) const {
    // Runs of one test share the output folder and the stamp, so a later run meets what an earlier
    // one left behind. The tool also writes its list of sources beside the stamp, as stamp.d.
    const std::string root = m_folder.path().string();
    return runTool(command + " " + root + "/content " + root + "/out " + name + " " + root +
                   "/stamp");
  }
  // Writes over the description of the call before, so one test can try many of them under the
  // same name.
  std::string sheet(const std::string& description) const {
    m_folder.put("content/pictures/sheets/test.art", description);
    return run("sheet", "test");
  }
  // A file that is missing reads as an empty string, so the check on the content fails instead of
  // the reading.
  std::string read(const std::string& name) const {
    return (std::ostringstream() << std::ifstream(m_folder.path() / name).rdbuf()).str();
  }

  // The fixture is built anew for each test, so no test sees the files of another.
  const kit::TemporaryFolder m_folder;
};

struct Frame {
  int x, y, w, h;
};

TEST_F(PictureTest, ASheetHoldsEachPictureInAPlaceOfItsOwn) {
  // Six pictures are expected: the wide and the high one, three stars from the list 1 2 3, and
  // gem_2 from the table. The long shapes make it hard to place them without an overlap.
  ASSERT_EQ(sheet("a/wide.png 300x20 plate x\n"
                  "a/high.png 20x200 plate x\n"
                  "each 1 2 3\n"
                  "  a/star_{}.png 50x50\n"
                  "    star 25 25 number*8 fill=red\n"
                  "each ItemCfg.ItemIcon only=ItemType:2\n"
                  "  {}.png 100x100 icon name\n"),
            "");

  // The list of frames is JSON in spite of its ending.
  rapidjson::Document json;
  json.Parse(read("out/test.plist").c_str());
  std::map<std::string, Frame> frames;
  for (const auto& [name, f] : json["frames"].GetObject()) {
    frames[name.GetString()] = {f["x"].GetInt(), f["y"].GetInt(), f["w"].GetInt(), f["h"].GetInt()};
  }
  EXPECT_THAT(frames, testing::SizeIs(6));
  EXPECT_EQ(frames["a/wide.png"].w, 300);
  EXPECT_EQ(frames["gem_2.png"].h, 100);
  for (const auto& [name, a] : frames) {
    for (const auto& [other, b] : frames) {
      // Two frames are apart when one ends before the other begins, across or down. Ends are
      // exclusive, so frames that touch pass: one at x 0 with width 300 leaves 300 free for the
      // next.
      const bool apart =
          a.x + a.w <= b.x || b.x + b.w <= a.x || a.y + a.h <= b.y || b.y + b.h <= a.y;
      EXPECT_TRUE(name == other || apart) << name << " lies on " << other;
    }
  }
  EXPECT_THAT(read("out/test.png"), HasSubstr("PNG"));
  // The names came from the table, so it has to be listed among the sources, or a change to it
  // would not lead to a new sheet.
  EXPECT_THAT(read("stamp.d"), HasSubstr("ItemCfg.txt"));
}

// What the game scales takes in what lies beside it: black would show as a line.
TEST_F(PictureTest, ColoursGoOnBeyondAPicturesEdgeAndIntoWhatIsClear) {
  // The points checked below count on the full picture lying in the top left corner with the half
  // one under it. If the sheet is filled in another order, they have to move too.
  ASSERT_EQ(sheet("full.png 20x20\n"
                  "  box 0 0 20 20 fill=red edge=none shade=0\n"
                  "half.png 20x20\n"
                  "  box 0 0 10 20 fill=red edge=none shade=0\n"),
            "");
  const std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> pixels{
      IMG_Load((m_folder.path() / "out/test.png").c_str()), SDL_FreeSurface};
  ASSERT_TRUE(pixels);
  // Takes four bytes for a pixel, in the order red, green, blue, alpha. Rows are stepped by pitch,
  // as a surface may pad them beyond width * 4.
  const auto colourAt = [&](int x, int y) {
    const auto* const first = static_cast<const uint8_t*>(pixels->pixels);
    const uint8_t* const pixel = first + y * pixels->pitch + x * 4;
    return std::vector<int>(pixel, pixel + 4);
  };
  // The full picture covers rows 0 to 19, so row 20 is already outside it and must repeat its
  // colour.
  EXPECT_THAT(colourAt(5, 20), testing::ElementsAre(255, 0, 0, 255)) << "below the full one";
  // The box of the half picture covers columns 0 to 9, so column 10 is the first clear one: alpha
  // is 0, but the colour under it is still red.
  EXPECT_THAT(colourAt(10, 30), testing::ElementsAre(255, 0, 0, 0)) << "in the other's clear half";
}

TEST_F(PictureTest, ARenamedPictureLeavesNothingBehind) {
  m_folder.put("content/pictures/images/test.art",
               "a/old.png 9x9 plate x\na/kept.png 9x9 plate x\n");
  ASSERT_EQ(run("images", "test"), "");
  // The second description drops old.png, adds new.png and keeps kept.png, so one run has to
  // delete, create and leave alone.
  m_folder.put("content/pictures/images/test.art",
               "a/new.png 9x9 plate x\na/kept.png 9x9 plate x\n");
  ASSERT_EQ(run("images", "test"), "");
  EXPECT_FALSE(fs::exists(m_folder.path() / "out/a/old.png"));
  EXPECT_TRUE(fs::exists(m_folder.path() / "out/a/new.png"));
  EXPECT_TRUE(fs::exists(m_folder.path() / "out/a/kept.png"));
}

TEST_F(PictureTest, APictureThatHasMovedToAnotherDescriptionStays) {
  const std::string root = m_folder.path().string();
  // Gives each description a stamp of its own, unlike run, as two descriptions are drawn into one
  // output folder here.
  const auto draw = [&](const std::string& name, const std::string& description) {
    m_folder.put("content/pictures/images/" + name + ".art", description);
    return runTool("images " + root + "/content " + root + "/out " + name + " " + root + "/" +
                   name + ".stamp");
  };
  ASSERT_EQ(draw("old", "sky.png 20x20 plate x\nhill.png 20x20 plate x\n"), "");
  ASSERT_EQ(draw("new", "sky.png 20x20 plate y\n"), "");
  // The order matters: sky.png belongs to the new description by now, while the old one made it
  // first and no longer lists it. Clearing up after the old one must not take it away.
  ASSERT_EQ(draw("old", "hill.png 20x20 plate x\n"), "");
  EXPECT_TRUE(fs::exists(m_folder.path() / "out/sky.png"));
}

TEST_F(PictureTest, APictureThatCannotBeWrittenIsNamed) {
  m_folder.put("content/pictures/images/test.art", "a/b.png 9x9 plate x\n");
  // Puts a folder with a file in it where the picture should go, so the path can neither be opened
  // for writing nor be replaced by a file.
  m_folder.put("out/a/b.png/in_its_place", "");
  EXPECT_EQ(run("images", "test"),
            (m_folder.path() / "out/a/b.png").string() + ": cannot be written\n");
}

TEST_F(PictureTest, AMistakeIsToldWithItsPlace) {
  const struct {
    const char* description;
    const char* complaint;
  } cases[] = {
      {"a.png 20x20 plate\n", "test.art:1: expected 1 words after \"plate\""},
      {"a.png 20 plate x\n", "test.art:1: expected a size"},
      {"a.png 20x20\n  circle 5 5 r\n", "test.art:2: expected a number, not \"r\""},
      {"a.png 20x20\n  circle 5 5 1/0\n", "test.art:2: expected a number, not \"1/0\""},
      {"a.png 20x20\n  circle 5 5\n", "test.art:2: expected \"circle X Y R\""},
      {"a.png 20x20\n  circle 5 5 5 fill=mauve\n", "test.art:2: expected a colour, not \"mauve\""},
      {"a.png 20x20\n  circle 5 5 5 size=5\n", "not \"size\""},
      {"a.png 20x20\n  cirle 5 5 5\n", "a statement or a part, not \"cirle\""},
      {"a.png 20x20 snake\n", "a part that does not draw itself"},
      {"a.png 20x20\n  text \"Hi 5 5 5\n", "test.art:2: expected a closing \""},
      {"a.png 20x20 plate x\na.png 20x20 plate x\n", "test.art:2: expected each name once"},
      {"each ItemCfg.Icon\n  {}.png 9x9 icon name\n", "a column, \"ItemCfg.Icon\" is none"},
      {"each Items.Icon\n  {}.png 9x9 icon name\n", "a column, \"Items.Icon\" is none"},
  };
  for (const auto& [description, complaint] : cases) {
    EXPECT_THAT(sheet(description), HasSubstr(complaint)) << description;
  }
}

TEST_F(PictureTest, ATableThatNamesWhatNobodyDrawsIsPointedAt) {
  m_folder.put("content/tables/ItemCfg.txt",
               "# Things\nItemcfg { ItemIcon: \"gem\" }\nItemcfg { ItemIcon: \"yeti\" }\n");
  const std::string complaint = sheet("each ItemCfg.ItemIcon\n  {}.png 100x100 icon name\n");
  EXPECT_THAT(complaint, HasSubstr("not \"yeti\""));
  EXPECT_THAT(complaint, HasSubstr("ItemCfg.txt:3:"));
}

TEST_F(PictureTest, SoundsArePlayedAsWrittenOrRefused) {
  // An empty complaint marks a tune that must be accepted. In the loop that is refused, the first
  // tune lasts 2 * 0.1 and the second only 0.1, so they would drift apart when repeated.
  const struct {
    const char* tune;
    const char* complaint;
  } cases[] = {
      {"sound a.ogg\n  tune beep 0.1 \"C4 - F#5 . x\"\n", ""},
      {"sound a.ogg\n  tune beep 0.1 \"C4 H5\"\n", "test.tune:2: expected a note"},
      {"sound a.ogg\n  tune boop 0.1 \"C4\"\n", "test.tune:2: expected a voice, not \"boop\""},
      {"sound a.wav\n  tune beep 0.1 \"C4\"\n", "test.tune:1: expected a name that ends in .ogg"},
      {"sound a.ogg loop=1\n  tune beep 0.1 \"C4 C4\"\n  tune beep 0.1 \"C4\"\n",
       "test.tune:3: expected the length of the first tune"},
      {"sound a.ogg loop=1 order=\"b b\"\n  part b\n    tune beep 0.1 \"1 5\" over=\"C4 A3m\"\n"
       "    tune beep 0.2 \"C4 .\"\n",
       ""},
      {"sound a.ogg order=\"b c\"\n  part b\n    tune beep 0.1 \"C4\"\n",
       "test.tune:1: expected a part of this sound, not \"c\""},
      {"named PanelSoundCfg.OpenSound\nsound a.ogg\n  tune beep 0.1 \"C4\"\n", ""},
      {"named PanelSoundCfg.CloseSound\nsound a.ogg\n  tune beep 0.1 \"C4\"\n",
       "PanelSoundCfg.txt:1: expected a sound of"},
  };
  // The tunes below only make a.ogg. That satisfies the OpenSound column, while CloseSound asks
  // for b.ogg and is reported with the line of the table.
  m_folder.put("content/tables/PanelSoundCfg.txt",
               "PanelSoundCfg { OpenSound: \"a.ogg\" CloseSound: \"b.ogg\" }\n");
  for (const auto& [tune, complaint] : cases) {
    m_folder.put("content/sounds/test.tune", tune);
    const std::string said = run("sounds", "test");
    EXPECT_THAT(said, HasSubstr(complaint)) << tune;
    // An empty text is found in everything, so the check above cannot fail for a good tune; this
    // one catches a complaint where none is expected.
    EXPECT_EQ(said.empty(), std::string(complaint).empty()) << tune;
  }
  // The last case is refused, so the file comes from an earlier one and must have outlasted that
  // failure.
  EXPECT_THAT(read("out/sound/a.ogg"), HasSubstr("vorbis"));
}

}  // namespace
