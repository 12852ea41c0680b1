#pragma once
// One layer of a map's scenery: a row of pictures that is repeated to the right as far as the view
// needs it (growTo). Other nodes that are added to the layer stand in front of the pictures.

#include <string>
#include <vector>

#include "engine/nodes/Node.h"

class CBgTextureNode : public eng::Node {
public:
  // The pieces are frames of loaded sheets. A layer that is anchored at its top hangs down from its
  // position, any other stands on it.
  CBgTextureNode(std::vector<std::string> pieces, bool topAnchored);

  // Adds pieces until the layer reaches that x of its parent.
  void growTo(float right);

private:
  // False when the piece has no picture, so that the layer has not grown.
  bool AddNewTexture();

  const std::vector<std::string> m_names;
  size_t m_next = 0;
};
