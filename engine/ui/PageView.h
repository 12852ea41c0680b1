#pragma once
// Pages of the view's size side by side, one of which is shown.

#include "engine/ui/ScrollView.h"

namespace eng::ui {

class PageView : public ScrollView {
public:
  PageView();

  void addPage(Widget* page);
  void insertPage(Widget* page, size_t index);
  void removePage(size_t index);
  void removeAllPages();
  Widget* page(size_t index) const;  // null outside
  size_t pageCount() const { return m_pages.size(); }
  int currentPage() const { return m_current; }
  // Goes to the nearest page when there is none of that number.
  void scrollToPage(int index);

  // Also after a scroll by code, and when it ends on the page that was shown.
  void onPageTurned(Handler<PageView&> handler) { m_onPageTurned = std::move(handler); }

  void removeAll(bool cleanUp = true) override;
  std::string description() const override { return "PageView"; }

protected:
  Ref<Widget> createSame() const override { return make<PageView>(); }
  void copyFrom(const Widget& other) override;
  void copyChildren(const Widget& other) override;
  void placeParts() override;
  void contentChanged(bool gone) override;
  void released(Point speed) override;
  void arrived() override;

private:
  void layOutPages(size_t from = 0);

  std::vector<Ref<Widget>> m_pages;
  int m_current = 0;
  Handler<PageView&> m_onPageTurned;
};

}  // namespace eng::ui
