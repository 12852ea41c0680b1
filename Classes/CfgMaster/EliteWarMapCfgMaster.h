#pragma once
// The elite stages, chapter by chapter.

#include "Classes/CfgDescCpp/EliteWarMapCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"
#include "Classes/CfgMaster/CfgGroups.h"

class EliteWarMapCfgMaster
    : public CCfgKeyMaster<&vo::EliteWarMapCfgSet::elitewarmapcfg, &vo::EliteWarMapCfg::id> {
public:
  const Row* getEliteWarMapCfg(uint32_t stage) const {
    return find(stage, __func__, "%s. Not found the cfg! ID=%u");
  }

  // The stages of a chapter; none for a chapter that is not there.
  const std::vector<const Row*>& getEliteWarChapter(uint32_t chapter) const {
    return m_chapters.of(chapter);
  }

private:
  int SetCfg() override {
    m_chapters.build(rows(), &Row::warid);
    return CCfgKeyMaster::SetCfg();
  }
  void Clear() override {
    CCfgKeyMaster::Clear();
    m_chapters.clear();
  }
  const char* repeatedKeyLine() const override { return "%s, The key is already exist! ID=%u"; }

  CfgGroups<Row> m_chapters;
};
