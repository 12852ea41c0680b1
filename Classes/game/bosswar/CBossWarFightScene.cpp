/*
 * Runs the fight against the world boss, gathering the player's damage for reports while the
 * boss's HP follows the server. CBossWarControl must hold the war's data beforehand. onEntered
 * either starts the fight at once or lays a waiting cover over it, and startUpdate hands the boss
 * to his AI. Reports go out from update, and doDamageNotify brings back the HP that is left. A
 * fall lays the revival cover over the scene; doWarOver ends the fight and takes away whichever
 * cover is there.
 */
#include "Classes/game/bosswar/CBossWarFightScene.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/WorldBossShowLibCfgMaster.h"
#include "Classes/basic/tool/Global.h"
#include "Classes/basic/tool/GlobalTime.h"
#include "Classes/basic/tool/TimeEx.h"
#include "Classes/basic/widget/ImageNumber.h"
#include "Classes/game/bosswar/CBossWarControl.h"
#include "Classes/game/bosswar/CBossWarInfoLayout.h"
#include "Classes/game/bosswar/CBossWarOverPanel.h"
#include "Classes/game/bosswar/CBossWarQuitPanel.h"
#include "Classes/game/bosswar/CBossWarWaitLayer.h"
#include "Classes/game/bosswar/CDummyBoss.h"
#include "Classes/game/bosswar/CHeroReviveLayer.h"
#include "Classes/game/fight/hud/CFightBossHeadUI.h"
#include "Classes/game/fight/hud/CFightHeroHeadUI.h"
#include "Classes/game/fight/scene/FightHud.h"
#include "Classes/game/fight/scene/HeroControl.h"
#include "Classes/game/fight/scene/HeroWeapons.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/fight/scene/Supplies.h"
#include "Classes/game/login/GameInf.h"
#include "Classes/game/nihility/CNihilityUtils.h"
#include "Classes/game/role/CMainHero.h"
#include "engine/actions/Actions.h"
#include "engine/app/Notifications.h"
#include "engine/app/View.h"
#include "engine/base/Log.h"

using namespace eng;

namespace {

constexpr int kBossPlace = 1;  // its number on the map
constexpr Point kRevivePoint{300, 200};
constexpr float kSecondsPerReport = 0.5f;
constexpr float kLogMargin = 20;
constexpr int kCoverZ = 10;
constexpr unsigned kDamageDigits = 14;

const vmsg::CSBossChallengeInfo& war() { return the<CBossWarControl>().getWar(); }
CBossWarProxy& proxy() { return the<CBossWarControl>().getProxy(); }

uint32_t bossOfToday() {
  // tm_wday counts from 0 on Sunday, so the table's days run from 1 for Sunday to 7 for Saturday.
  const auto day = static_cast<uint32_t>(TimeEx::getTime().tm_wday + 1);
  const auto* const row = the<CWorldBossShowLibCfgMaster>().GetWorldBossCfgByDay(day);
  return row ? row->cfgid() : 0;
}

class BossWarHeroControl : public HeroControl {
public:
  using HeroControl::HeroControl;

  void handleSkillClickEvent(SkillButton::Kind kind) override {
    HeroControl::handleSkillClickEvent(kind);
    // The cast holds because makeControl builds this class with a CBossWarFightScene as its scene.
    if (kind == SkillButton::WEAPON_SKILL)
      static_cast<CBossWarFightScene&>(m_scene).beginSkillReport();
  }
};

}  // namespace

CBossWarFightScene::CBossWarFightScene() : m_bossID(bossOfToday()) {}
CBossWarFightScene::~CBossWarFightScene() = default;

// --- Building

std::optional<vo::MonsterCfg> CBossWarFightScene::monsterRow(const CEnemyData& placement) const {
  // Placements other than the boss's get no row, and initMonster passes over them.
  if (placement.Id != kBossPlace) return std::nullopt;
  return CNihilityUtils::genBossCfg(m_bossID, war().bosslevel());
}

Ref<HeroControl> CBossWarFightScene::makeControl() { return make<BossWarHeroControl>(*this); }

