// Icons, numbers and rich text.
#include "Classes/CfgMaster/CCfgLoader.h"
#include "Classes/CfgMaster/DebrisCfgMaster.h"
#include "Classes/CfgMaster/EquipmentCfgMaster.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tool/TimeEx.h"
#include "Classes/basic/widget/CLabelChange.h"
#include "Classes/basic/widget/CRollNumber.h"
#include "Classes/basic/widget/CStarProgressBar.h"
#include "Classes/basic/widget/EllipseMove.h"
#include "Classes/basic/widget/IconFrameCell.h"
#include "Classes/basic/widget/ImageNumber.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/basic/widget/ShownHit.h"
#include "Classes/ext/ExRichText.h"
#include "tests/kit/Stage.h"

using testing::ElementsAre;

namespace {

// The tests that play a node through frames put it on the pop layer with show() first, because a
// node outside the running scene isn't stepped. Tests that only read sizes, texts or positions
// work on a loose widget.
class Widgets : public Stage {
protected:
  void show(eng::Node* node) { BaseScene::running()->getLayer(LAYER_ID_POP)->add(node); }
};

}  // namespace

TEST_F(Widgets, EveryKindOfThingHasItsNameAndIcon) {
  CCfgLoader().LoadAllCfg();
  // Walks the numeric range from THING_EXP to THING_PART, so a kind added between them is covered
  // without a change here, while one added outside it isn't.
  for (unsigned type = vmsg::THING_EXP; type <= vmsg::THING_PART; ++type) {
    EXPECT_NE(ItemUtils::getThingTypeName(type), "") << type;
    // 0 and a number beyond the signed 32-bit range stand for IDs with no row. The cell must
    // survive both and still go back to type 0 on clear().
    for (const unsigned unknownID : {0u, 4000000000u}) {
      const eng::Ref<IconFrameCell> cell = eng::make<IconFrameCell>();
      cell->setInfo(type, unknownID, 3);  // nothing but log lines
      cell->clear();
      EXPECT_EQ(cell->getType(), 0u);
    }
  }
  EXPECT_EQ(ItemUtils::getItemIcon(vmsg::THING_COIN, 0), "item/icon_coin.png");
  EXPECT_EQ(ItemUtils::getItemIcon(13, 0), "item/default.png");
  EXPECT_EQ(ItemUtils::getColorBgImg(6), "share/item_frame.png");
}

TEST_F(Widgets, EquipmentTellsWhatItHasGainedAndWhatItGives) {
  CCfgLoader().LoadAllCfg();
  constexpr unsigned kCoin = 1110, kBoots = 4110, kUnknown = 4000000000u;
  for (const unsigned id : {kCoin, kBoots}) {
    const auto* const row = the<CEquipmentCfgMaster>().GetEquipCfgByID(id);
    // The boots' value appears through shownHit(), the coin's as configured. The whole sum is
    // converted once, since converting its parts separately could round differently.
    const auto shown = [&](unsigned value) { return id == kBoots ? shownHit(value) : value; };
    EXPECT_EQ(ItemUtils::getEquipShowAttrVal(id, 1, 1), 0u);
    // The gain counts from 1: at 6 it is (6 - 1) * attradd, and at 1 it is 0. The card value below
    // adds the configured base, so at 2 it is attrval plus one attradd.
    EXPECT_EQ(ItemUtils::getEquipShowAttrVal(id, 6, 1), shown(5 * row->attradd()));
    EXPECT_EQ(ItemUtils::getEquipCardVal(id, 2, 1), shown(row->attr().attrval() + row->attradd()));
    // With 99 as the third argument the result is 0, just as for an ID without a row.
    EXPECT_EQ(ItemUtils::getEquipShowAttrVal(id, 6, 99), 0u);
  }
  EXPECT_EQ(ItemUtils::getEquipCardVal(kUnknown, 1, 1), 0u);
}

TEST_F(Widgets, AWeaponsFragmentLooksLikeAWeaponWithAMark) {
  CCfgLoader().LoadAllCfg();
  for (const auto& row : the<CDebrisCfgMaster>().rows()) {
    const eng::Ref<IconFrameCell> cell = eng::make<IconFrameCell>();
    cell->setInfo(vmsg::THING_FRAGMENT, row.debrisid(), 1);
    // The width reveals which form the cell took: 180 for a fragment that composes into a weapon,
    // 100 for one of another kind. The ID in the message names the row that broke.
    EXPECT_EQ(cell->size().width, row.composetype() == vmsg::THING_WEAPON ? 180 : 100)
        << row.debrisid();
  }
}

