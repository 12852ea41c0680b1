/*
 * Runs the carousel of cells and the table of values beneath one index, m_selected. Opening draws
 * the levels already known and asks for fresh ones, and updateUI draws again when they arrive.
 * Each redraw ends in select, which moves the carousel and then has updateAttrInfo fill in the
 * details of the chosen cell.
 */
#include "Classes/game/attrstrengthen/AttrStrengthenInfoPanel.h"

#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/Needs.h"
#include "Classes/game/attrstrengthen/AttrStrengthenControl.h"
#include "Classes/game/attrstrengthen/AttrStrengthenPanel.h"
#include "Classes/game/login/UserObj.h"

using namespace eng;

namespace {

constexpr float kGapBehindCell = 16;
constexpr float kGapBehindName = 16;
constexpr float kGapBeforeLevel = 8;

// In the order of the cells.
constexpr const char* kValueLabels[] = {
    "ice_atk_add_val_txt",          "fire_atk_add_val_txt",    "poison_atk_add_val_txt",
    "boichemistry_atk_add_val_txt", "thunder_atk_add_val_txt", "ice_def_add_val_txt",
    "fire_def_add_val_txt",         "poison_def_add_val_txt",  "biochemistry_def_add_val_txt",
    "thunder_def_add_val_txt",
};

AttrStrengthenControl& elements() { return the<AttrStrengthenControl>(); }

}  // namespace

AttrStrengthenInfoPanel::AttrStrengthenInfoPanel()
    : BasePanel("ui_v2/AttrStrengthenInfoPanelUI.ExportJson",
                {.clickOutToClose = false, .backButton = true, .backgroundImage = true}) {}

void AttrStrengthenInfoPanel::initUI() {
  whenTapped(*m_strengthen, &AttrStrengthenInfoPanel::strengthen);
  // On the first cell the subtraction wraps to a huge size_t, which select turns away as out of
  // range.
  whenTapped(*m_previous, [this] { select(m_selected - 1); });
  whenTapped(*m_next, [this] { select(m_selected + 1); });

  m_carousel->setScrollByCodeOnly(true);
  // The order of these loops must match kValueLabels, because showLevels pairs the two by index.
  // Element 3 is cell 2 as an attack and cell 7 as a defence.
  for (const uint32_t side : {vmsg::ELEMENT_ATTACK, vmsg::ELEMENT_DEFENCE}) {
    for (uint32_t element = 1; element <= rules::kElements; ++element) {
      const auto cell =
          make<AttrCell>(widget<ui::Layout>("attr_cell"), rules::ElementAttr{side, element});
      cell->setName("cell_" + std::to_string(m_cells.size()));
      cell->setGravity(ui::Widget::kCentred);
      cell->setMargin({.right = kGapBehindCell});
      whenTapped(*cell, &AttrStrengthenInfoPanel::strengthen);
      m_row->add(cell);
      m_cells.push_back(cell);
    }
  }
}

void AttrStrengthenInfoPanel::onOpen() {
  // Shows the levels of the last answer while the new one is on its way.
  showLevels();
  elements().getProxy().sendQueryAttrStrengthenInfoRqst();
  showLoading();
}

void AttrStrengthenInfoPanel::updateUI() {
  closeLoading();
  showLevels();
}

void AttrStrengthenInfoPanel::showLevels() {
  for (size_t i = 0; i < m_cells.size(); ++i) {
    const rules::ElementAttr attr = m_cells[i]->attr();
    m_cells[i]->updateUI(elements().levelOf(attr));
    widget<ui::Label>(kValueLabels[i]).setText(intToString(elements().valueOf(attr)));
  }
  // Selecting the same cell again refreshes its details, which depend on the new levels.
  select(m_selected);
}

void AttrStrengthenInfoPanel::select(size_t index) {
  if (index >= m_cells.size()) return;
  m_selected = index;
  for (size_t i = 0; i < m_cells.size(); ++i) m_cells[i]->selected(i == index);
  // The scale of the cells has just changed, so the row is laid out anew.
  m_row->arrange();
  const float way = m_carousel->innerSize().width - m_carousel->size().width;
  const auto last = static_cast<float>(m_cells.size() - 1);
  // Spreads the scroll way evenly over the cells. With an inner width of 1500 and a view of 600
  // the way is 900, so index 3 of 0 to 9 gives -300 and index 9 gives -900.
  m_carousel->setInnerPosition({-way * static_cast<float>(index) / last, 0});
  setUsable(*m_previous, index > 0);
  setUsable(*m_next, index + 1 < m_cells.size());
  updateAttrInfo();
}

void AttrStrengthenInfoPanel::updateAttrInfo() {
  const rules::ElementAttr attr = m_cells[m_selected]->attr();
  m_name->setText(AttrCell::nameOf(attr));
  m_level->setText(intToString(elements().levelOf(attr)));
  // The name is placed by its centre, so half its width leads to its right edge. The text must be
  // set before the width is read. A name at 100 with a width of 80 puts the word at 156, and a
  // word 40 wide puts the level at 204.
  const float wordX = m_name->position().x + m_name->size().width / 2 + kGapBehindName;
  m_levelWord->setPosition(wordX, m_levelWord->position().y);
  m_level->setPosition(wordX + m_levelWord->size().width + kGapBeforeLevel, m_level->position().y);

  const vo::AttrStrengthenCfg* const next = elements().nextLevelOf(attr);
  // There are three cases. With a next level the player is too low for, the needed level replaces
  // the button. At the top the button shows but can't be used. Otherwise it can.
  const bool isTooEarly = next && !canStrengthen();
  m_limitWords->setVisible(isTooEarly);
  m_limit->setVisible(isTooEarly);
  if (isTooEarly) m_limit->setText(intToString(next->needlv()));
  m_strengthen->setVisible(!isTooEarly);
  setUsable(*m_strengthen, canStrengthen());
}

bool AttrStrengthenInfoPanel::canStrengthen() const {
  const vo::AttrStrengthenCfg* const next = elements().nextLevelOf(m_cells[m_selected]->attr());
  return next && static_cast<uint32_t>(the<UserObj>().info.level) >= next->needlv();
}

void AttrStrengthenInfoPanel::strengthen() {
  // The cells call this too, so the state of the button alone wouldn't keep a try from starting
  // too early.
  if (canStrengthen()) elements().getAttrStrengthenPanel().openWith(m_cells[m_selected]->attr());
}
