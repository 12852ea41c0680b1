/*
 * Loads effect files and plays their figures as children of a given node. A figure played once
 * takes itself off through its movement handler; one played forever stays with its parent.
 */
#include "Classes/basic/widget/Effects.h"

#include "Classes/basic/tool/CToolUtils.h"

using namespace eng;

void loadEffect(const std::string& name) {
  CToolUtils::loadArmatureRGBA4444(CToolUtils::effectFile(name));
}

void unloadEffect(const std::string& name) {
  CToolUtils::removeArmatureFile(CToolUtils::effectFile(name));
}

Armature* playOnce(Node& parent, std::string_view figure, Point place, int z, Handler<> then,
                   std::string_view movement) {
  const Ref<Armature> effect = make<Armature>(figure);
  effect->play(movement, Armature::Loop::Once);
  // A figure that does not play would never report an end, so the handler is called here and
  // nothing is added.
  if (!effect->isPlaying()) {
    then();
    return nullptr;
  }

  effect->setPosition(place);
  effect->onMovement([then](Armature& done, MovementEvent, const std::string&) {
    // The figure leaves its parent first, so the handler finds it already gone.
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
