#pragma once
// A long list whose cells are made only for the rows in sight. It is made in code, stands inside a
// widget and takes its touches there. The first row is at the top.

#include <vector>

#include "engine/ui/ScrollView.h"

namespace eng::ui {

class TableView;

class TableSource {
public:
  virtual ~TableSource() = default;
  virtual size_t cellCount(TableView& table) = 0;
  virtual Size cellSize(TableView& table, size_t row) = 0;
  // A retired cell is offered for re-use, or null.
  virtual Ref<Node> cell(TableView& table, size_t row, Node* retired) = 0;
};

class TableView : public Node, public TouchTarget {
public:
  TableView(TableSource& source, Size size);
  void setSize(Size size) override;

  // Asks for everything again; row 0 is there at once. The offset returns to the top.
  void reload();
  void updateCell(size_t row);
  void scrollToRow(size_t row);
  Node* cellAt(size_t row) const;  // null while it is out of sight
  // Where the rows' lower left corner lies in the table.
  Point offset() const { return m_view->innerPosition(); }
  void setOffset(Point offset) { m_view->scrollTo(offset, 0); }

  void setTouchEnabled(bool on) { m_touchEnabled = on; }
  bool isTouchEnabled() const { return m_touchEnabled; }

  // The touched cell and its row.
  void onCellTouched(Handler<TableView&, Node&, size_t> handler) {
    m_onCellTouched = std::move(handler);
  }

  // --- What the touch group calls
  bool hitTest(Point world) const override { return m_view->hitTest(world); }
  void touched(TouchPhase phase, const Touch& touch) override;
  std::optional<int> finger() const override { return m_view->finger(); }
  bool isDragging() const override { return m_view->isDragging(); }

private:
  struct Row {
    float top;  // from the first row's top
    Size size;
    Ref<Node> cell;
  };
  void showRowsInSight();
  void showCell(size_t row);
  void retireCell(Row& row);
  size_t rowAt(float fromTop) const;

  TableSource& m_source;
  Ref<ScrollView> m_view;
  std::vector<Row> m_rows;
  std::vector<Ref<Node>> m_retired;
  size_t m_firstInSight = 0;
  size_t m_endOfSight = 0;
  bool m_touchEnabled = true;
  Handler<TableView&, Node&, size_t> m_onCellTouched;
};

}  // namespace eng::ui
