/*
 * Shows the widgets of a layout file in one panel that also serves as the data source of a table.
 * Buttons, list and table all report to one tap counter, whose number appears in an atlas label.
 * The panel first reads the layout, then looks up its widgets by name, so the names here must
 * match those in the file.
 */
#include "engine/ui/Controls.h"
#include "engine/ui/LayoutFile.h"
#include "engine/ui/ListView.h"
#include "engine/ui/TableView.h"
#include "tests/gallery/scene/Gallery.h"

namespace gallery {
namespace {

using namespace eng;
using namespace eng::ui;

constexpr int kListRows = 12;

// Counts taps and shows what the last one hit.
class Panel : public Layout, public TableSource {
public:
  bool init() override {
    const Ref<Layout> widgets = readLayout("gallery_widgets.ExportJson");
    if (!widgets) return false;
    add(widgets);
    for (const char* const name : {"normal", "dull", "chosen"})
      get<Button>(name).onTap({this, &Panel::count});
    get<Button>("normal").onTap([this] { get<LoadingBar>("bar").runEffect(2, 60); });
    fillList();
    addTable();
    return true;
  }

  size_t cellCount(TableView&) override { return 1000; }
  Size cellSize(TableView&, size_t) override { return {170, 40}; }
  // A retired cell is used again and only its text is written anew. The label is found by its tag,
  // so a new cell must get that child before the cast.
  Ref<Node> cell(TableView&, size_t row, Node* retired) override {
    Ref<Node> cell = retired;
    if (!cell) {
      cell = make<Node>();
      cell->add(make<ui::Label>("", Font{"", 20}), 0, kText);
      cell->childByTag(kText)->setPosition(Point{80, 20});
    }
    static_cast<ui::Label*>(cell->childByTag(kText))->setText("Table row " + std::to_string(row));
    return cell;
  }

private:
  enum { kText = 1 };

  void count() { get<ui::AtlasLabel>("atlas").setText(std::to_string(++m_taps)); }

  void fillList() {
    auto& list = get<ListView>("list");
    // This Ref keeps the pattern row alive once its parent lets it go; the list then gets only
    // clones.
    const Ref<Widget> row = find("row");
    row->removeFromParent();
    row->setEnabled(true);
    for (int i = 0; i < kListRows; ++i) {
      const Ref<Widget> item = row->clone();
      item->get<ui::Label>("row_txt").setText("Item " + std::to_string(i));
      list.addItem(item);
    }
    list.jumpToPercent(50);
    list.onSelect({this, &Panel::count});
  }

  void addTable() {
    // The table asks this panel for its cells, so the panel must outlive it. At 164 high it shows
    // about four of the 1000 rows at a time.
    const auto table = make<TableView>(*this, Size{170, 164});
    table->setPosition(Point{10, 10});
    table->onCellTouched({this, &Panel::count});
    get<Image>("table_bg").add(table);
    table->reload();
  }

  int m_taps = 0;
};

}  // namespace

void addWidgets(Layout& box) {
  if (const auto panel = make<Panel>()) box.add(panel);
}

}  // namespace gallery
