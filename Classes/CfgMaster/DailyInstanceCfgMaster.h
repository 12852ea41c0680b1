#pragma once
// The daily dungeons. Their keys run 1, 2, 3 in the order of the file.

#include <vector>

#include "Classes/CfgDescCpp/DailyInstanceCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

// A day is that of the week, from 0 for Sunday.
class DailyInstanceCfgMaster
    : public CCfgKeyMaster<&vo::DailyInstanceCfgSet::instancecfg, &vo::DailyInstanceCfg::key> {
public:
  // The dungeon at a position counted from 1, which is its key.
  const Row* getOneCfg(int position) const { return rowAt(int64_t{position} - 1); }
  int getInstanceSize() const { return rows().size(); }

  bool isInstanceOpen(int day, int key) const;

  // The keys of the dungeons that are open, rising, then those of the others. No key at all on a
  // day without an open dungeon.
  void sortTodayInstance(int day, std::vector<int>& keys) const;
};
