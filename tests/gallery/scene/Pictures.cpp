/*
 * Fills one box of the gallery with icons, progress nodes, a drawn disc, nine-slices, a cloth with
 * a hole and a particle node. The helpers build a node, place it and add it to the box they are
 * given, while addPictures holds the layout. Its icons share one picture and size, so a change in
 * the engine shows up against the plain icon in the corner.
 */
#include <cmath>
#include <numbers>

#include "engine/graphics/ProgressNode.h"
#include "engine/graphics/Shapes.h"
#include "tests/gallery/scene/Gallery.h"

namespace gallery {
namespace {

using namespace eng;

constexpr const char* kIcon = "share/default_head.png";

// Returns the sprite after adding it, so that a caller can vary one property in the same
// statement.
Ref<Sprite> sprite(Node& box, Point place, const char* frame = kIcon) {
  const auto sprite = make<Sprite>(frame);
  sprite->setPosition(place);
  sprite->setScale(0.6f);
  box.add(sprite);
  return sprite;
}

// Spreads the corners evenly, starting at (radius, 0); the first point is not repeated at the end.
// With 60 corners they stand 6 degrees apart.
std::vector<Point> circle(float radius, int corners) {
  std::vector<Point> points;
  for (int i = 0; i < corners; ++i) {
    const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / float(corners);
    points.push_back({radius * std::cos(angle), radius * std::sin(angle)});
  }
  return points;
}

// Both kinds get the same midpoint and change rate, so they differ only in kind, percent and
// place.
void addProgress(Node& box, Point place, ProgressNode::Kind kind, float percent) {
  const auto progress = make<ProgressNode>(make<Sprite>(kIcon));
  progress->setKind(kind);
  progress->setMidpoint({0, 0.5f});
  progress->setChangeRate({1, 0});
  progress->setPercent(percent);
  progress->setPosition(place);
  progress->setScale(0.6f);
  box.add(progress);
}

// A cloth with a round hole, through which the box shows.
void addClip(Node& box, Point place) {
  const auto hole = make<PolygonNode>();
  hole->addPolygon(circle(22, 60), kWhite);
  // Half of the cloth's 70 by 60, which puts the hole in its middle; a radius of 22 leaves 8 above
  // and below.
  hole->setPosition(Point{35, 30});
  const auto clip = make<ClipNode>(hole);
  // Without this the cloth would show only inside the circle.
  clip->setInverted(true);
  clip->setPosition(place);
  const auto cloth = make<ui::Layout>();
  cloth->setBackground({200, 60, 60}, 200);
  cloth->setSize({70, 60});
  clip->add(cloth);
  box.add(clip);
}

}  // namespace

void addPictures(ui::Layout& box) {
  // The columns stand at 45, 115, 185, 255 and 325, the second row at 190.
  constexpr float kUp = 260, kStep = 70;
  sprite(box, {45, kUp});
  sprite(box, {45 + kStep, kUp})->setFlip({true, false});
  sprite(box, {45 + 2 * kStep, kUp})->setGrey(true);
  sprite(box, {45 + 3 * kStep, kUp})->setColor({255, 120, 120});
  sprite(box, {45 + 4 * kStep, kUp})->setOpacity(100);

  sprite(box, {45, kUp - kStep})->setRotation(30);
  sprite(box, {45 + kStep, kUp - kStep})->setScaleX(-0.6f);
  addProgress(box, {45 + 2 * kStep, kUp - kStep}, ProgressNode::Kind::Radial, 66);
  addProgress(box, {45 + 3 * kStep, kUp - kStep}, ProgressNode::Kind::Bar, 50);
  const auto disc = make<PolygonNode>();
  disc->addPolygon(circle(28, 60), {90, 200, 255}, 200);
  disc->setPosition(Point{45 + 4 * kStep, kUp - kStep});
  box.add(disc);

  // The corners of a nine-slice keep their size.
  float left = 20;
  for (const Size size : {Size{60, 60}, Size{120, 50}, Size{40, 90}}) {
    const auto slice = make<Sprite>("share/btn_yellow_up.png");
    slice->setNineSlice({24, 22, 132, 22});
    slice->setSize(size);
    // With the anchor in the lower left corner, left is the true edge of each slice and the widths
    // can be summed.
    slice->setAnchor({0, 0});
    slice->setPosition(Point{left, 45});
    box.add(slice);
    left += size.width + 10;
  }
  // The 270 is where left ends after the slices: 20 + 70 + 130 + 50. Other sizes above need
  // another place here.
  addClip(box, {270, 45});

  const auto sparks = make<ParticleNode>("gallery_sparks.plist");
  sparks->setPosition(Point{365, 100});
  box.add(sparks);
}

}  // namespace gallery
