#pragma once
// The master of a table that has one row, which everybody reads.

#include "Classes/CfgMaster/CCfgMasterBase.h"

template <CfgRows Rows>
class CCfgOneRowMaster : public CCfgMasterBase<Rows> {
public:
  // While the table is empty, all columns read 0 and empty.
  const typename CCfgMasterBase<Rows>::Row& row() const {
    if (const auto* const first = this->rowAt(0)) return *first;
    logEmptyTable(this->anySet());
    return CCfgMasterBase<Rows>::Row::default_instance();
  }
};
