#pragma once
// The stages of the war map, chapter by chapter.

#include <utility>

#include "Classes/CfgDescCpp/WarMapCfg.pb.h"
#include "Classes/CfgMaster/CCfgGroupedMaster.h"

class CWarMapCfgMaster : public CCfgGroupedMaster<&vo::WarMapCfgSet::warmapcfg,
                                                  &vo::WarMapCfg::warid, &vo::WarMapCfg::id> {
public:
  const Row* GetWarMapCfgByID(uint32_t stage) const { return peek(stage); }

  // The stages of a chapter; none for a chapter that is not there.
  const std::vector<const Row*>& getWarChapter(uint32_t chapter) const { return rowsOf(chapter); }

  // The lowest and the highest stage id of a chapter.
  std::pair<uint32_t, uint32_t> GetIDXByWarID(uint32_t chapter) const;
};
