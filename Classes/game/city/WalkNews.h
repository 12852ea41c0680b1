#pragma once
// Tells the other players how the own hero walks, whoever steers him: the pad, a tap or a task. He
// is looked at every frame, but they hear of it only where he turns, where he stops, and where he
// rests after something else than his feet has carried him.

#include <optional>

#include "Classes/basic/tool/Watched.h"
#include "engine/base/Object.h"
#include "engine/base/Types.h"

class CMainHero;

class WalkNews : public eng::Object {
public:
  WalkNews();

  void look(const CMainHero& hero);
  // Whatever was told before.
  void tellStand(const CMainHero& hero);
  // Something else has told them that he stands here.
  void stands(const CMainHero& hero);
  // Somebody has come, who has not heard which way he is going.
  void repeat() { m_isRepeated = true; }

private:
  void rest();

  Watched<const CMainHero> m_hero;
  eng::Point m_way;  // as it was told; {} while he stands
  std::optional<eng::Point> m_place;
  bool m_isRepeated = false;
};
