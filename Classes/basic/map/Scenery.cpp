/*
 * Builds a map's layers from one table and shifts them against the foreground. The same table
 * gives the sheets to load and the pieces to build, so both name the same pictures. The sheets
 * must be loaded before build(), and follow() has to be called whenever the foreground has moved.
 */
#include "Classes/basic/map/Scenery.h"

#include "Classes/basic/tool/TableNames.h"
#include "engine/app/View.h"

using namespace eng;

namespace {

enum class Hold { Ground, Middle, Top };

struct LayerKind {
  std::string MapRes::*folder;
  int z;
  float speed;
  Hold hold;
};

// The speed is a share of the foreground's x: with that at -200, a layer of speed 0.25 lies at -50
// and one of 1.5 at -300.
constexpr LayerKind kLayers[] = {
    {&MapRes::back, -10, 0.1f, Hold::Top},    {&MapRes::mid2, -8, 0.25f, Hold::Middle},
    {&MapRes::mid, -6, 0.6f, Hold::Middle},   {&MapRes::fore, -4, 1, Hold::Ground},
    {&MapRes::front, -2, 1.5f, Hold::Ground},
};
constexpr int kPieces = 3;

// The frames of a layer; none when the map has no such layer.
std::vector<std::string> piecesOf(const MapRes& res, const LayerKind& kind) {
  const std::string& folder = res.*kind.folder;
  std::vector<std::string> pieces;
  if (!isNamed(folder)) return pieces;
  for (int i = 0; i < kPieces; ++i) pieces.push_back(folder + "/bgfm" + std::to_string(i) + ".png");
  return pieces;
}

}  // namespace

std::vector<std::string> Scenery::sheetsOf(const MapRes& res) {
  std::vector<std::string> sheets;
  for (const LayerKind& kind : kLayers) {
    for (const std::string& piece : piecesOf(res, kind))
      sheets.push_back("map/mapres/mapres_tp/" + piece + ".plist");
  }
  return sheets;
}

void Scenery::build(Node& gameLayer, const MapRes& res, float height) {
  // On a screen of 900 by 600, a height of 400 gives scale 1.5 and a shown width of 600 points.
  const float scale = view().visibleSize().height / height;
  m_shownWidth = view().visibleSize().width / scale;
  gameLayer.removeAll();
  gameLayer.setAnchor({0, 0});
  gameLayer.setPosition(view().visibleOrigin());
  gameLayer.setScale(scale);

  m_layers.clear();
  // A map may lack this layer, and the old pointer would then outlive its node. The foreground
  // needs no reset, as the loop makes a new one each time.
  m_background = nullptr;
  for (const LayerKind& kind : kLayers) {
    const std::vector<std::string> pieces = piecesOf(res, kind);
    const bool isForeground = kind.folder == &MapRes::fore;
    // The foreground is made even without pictures, because others are placed in it.
    if (pieces.empty() && !isForeground) continue;
    const Ref<CBgTextureNode> layer = make<CBgTextureNode>(pieces, kind.hold != Hold::Ground);
    if (kind.hold == Hold::Top) layer->setPosition(0, height);
    if (kind.hold == Hold::Middle) layer->setPosition(0, height - res.midPos);
    gameLayer.add(layer, kind.z);
    const bool isStill = res.isMid2Still && kind.folder == &MapRes::mid2;
    // At speed 0 follow() keeps the layer at x 0.
    m_layers.push_back({layer, isStill ? 0 : kind.speed});
    if (isForeground) m_foreground = layer;
    if (kind.folder == &MapRes::back) m_background = layer;
  }
  follow(0);
}

void Scenery::follow(float foregroundX) {
  for (const auto& [layer, speed] : m_layers) {
    if (layer != m_foreground) layer->setPosition(foregroundX * speed, layer->position().y);
    // A layer that has moved left uncovers ground at its right end, so each is filled up again,
    // the foreground too.
    layer->growTo(m_shownWidth);
  }
}
