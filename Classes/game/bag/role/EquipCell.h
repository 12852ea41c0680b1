#pragma once
// A slot beside the hero: the weapon in his hand, or what he wears on one part of his body.

#include "Classes/ProtoDescCpp/CSBagMsg.pb.h"
#include "Classes/basic/panel/LayoutPart.h"

class EquipCell : public LayoutPart {
public:
  // The picture is that of the empty slot.
  explicit EquipCell(const char* emptyPicture) : m_emptyPicture(emptyPicture) {}

  void setInfo(const vmsg::CSEquipInfo& piece);
  void setWeapon(const vmsg::CSWeapon& weapon);
  void clearInfo();
  // Without a GUID while it is empty.
  const vmsg::CSEquipInfo& getInfo() const { return m_piece; }

private:
  void show(const std::string& picture);

  const char* const m_emptyPicture;
  vmsg::CSEquipInfo m_piece;
  Child<eng::ui::Image> m_icon{*this, "item_img"};
};
