#pragma once
// How a thing of the game looks: name, description, icon and quality colour, by its kind (a
// vmsg::THING_TYPE) and config id. Qualities: 1 white, 2 green, 3 blue, 4 purple, 5 orange.

#include <string>

#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"

class ItemUtils {
public:
  static std::string getItemName(unsigned thingType, unsigned cfgID);
  static std::string getItemDesc(unsigned thingType, unsigned cfgID);
  static std::string getItemIcon(unsigned thingType, unsigned cfgID);
  static unsigned getItemColor(unsigned thingType, unsigned cfgID);
  static std::string getThingTypeName(unsigned thingType);
  // The small picture beside a price. Every currency but THING_COIN is gold.
  static const char* getCurrencyIcon(unsigned currency);
  // The frame around an icon of that quality.
  static std::string getColorBgImg(unsigned color);
  // The type by which the icon has its shape: that of what a fragment becomes, else the thing's
  // own. Weapons have long icons.
  static unsigned getShapeType(unsigned thingType, unsigned cfgID);

  // What a piece of equipment gives the hero at a level and quality.
  static unsigned getEquipAttrVal(unsigned cfgID, unsigned level, unsigned quality);
  // As players read it: what it has gained since it was new, all that it gives, and what each level
  // adds.
  static unsigned getEquipShowAttrVal(unsigned cfgID, unsigned level, unsigned quality);
  static unsigned getEquipCardVal(unsigned cfgID, unsigned level, unsigned quality);
  static unsigned getEquipShowGrowth(unsigned cfgID);
};
