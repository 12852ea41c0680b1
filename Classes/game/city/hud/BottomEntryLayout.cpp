/*
 * Keeps two arms of buttons that slide out of one corner button and back into it. updateEntry()
 * refills the arms from the entries that are open; unfolding sends the buttons to the places that
 * placeOf() reckons from arm and index, folding sends them back to the corner. m_isUnfolded is set
 * before the buttons start to move, so it tells where they are bound for, not where they are.
 * Whoever needs a resting place asks calcEntryPos(), which goes by the same arithmetic.
 */
#include "Classes/game/city/hud/BottomEntryLayout.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/widget/Effects.h"
#include "Classes/game/city/EntryID.h"
#include "Classes/game/guide/GuideControl.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"

using namespace eng;

namespace {

// From the corner outwards.
constexpr unsigned kLeftwards[] = {
    ENTRY_CHALLENGE_GROUP, ENTRY_SOCIAL_GROUP, ENTRY_GROWTH_GROUP, ENTRY_REFIT,
    ENTRY_WEAPONS_GROUP,   ENTRY_EQUIPMENT,    ENTRY_ROLE};
constexpr unsigned kUpwards[] = {ENTRY_BUSINESS_GROUP, ENTRY_RANKINGS};

constexpr char kButtonEffect[] = "ut00055";
constexpr int kButtonEffectTag = 101;

// How long the button of that index is on its way.
float secondsOf(size_t index) { return 0.2f * static_cast<float>(index + 1); }

}  // namespace

void BottomEntryLayout::initUI() {
  loadEffect(kButtonEffect);
  whenTapped(*m_unfold, &BottomEntryLayout::unfoldEntry);
  whenTapped(*m_fold, &BottomEntryLayout::foldEntry);
  setUnfolded(false);
}

// Whatever was on its way when the last area was left has arrived.
void BottomEntryLayout::onEnter() {
  EntryBar::onEnter();
  for (const Arm& arm : m_arms) {
    for (size_t i = 0; i < arm.buttons.size(); ++i) {
      // A move that is still running would otherwise go on and pull the button off the place set
      // next.
      arm.buttons[i]->stopAllActions();
      arm.buttons[i]->setPosition(m_isUnfolded ? placeOf(arm, i) : m_unfold->position());
      arm.buttons[i]->setVisible(m_isUnfolded);
    }
  }
}

// Starts hidden on the corner, where a folded bar keeps its buttons. In an unfolded bar,
// updateEntry() spreads it straight away.
Ref<ui::Button> BottomEntryLayout::makeButton(unsigned entryID) {
  const Ref<ui::Button> button = EntryBar::makeButton(entryID);
  button->setPosition(m_unfold->position());
  button->setVisible(false);
  return button;
}

void BottomEntryLayout::updateEntry() {
  log("update entry");
  m_arms[0].buttons = showOpenEntries(kLeftwards, widget<ui::Layout>("h_container_layout"));
  m_arms[1].buttons = showOpenEntries(kUpwards, widget<ui::Layout>("v_container_layout"));
  // An entry that opens or closes shifts the index of those behind it, so the whole arm is sent to
  // its places again.
  if (m_isUnfolded) spreadButtons();
}

void BottomEntryLayout::unfoldEntry() {
  playButtonEffect("fly_fang");
  setUnfolded(true);
  spreadButtons();
  // The 1 keeps the subtraction below from wrapping around when both arms are empty. With seven
  // buttons to the left and two upwards the guide hears after secondsOf(6) = 1.4 seconds, when the
  // farthest one arrives.
  const size_t longest = std::max({m_arms[0].buttons.size(), m_arms[1].buttons.size(), size_t{1}});
  scheduleOnce(secondsOf(longest - 1), {this, &BottomEntryLayout::onUnfoldEntry});
}

void BottomEntryLayout::onUnfoldEntry() { the<GuideControl>().containerShown(GUIDE_UI_CITY); }

void BottomEntryLayout::spreadButtons() {
  for (const Arm& arm : m_arms) {
    for (size_t i = 0; i < arm.buttons.size(); ++i) {
      ui::Button& button = *arm.buttons[i];
      // A fold under way ends in Hide, which would make the button vanish after it has been called
      // out again.
      button.stopAllActions();
      button.setVisible(true);
      button.run(make<Eased>(Ease::BackOut, make<MoveTo>(secondsOf(i), placeOf(arm, i))));
    }
  }
}

void BottomEntryLayout::foldEntry() {
  playButtonEffect("fly_shou");
  setUnfolded(false);
  for (const Arm& arm : m_arms) {
    for (size_t i = 0; i < arm.buttons.size(); ++i) {
      const Ref<MoveTo> home = make<MoveTo>(secondsOf(i), m_unfold->position());
      arm.buttons[i]->stopAllActions();
      arm.buttons[i]->run(sequence({make<Eased>(Ease::BackIn, home), make<Hide>()}));
    }
  }
}

void BottomEntryLayout::setUnfolded(bool isUnfolded) {
  m_isUnfolded = isUnfolded;
  m_unfold->setEnabled(!isUnfolded);
  m_fold->setEnabled(isUnfolded);
}

void BottomEntryLayout::playButtonEffect(const char* movement) {
  // Folding soon after unfolding would otherwise show two effects on the corner button at once.
  if (Node* const old = childByTag(kButtonEffectTag)) remove(old);
  if (Armature* effect = playOnce(*this, kButtonEffect, m_unfold->position(), 1, {}, movement))
    effect->setTag(kButtonEffectTag);
}

Point BottomEntryLayout::placeOf(const Arm& arm, size_t index) const {
  // Index 0 already stands one step off, leaving the corner free: with a step of 108, index 2 of
  // the left arm rests 324 to the left.
  return m_unfold->position() + arm.step * static_cast<float>(index + 1);
}

// Answers with the resting place, not the current position, since the button may still be sliding.
// An entry that belongs to a group is looked up by its group's button; one without a button in
// either arm gets the corner.
Point BottomEntryLayout::calcEntryPos(unsigned entryID) const {
  const unsigned group = groupOfEntry(entryID);
  const ui::Button* const button = getEntryBtn(group ? group : entryID);
  for (const Arm& arm : m_arms) {
    for (size_t i = 0; m_isUnfolded && i < arm.buttons.size(); ++i) {
      if (arm.buttons[i] == button) return toWorld(placeOf(arm, i));
    }
  }
  return toWorld(m_unfold->position());
}
