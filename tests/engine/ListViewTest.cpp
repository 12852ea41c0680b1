// Lists, pages and tables under the finger and under code.
#include <gmock/gmock.h>

#include "engine/ui/ListView.h"
#include "engine/ui/PageView.h"
#include "engine/ui/TableView.h"
#include "tests/engine/Stage.h"

using namespace eng;
using namespace eng::ui;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Drives lists, scroll views, pages and tables with simulated taps and drags as well as direct
// calls, and checks positions and reported events. The helpers listOf() and row() build lists
// whose buttons and selections write into the shared heard, so its order shows who was told first;
// several tests clear it between gestures. Time passes only through the fixture's stage, so a test
// that waits for momentum or a page turn has to run the game. Tables take their cells from Rows,
// which records what it was asked for.
class ScrollTest : public testing::Test {
protected:
  // Rows of 100 points in a list of 300, each with a button on its left half.
  Ref<ListView> listOf(int rows) {
    const auto list = stage.add<ListView>({0, 0, 200, 300});
    for (int i = 0; i < rows; ++i) list->addItem(row());
    list->onSelect([this](ListView&, int i) { heard.push_back("select " + std::to_string(i)); });
    stage.game.step();
    return list;
  }
  Ref<Widget> row() {
    const auto row = make<Layout>();
    row->setSize({200, 100});
    const auto button = make<Widget>();
    button->setName("button");
    button->setAnchor({0, 0});
    button->setSize({100, 100});
    button->setTouchEnabled(true);
    button->onTap([this] { heard.push_back("button"); });
    row->add(button);
    return row;
  }

  Stage stage;
  std::vector<std::string> heard;
};

TEST_F(ScrollTest, AListTellsOfItsItemsAfterTheWidgetInside) {
  const auto list = listOf(3);
  // The y axis points up, so row 0 fills y 200 to 300 and row 2 fills 0 to 100. Buttons cover x 0
  // to 100, which makes x 50 a tap on a button and x 150 a tap beside it.
  stage.game.tap(Point{50, 250});
  EXPECT_THAT(heard, ElementsAre("button", "select 0"));
  heard.clear();
  stage.game.tap(Point{150, 50});
  EXPECT_THAT(heard, ElementsAre("select 2"));

  heard.clear();
  list->item(1)->setTouchEnabled(false);  // the tab that is shown
  stage.game.tap(Point{150, 150});
  EXPECT_THAT(heard, IsEmpty());
}

TEST_F(ScrollTest, AScrollTakesTheFingerFromTheWidgetBelowIt) {
  const auto list = listOf(10);
  // Ten rows are 1000 high in a view of 300, so showing the top puts the inner part at 300 - 1000
  // = -700.
  EXPECT_EQ(list->innerPosition(), (Point{0, -700}));
  stage.game.drag({50, 150}, {50, 155});  // a trembling tap
  EXPECT_THAT(heard, ElementsAre("button", "select 1"));
  heard.clear();
  // The press lands on a button, but the long way makes it a scroll and the button hears nothing.
  // Moving 200 up brings -700 to about -500; the limit of -501 leaves room for rounding.
  stage.game.drag({50, 50}, {50, 250});
  EXPECT_THAT(heard, IsEmpty());
  EXPECT_GE(list->innerPosition().y, -501);
  const float released = list->innerPosition().y;
  stage.game.run(1);
  EXPECT_GT(list->innerPosition().y, released);  // momentum
  // At 0 the last row stands on the lower edge, and momentum may not carry the list further.
  EXPECT_LE(list->innerPosition().y, 0);
}

TEST_F(ScrollTest, AListMayBeRebuiltInItsOwnEvents) {
  const auto list = listOf(6);
  // Removes the very row whose event is running, so the list has to cope with its items changing
  // under it.
  const auto rebuild = [&] {
    list->removeAllItems();
    for (int i = 0; i < 4; ++i) list->addItem(row());
  };
  list->onSelect([&] { rebuild(); });
  stage.game.tap(Point{150, 150});
  EXPECT_EQ(list->items().size(), 4u);

  // The button's own event has taken its row away: nothing is left to select.
  heard.clear();
  list->onSelect([this] { heard.push_back("select"); });
  // The button is told before the list. By the time the list would select, the touched row is
  // gone, and the new row in its place must not be selected instead.
  list->item(0)->find("button")->onTap([&] { rebuild(); });
  // Places the new rows now, so that the tap below finds them.
  list->layOutItems();
  stage.game.tap(Point{50, 250});
  EXPECT_THAT(heard, IsEmpty());

  // The local reference keeps the list alive after it has left its parent, so onStage() can still
  // be asked.
  list->item(0)->onTap([&] { list->removeFromParent(); });
  list->layOutItems();
  stage.game.tap(Point{150, 250});
  EXPECT_FALSE(list->onStage());
}

