#pragma once
// The master of a table whose rows carry the numbers 1, 2, 3 and so on, and are found by them.

#include "Classes/CfgMaster/CCfgMasterBase.h"

template <CfgRows Rows, auto Number, uint32_t First = 1>
class CCfgNumberedMaster : public CCfgMasterBase<Rows> {
protected:
  using Row = typename CCfgMasterBase<Rows>::Row;

  // The row of a number, or null.
  const Row* rowOf(int64_t number) const { return this->rowAt(number - First); }
  // The row of a number, or null after a warning with the caller's name and the number.
  const Row* findOrWarn(uint32_t number, const CfgCaller& caller, const char* line) const {
    const Row* const row = rowOf(number);
    if (!row) cfgWarning(line, caller, number);
    return row;
  }
  // The row of a number, but numbers beyond the table take its last row.
  const Row* rowOfOrLast(int64_t number) const {
    return rowOf(std::min<int64_t>(number, int64_t{First} + this->rows().size() - 1));
  }

private:
  int ValidateCfg() const override {
    uint32_t position = 0;
    for (const Row& row : this->rows()) {
      const uint32_t number = (row.*Number)();
      if (number != First + position) {
        logMisplaced(number, position);
        return -1;
      }
      ++position;
    }
    return 0;
  }

  // Says that the row at the position, counted from 0, carries a wrong number.
  virtual void logMisplaced(uint32_t number, uint32_t) const {
    cfgWarning("%s, invalid level %u", "ValidateCfg", number);
  }
};
