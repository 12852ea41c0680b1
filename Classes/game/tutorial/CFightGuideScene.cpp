/*
 * Plays the steps that CFightGuideControl hands out and reports back through nextStep when each is
 * over. A wave is kept in two counts: m_walkingIn falls as monsters arrive and ends the walk-in
 * step at 0, while m_monstersLeft falls as they die and ends the fire, move or trick step. During
 * those steps touches on the controls come to handleFingers or removeGuide, which take the overlay
 * away while the player does as told and put it back when he stops. The dialog and the overlay are
 * made once and only join the layer while they are shown.
 */
#include "Classes/game/tutorial/CFightGuideScene.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgDescCpp/FightGuideCfg.pb.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/basic/tool/TableNames.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/fight/hud/CTransitionLayer.h"
#include "Classes/game/fight/scene/Arrivals.h"
#include "Classes/game/fight/scene/Battleground.h"
#include "Classes/game/fight/scene/FightHud.h"
#include "Classes/game/fight/scene/HeroControl.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/role/CEnemy.h"
#include "Classes/game/role/CMainHero.h"
#include "Classes/game/tutorial/CFightGuideControl.h"
#include "Classes/game/tutorial/CFightGuideDialog.h"
#include "Classes/game/tutorial/CFightGuideHud.h"
#include "Classes/game/tutorial/CFightGuideLayout.h"
#include "Classes/game/tutorial/Lesson.h"

using namespace eng;

namespace {

constexpr uint32_t kMonsterHP = 10;
constexpr float kMonsterSpacing = 60;
constexpr uint32_t kEnergy = 100;
constexpr float kSlowMotion = 0.5f;
constexpr float kWalkOffBeforeEdge = 500;
constexpr int kTalkZ = 3000;  // above all controls
// One above the overlay, which shares kTalkZ with the dialog, so the shade does not dim the
// remark.
constexpr int kRemarkZ = kTalkZ + 1;
constexpr int kTilesZ = 100;
constexpr Point kArrowAboveStick{0, 135};

CFightGuideControl& guide() { return the<CFightGuideControl>(); }
bool isStep(LessonStep type) { return guide().getNowStepType() == type; }

}  // namespace

// Lets the ordinary hero control handle a button first and then tells the lesson, so that what the
// lesson does to the hero, such as ForceIdle, has the last word.
class CFightGuideScene::Control : public HeroControl {
public:
  explicit Control(CFightGuideScene& scene) : HeroControl(scene), m_lesson(scene) {}

  void fireBtnEvent(bool isPressed) override {
    HeroControl::fireBtnEvent(isPressed);
    m_lesson.handleFingers(isPressed);
  }
  void handleSkillClickEvent(SkillButton::Kind kind) override {
    HeroControl::handleSkillClickEvent(kind);
    // If the cast leaves monsters standing, handlePassLogic puts the overlay back.
    if (isStep(LessonStep::TRICK)) m_lesson.removeGuide();
  }

private:
  CFightGuideScene& m_lesson;
};

// Constructor and destructor are defined here because the header only forward-declares the classes
// that its Refs hold.
CFightGuideScene::CFightGuideScene() { m_isKillEffectOn = false; }
CFightGuideScene::~CFightGuideScene() = default;

// --- Building

void CFightGuideScene::loadMonsterRes() {
  CBaseFightScene::loadMonsterRes();
  // CFightGuideLayout plays ut00043 as the arrow and ut00046 on the fire button, so they are
  // loaded before a lesson needs them.
  for (const char* const figure : {"ut00035", "ut00043", "ut00046"})
    loader().loadFigure("effect", figure);
}

Ref<HeroControl> CFightGuideScene::makeControl() { return make<Control>(*this); }

void CFightGuideScene::initMap() {
  CBaseFightScene::initMap();
  playOnFirst(getMap().ScreenW);
}

