/*
 * Plays the reveal as a chain of callbacks, each step starting the next when its animation ends.
 * openChest() leads to showNextElmt(), which puts a fanfare before a weapon; throwBall() then
 * places a hidden cell and sends a ball to it, and doShowElmt() uncovers the cell and returns to
 * showNextElmt(). The chain ends when m_shown reaches the number of prizes. reset() empties the
 * list and the stage, on opening as on closing.
 */
#include "Classes/game/lottery/WeaponLotResultPanel.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/basic/tips/CPopTipLayer.h"
#include "Classes/basic/tool/AudioManager.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/basic/tool/Global.h"
#include "Classes/basic/widget/Effects.h"
#include "Classes/basic/widget/Thing.h"
#include "Classes/game/lottery/LotteryControl.h"
#include "Classes/game/lottery/PrizeRank.h"
#include "Classes/game/lottery/WeaponLotResultCell.h"
#include "Classes/rules/Lottery.h"
#include "engine/actions/Actions.h"
#include "engine/app/View.h"

using namespace eng;

namespace {

constexpr char kGlow[] = "ut00018";
constexpr char kWeaponFanfare[] = "ut00025";
constexpr char kChest[] = "ut00067";
constexpr char kBall[] = "ut00068";
constexpr const char* kFigures[] = {kGlow, kWeaponFanfare, kChest, kBall};

constexpr size_t kColumns = 5;
constexpr Size kGap{60, 10};
// Measured from the middle of the screen, where the chest stands; the balls start here.
constexpr Point kChestMouth{0, 270};
constexpr float kFlightSeconds = 0.4f;

void trace(const char* step, const Thing& prize) {
  log("[trace]WeaponLotResultPanel::%s,type=%u,cnt=%u,id=%u", step, prize.type, prize.count,
      prize.cfgID);
}

}  // namespace

WeaponLotResultPanel::WeaponLotResultPanel()
    : BasePanel("ui_v2/weapon_lottery_result_ui.ExportJson", {.clickOutToClose = false}) {}

WeaponLotResultPanel::~WeaponLotResultPanel() {
  CToolUtils::removePlistTexFile("ui_bg/bg_lottery.plist");
}

void WeaponLotResultPanel::initUI() {
  ui::Image& background = widget<ui::Image>("bg_img");
  const Size screen = view().visibleSize();
  // The larger ratio fills the screen both ways and lets the rest stick out. A picture of 1000 by
  // 500 on a screen of 1200 by 900 gives 1.2 and 1.8; with 1.8 it becomes 1800 by 900.
  background.setScale(
      std::max(screen.width / background.size().width, screen.height / background.size().height));
  whenTapped("again_btn", [] { the<LotteryControl>().repeatLottery(); });
}

void WeaponLotResultPanel::onOpen() {
  reset();
  for (const char* figure : kFigures) loadEffect(figure);
}

void WeaponLotResultPanel::onClose() {
  reset();
  for (const char* figure : kFigures) unloadEffect(figure);
}

void WeaponLotResultPanel::reset() {
  the<LotteryControl>().sendQueryLotteryRqst();
  // With no prizes left, showNextElmt() and throwBall() return at once, should a step of the old
  // show still call them.
  m_prizes.clear();
  m_shown = 0;
  m_stage->removeAll();
  the<Global>().clearAdvItemEff();
  the<CPopTipLayer>().ClearAllTips();
}

void WeaponLotResultPanel::showSingleResult(const Thing& prize) {
  trace("showSingleResult", prize);
  floatAward(prize);
  if (prize.type == vmsg::THING_WEAPON)
    AudioManager::playEffect(kWeaponFanfare + std::string(".ogg"));
}

void WeaponLotResultPanel::showResult(Things prizes, uint32_t type) {
  open();
  if (!isOpen()) return;
  // Only after open(), because onOpen() runs reset(), which clears the list.
  m_prizes = std::move(prizes);
  // Prizes of equal rank keep the server's order. Sorting comes before the cut below, so that
  // whatever exceeds a batch is lost from the lower end.
  std::ranges::stable_sort(m_prizes, cmpElmtFunc);
  if (m_prizes.size() > rules::kDrawsOfBatch) m_prizes.resize(rules::kDrawsOfBatch);
  // The ending picks the chest's movements: a batch for gold plays fly_1 and then fly_xh_1, others
  // fly and fly_xh.
  openChest(type == vmsg::LOTTERY_GOLD_BATCH ? "_1" : "");
}

