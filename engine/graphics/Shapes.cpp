/*
 * Draws coloured polygons, clipped subtrees and particles. Clipping is done by painting back:
 * ClipNode keeps a copy of the canvas, draws its children, then restores the areas its stencil
 * covers. Particles live in a pool of fixed size that is filled once from a description file,
 * moved by update() and reused when their life is over.
 */
#include "engine/graphics/Shapes.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/app/Random.h"
#include "engine/base/Angles.h"
#include "engine/files/Json.h"
#include "engine/graphics/Sprite.h"

namespace eng {

void PolygonNode::addPolygon(std::vector<Point> corners, Color color, uint8_t opacity) {
  m_polygons.push_back({std::move(corners), color, opacity});
}

void PolygonNode::clear() { m_polygons.clear(); }

void PolygonNode::draw(Canvas& canvas, const Look& look) {
  for (const Polygon& polygon : m_polygons) {
    // The polygon's own colour replaces the one in the look, while the opacities multiply.
    canvas.fill(polygon.corners, {look.transform, polygon.color,
                                  look.opacity * static_cast<float>(polygon.opacity) / 255});
  }
}

namespace {

std::array<Point, 4> cornersOf(const Rect& rect) {
  return {Point{rect.x, rect.top()}, Point{rect.right(), rect.top()}, Point{rect.right(), rect.y},
          rect.corner()};
}

// Paints back what the stencil covers.
void restore(Canvas& canvas, const Node& stencil, const Transform& parent) {
  // A hidden stencil node takes its whole subtree out of the stencil.
  if (!stencil.isVisible()) return;
  const Transform transform = stencil.toParentTransform().then(parent);
  if (const auto* const shapes = dynamic_cast<const PolygonNode*>(&stencil)) {
    for (const PolygonNode::Polygon& polygon : shapes->polygons())
      canvas.restore(polygon.corners, transform);
  }
  // A sprite covers its full rectangle here, whatever its picture's transparency.
  if (dynamic_cast<const Sprite*>(&stencil))
    canvas.restore(cornersOf(stencil.localRect()), transform);
  for (const Ref<Node>& child : stencil.children()) restore(canvas, *child, transform);
}

}  // namespace

void ClipNode::visit(Canvas& canvas, const Look& parent) {
  if (!m_stencil) return Node::visit(canvas, parent);
  if (!isVisible()) return;
  // The copy is made before the children draw, so it shows only what lies behind them. Inverted,
  // restoring it cuts holes into the children. Otherwise the exchange puts the background on show
  // and the children into the copy, so they reappear only within the stencil. Each keep() needs
  // its forget().
  canvas.keep();
  Node::visit(canvas, parent);
  if (!m_inverted) canvas.exchange();
  restore(canvas, *m_stencil, lookBelow(parent).transform);
  canvas.forget();
}

ParticleNode::ParticleNode(std::string_view path) {
  const auto file = json::read(path);
  // On a missing file or picture the node stays empty and no update is scheduled.
  if (!file) return;
  const auto picture = findPicture(json::text(*file, "picture"));
  if (!picture) return;
  m_description.picture = *picture;
  m_description.count = static_cast<size_t>(std::clamp(json::integer(*file, "count"), 0, 1000));
  // The lower bound keeps the divisions by life in draw() valid.
  m_description.life = std::max(json::number(*file, "life", 1), 0.01f);
  m_description.speed = json::number(*file, "speed");
  m_description.size = json::number(*file, "size", picture->source.width);
  m_description.color = json::color(*file, "color");
  m_particles.resize(m_description.count);
  // Born one after the other, not all at once.
  for (size_t i = 0; i < m_particles.size(); ++i) {
    // start() sets the age to 0, so the staggered age must follow it. Four particles with a life
    // of 2 begin at 0, 0.5, 1 and 1.5.
    start(m_particles[i]);
    m_particles[i].age =
        m_description.life * static_cast<float>(i) / static_cast<float>(m_particles.size());
  }
  scheduleUpdate();
}

void ParticleNode::start(Particle& particle) const {
  const float angle = radians(static_cast<float>(random().below(360)));
  particle = {{}, Point{std::cos(angle), std::sin(angle)} * m_description.speed, 0};
}

void ParticleNode::update(float seconds) {
  for (Particle& particle : m_particles) {
    particle.age += seconds;
    particle.position = particle.position + particle.speed * seconds;
    // Reborn in the same slot at the node's origin, so the count stays constant.
    if (particle.age >= m_description.life) start(particle);
  }
}

void ParticleNode::draw(Canvas& canvas, const Look& look) {
  Look own = look;
  own.color = m_description.color;
  const float size = m_description.size;
  for (const Particle& particle : m_particles) {
    // Fades evenly with age: at half its life a particle has half the look's opacity.
    own.opacity = look.opacity * std::max(0.0f, 1 - particle.age / m_description.life);
    canvas.picture(*m_description.picture.texture, m_description.picture.source,
                   {particle.position.x - size / 2, particle.position.y - size / 2, size, size},
                   own);
  }
}

}  // namespace eng
