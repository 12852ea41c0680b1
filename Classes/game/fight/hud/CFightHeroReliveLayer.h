#pragma once
// Offers the fallen hero a revival, for ten seconds. They stand still while something lies over the
// fight. It removes itself, and can be used again.

#include "Classes/basic/widget/ImageNumber.h"
#include "Classes/game/fight/hud/ScreenCover.h"

class CFightHeroReliveLayer : public ScreenCover {
public:
  static constexpr char FIGHT_HERO_RELIVE_EVENT[] = "fight_hero_relive_event";
  static constexpr char FIGHT_HERO_CANCEL_RELIVE_EVENT[] = "fight_hero_cancel_relive_event";

  CFightHeroReliveLayer() : ScreenCover("ui_v2/fight_hero_relive_ui.ExportJson") {}

  void startCountDown();
  // The server has granted it.
  void doReliveDone();

private:
  void initUI() override;
  void showPrice();
  void tick();
  void showRemaining(int seconds);
  void giveUp() { finish(FIGHT_HERO_CANCEL_RELIVE_EVENT); }

  Child<eng::ui::Widget> m_itemHint{*this, "label"};
  Child<eng::ui::Widget> m_gold{*this, "gold_icon"};
  Child<eng::ui::Label> m_price{*this, "gold_icon/num_txt"};
  Child<eng::ui::Label> m_itemCount{*this, "relive_icon/num_txt"};
  Child<eng::ui::Button> m_revive{*this, "revive_btn"};
  eng::Ref<ImageNumber> m_countdown;
  int m_remaining = 0;
};
