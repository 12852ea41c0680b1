#pragma once
// A scroll view of items below each other, or side by side.
//
//   for (const auto& mail : mails) list.addItem(rowOf(mail));
//   list.onSelect({this, &MailPanel::open});

#include "engine/text/Label.h"
#include "engine/ui/ScrollView.h"

namespace eng::ui {

class ListView : public ScrollView {
public:
  // An item becomes touch-enabled; code may switch it off again: an untouchable item is never
  // selected, so lists serve as tab bars.
  void addItem(Widget* item);
  void insertItem(Widget* item, size_t index);
  // The list then begins at its top again.
  void removeAllItems();

  const std::vector<Ref<Widget>>& items() const { return m_items; }
  Widget* item(size_t index) const;       // null outside
  int indexOf(const Widget* item) const;  // -1 when it is none of them

  void setItemMargin(float margin);
  // Across the list's direction.
  void setItemAlign(Align align);
  // Items are laid out before drawing, and at once by this.
  void layOutItems();

  // A touch on an item, or on a widget inside it, has ended there without scrolling. It comes after
  // the inner widget's own event.
  void onSelect(Handler<ListView&, int> handler) { m_onSelect = std::move(handler); }

  void removeAll(bool cleanUp = true) override;
  std::string description() const override { return "ListView"; }

  // What the touch group calls.
  void itemTouched(const Widget& item, TouchPhase phase);

protected:
  Ref<Widget> createSame() const override { return make<ListView>(); }
  void copyFrom(const Widget& other) override;
  void copyChildren(const Widget& other) override;
  void placeParts() override;
  void beforeDraw() override;
  void layOutContent() override;
  void contentChanged(bool gone) override;

private:
  std::vector<Ref<Widget>> m_items;
  float m_itemMargin = 0;
  Align m_align = Align::Left;
  bool m_laidOut = true;
  Handler<ListView&, int> m_onSelect;
};

}  // namespace eng::ui
