#pragma once
// Nodes beside plain sprites: filled polygons, one that shows its children only within a shape, and
// particles.

#include <string_view>
#include <vector>

#include "engine/graphics/Canvas.h"
#include "engine/graphics/Frames.h"

namespace eng {

class PolygonNode : public Node {
public:
  struct Polygon {
    std::vector<Point> corners;
    Color color;
    uint8_t opacity;
  };

  void addPolygon(std::vector<Point> corners, Color color, uint8_t opacity = 255);
  void clear();
  const std::vector<Polygon>& polygons() const { return m_polygons; }

protected:
  void draw(Canvas& canvas, const Look& look) override;

private:
  std::vector<Polygon> m_polygons;
};

// Draws its children only within the stencil's shape, or with setInverted() only outside of it. The
// shape is the stencil's polygons and the whole area of its sprites, however transparent they are.
class ClipNode : public Node {
public:
  explicit ClipNode(Node* stencil = nullptr) : m_stencil(stencil) {}

  void setInverted(bool inverted) { m_inverted = inverted; }

  void visit(Canvas& canvas, const Look& parent) override;

private:
  Ref<Node> m_stencil;
  bool m_inverted = false;
};

// Particles from a description file; a missing one gives an empty node.
class ParticleNode : public Node {
public:
  explicit ParticleNode(std::string_view path);
  void update(float seconds) override;

protected:
  void draw(Canvas& canvas, const Look& look) override;

private:
  struct Particle {
    Point position;
    Point speed;
    float age = 0;
  };
  struct Description {
    Frame picture;
    size_t count = 0;
    float life = 1;
    float speed = 0;
    float size = 0;
    Color color;
  };
  void start(Particle& particle) const;

  Description m_description;
  std::vector<Particle> m_particles;
};

}  // namespace eng