void CBossWarFightScene::initMap() {
  CBaseFightScene::initMap();
  playOnFirst(getMap().ScreenW);
}

void CBossWarFightScene::initMapUI() {
  CBaseFightScene::initMapUI();
  m_log = make<CBossWarInfoLayout>();
  m_log->setPosition(view().visibleOrigin().x + kLogMargin,
                     hud().heroHead().position().y - m_log->size().height);
  hud().layer().add(m_log);

  the<CBossWarControl>().getQuitPanel().buildUI();
  // Made once and kept in a member, since handleHeroKilledEvent shows this same layer.
  m_revival = make<CHeroReviveLayer>();
  m_revival->AddEventListener(CHeroReviveLayer::HERO_REVIVE_EVENT,
                              {this, &CBossWarFightScene::handleHeroReviveEvent});
}

void CBossWarFightScene::initMonster() {
  weapons().keepOneWeapon();
  hud().removeMedicine();
  for (const CEnemyData* const placement : getMap().MonsterData) {
    const auto row = monsterRow(*placement);
    if (!row) continue;
    m_boss = make<CDummyBoss>(*row, nullptr);
    m_boss->SetEnityPosition(placeOf(placement->X, placement->Y));
  }
  // Without a boss the scene can't go on: later steps use m_boss unchecked.
  if (!m_boss || !roster().addMonster(*m_boss, false)) return failLoading();
  m_boss->face(-1);
  // He stands still until startUpdate, so he doesn't act during the wait.
  m_boss->setIsControlledByAI(false);
  // Sends the damage still held back when this event comes, without waiting for the next timed
  // report.
  m_boss->AddEventListener(CDummyBoss::BOSS_DIE_UP_DATA,
                           {this, &CBossWarFightScene::doUploadHitMonster});
}

void CBossWarFightScene::onEntered() {
  CBaseFightScene::onEntered();
  // The starting point for the damage numbers; doDamageNotify compares the server's HP with it.
  m_shownHP = war().bosscurhp();
  m_boss->SyncHP(m_shownHP);
  hud().showBoss(*m_boss);
  // He is no attendee any more; the answer to any report is the end.
  notifications().observe(GameInf::RECONNECTED_EVENT,
                          {this, [] { proxy().sendDamageReportRqst(0, 0); }});

  GlobalTime::updateTime();  // a machine that has just slept may not know yet how late it is
  // Widened to 64 bits with a sign, so a war that has already begun gives a negative wait: a start
  // at 100 and a present time of 130 give -30, and the fight starts at once.
  const int64_t wait = int64_t{war().starttime()} - the<Global>().getSvrTimeRelative();
  if (wait <= 0) return startFight();
  const Ref<CBossWarWaitLayer> cover = make<CBossWarWaitLayer>(TimeEx::getTimeVal() + wait);
  cover->AddEventListener(CBossWarWaitLayer::WAIT_TIME_DONE_EVENT,
                          {this, [this] { startFight(); }});
  showCover(*cover, wait);
}

// --- Running

void CBossWarFightScene::showCover(CountdownCover& cover, int64_t seconds) {
  hud().layer().add(&cover, kCoverZ);
  cover.startCountdown(seconds);
  // Remembered so that doWarOver can remove the cover, be it for the wait or for a revival.
  m_cover = &cover;
}

void CBossWarFightScene::startUpdate() {
  // The end can be announced while a cover is still counting down; the boss must not wake after
  // that.
  if (isFightOver()) return;
  CBaseFightScene::startUpdate();
  m_boss->setIsControlledByAI(true);
}

void CBossWarFightScene::update(float seconds) {
  CBaseFightScene::update(seconds);
  // The time is added up inside the condition: frames of 0.1 seconds lead to a report about every
  // fifth frame. Once the fight is over, nothing more is counted or sent from here.
  if (isFightOver() || (m_sinceReport += seconds) < kSecondsPerReport) return;
  m_sinceReport = 0;
  doUploadHitMonster();
}

void CBossWarFightScene::beginSkillReport() {
  // Sends the damage from before the skill first, so that it isn't reported under the skill's ID.
  // The flag must be set afterwards, because a report clears it.
  doUploadHitMonster();
  m_hasUsedSkill = true;
}

