#pragma once
// The hero's ten elemental attributes: an attack and a defence for each of five elements. Each has
// a level, and all of one side share their values and prices.

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/AttrStrengthenCfgMaster.h"
#include "Classes/CfgMaster/CfgElement.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"

namespace rules {

constexpr uint32_t kElements = 5;

struct ElementAttr {
  uint32_t side = vmsg::ELEMENT_ATTACK;  // a DEF_ATK
  uint32_t element = 1;                  // a MAGIC_TYPE, from 1
};

// In a CSAttrStrengthenInfo, whose lists leave position 0 unused. What they lack is 0.
template <class Levels>
uint32_t elementLevel(const Levels& levels, ElementAttr attr) {
  return elementOr(attr.side == vmsg::ELEMENT_ATTACK ? levels.atkmagics() : levels.defmagics(),
                   attr.element);
}

inline uint32_t elementValue(uint32_t side, uint32_t level) {
  if (level == 0) return 0;
  const auto* const row = the<AttrStrengthenCfgMaster>().getAttrStrengthenCfgByLevel(side, level);
  return row ? row->attrval() : 0;
}

// The row that prices the step up from that level; null at the top.
inline const vo::AttrStrengthenCfg* nextElementLevel(uint32_t side, uint32_t level) {
  return the<AttrStrengthenCfgMaster>().peekLevel(side, level + 1);
}

}  // namespace rules