TEST_F(ScrollTest, AListKeepsItsPlaceWhenItGrowsAndForgetsItWhenEmptied) {
  const auto list = listOf(10);
  list->scrollToBottom(0);
  // Nine rows are 900 high. The list stood at its bottom, y 0, and has to stay there.
  list->item(9)->removeFromParent();
  list->layOutItems();
  EXPECT_EQ(list->innerSize().height, 900);
  EXPECT_EQ(list->innerPosition().y, 0);
  // Leaving the parent also takes the row out of items(): ten less two are eight.
  list->item(0)->removeFromParent();
  EXPECT_EQ(list->items().size(), 8u);
  list->removeAllItems();
  // An emptied list starts at the top again: 300 - 500 = -200, not the former 0. No step comes
  // between, so the values have to be right at once.
  for (int i = 0; i < 5; ++i) list->addItem(row());
  EXPECT_EQ(list->innerSize().height, 500);
  EXPECT_EQ(list->innerPosition().y, -200);
}

TEST_F(ScrollTest, EdgesAreToldOncePerDragAlsoWithoutRoomToMove) {
  const auto view = stage.add<ScrollView>({0, 0, 400, 200});
  view->setDirection(Direction::Horizontal);
  // The inner part is as large as the view, so nothing can move, but a drag still reports the edge
  // it pulls towards.
  view->setInnerSize({400, 200});
  std::vector<ScrollView::Event> events;
  view->onScroll([&](ScrollView&, ScrollView::Event event) { events.push_back(event); });
  stage.game.drag({100, 100}, {300, 100});
  EXPECT_THAT(events, ElementsAre(ScrollView::Event::ReachedLeft));
  events.clear();
  stage.game.drag({300, 100}, {100, 100});
  EXPECT_THAT(events, ElementsAre(ScrollView::Event::ReachedRight));
}

TEST_F(ScrollTest, PagesTurnByFingerAndByCode) {
  const auto pages = stage.add<PageView>({0, 0, 400, 200});
  for (int i = 0; i < 3; ++i) pages->addPage(make<Layout>());
  std::vector<int> turned;
  pages->onPageTurned([&](PageView& view) { turned.push_back(view.currentPage()); });
  // The pages were made without a size and take that of the view.
  EXPECT_EQ(pages->page(2)->size(), pages->size());

  pages->scrollToPage(0);  // already shown
  stage.game.run(0.5);
  stage.game.drag({300, 100}, {80, 100});
  stage.game.run(0.5);
  stage.game.drag({300, 100}, {280, 100}, 10);  // too short and too slow: it returns
  stage.game.run(0.5);
  for (int i = 0; i < 2; ++i) {  // the second one finds it on its way
    pages->scrollToPage(99);
    stage.game.run(0.2);
  }
  // In order: page 0 asked for while shown, page 1 by the long drag, page 1 again after the short
  // drag falls back, and page 2 because 99 is cut to the last page. The repeated call adds
  // nothing.
  EXPECT_THAT(turned, ElementsAre(0, 1, 1, 2));
}

TEST_F(ScrollTest, AListInAPageFollowsTheFingerItsOwnWay) {
  const auto pages = stage.add<PageView>({0, 0, 200, 300});
  const auto list = make<ListView>();
  for (int i = 0; i < 6; ++i) list->addItem(row());
  pages->addPage(list);
  pages->addPage(make<Layout>());
  stage.game.step();
  const Point start = list->innerPosition();
  // Ten across and 70 up belongs to the list; the later drag of 170 across and 5 down belongs to
  // the pages.
  stage.game.drag({50, 150}, {60, 220});
  stage.game.run(1);
  EXPECT_GT(list->innerPosition().y, start.y);
  EXPECT_EQ(pages->currentPage(), 0);
  stage.game.drag({190, 150}, {20, 145});
  stage.game.run(1);
  EXPECT_EQ(pages->currentPage(), 1);
  EXPECT_THAT(heard, IsEmpty());
}