void CBossWarFightScene::doUploadHitMonster() {
  // Returning here also leaves m_hasUsedSkill set, so the skill's ID waits for the first report
  // that has damage.
  if (m_unreported == 0) return;
  // Held at the largest 32-bit value instead of wrapping: 4294967296 would otherwise be sent as 0.
  const auto damage = static_cast<uint32_t>(std::min<uint64_t>(m_unreported, UINT32_MAX));
  const CQSkillCell* const skill = getMainHero().skills().GetSkillByIdx(SkillButton::WEAPON_SKILL);
  // An ID of 0 goes out when no weapon skill was used since the last report, or when the hero has
  // none.
  proxy().sendDamageReportRqst(damage, m_hasUsedSkill && skill ? skill->SkillID : 0);
  log("[trace]::you hurt boss with damage === %u", damage);
  m_unreported = 0;
  m_hasUsedSkill = false;
}

void CBossWarFightScene::doDamageNotify(const vmsg::CSBossChallengeDamageNotification& news) {
  m_log->updateInfo(news);
  m_boss->SyncHP(news.bosshp());
  hud().showBoss(*m_boss);
  // Only a fall below the lowest HP shown so far brings up a number. From 1000, news of 940 shows
  // 60; news of 950 after that shows nothing and leaves m_shownHP at 940.
  if (news.bosshp() >= m_shownHP) return;
  showDamageEff(m_shownHP - news.bosshp());
  m_shownHP = news.bosshp();
}

void CBossWarFightScene::showDamageEff(uint64_t damage) {
  CFightBossHeadUI& head = hud().bossHead();
  const Point place{100, head.size().height / 2 + 10};
  const Ref<ImageNumber> number = make<ImageNumber>(kDamageDigits);
  number->setNum(std::to_string(damage), 0, "minus");
  number->setPosition(place);
  head.add(number, 1);
  // The steps run one after another for half a second in total: the number appears, grows, rises
  // by 30, shrinks and fades. RemoveSelf comes last, so used numbers don't pile up on the boss's
  // head.
  number->run(sequence({make<FadeIn>(0.05f), make<ScaleTo>(0.05f, 1.5f),
                        make<MoveTo>(0.3f, place + Point{0, 30}), make<ScaleTo>(0.05f, 1.f),
                        make<FadeOut>(0.05f), make<RemoveSelf>()}));
}

// --- Falling and standing up

void CBossWarFightScene::handleHeroKilledEvent() {
  // One cover at a time: a fall reported while one is up changes nothing.
  if (isFightOver() || m_cover) return;
  m_boss->setIsControlledByAI(false);
  m_boss->ForceIdle();
  showCover(*m_revival, CBossWarControl::costs().relivetime());
}

void CBossWarFightScene::onBuyReviveCallBack() {
  // Both tests are needed: the cover may be the one for the wait, and the hero may be on his feet
  // again by the time the answer comes.
  if (m_cover && getMainHero().checkIsDied()) m_cover.get()->continueGame();
}

void CBossWarFightScene::handleHeroReviveEvent() {
  // Undoes the halt from handleHeroKilledEvent; the hero then goes on from a fixed point, not from
  // where he fell.
  m_boss->setIsControlledByAI(true);
  supplies().revive();
  getMainHero().SetEnityPosition(kRevivePoint);
}

// --- Ending

void CBossWarFightScene::handlePauseClick() { the<CBossWarControl>().getQuitPanel().open(); }

void CBossWarFightScene::doWarOver(bool isBossKilled) {
  handleGameOver();
  // A countdown may still be running, for the start or for a revival, and has no place over a
  // decided fight.
  if (m_cover) m_cover.get()->removeFromParent();
  m_boss->Resume();
  // A kill sets the HP to 0 even if the last damage news left some; otherwise he keeps his HP and
  // merely stops.
  if (isBossKilled)
    m_boss->SyncHP(0);
  else
    m_boss->ForceIdle();
  // Comes last so that the bar shows the final HP.
  hud().showBoss(*m_boss);
}