// --- The show

void WeaponLotResultPanel::playThen(Armature& figure, const std::string& movement,
                                    std::function<void()> next) {
  // A figure without the movement would never report its end, and the show would stop there.
  if (!figure.hasMovement(movement)) return next();  // the prizes come without it
  figure.onMovement({this, [next](Armature&, MovementEvent event, const std::string&) {
                       if (event == MovementEvent::Complete) next();
                     }});
  figure.play(movement, Armature::Loop::Once);
}

void WeaponLotResultPanel::openChest(const std::string& variant) {
  const Ref<Armature> chest = make<Armature>(kChest);
  if (!chest->hasMovement("fly" + variant)) log("[error]fail to load baoxiang armature");
  chest->setPosition(m_stage->toLocal(view().visibleMiddle()));
  m_stage->add(chest);
  // The stage holds the figure. A Ref kept in the figure's own handler would make it hold itself.
  playThen(*chest, "fly" + variant, [this, variant, figure = chest.get()] {
    figure->play("fly_xh" + variant, Armature::Loop::Forever);
    showNextElmt();
  });
}

void WeaponLotResultPanel::showNextElmt() {
  if (m_shown >= m_prizes.size()) return;
  const Thing& prize = m_prizes[m_shown];
  // m_shown does not move on here, so the fanfare and the ball after it are for the same prize.
  if (prize.type != vmsg::THING_WEAPON) return throwBall();

  const auto onFanfare = [this](Armature& fanfare, MovementEvent event, const std::string&) {
    if (event != MovementEvent::Complete) return;
    fanfare.removeFromParent();
    throwBall();
  };
  the<Global>().showAdvItemEff(prize.type, prize.cfgID, {this, onFanfare});
}

void WeaponLotResultPanel::throwBall() {
  // Asked again because a fanfare may lie between, in which the panel can have been reset.
  if (m_shown >= m_prizes.size()) return;
  const size_t index = m_shown++;
  // A copy, since the list may be cleared while the ball is in flight.
  const Thing prize = m_prizes[index];
  trace("showNextElmt", prize);

  const Ref<WeaponLotResultCell> cell = make<WeaponLotResultCell>();
  const Size one = cell->size();
  const size_t row = index / kColumns;
  cell->setName("prize_" + std::to_string(index));
  // Five to a row, the first row at the top. With cells of 100 by 120 and a stage 300 high, index
  // 7 is row 1, column 2: x is 2 * 160 = 320, y is 300 - 120 - 130 = 50.
  cell->setPosition(
      static_cast<float>(index % kColumns) * (one.width + kGap.width),
      m_stage->size().height - one.height - static_cast<float>(row) * (one.height + kGap.height));
  cell->setInfo(prize.type, prize.count, prize.cfgID);
  cell->setVisible(false);
  m_stage->add(cell);

  const Point chest = m_stage->toLocal(view().visibleMiddle());
  Armature& ball = playForever(*m_stage, kBall, chest + kChestMouth, 1);
  // Holds the cell by its Ref, so it is still there when the ball arrives.
  const Handler<Node&> arrive{this, [this, cell, prize] { doShowElmt(*cell, prize); }};
  ball.run(sequence({make<MoveTo>(kFlightSeconds, cell->position() + cell->localRect().middle()),
                     make<Call>(arrive), make<RemoveSelf>()}));
}

void WeaponLotResultPanel::doShowElmt(WeaponLotResultCell& cell, const Thing& prize) {
  cell.setVisible(true);
  const std::string movement = glowOf(prize);
  // Without a glow there is nothing to wait for, and the next prize follows at once.
  if (movement.empty()) return showNextElmt();

  const Ref<Armature> glow = make<Armature>(kGlow);
  if (!glow->hasMovement(movement)) log("[error]fail to load cell armature");
  glow->setPosition(cell.iconPlace());
  cell.add(glow, -1);
  // The next prize waits for the first movement only; the loop then goes on glowing behind its
  // cell.
  playThen(*glow, movement, [this, movement, figure = glow.get()] {
    figure->play(movement + "_xh", Armature::Loop::Forever);
    showNextElmt();
  });
}
