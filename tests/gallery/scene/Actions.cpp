/*
 * Fills the gallery's box of actions: one small icon for each sample, with its name below, and a
 * curtain of tiles after the last. Every sample is a function that makes a fresh action, which its
 * icon then repeats forever. Movements therefore return to their start, or the icons would drift
 * out of their cells.
 */
#include "engine/actions/Actions.h"

#include "engine/text/Label.h"
#include "tests/gallery/scene/Gallery.h"

namespace gallery {
namespace {

using namespace eng;

struct Sample {
  const char* name;
  Ref<Action> (*make)();
};

template <class Timed, class... Values>
Ref<Action> thereAndBack(Values... values) {
  // The way back is made from the way there, so the two cancel out whatever the values are.
  const auto there = make<Timed>(1.0f, values...);
  return sequence({there, there->reversed()});
}

Ref<Action> eased(Ease ease) {
  // Only the way up is eased; the plain way back takes half the time and makes up the same 16.
  return sequence({make<Eased>(ease, make<MoveBy>(1.0f, Point{0, 16}), 2.0f),
                   make<MoveBy>(0.5f, Point{0, -16})});
}

// Where a lambda returns a single action, Ref<Action> is spelled out, because its return type must
// match the function pointer exactly.
const Sample kSamples[] = {
    {"move",
     [] {
       return thereAndBack<MoveBy>(Point{20, 10});
     }},
    {"scale", [] { return thereAndBack<ScaleBy>(1.4f); }},
    {"fade",
     [] {
       return sequence({make<FadeOut>(1.0f), make<FadeIn>(1.0f)});
     }},
    {"blink", [] { return Ref<Action>(make<Blink>(1.0f, 3)); }},
    {"turn", [] { return Ref<Action>(make<CardTurn>(2.0f, 0.0f, 360.0f)); }},
    {"frames",
     [] {
       return Ref<Action>(make<Animate>(FrameAnimation{
           {"share/icon_first.png", "share/icon_second.png", "share/icon_third.png"}, 0.3f}));
     }},
    {"show, hide",
     [] {
       return sequence({make<Hide>(), make<Delay>(0.3f), make<Show>(), make<Delay>(0.7f)});
     }},
    {"together",
     [] {
       return together({thereAndBack<MoveBy>(Point{0, 20}), thereAndBack<ScaleBy>(1.4f)});
     }},
    {"ease in", [] { return eased(Ease::In); }},
    {"back in", [] { return eased(Ease::BackIn); }},
    {"back out", [] { return eased(Ease::BackOut); }},
    {"elastic", [] { return eased(Ease::ElasticOut); }},
};

constexpr int kColumns = 6;

Point cell(int index) {
  // Cells fill from left to right, then downward: index 8 is column 2, row 1, at x = 44 + 134 =
  // 178 and y = 260 - 90 = 170.
  return {44 + 67 * static_cast<float>(index % kColumns),
          260 - 90 * static_cast<float>(index / kColumns)};
}

void addCaption(Node& box, const char* name, Point at) {
  const auto caption = make<Label>(name, Font{"", 14});
  caption->setPosition(at - Point{0, 38});
  box.add(caption);
}

}  // namespace

void addActions(ui::Layout& box) {
  int index = 0;
  for (const Sample& sample : kSamples) {
    const auto icon = make<Sprite>("share/icon_first.png");
    icon->setScale(0.6f);
    icon->setPosition(cell(index));
    icon->run(forever(sample.make()));
    box.add(icon);
    addCaption(box, sample.name, cell(index++));
  }

  const auto curtain = make<ui::Layout>();
  curtain->setBackground({90, 200, 255});
  curtain->setSize({40, 40});
  // A layout is placed by its corner, so half its size is taken off to centre it in the cell.
  curtain->setPosition(cell(index) - Point{20, 20});
  const auto vanish = make<TileFade>(1.0f, 5, 5, TileOrder::TowardTopRight);
  curtain->run(forever(sequence({vanish, vanish->reversed()})));
  box.add(curtain);
  addCaption(box, "tiles", cell(index));
}

}  // namespace gallery
