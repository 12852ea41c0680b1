#pragma once
// The crates, barrels and wrecks of a fight. They stand in the way until they are shot to pieces or
// their time is over; what is broken leaves the pickup that its placement names.

#include "Classes/game/fight/Battlefield.h"

class CSceneItem;
class FloorBuffs;
struct CItemObj;

class Props {
public:
  Props(Battlefield& field, FloorBuffs& floorBuffs);
  ~Props();

  void addSceneItem(const CItemObj& placement);
  void updateSceneItems(float seconds);
  void clearAllSceneItems();
  void clearSceneItemsUpTo(float x);

  const LiveList<CSceneItem>& getSceneItems() const { return m_items; }

private:
  void dropReward(const CSceneItem& item);
  void remove(CSceneItem& item);

  Battlefield& m_field;
  FloorBuffs& m_floorBuffs;
  LiveList<CSceneItem> m_items;
};
