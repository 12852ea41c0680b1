/*
 * Fills the gallery's box of figures with armatures that play one movement forever, each with its
 * name on a label.
 */
#include "engine/armature/Armature.h"
#include "engine/text/Label.h"
#include "tests/gallery/scene/Gallery.h"

namespace gallery {
namespace {

using namespace eng;

struct Figure {
  const char* folder;
  const char* name;
  const char* movement;
  Point place;
  float scaleX;
};
constexpr Figure kFigures[] = {
    {"hero", "luna_body_sq", "run", {80, 40}, 0.8f},
    {"hero", "max_body_hj", "attack", {200, 40}, -0.8f},
    {"hero", "otto_body_cq", "stand", {320, 40}, 0.8f},
    {"effect", "ut00012", "baoxiang", {330, 190}, 0.6f},
};

}  // namespace

// Each carries a label, which follows it, mirrored figures' labels too.
void addFigures(ui::Layout& box) {
  for (const Figure& figure : kFigures) {
    const std::string name = figure.name;
    // The data must be loaded before an Armature is made by that name. The path repeats it, as in
    // "hero/luna_body_sq/luna_body_sq.ExportJson".
    armatures().load(figure.folder + ("/" + name) + "/" + name + ".ExportJson");
    const auto armature = make<Armature>(name);
    armature->setPosition(figure.place);
    armature->setScaleX(figure.scaleX);
    // A negative scaleX mirrors the figure; the absolute value keeps it upright, so -0.8 gives 0.8
    // here.
    armature->setScaleY(std::abs(figure.scaleX));
    armature->play(figure.movement, Armature::Loop::Forever);
    const auto label = make<Label>(name, Font{"", 20});
    label->setPosition(Point{0, -16});
    armature->add(label);
    box.add(armature);
  }
}

}  // namespace gallery
