/*
 * Finds a notice by entry and tag together, so one entry can have a row for each of its tags. The
 * pair in find must keep the order of the template's key fields.
 */
#pragma once
// The badges and notices that features hang on their entries.

#include "Classes/CfgDescCpp/NotificationCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class NotificationCfgMaster
    : public CCfgKeyMaster<&vo::NotificationCfgSet::notificationcfg, &vo::NotificationCfg::entryid,
                           &vo::NotificationCfg::tag> {
public:
  const Row* getNotificationCfg(uint32_t entry, uint32_t tag) const {
    return find({entry, tag}, __func__, "%s. Not found the cfg! EntryID=%u Tag=%u");
  }

private:
  const char* repeatedKeyLine() const override {
    return "%s, The key is already exist! EntryID=%u Tag=%u";
  }
};