void CFightGuideScene::initMapUI() {
  CBaseFightScene::initMapUI();
  m_dialog = make<CFightGuideDialog>();
  m_overlay = make<CFightGuideLayout>();
  m_stick = make<CFightGuideHud>(Handler<bool>{this, &CFightGuideScene::handleFingers});
  m_stick->setPosition(hud().pad().baseCentre());
  hud().layer().add(m_stick);
  m_remark = make<ui::Image>();
  m_remark->setName("remark_img");
  m_remark->setPosition(lesson::remarkPlace());
  m_remark->setVisible(false);
  hud().layer().add(m_remark, kRemarkZ);
}

bool CFightGuideScene::initMainHero() {
  if (!CBaseFightScene::initMainHero()) return false;
  CMainHero& hero = getMainHero();
  // This is a copy, so the change reaches the hero only through setObj.
  CQStageEntityObj record = hero.getObj();
  record.Hit = 0;  // never misses
  hero.setObj(record);
  hero.setEP(kEnergy);
  hud().showBars(hero);
  lesson::prepare(*this);
  hud().getSkillLayout().setVisible(true);  // its buttons come one by one
  hideControls();
  return true;
}

void CFightGuideScene::hideControls() {
  hud().setAtkBtnEnable(false);
  hud().fireButton().setVisible(false);
  for (const SkillButton::Kind kind : FightHud::kSkillKinds)
    hud().skillButton(kind).setVisible(false);
  m_stick->setActive(false);
}

void CFightGuideScene::onEntered() {
  CBaseFightScene::onEntered();
  // Updates start only when he has arrived. The guide starts last, because startGuide shows the
  // first step at once.
  Arrivals::moveToDst(getMainHero(), roster().heroStart(), lesson::kNearEnough,
                      {this, [this] {
                         scheduleUpdate();
                         lesson::report(lesson::EVENT_START);
                         guide().startGuide();
                       }});
}

// --- The steps

void CFightGuideScene::clearStep() {
  // Runs before each step and also when a wave is dead, so the nodes may be out of the tree
  // already. The Refs keep them alive for the next use.
  m_dialog->removeFromParent();
  m_overlay->removeFromParent();
  m_remark->setVisible(false);
}

void CFightGuideScene::showDialog(const com::cfg::vo::FightGuideCfg& step) {
  hud().layer().add(m_dialog, kTalkZ);
  m_dialog->showDialog(step);
}

void CFightGuideScene::beginFireLesson() {
  // A kill is what ends this step, so with nobody left to kill it would last forever.
  if (m_monstersLeft == 0) return guide().nextStep();
  hud().openModuleEffect(hud().fireButton());
  showFireGuide();
}

void CFightGuideScene::beginMoveFireLesson(float direction) {
  if (m_monstersLeft == 0) return guide().nextStep();
  // hideControls took the button away when the last wave died, so it has to be given back here.
  hud().fireButton().setVisible(true);
  hud().fireButton().setTouchEnabled(true);
  // Comes before showMoveFireGuide, which reads the direction for its arrow. It also marks the
  // stick as not held, so a finger still on it counts again at its next move.
  m_stick->setDirect(direction);
  m_stick->setActive(true);
  if (isFireHeld()) control().mainHeroShoot();  // he has not let go since the last wave
  showMoveFireGuide();
}

void CFightGuideScene::showMoveToGuide() {
  getMainHero().ForceIdle();
  // He sets off while the tiles close: with bounds that end at 1200 he heads for 700. The step
  // ends in handleTransitionMidEvent, not on his arrival.
  getMainHero().WalkTo({getViewBounds().right() - kWalkOffBeforeEdge, getWalkHeight() / 2});
  const Ref<CTransitionLayer> tiles = make<CTransitionLayer>();
  tiles->AddEventListener(CTransitionLayer::TRANSITION_MID_EVENT,
                          {this, &CFightGuideScene::handleTransitionMidEvent});
  getLayer(LAYER_ID_TOP)->add(tiles, kTilesZ);
  tiles->startAct();
}

void CFightGuideScene::handleTransitionMidEvent() {
  const auto width = static_cast<float>(getMap().ScreenW);
  // Play moves on to the second screen: a ScreenW of 1000 gives bounds from 1000 to 2000. Keep the
  // order, with the bounds set before heroStart is asked and the view is centred.
  setViewBounds({width, 0, width, getWalkHeight()});
  // Ends the walk begun in showMoveToGuide, whose target lies on the first screen.
  getMainHero().ForceIdle();
  getMainHero().SetEnityPosition(roster().heroStart());
  setViewpointCenter(roster().heroStart());
  hud().signs().showGoTip(false);
  guide().nextStep();
}

