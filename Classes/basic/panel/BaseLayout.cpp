/*
 * Builds a layout's widgets from its file once, and can take over or copy a layout from elsewhere
 * as its root. Both init() and the first lookup of a widget lead to buildUI(), which reads the
 * file, adds the root and then calls initUI().
 */
#include "Classes/basic/panel/BaseLayout.h"

#include "Classes/basic/panel/GuideContainer.h"
#include "engine/ui/LayoutFile.h"

using namespace eng;

namespace {

// Where a layout that is asked for by its old name lies now.
std::string currentPath(const std::string& path) {
  const size_t folder = path.find("ui/");
  const size_t extension = path.find(".json");
  if (path.find(".ExportJson") != path.npos || folder == path.npos || extension == path.npos ||
      extension < folder + 3)
    return path;
  // For "ui/mail.json" the name starts at 3 and the extension at 7, which gives
  // "ui_v2/mail.ExportJson". Anything before "ui/" is dropped.
  const std::string now =
      "ui_v2/" + path.substr(folder + 3, extension - folder - 3) + ".ExportJson";
  log("[trace]BaseLayout::initLayoutFromJsonFile,change path %s to %s", path.c_str(), now.c_str());
  return now;
}

}  // namespace

bool BaseLayout::initWidget() {
  if (!Layout::init()) return false;
  setTouchEnabled(true);
  m_created = true;
  return true;
}

bool BaseLayout::init() {
  if (!initWidget()) return false;
  if (!m_layoutFile.empty()) buildUI();
  return true;
}

void BaseLayout::buildUI() {
  // init() and the lookups in initUI() call buildUI() again; m_building turns them back while
  // m_uiInited is not yet set.
  if (m_building || m_uiInited) return;
  m_building = true;
  if (!m_created) init();  // a layout that its owner holds by value
  if (!m_layoutFile.empty()) initLayoutFromJsonFile(m_layoutFile);
  // A root put in by initLayoutWithUI() has its parent already.
  if (m_root && !m_root->parent()) add(m_root);
  initUI();
  m_building = false;
  m_uiInited = true;
}

void BaseLayout::setRootLayout(ui::Layout* root) {
  ENG_ASSERT(root, "Not null");
  if (!root) return;
  m_root = root;
  root->setVisible(true);
  root->setPosition(0, 0);
  setSize(root->size());
}

void BaseLayout::initLayoutFromJsonFile(const std::string& path) {
  const std::string file = currentPath(path);
  const Ref<ui::Layout> root = ui::readLayout(file);
  if (root) root->setName(file);
  setRootLayout(root);
}

void BaseLayout::initLayoutWithUI(ui::Layout* layout) {
  if (!layout) return setRootLayout(nullptr);
  // Keeps the layout alive between leaving its old parent and becoming m_root. Its place is read
  // first too, since setRootLayout() moves it to 0, 0.
  const Ref<ui::Layout> held = layout;
  Node* const parent = layout->parent();
  const Point position = layout->position();
  const Point anchor = layout->anchor();
  const int z = layout->z();

  layout->removeFromParent(false);
  setRootLayout(layout);
  add(layout);
  setPosition(position);
  setAnchor(anchor);
  if (parent) parent->add(this, z);
}

void BaseLayout::initLayoutWithUICopy(const ui::Layout& layout) {
  const Ref<ui::Widget> copy = layout.clone();
  setRootLayout(dynamic_cast<ui::Layout*>(copy.get()));
}

ui::Widget& BaseLayout::scopeOf(std::string_view& path) {
  ui::Widget* scope = this;
  // For "top_layout/name_txt" the scope becomes top_layout, and "name_txt" stays in the path.
  for (size_t slash; (slash = path.find('/')) != path.npos; path.remove_prefix(slash + 1))
    scope = &scope->get<ui::Widget>(path.substr(0, slash));
  return *scope;
}

void BaseLayout::tellGuide(const Node& tapped) { GuideContainer::tellTapped(tapped); }

void centreChildren(ui::Layout& layout, float distance) {
  const Point middle = layout.localRect().middle();
  // Three children 100 apart around 200 start at 100 and stand at 100, 200 and 300.
  float x = middle.x - distance * (static_cast<float>(layout.childCount()) - 1) / 2;
  for (const Ref<Node>& child : layout.children()) {
    child->setPosition(x, middle.y);
    x += distance;
  }
}

void setFittedText(ui::Label& label, std::string_view text, float width) {
  label.setText(text);
  // A text 300 wide gets the scale 2/3 for a width of 200; one that fits goes back to 1.
  label.setScale(label.size().width > width ? width / label.size().width : 1);
}