TEST_F(Widgets, StarsStandApartByTheirMarginOrSpreadOverAWidth) {
  const eng::Ref<CStarProgressBar> stars = eng::make<CStarProgressBar>(7);
  // Reads the last child, so it follows the rightmost star only as long as the stars are added
  // from left to right.
  const auto lastStar = [&] { return stars->children().back()->position().x; };
  stars->setStarMargin(8);
  // A star is 30 wide with its middle at 15. With a margin of 8 the step is 38, which puts the
  // seventh star at 15 + 228 = 243.
  EXPECT_EQ(lastStar(), 15 + 6 * 38);
  stars->setStarNum(2, 3);
  EXPECT_EQ(stars->size().width, 3 * 30 + 2 * 8);
  // Three stars leave 151 - 90 = 61 for two gaps. The half is dropped, so each gap is 30, the step
  // is 60 and the last star stands at 135, not 136.
  stars->setSize({151, 30});
  EXPECT_EQ(lastStar(), 15 + 2 * 60);
  stars->setStarNum(4);  // more than there are
  EXPECT_EQ(stars->childCount(), 3u);
}

TEST_F(Widgets, DurationsShowTheirLargestUnit) {
  // 90061 seconds are one day, one hour, one minute and one second, yet only the day is shown. A
  // unit missing from the pattern is dropped, not carried over: 3600 with "ms" gives 0 seconds,
  // not 60 minutes.
  const struct {
    unsigned seconds;
    const char* pattern;
    int number, noun;
  } cases[] = {{90061, "dhms", 1, 1001},
               {3600, "dhms", 1, 1002},
               {59, "dhms", 59, 1004},
               {0, "dhms", 0, 1004},
               {3600, "ms", 0, 1004}};
  for (const auto& each : cases) {
    EXPECT_EQ(TimeEx::getTimeStr(each.seconds, each.pattern),
              std::to_string(each.number) + NounStr(each.noun));
  }
  EXPECT_EQ(TimeEx::getStringTimeForInt(3725, "hms"), "01:02:05");
  EXPECT_EQ(TimeEx::getStringTimeForInt(125, "ms"), "02:05");
}

TEST_F(Widgets, APictureNumberRollsAndCallsBackOnce) {
  const eng::Ref<ImageNumber> number = eng::make<ImageNumber>(25);
  show(number);
  int done = 0;
  number->onRollDone({number.get(), [&] { ++done; }});
  std::vector<std::string> shown;
  // Records a text only when it differs from the last one, so the list doesn't depend on how many
  // frames a value stays.
  const auto note = [&] {
    if (shown.empty() || shown.back() != number->text()) shown.push_back(number->text());
  };
  // The start value stands before the first frame. The first step adds 100 / 3 = 33, and the roll
  // ends on exactly 200, not on a sum of rounded steps such as 199.
  number->rollNumFromTo(100, 200, 0, 3);
  note();
  // Twenty frames outlast the roll, so a second call of the callback would show up in the count.
  for (int frame = 0; frame < 20; ++frame) {
    game.step();
    note();
  }
  EXPECT_THAT(shown, ElementsAre("100", "133", "200"));
  EXPECT_EQ(done, 1);
  // The distance between these two doesn't fit an int, and the zero at the end allows no steps to
  // divide it by. The end value must stand at once, without a frame.
  number->rollNumFromTo(INT_MIN, INT_MAX, 0, 0);
  EXPECT_EQ(number->text(), std::to_string(INT_MAX));

  // Taken while ten digits are shown, so the two digits set next have to be narrower.
  const float width = number->size().width;
  number->setNum("12", 0, "vip", 2);  // beyond the text: no glyph
  EXPECT_LT(number->size().width, width);
}

TEST_F(Widgets, ASlotMachineNumberEndsWithItsValue) {
  const eng::Ref<CRollNumber> number =
      CRollNumber::createWithProperty("0", "ui_v2/numbers/number_4.png", {19, 30}, '0');
  show(number);
  // The text starts as a row of nines: three for 250, two for 100, one for 0. As 100 shows, their
  // count isn't simply the number of digits in the value.
  const std::pair<unsigned, const char*> firsts[] = {{250, "999"}, {100, "99"}, {0, "9"}};
  for (const auto& [value, first] : firsts) {
    // One widget takes the values in turn, so it also has to get rid of digits left over from a
    // longer number.
    number->showNumWithAction(value, 10);
    EXPECT_EQ(number->text(), first);
    game.run(0.5);
    EXPECT_EQ(number->text(), std::to_string(value));
  }
}

TEST_F(Widgets, ACountedLabelEndsWithTheExactNumber) {
  const eng::Ref<eng::Label> label = eng::make<eng::Label>();
  show(label);
  // A float holds whole numbers exactly only up to 16777216, and 20000001 would become 20000000.
  // The last text must therefore come from the integer, not from the interpolated float.
  label->run(eng::make<CLabelChange>(0.5f, 0, 20000001));
  game.run(1);
  EXPECT_EQ(label->text(), "20000001");
}

