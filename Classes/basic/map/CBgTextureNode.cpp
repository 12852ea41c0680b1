/*
 * Lays pictures side by side, each new one starting at the layer's present width. The constructor
 * places each name once, and growTo goes on through the same list from its beginning.
 */
#include "Classes/basic/map/CBgTextureNode.h"

#include <algorithm>
#include <climits>

#include "engine/graphics/Sprite.h"

using namespace eng;

namespace {

constexpr float kPieceScale = 1.5f;
constexpr float kOverlap = 1;  // so that no seam shows at any scale
constexpr int kPieceZ = INT_MIN + 1;

}  // namespace

CBgTextureNode::CBgTextureNode(std::vector<std::string> pieces, bool topAnchored)
    : m_names(std::move(pieces)) {
  Node::setAnchor({0, topAnchored ? 1.f : 0.f});
  setChildrenFromAnchor(true);
  for (size_t i = 0; i < m_names.size(); ++i) AddNewTexture();
}

void CBgTextureNode::growTo(float right) {
  while (position().x + size().width < right && AddNewTexture()) {
  }
}

bool CBgTextureNode::AddNewTexture() {
  if (m_names.empty()) return false;
  const Ref<Sprite> piece = make<Sprite>(m_names[m_next++ % m_names.size()]);
  const Size shown = piece->size() * kPieceScale;
  // Such a piece would not widen the layer, and growTo would loop forever.
  if (shown.width <= kOverlap) return false;
  piece->setScale(kPieceScale);
  piece->setAnchor(anchor());
  piece->setPosition(size().width, 0);
  add(piece, kPieceZ);
  // A picture 200 wide shows as 300 and widens the layer by 299.
  setSize({size().width + shown.width - kOverlap, std::max(size().height, shown.height)});
  return true;
}
