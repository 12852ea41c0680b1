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

class TableView : public Node {
public:
  TableView(TableSource& source, Size size);

  // Asks for everything again; row 0 is there at once. The offset returns to the top.
  void reload();
  void updateCell(size_t row);
  void scrollToRow(size_t row);
  Node* cellAt(size_t row) const;  // null while it is out of sight
  Point offset() const { return m_offset; }
  void setOffset(Point offset);

  void setTouchEnabled(bool on) { m_touchEnabled = on; }
  bool isTouchEnabled() const { return m_touchEnabled; }
  // Accepted: a table is touched as a part of its widget.
  void setTouchPriority(int priority) { m_touchPriority = priority; }

  // The place of the release in the world, then the touched cell and its row.
  void onRelease(Handler<TableView&, Point> handler) { m_onRelease = std::move(handler); }
  void onCellTouched(Handler<TableView&, Node&, size_t> handler) {
    m_onCellTouched = std::move(handler);
  }

  void touched(TouchPhase phase, const Touch& touch);
  void update(float seconds) override;
  void visit(Canvas& canvas, const Look& parent) override;

private:
  struct Row {
    float top;  // from the table's top
    Size size;
    Ref<Node> cell;
  };
  void showRowsInSight();

  TableSource& m_source;
  std::vector<Row> m_rows;
  std::vector<Ref<Node>> m_retired;
  Point m_offset;
  float m_speed = 0;
  bool m_dragging = false;
  bool m_touchEnabled = true;
  int m_touchPriority = 0;
  Handler<TableView&, Point> m_onRelease;
  Handler<TableView&, Node&, size_t> m_onCellTouched;
};

}  // namespace eng::ui
