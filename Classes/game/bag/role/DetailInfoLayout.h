/*
 * Takes the player and his details as arguments to updateUI instead of fetching them, so its owner
 * decides whose values appear.
 */
#pragma once
// The page of both role screens with all of a hero's values.

#include "Classes/ProtoDescCpp/CSPlayerMsg.pb.h"
#include "Classes/basic/panel/LayoutPart.h"
#include "Classes/basic/widget/ImageNumber.h"

class DetailInfoLayout : public LayoutPart {
public:
  void updateUI(const vmsg::CSPlayerInfo& player, const vmsg::CSPlayerDetailInfo& detail);

private:
  using Elements = google::protobuf::RepeatedPtrField<vmsg::CSPlayerAttr>;

  void initUI() override;
  void show(const std::string& label, const std::string& text);
  void showExperience(uint32_t level, uint64_t exp);
  void showElements(const Elements& values, const char* ending);

  // Set in initUI and dereferenced by updateUI, so that order must hold.
  eng::Ref<ImageNumber> m_vip;
};
