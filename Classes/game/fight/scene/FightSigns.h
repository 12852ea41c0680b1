#pragma once
// What comes and goes on the screen during a fight: the count of hits, praise for kills, the red
// flash of a hurt, the alarm before a boss, the banners of a section and of the victory, and the
// sign to go on. What comes from a file is made once, so that showing it reads none.

#include <cstdint>

#include "Classes/basic/tool/Watched.h"
#include "engine/nodes/Node.h"

class CBossWarning;
class CFightHitLayout;
class CFightTipLayout;
class CStageTipLayout;

class FightSigns : public eng::Object {
public:
  explicit FightSigns(eng::Node& layer);
  ~FightSigns() override;
  void placeHitCounterBelow(float y);

  // One more hit in a row.
  void updateHit();
  // When that many kills earn praise.
  void playKillEff(uint32_t kills);
  void flashHurt();
  void showBossWarning();
  // Ends the flash and the warning.
  void endAlarms();

  void showStageTip(uint32_t mapID, uint32_t stage);
  void showGoTip(bool isShown);
  void showVictory(eng::Handler<> then);

private:
  eng::Node& m_layer;
  eng::Ref<CFightHitLayout> m_hitCounter;
  eng::Ref<CFightTipLayout> m_goTip;
  eng::Ref<CStageTipLayout> m_stageBanner;
  eng::Ref<CBossWarning> m_bossWarning;
  Watched<eng::Node> m_praise;
  Watched<eng::Node> m_hurtFlash;
};
