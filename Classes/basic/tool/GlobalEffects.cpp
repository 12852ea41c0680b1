// The pop effects of Global.
#include "Classes/basic/scene/BaseScene.h"
#include "Classes/basic/tool/AudioManager.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/basic/tool/Global.h"
#include "Classes/basic/widget/Effects.h"
#include "Classes/basic/widget/ImageNumber.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "engine/actions/Actions.h"
#include "engine/app/View.h"
#include "engine/base/Log.h"
#include "engine/ui/Controls.h"

using namespace eng;

namespace {

// Tags and heights on the pop layer; an effect on a node has the first ones there.
constexpr int kEffectTag = 76;
// A tag of its own lets the fight power show beside a pop effect without either replacing the
// other.
constexpr int kFightPowerTag = 77;
constexpr int kEffectZ = 20;
// One higher than the effects, so that the number is not covered by them.
constexpr int kFightPowerZ = 21;

constexpr unsigned kFightPowerDigits = 26;

Point onScreen(double heightPart) {
  const Rect screen = view().visibleRect();
  // Counts from the lower edge of the visible part, which need not be at 0: with y 20 and height
  // 1000, a part of 0.64 gives 660.
  return {screen.middle().x, screen.y + screen.height * static_cast<float>(heightPart)};
}

void removeTagged(Node& from, int tag) {
  if (Node* const old = from.childByTag(tag)) from.remove(old);
}

}  // namespace

// Logs and returns null when no scene is running or the scene has no such layer, so each caller
// has to check.
Layer* Global::getScenePopLayer() const {
  const BaseScene* const scene = BaseScene::running();
  if (!scene) {
    log("[error]Global::getScenePopLayer fail,running scene is null.");
    return nullptr;
  }
  Layer* const layer = scene->getLayer(LAYER_ID_POP);
  if (!layer) log("[error]Global::getScenePopLayer fail,LAYER_ID_POP is null.");
  return layer;
}

void Global::showPopEff(const GPopEffInfo& effect) {
  if (effect.file.empty() || effect.armature.empty())
    return log("[error]Global::showPopEff2 fail,GPopEffInfo's json or ani is empty!");
  Layer* const layer = getScenePopLayer();
  if (!layer)
    return log("[error]Global::showPopEff2 fail,LAYER_ID_POP is null.eff=%s", effect.file.c_str());
  // Must come before addPopArmature, which makes the armature by its name and loads nothing
  // itself.
  armatures().load(effect.file);
  addPopArmature(*layer, effect);
}

void Global::showPopEff(const std::string& name) {
  // "ut00057" becomes "effect/ut00057/ut00057.ExportJson" with the sound "ut00057.ogg". The other
  // fields keep their defaults, so it plays "fly" once.
  showPopEff({.file = CToolUtils::effectFile(name), .armature = name, .sound = name + ".ogg"});
}

Armature* Global::addPopArmature(Layer& layer, const GPopEffInfo& effect) {
  if (!effect.sound.empty()) AudioManager::playEffect(effect.sound);
  // The old effect has to go before the new one takes over its tag, by which clearPopEff finds it.
  removeTagged(layer, kEffectTag);

  const Ref<Armature> armature = make<Armature>(effect.armature);
  armature->setAnchor({0.5f, 0.5f});
  armature->setPosition(onScreen(effect.heightPart));
  // A handler from the caller replaces onPopEffDone and so has to see to the removal itself. A
  // looping effect without one gets no handler and stays until it is replaced or cleared.
  if (effect.onMovement)
    armature->onMovement(effect.onMovement);
  else if (!effect.loop)
    armature->onMovement({this, &Global::onPopEffDone});
  layer.add(armature, kEffectZ, kEffectTag);
  armature->play(effect.movement, effect.loop ? Armature::Loop::Forever : Armature::Loop::Once);
  return armature;
}

void Global::onPopEffDone(Armature& armature, MovementEvent event, const std::string&) {
  if (event != MovementEvent::Complete) return;
  // Comes before the removal, which may free the armature whose name is needed here.
  unloadEffect(armature.armatureName());
  armature.removeFromParent();
}

