/*
 * Draws a gear on its card and animates it in two ways. preview() blinks between present and
 * coming values until show() stops it, so show() has to come before each new preview. The level-up
 * and advance figures end by their own events or through resetUI(), which leaves the blinking
 * alone.
 */
#include "Classes/game/gear/GearCard.h"

#include <algorithm>

#include "Classes/basic/tool/AudioManager.h"
#include "Classes/basic/widget/Effects.h"
#include "Classes/game/gear/GearEffect.h"
#include "engine/actions/Actions.h"

using namespace eng;

namespace {

constexpr float kFadeTime = 1;
constexpr uint8_t kFaint = 30;
constexpr uint32_t kMostLoops = 20;
constexpr int kEffectZ = 8;
constexpr char kEffectSound[] = "ut00066.ogg";
constexpr char kAppearsEvent[] = "chuxian";

void stopBlinking(Node& node) {
  // Stopping can leave the node anywhere between kFaint and 255, so the opacity has to be restored
  // as well.
  node.stopAllActions();
  node.setOpacity(255);
}

}  // namespace

void GearCard::initUI() { m_stars.fitInto(widget<ui::Widget>(m_style.starsPlace)); }

void GearCard::show(const rules::Gear& gear) {
  m_gear = gear;
  fill(gear);
  stopBlinking(m_level);
  stopBlinking(m_figure);
  stopBlinking(m_bar);

  rules::Gear capped = gear;
  // Level and main figure go no higher than the cap: level 45 with a cap of 40 reads as 40. Stars
  // and experience are still worked out from the gear as it is.
  capped.level = std::min(gear.level, rules::levelCap(gear));
  m_level->setText(levelText(capped));
  m_figure->setText(figureText(capped));
  m_stars.setStarNum(rules::starsOf(gear));
  showPercent(rules::expPercent(gear));
  if (gear.guid == 0) m_percent->setText("");
}

void GearCard::showPercent(int percent) {
  m_bar->setPercent(percent);
  m_percent->setText(std::to_string(percent) + "%");
}

// --- The preview

void GearCard::preview(uint64_t moreExp) {
  if (moreExp == 0) return;
  const int present = rules::expPercent(m_gear);
  const int coming = rules::expPercent(m_gear, moreExp);
  blink(m_bar, {this, [this, coming] { showPercent(coming); }},
        {this, [this, present] { showPercent(present); }});

  const rules::Gear after = rules::fed(m_gear, moreExp);
  log("[trace]%s::showLvUpDoneAttr,now lv %u, addexp %llu, now exp %llu,delta lv %u,max lv %u",
      typeName().c_str(), m_gear.level, static_cast<unsigned long long>(moreExp),
      static_cast<unsigned long long>(m_gear.exp), after.level - m_gear.level,
      rules::levelCap(m_gear));
  // Experience that doesn't reach another level blinks the bar alone.
  if (after.level == m_gear.level) return;
  blink(*m_level, levelText(after));
  blink(*m_figure, figureText(after));
}

void GearCard::blink(ui::Label& label, const std::string& coming) {
  // Read before the text changes. During a running preview this could already be the coming text,
  // and the true one would be lost.
  const std::string present = label.text();
  label.setText(coming);
  blink(label, {this, [&label, coming] { label.setText(coming); }},
        {this, [&label, present] { label.setText(present); }});
}

void GearCard::blink(Node& node, Handler<Node&> showComing, Handler<Node&> showPresent) {
  const auto turn = [](Handler<Node&> change) {
    return sequence({make<FadeTo>(kFadeTime, kFaint), make<Call>(std::move(change)),
                     make<FadeTo>(kFadeTime, 255)});
  };
  // Values change while the node is faint. A cycle is four fades of 1, so 4 in all: showComing
  // runs at 1 and showPresent at 3.
  node.run(forever(sequence({turn(std::move(showComing)), turn(std::move(showPresent))})));
}

// --- Effects

Ref<Armature> GearCard::playOverPicture(const Effect& effect, Armature::Loop loop) {
  // Hosted by the picture's parent, because the picture's position is given in the parent's
  // coordinates.
  const Ref<Armature> figure = addEffect(*m_picture->parent(), effect.figure, kEffectZ);
  figure->setAnchor(effect.anchor);
  figure->setPosition(m_picture->position() + effect.offset);
  figure->play("fly", loop);
  AudioManager::playEffect(kEffectSound);
  return figure;
}

void GearCard::playLvUpEff(uint32_t levels) {
  // 3 levels give 3 loops and 50 are cut to 20. The figure would play for ever, so each movement
  // report takes one off this count and the last removes it. With 0 levels the first report
  // already does.
  int loops = static_cast<int>(std::min(levels, kMostLoops));
  m_bar->runEffect(loops, rules::expPercent(m_gear));
  removeEffect(m_levelUpEffect);
  m_levelUpEffect = playOverPicture(m_style.levelUpEffect, Armature::Loop::Forever);
  m_levelUpEffect->onMovement({this, [this, loops]() mutable {
                                 if (--loops <= 0) removeEffect(m_levelUpEffect);
                               }});
}

void GearCard::playAdvEff() {
  removeEffect(m_advanceEffect);
  showChanging(false);
  m_advanceEffect = playOverPicture(m_style.advanceEffect, Armature::Loop::Once);
  m_advanceEffect->onFrame({this, [this](Armature&, const FrameEvent& event) {
                              if (event.text == kAppearsEvent) showChanging(true);
                            }});
  m_advanceEffect->onMovement({this, &GearCard::endAdvEff});
}

void GearCard::endAdvEff() {
  if (!m_advanceEffect) return;
  // Covers an effect that ends before its kAppearsEvent frame: a reset midway would otherwise
  // leave these widgets hidden. The figure is removed before its data is unloaded.
  showChanging(true);
  removeEffect(m_advanceEffect);
  unloadEffect(m_style.advanceEffect.figure);
}

void GearCard::showChanging(bool visible) {
  for (const char* const each : m_style.changing) widget<ui::Widget>(each).setVisible(visible);
}

void GearCard::resetUI() {
  m_bar->stopEffect();
  removeEffect(m_levelUpEffect);
  endAdvEff();
}