void CFightGuideScene::beginTrickLesson() {
  if (m_monstersLeft == 0) return guide().nextStep();
  // The fire button is only shown here; the overlay's one hole is over the weapon skill.
  hud().fireButton().setVisible(true);
  hud().openModuleEffect(hud().skillButton(SkillButton::WEAPON_SKILL));
  showSkillGuide();
}

void CFightGuideScene::moveToEnd() {
  getMainHero().WalkTo({getViewBounds().right(), getWalkHeight() / 2});
  guide().enterGuideNormalScene();
}

void CFightGuideScene::handleGiveUpLogic() {
  // Comes first, so that a monster that arrives or dies afterwards cannot bring up another step.
  guide().endGuide();
  the<CityControl>().returnToCity();
}

// --- The player's fingers

bool CFightGuideScene::isFireHeld() const { return hud().fireButton().finger().has_value(); }

// One has come down on the fire button or the stick, or has let go.
void CFightGuideScene::handleFingers(bool isPressed) {
  // In the fire lesson one finger decides: pressing removes the overlay and letting go brings it
  // back.
  if (isStep(LessonStep::FIRE) && isPressed) return removeGuide();
  if (isStep(LessonStep::FIRE)) return showFireGuide();
  if (!isStep(LessonStep::UP) && !isStep(LessonStep::DOWN)) return;
  // Letting go of either control stops the hero and shows both holes again, even if the other is
  // still held.
  if (!isPressed) return showMoveFireGuide();
  // The first finger alone changes nothing; the hero moves only when the fire button and the stick
  // are held together, in whichever order they were pressed.
  if (!isFireHeld() || !m_stick->isHeld()) return;
  removeGuide();
  control().mainHeroShoot();  // the overlay has stopped him
  getMainHero().stateChangeByMove({0, m_stick->getDirect()});
}

void CFightGuideScene::showFireGuide() {
  const Rect button = hud().fireButton().worldRect();
  CFightGuideLayout& overlay = addGuide();
  overlay.show(button);
  overlay.showShootTip(button.middle());
}

void CFightGuideScene::showMoveFireGuide() {
  getMainHero().ForceIdle();
  // Must come before the stick's hole is cut, because addGuide clears all holes and signs.
  showFireGuide();
  m_overlay->showFireEff(hud().fireButton().worldRect().middle());
  m_overlay->show(m_stick->ringRect());
  m_overlay->showEff(m_stick->ringRect().middle() + kArrowAboveStick, m_stick->getDirect());
}

void CFightGuideScene::showSkillGuide() {
  getMainHero().ForceIdle();
  addGuide().show(hud().skillButton(SkillButton::WEAPON_SKILL).worldRect());
}

// Without holes so far.
CFightGuideLayout& CFightGuideScene::addGuide() {
  // Callers need a running step, since step() is null outside the lesson and its row is read
  // below.
  m_overlay->clearAllStencil();
  // The overlay may still be up, for instance when the second finger is lifted after the first,
  // and must not be added twice.
  if (!m_overlay->parent()) hud().layer().add(m_overlay, kTalkZ);
  showRemark(guide().step()->desc());
  return *m_overlay;
}

void CFightGuideScene::removeGuide() {
  m_overlay->removeFromParent();
  showRemark(guide().step()->pausedesc());
}

void CFightGuideScene::showRemark(const std::string& name) {
  m_remark->setVisible(isNamed(name));
  // In these steps desc and pausedesc hold picture names, not spoken text as in a talk: "abc"
  // shows fight/abc.png.
  if (isNamed(name)) m_remark->setPicture("fight/" + name + ".png");
}

