/*
 * Finds a dialogue by its story id, and words the messages for missing and repeated ids so that
 * they name the StoryID.
 */
#pragma once
// The dialogues of guides and tasks.

#include "Classes/CfgDescCpp/StoryCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class StoryCfgMaster : public CCfgKeyMaster<&vo::StoryCfgSet::storycfg, &vo::StoryCfg::storyid> {
public:
  const Row* getStoryCfg(uint32_t id) const {
    return find(id, __func__, "%s, can not find cfg. StoryID=%u");
  }

private:
  const char* repeatedKeyLine() const override { return "%s, met a dup key! StoryID=%u"; }
};