void Global::clearPopEff() {
  Layer* const layer = getScenePopLayer();
  if (!layer) return log("[error]Global::clearPopEff fail,LAYER_ID_POP is null.");
  removeTagged(*layer, kEffectTag);
}

void Global::showAdvItemEff(unsigned thingType, unsigned cfgID, MovementHandler onMovement) {
  const GPopEffInfo effect{.file = CToolUtils::effectFile("ut00025"),
                           .armature = "ut00025",
                           .sound = "ut00025.ogg",
                           .movement = thingType == vmsg::THING_WEAPON ? "fly_d" : "fly_x",
                           .onMovement = std::move(onMovement),
                           .heightPart = 0.7};
  Layer* const layer = getScenePopLayer();
  if (!layer)
    return log("[error]Global::showAdvItemEff fail,LAYER_ID_POP is null.eff=%s",
               effect.file.c_str());
  CToolUtils::loadArmatureRGBA4444(effect.file);
  Armature* const armature = addPopArmature(*layer, effect);
  armature->onFrame({this, &Global::onAdvItemEffFrameEvt});

  // The icon shows from the frame on that the animation marks.
  const Ref<Sprite> icon = Sprite::fromFile(ItemUtils::getItemIcon(thingType, cfgID));
  // The animation is already running by now and goes on without an icon.
  if (!icon) return;
  icon->setVisible(false);
  // The tag is the same as the armature's own, but it is used among the armature's children, where
  // onAdvItemEffFrameEvt looks for it.
  armature->add(icon, kEffectZ, kEffectTag);
}

void Global::onAdvItemEffFrameEvt(Armature& armature, const FrameEvent&) {
  // Any frame event shows the icon, as its content is not looked at. There may be no icon when its
  // picture was not found.
  if (Node* const icon = armature.childByTag(kEffectTag)) icon->setVisible(true);
}

void Global::clearAdvItemEff() {
  // Pop effects have the same tag, so this takes away whichever of them is shown.
  if (Layer* const layer = getScenePopLayer()) removeTagged(*layer, kEffectTag);
}

void Global::showFpUpEff(int from, int to) {
  // The layer is asked for only when the power rose; otherwise a missing scene would be logged for
  // nothing.
  Layer* const layer = from < to ? getScenePopLayer() : nullptr;
  if (!layer) return;
  removeTagged(*layer, kFightPowerTag);

  const Ref<ui::Image> background = make<ui::Image>("ui_v2/fp_up_bg.png");
  background->setPosition(onScreen(0.64));
  layer->add(background, kFightPowerZ, kFightPowerTag);

  const Ref<ImageNumber> number = make<ImageNumber>(kFightPowerDigits);
  number->setAnchor({0, 0.5f});
  number->setPosition(10, 25);
  background->add(number);
  // Set before the roll starts, so that its end cannot be missed.
  number->onRollDone({this, &Global::onRollFpDone});
  // The last argument depends on the rise: from 100 to 120 it is 3, from 100 to 121 it is 20.
  number->rollNumFromTo(from, to, 0, to - from > 20 ? 20 : 3);
}

void Global::onRollFpDone() {
  Layer* const layer = getScenePopLayer();
  // Looked up again instead of being kept, because the scene or the display may have changed
  // during the roll.
  Node* const background = layer ? layer->childByTag(kFightPowerTag) : nullptr;
  if (background) background->run(sequence({make<Delay>(1.5f), make<RemoveSelf>()}));
}

void Global::showEffOnNode(Node& node, const std::string& name, const std::string& file,
                           Point position, std::optional<Point> anchor, bool loop) {
  if (file.empty()) return;
  // Searches this node only, so effects on the pop layer or on other nodes stay.
  removeTagged(node, kEffectTag);
  armatures().load(file);
  const Ref<Armature> armature = make<Armature>(name);
  if (anchor) armature->setAnchor(*anchor);
  armature->setPosition(position);
  // The same handler works on any node, since it takes the armature out of whatever parent it has.
  armature->onMovement({this, &Global::onPopEffDone});
  node.add(armature, kEffectZ, kEffectTag);
  armature->play("fly", loop ? Armature::Loop::Forever : Armature::Loop::Once);
}
