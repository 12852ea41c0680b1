#pragma once
// The five layers of a map, from the far sky to the grass in front of the hero's feet. The
// foreground is the one that everybody walks on; the others follow it at their own speeds.

#include <string>
#include <vector>

#include "Classes/basic/map/CBgTextureNode.h"

// What a table's row says of a map: its level map, the folders of its layers ("null": none), and
// where they lie.
struct MapRes {
  // Of a row of MapCfg, or of any table with the same columns.
  template <class Row>
  static MapRes of(const Row& row) {
    return of(row, row.midwalkh());
  }
  template <class Row>
  static MapRes of(const Row& row, unsigned walkHeight) {
    return {row.cfgid(),
            row.frontid(),
            row.foreid(),
            row.midid(),
            row.midid2(),
            row.backid(),
            static_cast<float>(row.midpos()),
            static_cast<float>(walkHeight)};
  }

  std::string CfgFileName;
  std::string front;
  std::string fore;
  std::string mid;
  std::string mid2;
  std::string back;
  float midPos = 0;  // from the top down to the middle layers
  float walkHeight = 0;
  bool isMid2Still = false;
};

class Scenery {
public:
  // What must be loaded before it is built.
  static std::vector<std::string> sheetsOf(const MapRes& res);

  // Empties the layer, puts the scenery into it, and scales it so that so many points of the map
  // fill the screen's height.
  void build(eng::Node& gameLayer, const MapRes& res, float height);

  CBgTextureNode* foreground() const { return m_foreground; }
  CBgTextureNode* background() const { return m_background; }  // null when the map has none
  // How much of the map the screen shows.
  float shownWidth() const { return m_shownWidth; }
  // Brings the other layers to where they are seen with the foreground at that x.
  void follow(float foregroundX);

private:
  struct Moving {
    eng::Ref<CBgTextureNode> node;
    float speed;
  };

  std::vector<Moving> m_layers;
  CBgTextureNode* m_foreground = nullptr;
  CBgTextureNode* m_background = nullptr;
  float m_shownWidth = 0;
};
