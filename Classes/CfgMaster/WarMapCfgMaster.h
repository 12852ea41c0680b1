#pragma once
// The stages of the war map, chapter by chapter.

#include <utility>

#include "Classes/CfgDescCpp/WarMapCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"
#include "Classes/CfgMaster/CfgGroups.h"

class CWarMapCfgMaster : public CCfgKeyMaster<&vo::WarMapCfgSet::warmapcfg, &vo::WarMapCfg::id> {
public:
  const Row* GetWarMapCfgByID(uint32_t stage) const { return peek(stage); }

  // The stages of a chapter; none for a chapter that is not there.
  const std::vector<const Row*>& getWarChapter(uint32_t chapter) const {
    return m_chapters.of(chapter);
  }

  // The lowest and the highest stage id of a chapter.
  std::pair<uint32_t, uint32_t> GetIDXByWarID(uint32_t chapter) const;

private:
  int SetCfg() override;
  void Clear() override;

  CfgGroups<Row> m_chapters;
};
