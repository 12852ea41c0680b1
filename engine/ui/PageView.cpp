#include "engine/ui/PageView.h"

#include <algorithm>
#include <cmath>

namespace eng::ui {
namespace {

constexpr float kTurnSeconds = 0.3f;
constexpr float kFlick = 300;  // points per second that turn the page however short the way

}  // namespace

PageView::PageView() { setDirection(Direction::Horizontal); }

// --- Pages

void PageView::addPage(Widget* page) { insertPage(page, m_pages.size()); }

void PageView::insertPage(Widget* page, size_t index) {
  if (!page) return;
  inner().add(page, page->z());
  if (page->parent() != &inner()) return;  // it stands elsewhere already
  const size_t at = std::min(index, m_pages.size());
  m_pages.insert(m_pages.begin() + static_cast<std::ptrdiff_t>(at), Ref<Widget>(page));
  layOutPages(at);
}

void PageView::removePage(size_t index) {
  if (index < m_pages.size()) inner().remove(m_pages[index]);
}

void PageView::removeAllPages() {
  const std::vector<Ref<Widget>> old = std::move(m_pages);
  m_pages.clear();
  for (const Ref<Widget>& page : old) inner().remove(page);
  layOutPages();
}

void PageView::removeAll(bool cleanUp) {
  removeAllPages();
  ScrollView::removeAll(cleanUp);
}

void PageView::contentChanged(bool gone) {
  if (!gone) return;
  std::erase_if(m_pages, [this](const Ref<Widget>& page) { return page->parent() != &inner(); });
  layOutPages();
}

Widget* PageView::page(size_t index) const {
  return index < m_pages.size() ? m_pages[index].get() : nullptr;
}

void PageView::layOutPages(size_t from) {
  const Size view = size();
  m_current = std::clamp(m_current, 0, std::max(0, static_cast<int>(m_pages.size()) - 1));
  setInnerSize({view.width * static_cast<float>(m_pages.size()), view.height});
  for (size_t i = from; i < m_pages.size(); ++i) {
    Widget& page = *m_pages[i];
    page.setAdaptToContent(false);
    page.setSize(view);
    page.setPosition(Point{view.width * (static_cast<float>(i) + page.anchor().x),
                           view.height * page.anchor().y});
  }
  setInnerPosition({-view.width * static_cast<float>(m_current), 0});
}

void PageView::placeParts() {
  ScrollView::placeParts();
  layOutPages();
}

// --- Turning

void PageView::scrollToPage(int index) {
  const int last = std::max(0, static_cast<int>(m_pages.size()) - 1);
  scrollTo({-size().width * static_cast<float>(std::clamp(index, 0, last)), 0}, kTurnSeconds, true);
}

void PageView::released(Point speed) {
  if (size().width <= 0) return;
  float page = -innerPosition().x / size().width;
  if (speed.x > kFlick) page -= 0.5f;
  if (speed.x < -kFlick) page += 0.5f;
  const int nearest = static_cast<int>(std::lround(page));
  scrollToPage(std::clamp(nearest, m_current - 1, m_current + 1));
}

void PageView::arrived() {
  if (size().width > 0)
    m_current = static_cast<int>(std::lround(-innerPosition().x / size().width));
  m_onPageTurned(*this);
}

// --- Copies

void PageView::copyFrom(const Widget& other) {
  if (const auto* const view = dynamic_cast<const PageView*>(&other)) {
    m_onPageTurned = view->m_onPageTurned;
  }
  ScrollView::copyFrom(other);
}

void PageView::copyChildren(const Widget& other) {
  const auto* const view = dynamic_cast<const PageView*>(&other);
  if (!view) return ScrollView::copyChildren(other);
  for (const Ref<Widget>& page : view->m_pages) addPage(page->clone());
}

}  // namespace eng::ui
