#pragma once
// Where things can be found.

#include <string>

#include "Classes/CfgDescCpp/ItemDropTipCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class ItemDropTipCfgMaster
    : public CCfgKeyMaster<&vo::ItemDropTipCfgSet::itemdroptipcfg, &vo::ItemDropTipCfg::thingid,
                           &vo::ItemDropTipCfg::thingtype> {
public:
  const Row* GetOneCfg(int thing, int type) const {
    return find({thing, type}, __func__, "%s, can not find thingid %u thingtype %u item");
  }

  // The name of a stage, normal (kind 1) or elite (kind 0); empty when there is none.
  std::string getWarName(int kind, int stage) const;

private:
  void logRepeatedKey(int position) const override {
    const Row& row = rows()[position];
    cfgError("%s,id %d's thing id %u,type %u is dup cfg id !", "ValidateCfg", row.id(),
             row.thingid(), row.thingtype());
  }
};
