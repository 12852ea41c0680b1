/*
 * Finds tasks by id. getTaskCfgByID passes a message for a missing task, while isValid only tests
 * whether peek finds a row.
 */
#pragma once
// The main tasks. Their ids run 1, 2, 3.

#include "Classes/CfgDescCpp/TaskCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class TaskCfgMaster : public CCfgKeyMaster<&vo::TaskCfgSet::taskcfg, &vo::TaskCfg::taskid> {
public:
  const Row* getTaskCfgByID(uint32_t id) const {
    return find(id, __func__, "%s, can not find cfgid = %u task");
  }
  bool isValid(uint32_t id) const { return peek(id) != nullptr; }
};
