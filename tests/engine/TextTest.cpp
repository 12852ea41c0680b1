// Texts: their sizes, by which screens place the next thing, their lines, and mark-up.
#include <SDL.h>
#include <gmock/gmock.h>

#include <set>

#include "engine/files/Files.h"
#include "engine/text/Fonts.h"
#include "engine/text/Label.h"
#include "engine/text/Markup.h"
#include "engine/text/TextPicture.h"
#include "engine/text/Utf8.h"
#include "tests/kit/Game.h"

namespace {

using eng::Font;
using eng::Label;
using eng::Size;
using testing::ElementsAre;

class TextTest : public testing::Test {
protected:
  // The fonts come from the built resources, while anything written goes to the temporary folder.
  TextTest() { eng::files().start(kit::builtResources(), folder.path()); }

  static float widthOf(std::string_view text) { return Label(text).size().width; }

  kit::TemporaryFolder folder;
};

// Each size is read straight after the change, with no frame in between, because screens place the
// next thing by it.
TEST_F(TextTest, TheSizeIsRightAtOnce) {
  Label label("Gold");
  const Size one = label.size();
  EXPECT_GT(one.width, 20);
  label.setText("Gold\nGold");
  EXPECT_EQ(label.size(), (Size{one.width, one.height * 2}));
  // Outline and shadow must not count towards the size, or decorated texts would push their
  // neighbours away.
  label.setOutline({2.5f, eng::kBlack});
  label.setShadow({{4, -4}, 1, 3});
  EXPECT_EQ(label.size(), (Size{one.width, one.height * 2}));
  label.setFont({"", 40});
  EXPECT_NEAR(label.size().width, one.width * 2, 4);
  // A zero in the area leaves that side to the text, so {300, 0} fixes only the width and {0, 200}
  // only the height.
  label.setArea({300, 0});
  EXPECT_EQ(label.size().width, 300);
  label.setArea({0, 200});
  EXPECT_EQ(label.size().height, 200);
  label.setArea({});
  label.setText("");
  EXPECT_EQ(label.size().width, 0);
  // An empty text keeps the height of a line, so what is placed below it does not jump.
  EXPECT_GT(label.size().height, 0);
}

TEST_F(TextTest, LinesBreakAtBlanksAndBetweenWideCharacters) {
  // Blanks at a break are dropped, and a word is cut only if it does not fit on a line by itself:
  // eleven letters at four a line give 4, 4 and 3. A return with a newline is one break, and a tab
  // becomes a blank. In the last case not even one W fits, yet each line takes one, as otherwise
  // the breaking would never get on.
  const struct {
    std::string text;
    std::string widest;  // what just fits
    std::vector<std::string> lines;
  } cases[] = {
      {"one two three", "one two", {"one two", "three"}},
      {"one  two ", "one", {"one", "two"}},
      {"one two", "one tw", {"one", "two"}},
      {"ooooooooooo", "oooo", {"oooo", "oooo", "ooo"}},
      {"你好世界", "你好世", {"你好世", "界"}},
      {"ok你好", "ok你", {"ok你", "好"}},
      {"one\n\ntwo", "one two", {"one", "", "two"}},
      {"one\r\n\ttwo", "one two", {"one", " two"}},
      {"WW", "i", {"W", "W"}},
  };
  for (const auto& [text, widest, lines] : cases) {
    std::vector<std::string> found;
    // The limit is measured with the same default font as the lines, so the cases hold whatever
    // the widths of its letters are.
    for (const auto& line : eng::breakIntoLines(text, {}, widthOf(widest)).lines)
      found.push_back(line.text);
    EXPECT_EQ(found, lines) << text;
  }
}

TEST_F(TextTest, OtherFontsHaveWhatTheOwnOneLacks) {
  const Font font{"", 24};
  // Angle brackets mark the runs that another font draws. The comma and the blank between the
  // Russian words stay with the own font and so split them into two runs.
  const std::pair<std::string, std::string> cases[] = {
      {"Zoë: 7 €", "Zoë: 7 €"},
      {"Hi Привет, Макс", "Hi <Привет>, <Макс>"},
      {"a\U00050000b", "a\U00050000b"},  // no font has it
      {"Zoe\u0308", "Zoë"},              // the accent is a letter of its own
  };
  for (const auto& [text, runs] : cases) {
    std::string found;
    for (const eng::Run& run : eng::runsOf(eng::breakIntoLines(text, font, 0).lines[0].text, font))
      found += run.font == eng::openFont(font) ? run.text : "<" + run.text + ">";
    EXPECT_EQ(found, runs);
  }

  // The rows of the picture, down to the last one that is not empty.
  const auto drawn = [&font](std::string_view text) {
    SDL_Surface* const surface =
        eng::drawText(eng::breakIntoLines(text, font, 0), font, eng::Align::Left, {}, {}, 1)
            .surface;
    std::vector<std::vector<uint32_t>> rows;
    size_t end = 0;
    for (int y = 0; y < surface->h; ++y) {
      // Rows are found by the pitch, as a surface may have padding at the end of each row.
      const auto* const row = reinterpret_cast<const uint32_t*>(
          static_cast<const char*>(surface->pixels) + y * surface->pitch);
      rows.emplace_back(row, row + surface->w);
      // The top byte of a pixel is taken as its opacity, so rows that are fully transparent count
      // as empty.
      if (std::ranges::any_of(rows.back(), [](uint32_t pixel) { return pixel >> 24 > 0; }))
        end = rows.size();
    }
    SDL_FreeSurface(surface);
    rows.resize(end);
    return rows;
  };
  std::set<std::vector<std::vector<uint32_t>>> pictures;
  for (const char* const letter : {"П", "И", "Ш", "Ψ", "\U00050000"}) {
    // If a font lacked some of these letters and drew the same box for them, their pictures would
    // be equal and the set would end up with fewer than five.
    pictures.insert(drawn(letter));
    // A letter from another font that sat lower than the H would add rows at the bottom.
    EXPECT_EQ(drawn(std::string("H") + letter).size(), drawn("H").size()) << "not on its line";
  }
  EXPECT_EQ(pictures.size(), 5u);
}

TEST_F(TextTest, BadTextsAndFontsDoNoHarm) {
  EXPECT_EQ(widthOf("a\xff\xc3"), widthOf("a??"));
  EXPECT_EQ(Label("a", {"Arial", 20}).size(), Label("a").size());
  EXPECT_EQ(Label("a", {"fonts/none.ttf", 20}).size(), Label("a").size());
  // Sizes that are negative, zero or no number at all must still give a line with some height.
  for (const float size : {-1.0f, 0.0f, std::nanf("")})
    EXPECT_GT(Label("a", {"", size}).size().height, 0);
  // One endless line followed by a great many short ones, in a giant font, tries both sides at
  // once. The area must stay below 100 million pixels.
  const Size huge =
      Label(std::string(100'000, 'W') + std::string(100'000, '\n'), {"", 1e9f}).size();
  EXPECT_LT(huge.width * huge.height, 1e8f);
}

TEST(Utf8Test, WhatIsNoLetterBecomesAQuestionMark) {
  // Each byte that cannot be decoded gives its own question mark, and reading goes on right behind
  // it, so the bracket after \xc3 survives. A well-formed control character such as \xc2\x85 gives
  // only one for its two bytes, while newline and tab stay.
  const std::pair<std::string, std::string> cases[] = {
      {"plain, ü, 你, 😀\n\t", "plain, ü, 你, 😀\n\t"},
      {"\x01 \x7f \xc2\x85", "? ? ?"},
      {"\x80 \xc3( \xe4\xbd", "? ?( ??"},
      {"\xc0\xaf \xed\xa0\x80 \xf5\x80", "?? ??? ??"},  // too long, a surrogate, beyond the end
  };
  for (const auto& [text, clean] : cases) EXPECT_EQ(eng::cleanUtf8(text), clean);
}

// "<a x=1>" for an element's start, "</a>" for its end, "[...]" for characters.
std::pair<std::string, bool> read(std::string_view markup) {
  std::string found;
  const bool whole = eng::parseMarkup(
      markup,
      {[&](const std::string& element, const std::map<std::string, std::string>& attributes) {
         found += "<" + element;
         // The map hands the attributes over sorted by key, not in the order of the markup.
         for (const auto& [key, value] : attributes) found += " " + key + "=" + value;
         found += ">";
       },
       [&](const std::string& element) { found += "</" + element + ">"; },
       [&](const std::string& text) { found += "[" + text + "]"; }});
  return {found, whole};
}

TEST(MarkupTest, TellsWhatItFinds) {
  // Pieces are told as they are read, so a false result can come after some have already been
  // heard: "<r>a</b>" still tells of the start and the "a". Characters and their entities arrive
  // joined in one piece, and numbers that stand for no allowed character become question marks. A
  // document type is refused before any element is told.
  const struct {
    std::string markup;
    std::string found;
    bool whole;
  } cases[] = {
      {"<r><txt color='#ff0000' size=\"24\">Hi &amp; &lt;bye&gt; &#65;&#x4f60;</txt><br/></r>",
       "<r><txt color=#ff0000 size=24>[Hi & <bye> A你]</txt><br></br></r>", true},
      {"<r>a<b>c</b>d</r>", "<r>[a]<b>[c]</b>[d]</r>", true},
      {"<r>\x01\xff&#1;&#x0;&#99999999999;</r>", "<r>[?????]</r>", true},
      {"<r>&#;&</r>", "<r>", false},
      {"<r><a>begun", "<r><a>[begun]", false},
      {"<r>a</b>", "<r>[a]", false},
      {"", "", false},
      {"<!DOCTYPE r [<!ENTITY x 'xxxx'>]><r>&x;</r>", "", false},
  };
  for (const auto& [markup, found, whole] : cases)
    EXPECT_EQ(read(markup), std::pair(found, whole)) << markup;
}

}  // namespace
