#pragma once
// The awards shown for the stages of an elite chapter.

#include "Classes/CfgDescCpp/EliteAwardLibCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"
#include "Classes/CfgMaster/CfgGroups.h"

class EliteAwardLibCfgMaster
    : public CCfgKeyMaster<&vo::EliteAwardLibCfgSet::eliteawardlibcfg, &vo::EliteAwardLibCfg::id> {
public:
  const Row* getEliteAwardLibCfg(uint32_t id) const {
    return find(id, __func__, "%s. Not found the cfg! ID=%u");
  }

  // The awards of a chapter; none for a chapter that is not there.
  const std::vector<const Row*>& getChapterAwards(uint32_t chapter) const {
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
