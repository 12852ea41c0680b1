// What a panel or a row writes down, and what the base makes of it.
#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/TabRow.h"
#include "engine/files/Files.h"
#include "tests/kit/Stage.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Two labels share the name name_txt, one directly in the row and one within price_layout. Only a
// path can tell them apart.
constexpr char kRow[] = R"({"root": {"kind": "layout", "size": [300, 40], "children": [
    {"kind": "label", "name": "name_txt"},
    {"kind": "layout", "name": "price_layout", "children": [{"kind": "label", "name": "name_txt"}]},
    {"kind": "button", "name": "buy_btn"}]}})";

constexpr char kShop[] = R"({"root": {"kind": "layout", "size": [400, 300], "children": [
    {"kind": "button", "name": "guns_btn", "position": [50, 250], "size": [80, 40], "adapt": false},
    {"kind": "button", "name": "food_btn", "position": [150, 250], "size": [80, 40], "adapt": false},
    {"kind": "list", "name": "goods_list", "size": [300, 200]},
    {"kind": "button", "name": "close_btn", "position": [380, 280], "size": [40, 40], "adapt": false}]}})";

struct Good {
  std::string name;
  int price;
};

class GoodRow : public BaseLayout {
public:
  // This path does not exist in the test's folder. The base turns it into
  // ui_v2/good_row.ExportJson, which the fixture provides, and logs the change.
  GoodRow() : BaseLayout("old/ui/good_row.json") {}
  void setGood(const Good& good) {
    m_name->setText(good.name);
    m_price->setText(std::to_string(good.price));
  }

private:
  // Each Child ties itself to the row by a name or by a path with slashes. The plain name gives
  // the label of the row itself, the path the one inside price_layout.
  Child<eng::ui::Label> m_name{*this, "name_txt"};
  Child<eng::ui::Label> m_price{*this, "price_layout/name_txt"};
};

class ShopPanel : public BasePanel {
public:
  ShopPanel() : BasePanel("ui_v2/shop.ExportJson") {}

  std::vector<int> shown;
  Child<eng::ui::ListView> goods{*this, "goods_list"};

private:
  // Choosing the first tab here fills the list as soon as the panel opens, because the choice
  // calls showTab with 0.
  void onOpen() override { m_tabs.choose(0); }
  void showTab(int tab) {
    shown.push_back(tab);
    const std::vector<Good> stock = tab == 0 ? std::vector<Good>{{"Rifle", 70}, {"Laser", 900}}
                                             : std::vector<Good>{{"Soup", 3}};
    // Makes one GoodRow for each good and hands the good over through setGood. A new call replaces
    // the rows of the tab before.
    fillList<GoodRow>(*goods, stock, &GoodRow::setGood);
  }

  // The position of a button in this list is the number that showTab receives: guns_btn gives 0
  // and food_btn gives 1.
  TabRow m_tabs{*this, {"guns_btn", "food_btn"}, {this, &ShopPanel::showTab}};
};

class Layouts : public Stage {
protected:
  Layouts() {
    m_files.put("ui_v2/good_row.ExportJson", kRow);
    m_files.put("ui_v2/shop.ExportJson", kShop);
    // In front, so that these two files are found before built ones of the same name.
    eng::files().addSearchPathInFront(m_files.path());
  }
  // Runs before m_files is destroyed, so the search path is taken out while its folder still
  // exists.
  ~Layouts() override { eng::files().removeSearchPath(m_files.path()); }

private:
  kit::TemporaryFolder m_files;
};

}  // namespace

TEST_F(Layouts, TabsFillListsWithRows) {
  ShopPanel shop;
  shop.open();
  game.step();
  EXPECT_EQ(shop.goods->items().size(), 2u);
  EXPECT_EQ(shop.goods->item(1)->size(), (eng::Size{300, 40}));
  // Several labels on the screen have this name by now. The search yields the first row's own
  // label.
  EXPECT_EQ(game.textOf("name_txt"), "Rifle");
  EXPECT_THAT(game.log(), Contains(HasSubstr("old/ui/good_row.json to ui_v2/good_row.ExportJson")));

  game.tap("food_btn");
  game.tap("food_btn");  // chosen already: takes no taps
  // The 0 comes from opening and the 1 from the first tap. A second 1 would mean that the chosen
  // tab was loaded again.
  EXPECT_THAT(shop.shown, ElementsAre(0, 1));
  EXPECT_EQ(game.textOf("name_txt"), "Soup");
  EXPECT_EQ(dynamic_cast<GoodRow*>(shop.goods->item(0))
                ->widget<eng::ui::Label>("price_layout/name_txt")
                .text(),
            "3");
  game.tap("close_btn");  // wired by the base
  EXPECT_FALSE(shop.isOpen());
}

TEST_F(Layouts, APartOfAnotherTreeIsTakenOverInItsPlace) {
  class Bar : public BaseLayout {
  public:
    explicit Bar(eng::ui::Layout* part) { initLayoutWithUI(part); }
    Child<eng::ui::Label> name{*this, "name_txt"};
  };
  const eng::Ref<eng::ui::Layout> tree = eng::make<eng::ui::Layout>();
  eng::ui::Layout* part = nullptr;
  {
    // This reference ends with the block, which leaves the tree as the sole owner. The bare
    // pointer stays valid only because the tree holds the part.
    const eng::Ref<eng::ui::Layout> made = eng::make<eng::ui::Layout>();
    made->setPosition(30, 40);
    made->setSize({100, 20});
    const eng::Ref<eng::ui::Label> label = eng::make<eng::ui::Label>("Max");
    label->setName("name_txt");
    made->add(label);
    tree->add(made, 7);
    part = made;
  }
  // Bar steps into the place of the part, with its parent, depth, position and size, and keeps the
  // part as its own root. It has to hold the part before the tree lets go, or the part would be
  // destroyed on the way.
  const eng::Ref<Bar> bar = eng::make<Bar>(part);  // only the tree has held the part
  EXPECT_EQ(bar->parent(), tree);
  EXPECT_EQ(bar->z(), 7);
  EXPECT_EQ(bar->position(), (eng::Point{30, 40}));
  EXPECT_EQ(bar->size(), (eng::Size{100, 20}));
  EXPECT_EQ(bar->name->text(), "Max");
  // Without a part the Bar is still made, but has no root layout.
  EXPECT_FALSE(eng::make<Bar>(nullptr)->getRootLayout());
}
