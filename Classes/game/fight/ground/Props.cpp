/*
 * Places scene items, ages them in each frame, and takes them away when they have fallen or
 * expired. An item with a size also blocks the battlefield from addSceneItem() until remove(),
 * which every way out goes through. Rewards are laid through FloorBuffs, which must therefore
 * outlive this object.
 */
#include "Classes/game/fight/ground/Props.h"

#include "Classes/CfgMaster/SceneItemCfgMaster.h"
#include "Classes/ProtoDescCpp/Macros.pb.h"
#include "Classes/game/fight/ground/CSceneItem.h"
#include "Classes/game/fight/ground/FloorBuffs.h"
#include "Classes/game/fight/rules/HitGeometry.h"
#include "engine/base/Log.h"

Props::Props(Battlefield& field, FloorBuffs& floorBuffs)
    : m_field(field), m_floorBuffs(floorBuffs) {}
Props::~Props() = default;

void Props::addSceneItem(const CItemObj& placement) {
  const auto* row = the<CSceneItemCfgMaster>().GetSceneItemCfgByID(placement.Id);
  if (!row) return;
  const auto item = eng::make<CSceneItem>(*row, placement);
  const eng::Point place = m_field.placeOnMap(placement.X, placement.Y);
  item->setPosition(place);
  m_items.add(item);
  m_field.foreground().add(item, CInstanceUtils::GetZOrderByType(Z_FIGURES, place.y));
  const eng::Size size = item->getBlockSize();
  // An empty size means that one can walk through it. remove() makes the same test, so that each
  // block() has its unblock(); the size must not become empty or cease to be so in between.
  if (size == eng::Size{}) return;
  eng::log("the scene item size is with === %f, height ==== %f", size.width, size.height);
  m_field.block(*item, size, place);
}

void Props::updateSceneItems(float seconds) {
  for (CSceneItem& item : m_items) {
    item.age(seconds);
    const CSceneItem::State state = item.getItemState();
    // Before remove(), since the reward is laid at the item's position. An expired item leaves
    // nothing.
    if (state == CSceneItem::State::FALLEN) dropReward(item);
    if (state == CSceneItem::State::FALLEN || state == CSceneItem::State::EXPIRED) remove(item);
  }
}

void Props::dropReward(const CSceneItem& item) {
  const CItemObj& placement = item.getItemObj();
  // Id 0 stands for no reward, whatever the type says.
  if (placement.DropId == 0) return;
  if (placement.DropType == SCENE_ITEM_DROP_FLOOR_BUFF) {
    m_floorBuffs.addFloorBuff(placement.DropId, placement.DropParty, item.position());
  } else if (placement.DropType == SCENE_ITEM_DROP_WEAPON_BUFF) {
    m_floorBuffs.addWeaponBuff(placement.DropId, placement.DropParty, item.position());
  }
}

void Props::remove(CSceneItem& item) {
  if (item.getBlockSize() != eng::Size{}) m_field.unblock(item);
  item.removeFromParent();
  m_items.remove(item);
}

void Props::clearAllSceneItems() {
  // Goes past dropReward(), so clearing leaves no pickups behind, even for items that have just
  // fallen.
  for (CSceneItem& item : m_items) remove(item);
}

void Props::clearSceneItemsUpTo(float x) {
  for (CSceneItem& item : m_items) {
    // An item exactly at x goes too.
    if (item.position().x <= x) remove(item);
  }
}
