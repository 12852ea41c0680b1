#pragma once
// What the player reads for each error code of the server.

#include "Classes/CfgDescCpp/ErrorCode.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class ErrorCodeCfgMaster : public CCfgKeyMaster<&vo::ErrorCodeSet::errorcode, &vo::ErrorCode::id> {
public:
  // Null for a code that is not there.
  const char* getErrDesc(int code) const {
    const Row* const row = find(static_cast<uint32_t>(code), __func__, kNoSuchRow);
    return row ? row->desc().c_str() : nullptr;
  }
};
