#include "Classes/game/warmap/AwardBoxTipPanel.h"

#include "Classes/CfgMaster/WarAwardConditionCfgMaster.h"
#include "Classes/ProtoDescCpp/Macros.pb.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/basic/widget/Thing.h"

using namespace eng;

namespace {

constexpr float kGap = 8;
constexpr uint32_t kPartsPerPercent = 100;

std::string conditionText(uint32_t type, uint32_t value) {
  const auto* const row = the<CWarAwardConditionCfgMaster>().GetWarAwardConditionCfgByID(type);
  if (!row) return "";
  if (type == WAR_HIDDEN_AWARD_HP_LEFT)
    return CVLib::formatText(row->desc(), intToString(value / kPartsPerPercent) + "%");
  if (type == WAR_HIDDEN_AWARD_FAST) return CVLib::formatText(row->desc(), intToString(value));
  return row->desc();
}

}  // namespace

void AwardBoxTipPanel::initUI() {
  if (ui::Layout* const root = getRootLayout()) whenTapped(*root, &AwardBoxTipPanel::close);
}

void AwardBoxTipPanel::show(uint32_t conditionType, uint32_t conditionValue, uint32_t packageID) {
  open();
  m_condition->setText(conditionText(conditionType, conditionValue));
  const Things things = thingsOfPackage(packageID, 1);
  m_icon->setPicture(things.empty() ? "" : ItemUtils::getItemIcon(things[0].type, things[0].cfgID));
  m_count->setText(things.empty() ? "" : describe(things[0]));
  const Size icon = m_icon->size();
  m_count->setPosition(m_icon->position() + Point{icon.width + kGap, -icon.height / 2});
}
