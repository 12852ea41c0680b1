#pragma once
// The fragments and what they compose.

#include <map>
#include <string>
#include <vector>

#include "Classes/CfgDescCpp/DebrisCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CDebrisCfgMaster
    : public CCfgKeyMaster<&vo::DebrisCfgSet::debriscfg, &vo::DebrisCfg::debrisid> {
public:
  const Row* GetDebrisCfgByID(uint32_t id) const { return find(id, __func__); }

  // The fragments that compose a type of thing, those of the most stars first; or null.
  const std::vector<int>* getCfgIDListByType(int composeType) const;

  uint32_t getComposeThingStar(uint32_t id) const;
  // Whether the first fragment composes a thing of more stars than the second.
  static bool compareDebris(int a, int b);
  std::string getIconPath(uint32_t id) const;

private:
  int SetCfg() override;
  void Clear() override;

  std::map<int, std::vector<int>> m_byType;
};
