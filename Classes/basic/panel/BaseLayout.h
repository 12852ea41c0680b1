#pragma once
// A piece of a screen that is drawn from a layout file: the base of every panel, row, cell and bar.
// It names its file, lists its widgets as members, and wires their taps in initUI().
//
//   class MailRow : public BaseLayout {
//   public:
//     MailRow() : BaseLayout("ui_v2/mail_item_ui.ExportJson") {}
//     void setInfo(const vmsg::CSMail& mail) { m_title->setText(mail.mailhead()); }
//
//   private:
//     void initUI() override { whenTapped("read_btn", &MailRow::read); }
//     Child<eng::ui::Label> m_title{*this, "title_txt"};
//   };
//
// A widget that the layout lacks is logged once, and a detached one stands in for it: nobody tests
// for null.

#include <concepts>
#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>

#include "engine/base/Log.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ListView.h"

class BaseLayout : public eng::ui::Layout {
public:
  // Without a file the subclass makes its widgets itself, or takes over a part of another tree.
  explicit BaseLayout(std::string layoutFile = "") : m_layoutFile(std::move(layoutFile)) {}

  bool init() override;

  // Reads the layout and binds its widgets, once. The first use of a widget does it too.
  void buildUI();
  bool isUIInited() const { return m_uiInited; }

  // A widget of the layout by its name, or by its path where names repeat ("top_layout/name_txt").
  template <class T>
  T& widget(std::string_view path) {
    buildUI();
    return scopeOf(path).template get<T>(path);
  }

  // --- The root of the widget tree
  eng::ui::Layout* getRootLayout() const { return m_root; }
  void setRootLayout(eng::ui::Layout* root);
  // Old names ("ui/x.json") are looked up under their new ones ("ui_v2/x.ExportJson").
  virtual void initLayoutFromJsonFile(const std::string& path);
  // Takes the place of a layout that already stands in another tree, and holds it.
  void initLayoutWithUI(eng::ui::Layout* layout);
  // Holds a copy of the layout; the caller adds it.
  void initLayoutWithUICopy(const eng::ui::Layout& layout);

  std::string description() const override { return typeName(); }

protected:
  // Called once, when the widgets are there.
  virtual void initUI() {}

  // Calls a member function or a lambda after a tap on the widget, with the widget or without:
  //   whenTapped("buy_btn", &ShopPanel::buy);
  //   whenTapped(*cell, &ShopPanel::choose);  // choose(GoodCell& cell)
  template <class F>
  void whenTapped(std::string_view path, F function) {
    whenTapped(widget<eng::ui::Widget>(path), function);
  }
  template <class F>
  void whenTapped(std::initializer_list<std::string_view> paths, F function) {
    for (const std::string_view path : paths) whenTapped(path, function);
  }
  template <std::derived_from<eng::ui::Widget> W, class F>
  void whenTapped(W& tapped, F function) {
    tapped.setTouchEnabled(true);
    tapped.onTap({static_cast<eng::Object*>(this), [this, function](eng::ui::Widget& sender) {
                    tellGuide(sender);
                    if (W* const widget = dynamic_cast<W*>(&sender)) call(function, *widget);
                  }});
  }

  // Runs the widget's own set-up without building the layout.
  bool initWidget();

private:
  template <class T, class W>
  void call(void (T::*function)(), W&) {
    (static_cast<T*>(this)->*function)();
  }
  template <class T, class Taken, class W>
  void call(void (T::*function)(Taken&), W& tapped) {
    (static_cast<T*>(this)->*function)(tapped);
  }
  template <class F, class W>
  void call(const F& function, W& tapped) {
    if constexpr (std::is_invocable_v<const F&, W&>)
      function(tapped);
    else
      function();
  }

  static void tellGuide(const eng::Node& tapped);
  // The widget that the path's last name is looked up in; leaves that name in the path.
  eng::ui::Widget& scopeOf(std::string_view& path);

  std::string m_layoutFile;
  eng::Ref<eng::ui::Layout> m_root;
  bool m_created = false;
  bool m_building = false;
  bool m_uiInited = false;
};

// A widget of a layout as a member: found by name on its first use, and held from then on.
template <class T>
class Child {
public:
  Child(BaseLayout& owner, const char* path) : m_owner(owner), m_path(path) {}
  Child(const Child&) = delete;
  Child& operator=(const Child&) = delete;

  T& operator*() const {
    if (!m_widget) m_widget = &m_owner.template widget<T>(m_path);
    return *m_widget;
  }
  T* operator->() const { return &**this; }
  operator T&() const { return **this; }

private:
  BaseLayout& m_owner;
  const char* m_path;
  mutable eng::Ref<T> m_widget;
};

// Replaces a list's items by one Row per element of the range:
//   fillList<MailRow>(*m_list, mails, &MailRow::setInfo);
template <class Row, class Range, class Fill>
void fillList(eng::ui::ListView& list, const Range& range, Fill fill) {
  list.removeAllItems();
  for (const auto& element : range) {
    const eng::Ref<Row> row = eng::make<Row>();
    std::invoke(fill, *row, element);
    list.addItem(row);
  }
}

// The same for a list that the player is looking at: it stays scrolled as far as it was.
template <class Row, class Range, class Fill>
void refillList(eng::ui::ListView& list, const Range& range, Fill fill) {
  const float top = list.innerSize().height + list.innerPosition().y;
  fillList<Row>(list, range, fill);
  list.layOutItems();
  list.scrollTo({list.innerPosition().x, top - list.innerSize().height}, 0);
}

// Puts the layout's children side by side around its middle, their positions so far apart.
void centreChildren(eng::ui::Layout& layout, float distance);

// Shows a text of one line, smaller where it would be wider than that.
void setFittedText(eng::ui::Label& label, std::string_view text, float width);
