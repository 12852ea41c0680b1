/*
 * Presents a won fight as a chain of animations, each step started by the end of the one before.
 * updateUI writes the figures and plays the rays; raysSpread starts the first star, and starLanded
 * asks for the next until the score is reached. updateCells then reveals the drops. The panel must
 * be open before updateUI, and m_starsShown carries the progress between the callbacks.
 */
#include "Classes/game/warmap/result/CResultPanel.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/scene/Shake.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tool/AudioManager.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/basic/tool/TimeEx.h"
#include "Classes/basic/widget/Effects.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/fight/CFightObj.h"
#include "Classes/game/tips/AwardRow.h"
#include "Classes/rules/Stages.h"

using namespace eng;

namespace {

constexpr char kRays[] = "ut00072";
constexpr char kStar[] = "ut00034";
constexpr Point kBelowStar{0, 150};
constexpr float kShakeSeconds = 0.3f;
constexpr float kShakeStrength = 5;

void playAndStay(Node& parent, const char* name, const char* movement, Point place,
                 Handler<Armature&> onDone) {
  loadEffect(name);
  const Ref<Armature> effect = make<Armature>(name);
  effect->setPosition(place);
  // Other movement events are passed over, so onDone runs only when a movement reports that it is
  // complete.
  effect->onMovement([onDone](Armature& played, MovementEvent event, const std::string&) {
    if (event == MovementEvent::Complete) onDone(played);
  });
  parent.add(effect);
  effect->play(movement, Armature::Loop::Once);
}

}  // namespace

void CResultPanel::initUI() {
  widget<ui::Button>("sure_btn").setTitle(NounStr(CommonDialog::kOkNoun));
  whenTapped("sure_btn", &CResultPanel::End);
  // The handler keeps a reference to the slot, which is a member of the panel, not a copy made by
  // the loop.
  for (const ThingSlot& slot : m_drops)
    whenTapped(*slot, [&slot] { the<BagControl>().explain(slot); });
}

// The info part stays hidden through the stars; updateCells shows it.
void CResultPanel::onOpen() { m_info->setVisible(false); }

void CResultPanel::onClose() {
  // The armatures go before the effects they were made from are unloaded.
  m_rays->removeAll();
  m_starEffects->removeAll();
  for (const char* effect : {kRays, kStar}) unloadEffect(effect);
  the<BagControl>().sendQueryBagInfoRqst();
}

void CResultPanel::updateUI() {
  const CFightObj& fight = the<CFightObj>();
  widget<ui::Label>("time_txt")
      .setText(TimeEx::getStringTimeForInt(static_cast<int>(fight.getTotalTime()), "hms"));
  widget<ui::Label>("exp_txt").setText(intToString(fight.getAwardInfo().awardexp()));
  widget<ui::Label>("coin_txt").setText(intToString(fight.getAwardInfo().awardcoin()));
  widget<ui::Label>("score_txt").setText(intToString(fight.getMark()));
  log("[trace]CResultPanel::updateUI,score %u", fight.getMark());

  // Count and old effects are reset together, so a second call plays the show from its beginning.
  m_starsShown = 0;
  m_rays->removeAll();
  m_starEffects->removeAll();
  playAndStay(m_rays, kRays, "ks", {}, {this, &CResultPanel::raysSpread});
}

void CResultPanel::raysSpread(Armature& rays) {
  rays.play("fly", Armature::Loop::Forever);
  showNextStarEff();
}

void CResultPanel::showNextStarEff() {
  // With a score of 2, stars 0 and 1 play, and the third call finds 2 >= 2 and goes on to the
  // drops. A score of 0 goes there directly. The upper bound holds back a score above kMostStars.
  if (m_starsShown >= std::min(the<CFightObj>().getScore(), rules::kMostStars))
    return updateCells();
  // The effect is placed 150 under its star: for a star at height 400 it is put at 250. The count
  // rises here, before the effect ends, so starLanded can simply ask for the next.
  playAndStay(m_starEffects, kStar, "fly", m_stars[m_starsShown++]->position() - kBelowStar,
              {this, &CResultPanel::starLanded});
}

void CResultPanel::starLanded() {
  AudioManager::playEffect("perfect_result.ogg");
  CInstanceUtils::ShakeScene(BaseScene::running(), kShakeSeconds, kShakeStrength, LAYER_ID_UI);
  showNextStarEff();
}

void CResultPanel::updateCells() {
  Things drops = thingsOf(the<CFightObj>().getAwardInfo().packawards());
  // Drops for which adjustIconBgSize answers true move to the back, the order being kept
  // otherwise, so they are the first to be cut when the slots run out. Of seven drops with two
  // such, exactly those two are left out of the five slots.
  std::ranges::stable_partition(drops, [](const Thing& drop) {
    return !CToolUtils::adjustIconBgSize(drop.type, drop.cfgID, nullptr);
  });
  drops.resize(std::min(drops.size(), std::size(m_drops)));

  m_info->setVisible(true);
  for (const char* name : {"drop_frame", "drop_label"})
    widget<ui::Widget>(name).setVisible(!drops.empty());
  showInSlots(m_drops, drops, m_dropArea->localRect(), Align::Left);
  // Runs over the shortened list, so only drops that have a slot float up.
  for (const Thing& drop : drops) floatAward(drop);
}

void CResultPanel::End() {
  close();
  the<CityControl>().returnToCity();
}