TEST_F(Widgets, AnEllipseIsLargeAndInFrontBelow) {
  const eng::Ref<eng::Node> node = eng::make<eng::Node>();
  show(node);
  constexpr float kQuarter = 1.5707963f;
  // Starts at a quarter turn, the top, and sweeps half a turn, so it ends at the bottom whichever
  // way it runs: y = 200 - 50 = 150. There the scale is 1 and the z order 100.
  node->run(eng::make<EllipseMove>(
      1.0f, ellipse_info{{300, 200}, 100, 50, kQuarter, 2 * kQuarter, true}));
  game.run(1.1);
  EXPECT_NEAR(node->position().y, 150, 0.01);
  EXPECT_NEAR(node->scale(), 1, 0.001);
  EXPECT_EQ(node->z(), 100);
}

namespace {

// The texts of the laid out labels from top to bottom.
std::vector<std::string> linesOf(const ExRichText& text) {
  // Labels with exactly the same y form one line, joined in child order. The greatest y comes
  // first because y grows upwards.
  std::map<float, std::string, std::greater<>> lines;
  // A std::function, because the lambda has to call itself for nested nodes.
  const std::function<void(const eng::Node&)> collect = [&](const eng::Node& node) {
    for (const eng::Ref<eng::Node>& child : node.children()) {
      if (const auto* const label = dynamic_cast<const eng::ui::Label*>(child.get()))
        lines[label->position().y] += label->text();
      else
        collect(*child);
    }
  };
  collect(text);
  std::vector<std::string> texts;
  for (const auto& line : lines) texts.push_back(line.second);
  return texts;
}

}  // namespace

TEST_F(Widgets, RichTextWrapsBetweenCharactersAndLaysOutAgain) {
  const eng::Ref<ExRichText> text = eng::make<ExRichText>();
  text->setAdaptToContent(false);
  text->setLimitWidth(200);
  show(text);
  // Eight characters of two UTF-8 bytes each and no space, so a line can break only between
  // characters and must not count bytes as characters.
  const std::string word = "\u00e9\u00e9\u00e9\u00e9\u00e9\u00e9\u00e9\u00e9";
  // Text outside a tag is dropped, the entity is decoded, and an image that can't be found adds no
  // label. The break puts the long run on lines of its own.
  text->setText("outside<txt>a &lt; b</txt><img src='there/is/none.png'/><br/><txt size='30'>" +
                word + word + "</txt>");
  const std::vector<std::string> lines = linesOf(*text);
  ASSERT_GE(lines.size(), 3u);
  EXPECT_EQ(lines[0], "a < b");
  std::string joined;
  for (size_t i = 1; i < lines.size(); ++i) joined += lines[i];
  // Joined again, the wrapped lines must give the whole run, with nothing lost, doubled or out of
  // order.
  EXPECT_EQ(joined, word + word);

  const eng::Size size = text->contentSize();
  EXPECT_LE(size.width, 200);
  // Switching the mode there and back, with a frame for each layout, must end in the same lines
  // and size as before.
  text->setAdaptToContent(true);
  game.step();
  text->setAdaptToContent(false);
  game.step();
  EXPECT_EQ(linesOf(*text), lines);
  EXPECT_EQ(text->contentSize(), size);

  text->setText("<txt>The tower of the king is made of iron</txt>");
  // Where there are spaces the break falls behind one, and that space stays at the end of the
  // upper line.
  EXPECT_THAT(linesOf(*text), ElementsAre("The tower of the ", "king is made of iron"));

  text->setText("");
  EXPECT_TRUE(linesOf(*text).empty());
  // An unclosed tag has no expected layout; it only has to get through parsing and a frame.
  text->setText("<txt>broken");
  game.step();
}

TEST_F(Widgets, RichTextTellsTouchesOfItsTouchableRuns) {
  const eng::Ref<ExRichText> text = eng::make<ExRichText>();
  text->setAdaptToContent(false);
  text->setLimitWidth(600);
  text->setPosition(600, 400);
  show(text);
  std::vector<std::string> touched;
  text->addElmtTouchEventListener(
      {text.get(), [&](eng::ui::Widget& run, eng::ui::TouchPhase phase) {
         // A tap passes through several phases, and noting only Ended gives one entry for each
         // tap.
         if (phase == eng::ui::TouchPhase::Ended) touched.push_back(run.name());
       }});
  // The value has to be exactly 'true'. The second run says 'True', so its tap must leave no
  // entry.
  text->setText(
      "<txt name='max' touchable='true'>Max</txt><txt name='rest' touchable='True'> hi</txt>");
  game.step();
  game.tap("max");
  game.tap("rest");
  EXPECT_THAT(touched, ElementsAre("max"));
}
