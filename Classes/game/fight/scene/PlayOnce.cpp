/*
 * Plays armature effects on a parent node, either once with a handler at the end or in an endless
 * loop.
 */
#include "Classes/game/fight/scene/PlayOnce.h"

using namespace eng;

Armature* playOnce(Node& parent, std::string_view figure, Point place, int z, Handler<> then,
                   std::string_view movement) {
  const Ref<Armature> effect = make<Armature>(figure);
  effect->play(movement, Armature::Loop::Once);
  // Asked before the effect joins the parent, so one that cannot play leaves nothing behind, and
  // whoever waits for the handler still goes on.
  if (!effect->isPlaying()) return then(), nullptr;

  effect->setPosition(place);
  effect->onMovement([then](Armature& done, MovementEvent, const std::string&) {
    done.removeFromParent();
    then();
  });
  parent.add(effect, z);
  return effect;
}

Armature& playForever(Node& parent, std::string_view figure, Point place, int z) {
  const Ref<Armature> effect = make<Armature>(figure);
  effect->play("fly", Armature::Loop::Forever);
  effect->setPosition(place);
  parent.add(effect, z);
  return *effect;
}
