/*
 * Shows one group of the city's entries as a row of buttons under that group's title. openWithType
 * picks the group from a table, has the row filled and puts the marks on the buttons; a tapped
 * button closes the panel before its entry is entered. Marks and the guide both find a button by
 * its node name through getEntryBtn, which answers null while the panel is closed.
 */
#include "Classes/game/city/hud/SubEntryPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/city/EntryRow.h"
#include "Classes/game/city/NotificationControl.h"

using namespace eng;

namespace {

constexpr uint8_t kDimming = 160;
constexpr float kButtonScale = 1.2f;
constexpr float kButtonDistance = 128;

// By SubEntryPanel::Type.
const struct Group {
  const char* title;
  std::vector<unsigned> entries;
} kGroups[] = {
    {"title_weapon_img", {ENTRY_WEAPON_LIB, ENTRY_WEAPON_ARRAY}},
    {"title_growth_img", {ENTRY_EVOLUTION, ENTRY_ELEMENTS, ENTRY_GENES}},
    {"title_social_img", {ENTRY_FRIENDS, ENTRY_GUILD}},
    {"title_challenge_img", {ENTRY_ELITE_STAGES, ENTRY_ARENA, ENTRY_TOWER, ENTRY_OUTSKIRTS}},
    {"title_business_img", {ENTRY_BLACK_MARKET, ENTRY_FRAGMENTS}},
};

constexpr struct {
  std::string_view name;
  EntryID entryID;
} kGuideNodes[] = {
    {"weapon_culture_entry", ENTRY_WEAPON_LIB},
    {"weapon_array_entry", ENTRY_WEAPON_ARRAY},
    {"gene_strengthen_entry", ENTRY_GENES},
    {"friend_entry", ENTRY_FRIENDS},
    {"arena_entry", ENTRY_ARENA},
    {"nothing_land_entry", ENTRY_TOWER},
    {"elite_war_entry", ENTRY_ELITE_STAGES},
};

}  // namespace

SubEntryPanel::SubEntryPanel()
    : BasePanel("ui_v2/SubEntryPanelUI.ExportJson"), GuideContainer(GUIDE_UI_SUB_ENTRY) {}

void SubEntryPanel::initUI() {
  setName("sub_entry_panel");
  setBackground(kBlack, kDimming);
  whenTapped(*this, &SubEntryPanel::close);
}

void SubEntryPanel::openWithType(Type type) {
  // Opened first, because getEntryBtn finds nothing in a closed panel and showEntries would then
  // set no marks.
  open();
  // The type is the index, so kGroups must keep the order of the enum: GROWTH is 1 and picks
  // title_growth_img.
  const Group& shown = kGroups[type];
  for (const Group& group : kGroups) widget<ui::Image>(group.title).setVisible(&group == &shown);
  showEntries(shown.entries);
  guideShown();
}

void SubEntryPanel::showEntries(const std::vector<unsigned>& entries) {
  showOpenEntries(m_buttons, entries, kButtonDistance, {this, &SubEntryPanel::enter});
  for (Node* button : m_buttons->children()) button->setScale(kButtonScale);
  // This list is the whole group, also where an entry got no button; badgeEntryBtn passes over
  // those.
  for (const unsigned entryID : entries)
    badgeEntryBtn(entryID, the<NotificationControl>().getBadgeNum(entryID));
}

void SubEntryPanel::enter(unsigned entryID) {
  close();
  the<EntryControl>().enter(entryID);
}

ui::Widget* SubEntryPanel::getEntryBtn(unsigned entryID) const {
  return isOpen() ? find("entry_" + std::to_string(entryID)) : nullptr;
}

void SubEntryPanel::badgeEntryBtn(unsigned entryID, unsigned number) {
  if (ui::Widget* const button = getEntryBtn(entryID))
    CToolUtils::effectEntryIcon(*button, number != 0);
}

Node* SubEntryPanel::getGuideNodeByName(const std::string& name) {
  for (const auto& node : kGuideNodes) {
    if (node.name == name) return ifTappable(getEntryBtn(node.entryID));
  }
  return nullptr;
}