TEST_F(ScrollTest, AScrollGoesOnWhenItsPanelComesBack) {
  const auto panel = stage.add({0, 0, 400, 200});
  const auto pages = stage.add<PageView>({0, 0, 400, 200}, panel);
  for (int i = 0; i < 3; ++i) pages->addPage(make<Layout>());
  pages->scrollToPage(2);
  // Stops the turn halfway. The second spent off the stage must not lose it, and the run after the
  // return finishes it.
  stage.game.run(0.1);
  panel->removeFromParent();
  stage.game.run(1);
  stage.group().add(panel);
  stage.game.run(0.5);
  EXPECT_EQ(pages->currentPage(), 2);
}

// Supplies cells of 200 x 100 and reuses a retired one when the table offers it; made counts only
// the new ones.
struct Rows : TableSource {
  size_t cellCount(TableView&) override { return count; }
  Size cellSize(TableView&, size_t) override { return {200, 100}; }
  Ref<Node> cell(TableView&, size_t row, Node* retired) override {
    asked.push_back(row);
    // Both arms have to be raw pointers. The new node's temporary reference lasts until the end of
    // this statement, when cell already holds its own.
    const Ref<Node> cell = retired ? retired : make<Node>().get();
    if (!retired) ++made;
    cell->setSize({200, 100});
    // Set on reused cells too, or the tag would still name the old row.
    cell->setTag(static_cast<int>(row));
    return cell;
  }
  size_t count = 100;
  int made = 0;
  std::vector<size_t> asked;
};

TEST_F(ScrollTest, ATableMakesCellsOnlyForTheRowsInSight) {
  Rows rows;
  const auto panel = stage.add({0, 0, 400, 400});
  // A height of 250 shows rows 0 and 1 and half of row 2, so three rows are asked for. The top row
  // begins at 250 - 100 = 150.
  const auto table = make<TableView>(rows, Size{200, 250});
  panel->add(table);
  table->reload();
  ASSERT_TRUE(table->cellAt(0));
  EXPECT_THAT(rows.asked, ElementsAre(0, 1, 2));
  EXPECT_EQ(table->cellAt(0)->worldRect(), Rect(0, 150, 200, 100));

  const Point before = table->offset();
  table->scrollToRow(50);
  EXPECT_FALSE(table->cellAt(0));
  EXPECT_EQ(table->cellAt(50)->worldRect(), Rect(0, 150, 200, 100));
  // A window of 250 can touch at most four rows of 100, so after a jump of 50 rows no more cells
  // than that are needed.
  EXPECT_LE(rows.made, 4);
  table->setOffset(before);
  EXPECT_EQ(table->cellAt(0)->tag(), 0);

  rows.count = 0;
  table->reload();
  stage.game.step();
  EXPECT_FALSE(table->cellAt(0));
}

TEST_F(ScrollTest, ATableIsTouchedAsAPartOfItsPanel) {
  Rows rows;
  const auto panel = stage.add({0, 0, 400, 400});
  const auto table = make<TableView>(rows, Size{200, 300});
  panel->add(table);
  table->reload();
  table->onCellTouched([&](TableView& view, Node& cell, size_t row) {
    heard.push_back("cell " + std::to_string(row));
    EXPECT_EQ(view.cellAt(row), &cell);
    // Reloads while the touched cell's event is still running.
    view.reload();
  });
  stage.game.tap(Point{30, 150});
  EXPECT_THAT(heard, ElementsAre("cell 1"));

  heard.clear();
  stage.game.drag({30, 50}, {30, 250});
  EXPECT_THAT(heard, IsEmpty());
  // A hundred rows in a height of 300 start at 300 - 10000 = -9700; a drag upwards raises that.
  EXPECT_GT(table->offset().y, -9700);

  rows.count = 1;
  table->reload();
  stage.game.tap(Point{30, 50});  // below the last row
  EXPECT_THAT(heard, IsEmpty());

  heard.clear();
  const auto cover = stage.add({0, 0, 400, 400});
  cover->setTouchEnabled(true);
  stage.game.tap(Point{30, 150});
  EXPECT_THAT(heard, IsEmpty());
}

}  // namespace
