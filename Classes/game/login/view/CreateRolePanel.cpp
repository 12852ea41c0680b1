/*
 * Lets the player turn the hero track and choose a name, then sends both to the server. Buttons
 * and swipes go through flip() to the track, which reports its new front hero to showHero() for
 * the texts, the voice and the state of the buttons. checkName() tests the name here first, so a
 * bad one costs no request; a refusal by the server comes back through showTip().
 */
#include "Classes/game/login/view/CreateRolePanel.h"

#include <cmath>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/HeroCfgMaster.h"
#include "Classes/CfgMaster/NameCfgMaster.h"
#include "Classes/CfgMaster/PlayerInitCfgMaster.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tool/AudioManager.h"
#include "Classes/basic/widget/Needs.h"
#include "Classes/game/login/EvtLogControl.h"
#include "Classes/game/login/LoginControl.h"
#include "Classes/game/login/LoginObj.h"
#include "Classes/game/login/view/RoleBackdrop.h"
#include "Classes/rules/Limits.h"
#include "engine/actions/Actions.h"
#include "engine/graphics/Shapes.h"
#include "engine/text/Utf8.h"

using namespace eng;

namespace {

constexpr int kMovieDoneEvent = 10023;
constexpr int kBehindLayout = -1;
constexpr float kSwipeDistance = 16;

// The noun that tells what is wrong with a name; 0 for a good one.
int faultOf(const std::string& name) {
  if (name.empty()) return 2033;
  // The name must come out of withoutUnseen() unchanged; it is refused rather than silently
  // altered.
  if (withoutUnseen(name) != name) return 2034;
  // size() counts bytes, so a character that takes three bytes in UTF-8 uses up three of the
  // limit.
  if (name.size() > rules::kLongestName) return 2035;
  return 0;
}

}  // namespace

void CreateRolePanel::initUI() {
  addRoleBackdrop(*this);
  m_tip->setVisible(false);
  m_name->onEvent({this, &CreateRolePanel::textFieldEventHandler});

  std::vector<uint32_t> heroes;
  for (const auto& row : the<CPlayerInitCfgMaster>().rows()) heroes.push_back(row.playerid());
  m_track = make<HeroTrack>(heroes, Handler<uint32_t>{this, &CreateRolePanel::showHero});
  m_track->setPosition(m_area->size().width / 2, m_area->size().height / 2);
  m_area->add(m_track);
  m_area->onTouch({this, &CreateRolePanel::swipe});

  whenTapped(*m_left, [this] { flip(false); });
  whenTapped(*m_right, [this] { flip(true); });
  whenTapped("dice_btn", &CreateRolePanel::rollName);
  whenTapped("create_btn", &CreateRolePanel::checkName);
  // The track calls its handler only after a turn, so the first hero is shown by hand.
  showHero(m_track->selectedHero());
  rollName();
}

void CreateRolePanel::onOpen() {
  the<EvtLogControl>().log(kMovieDoneEvent, 0);
  // showHero() reads this flag to stay silent, so it is set here and not before initUI() has shown
  // the first hero.
  if (!the<LoginObj>().getIsStartMovieDone()) the<LoginObj>().setStartMovieDone();
  // Opening an already open panel must not add a second set of particles.
  if (m_sparks) return;
  m_sparks = make<ParticleNode>("effect/ut00026/ut00026_lizi_quan.plist");
  m_sparks->setPosition(40, size().height / 2);
  add(m_sparks, kBehindLayout);
}

void CreateRolePanel::onClose() {
  if (m_sparks) m_sparks->removeFromParent();
  // Lets onOpen() make new particles the next time.
  m_sparks.reset();
}

// --- The hero

void CreateRolePanel::flip(bool forward) {
  if (forward)
    m_track->next();
  else
    m_track->previous();
}

void CreateRolePanel::swipe(ui::Widget& area, ui::TouchPhase phase) {
  const float way = area.touchCurrent().x - area.touchStart().x;
  // Dragging left brings the next hero: from x 300 to 280 the way is -20, which is beyond 16 and
  // negative. Shorter ways count as taps and turn nothing.
  if (phase == ui::TouchPhase::Ended && std::abs(way) > kSwipeDistance) flip(way < 0);
}

void CreateRolePanel::showHero(uint32_t playerID) {
  // Comes before the lookups, so the buttons are right even if the hero has no table row and the
  // method returns early.
  showFlipButtons();
  const auto* const row = the<CPlayerInitCfgMaster>().GetPlayerCfgByID(playerID);
  const auto* const hero = row ? the<CHeroCfgMaster>().GetHeroCfgByID(row->showid()) : nullptr;
  if (!hero) return;
  m_heroName->setText(hero->rolename());
  m_heroIntro->setText(hero->roleintro());
  // Silent when the panel opens for the very first time: the movie has just ended.
  if (!the<LoginObj>().getIsStartMovieDone()) return;
  // Cuts off the previous hero's voice, which would otherwise overlap when the player flips
  // quickly.
  AudioManager::stopAllEffects();
  AudioManager::preloadEffect("sound/" + hero->wordsvoice());
  AudioManager::playEffect(hero->wordsvoice());
}

void CreateRolePanel::showFlipButtons() {
  setUsable(*m_left, m_track->hasPrevious());
  setUsable(*m_right, m_track->hasNext());
}

// --- The name

void CreateRolePanel::textFieldEventHandler(ui::TextField&, ui::TextField::Event event) {
  constexpr const char* lines[] = {
      "CreateRolePanel::click the name txt", "CreateRolePanel::move out the name txt",
      "CreateRolePanel::insert the word", "CreateRolePanel::delete the word"};
  // The event's number is the index, so the lines must keep the order of the enumerators.
  log("%s", lines[static_cast<size_t>(event)]);
}

void CreateRolePanel::rollName() {
  // A refusal still on display was about the old name.
  m_tip->setVisible(false);
  m_name->setText(the<CNameCfgMaster>().GetRandName());
}

void CreateRolePanel::checkName() {
  const std::string name = m_name->text();
  if (const int fault = faultOf(name)) return the<CommonDialog>().show(NounStr(fault));
  const uint32_t hero = m_track->selectedHero();
  // The track gives 0 when it has no heroes, and then there is nothing to register.
  if (hero == 0) return;
  // Within this class only showTip() takes the loading sign away again.
  showLoading();
  the<LoginControl>().getProxy().sendRegisterRqst(hero, name);
  the<LoginObj>().setRecentLoginRoleName(name);
}

void CreateRolePanel::showTip() {
  closeLoading();
  m_tip->setVisible(true);
  m_tip->run(make<Blink>(1.0f, 3));
}