// A cast that leaves somebody standing is no dead end: the player gets another.
void CFightGuideScene::handlePassLogic() {
  if (!isStep(LessonStep::TRICK) || m_monstersLeft == 0) return;
  CMainHero& hero = getMainHero();
  // Waits until the cast and the cooldown are both over, so the overlay does not cut into a
  // running trick and the button works again when it is pointed at.
  if (hero.skills().isCasting() || hud().skillButton(SkillButton::WEAPON_SKILL).getIsInCD()) return;
  hero.setEP(hero.getMaxEP());
  hud().showBars(hero);
  // Before the first cast the overlay is still up and need not be built again.
  if (!m_overlay->parent()) showSkillGuide();
}

// --- The waves

void CFightGuideScene::letMonstersIn() {
  ++m_wave;
  for (const CEnemyData* const placement : getMap().MonsterData) {
    // A negative Num counts as none: placements of 3, 2 and -1 make a wave of 5. The first wave
    // has TouchId 1.
    if (placement->TouchId == m_wave) m_walkingIn += std::max(placement->Num, 0);
  }
  m_monstersLeft = m_walkingIn;
  // With nobody to wait for, no arrival would end the step. The lesson after it then finds
  // m_monstersLeft at 0 and is passed over too.
  if (m_walkingIn == 0) guide().nextStep();
}

// One from each placement in a frame.
void CFightGuideScene::brushMonsterLogic(float) {
  if (m_walkingIn == 0) return;
  for (CEnemyData* const placement : getMap().MonsterData) {
    if (placement->TouchId != m_wave || placement->Num < 1) continue;
    // Num is used up in the map's own data. Placements of 3 and 2 send two monsters, two more,
    // then one, over three calls. Those still to come are already in m_walkingIn, so early
    // arrivals cannot end the step.
    --placement->Num;
    if (CEnemy* const monster = roster().addOneMonster(*placement, false)) {
      Arrivals::moveToDst(*monster, placeOf(placement->X, placement->Y), lesson::kNearEnough,
                          {this, &CFightGuideScene::onMonsterArrived});
    } else {
      // This one will neither arrive nor die, so it leaves both counts. m_monstersLeft goes first,
      // because onMonsterArrived may start the next lesson, which reads it.
      --m_monstersLeft;
      onMonsterArrived();
    }
  }
}

Ref<CEnemy> CFightGuideScene::initOneMonster(CEnemyData& placement) {
  auto row = monsterRow(placement);
  if (!row) return nullptr;
  row->set_hp(kMonsterHP);
  const Ref<CEnemy> monster = CEnemy::create(*row, &placement);
  monster->setIsControlledByAI(false);
  // A wide screen shows more than the bounds.
  const float edge = std::max(getViewBounds().right(), getShownGround().right());
  // The counter runs on through all waves, so no two monsters start at the same x: the first
  // stands at the edge, the seventh 360 beyond it.
  monster->SetEnityPosition(
      placeOf(edge + kMonsterSpacing * static_cast<float>(m_monstersMade++), placement.Y));
  return monster;
}

void CFightGuideScene::onMonsterArrived() {
  if (--m_walkingIn == 0) guide().nextStep();
}

void CFightGuideScene::handleHeroKillValueChange(CEnemy& monster) {
  CBaseFightScene::handleHeroKillValueChange(monster);
  if (--m_monstersLeft > 0) return;
  // The player may still hold the fire button, so the hero is stopped here and not by a finger.
  control().mainHeroCeaseShoot();
  getMainHero().ForceIdle();
  field().bullets.clearAllBullet();
  hideControls();
  clearStep();
  if (!isStep(LessonStep::TRICK)) return finishWave();
  // The last death of the trick lesson plays at half speed, and finishWave waits for its end.
  // Meanwhile m_monstersLeft is 0, which keeps handlePassLogic from showing the overlay again.
  CToolUtils::setTimeScale(kSlowMotion);
  monster.AddEventListener(CEnemy::DIE_COMPLETE_EVENT, {this, &CFightGuideScene::finishWave});
}

void CFightGuideScene::finishWave() {
  CToolUtils::setTimeScale(1);
  // Asked before nextStep changes the step. The sign stays up until handleTransitionMidEvent takes
  // it away.
  hud().signs().showGoTip(isStep(LessonStep::DOWN));
  guide().nextStep();
}
