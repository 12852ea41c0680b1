/*
 * Fills the panel with what a new level brings. levelup writes the level, the values before and
 * after, and the buttons of the entries that belong to the level. It does not open the panel but
 * marks it as unseen, so that isMeetAutoOpen answers true until onOpen clears the mark.
 */
#include "Classes/game/city/popup/LevelUpPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/EntryCfgMaster.h"
#include "Classes/CfgMaster/PlayerGrowCfgMaster.h"
#include "Classes/basic/widget/ImageNumber.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/firearms/WeaponUtils.h"
#include "Classes/game/login/UserObj.h"

using namespace eng;

namespace {

constexpr unsigned kLevelDigits = 29;
constexpr float kWordGap = 8;
constexpr float kEntryDistance = 108;

}  // namespace

LevelUpPanel::LevelUpPanel() : BasePanel("ui_v2/LevelUpPanelUI.ExportJson") {}
LevelUpPanel::~LevelUpPanel() = default;

void LevelUpPanel::initUI() {
  whenTapped("ok_btn", &LevelUpPanel::close);
  m_level = make<ImageNumber>(kLevelDigits);
  m_level->setAnchor({0, 0});
  m_wordsBefore->parent()->add(m_level);
}

void LevelUpPanel::levelup(int oldLevel, int newLevel) {
  // The panel may be filled before it was ever opened, and showLevel needs the number that initUI
  // makes.
  buildUI();
  m_isUnseen = true;
  showLevel(newLevel);
  showGrowth(static_cast<unsigned>(oldLevel), static_cast<unsigned>(newLevel));
  showEntries(static_cast<unsigned>(newLevel));
}

// Words, number and word in one line.
void LevelUpPanel::showLevel(int level) {
  m_level->setNum(std::to_string(level));
  const Point gap{kWordGap, 0};
  // Each piece is placed by the width of the one before it, so the number must be set first. With
  // the words at x 100 and 60 wide, the number goes to x 168.
  m_level->setPosition(m_wordsBefore->position() + Point{m_wordsBefore->size().width, 0} + gap);
  m_wordBehind->setPosition(m_level->position() + Point{m_level->size().width, 0} + gap);
}

void LevelUpPanel::showGrowth(unsigned oldLevel, unsigned newLevel) {
  const UserInfo& user = the<UserObj>().info;
  const vo::PlayerGrowCfg* before = the<PlayerGrowCfgMaster>().getPlayerGrowCfg(oldLevel);
  const vo::PlayerGrowCfg* after = the<PlayerGrowCfgMaster>().getPlayerGrowCfg(newLevel);
  // If either row is missing, both become the same empty one: the gain is 0 and the labels show
  // equal values.
  if (!before || !after) before = after = &vo::PlayerGrowCfg::default_instance();

  const auto show = [this](const std::string& label, int64_t now, int64_t was, int64_t is) {
    widget<ui::Label>("last_" + label).setText(std::to_string(now));
    // Only the difference between the two rows is added, so whatever else the player's value
    // contains is kept: 500 now, with rows of 200 and 230, gives 530. Were the player's data
    // already those of the new level, the gain would count twice.
    widget<ui::Label>(label).setText(std::to_string(now + is - was));
  };
  const unsigned weaponsPart =
      WeaponUtils::getWeaponAddCoe(user.weapon.cfgid(), user.weapon.level(), user.weapon.quality());
  show("hp_val_txt", user.HP, before->hp(), after->hp());
  // Widened to 64 bits before the unsigned weapon's part is added. That part stands in both
  // labels, the gain only in the second.
  show("atk_val_txt", int64_t{user.ATK} + weaponsPart, before->atk(), after->atk());
  show("def_val_txt", user.DEF, before->def(), after->def());
}

void LevelUpPanel::showEntries(unsigned newLevel) {
  // The buttons of an earlier level up may still be there.
  m_entries->removeAll();
  for (const unsigned entry : the<EntryCfgMaster>().getLevelEntrys(newLevel))
    m_entries->add(the<EntryControl>().createEntryBtn(entry));
  centreChildren(*m_entries, kEntryDistance);
  widget<ui::Image>("new_module_open_img").setVisible(m_entries->childCount() > 0);
  widget<ui::Label>("nothing_new_txt").setVisible(m_entries->childCount() == 0);
}
