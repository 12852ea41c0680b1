#pragma once
// A thing that a monster drops for the hero. It lies there until he comes near; then it flies to
// him and is his. Its name is what he reads. No fight drops any yet.
//
//   const Handler<const FallingItem&> pickUp{&hero, &CMainHero::pickupItem};
//   const auto item = make<FallingItem>("share/icon_gold.png", hero, pickUp);
//   item->setName("Gold");
//   item->setPosition(place);
//   foreground.add(item);

#include "Classes/basic/tool/Watched.h"
#include "engine/base/Handler.h"
#include "engine/graphics/Sprite.h"

class CMainHero;

class FallingItem : public eng::Sprite {
public:
  FallingItem(std::string_view picture, CMainHero& hero, eng::Handler<const FallingItem&> onPickUp);

  void update(float seconds) override;

private:
  const Watched<CMainHero> m_hero;
  const eng::Handler<const FallingItem&> m_onPickUp;
  bool m_isFlying = false;
};
