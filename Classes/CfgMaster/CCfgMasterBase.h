#pragma once
// The base of every table master: the rows of one table. A master adds the checks that its table
// must pass and the lookups that the game asks for:
//   the<CSkillCfgMaster>().GetSkillCfgByID(id)
// Most masters need only a key: see CCfgKeyMaster.h.

#include <google/protobuf/repeated_field.h>

#include <algorithm>
#include <cstdint>
#include <vector>

#include "Classes/CVLib/CVRandom.h"
#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/CCfgTable.h"
#include "Classes/CfgMaster/CfgLog.h"

namespace com::cfg::vo {}
namespace vo = com::cfg::vo;

// Names the rows of a set, as in &vo::SkillCfgSet::skillcfg.
template <class SetType, class RowType>
struct CfgRows {
  using Set = SetType;
  using Row = RowType;
  using Getter = const google::protobuf::RepeatedPtrField<Row>& (Set::*)() const;

  constexpr CfgRows(Getter rows) : getter(rows) {}
  Getter getter;
};

template <CfgRows Rows, class Table = CCfgTable>
class CCfgMasterBase : public Table {
public:
  using Set = typename decltype(Rows)::Set;
  using Row = typename decltype(Rows)::Row;

  // All rows, in the order of the file.
  const google::protobuf::RepeatedPtrField<Row>& rows() const {
    return (static_cast<const Set&>(this->anySet()).*Rows.getter)();
  }

protected:
  CCfgMasterBase() : Table(Set::default_instance()) {}

  // The row at a position counted from 0, or null.
  const Row* rowAt(int64_t position) const {
    if (position < 0 || position >= rows().size()) return nullptr;
    return &rows()[static_cast<int>(position)];
  }

  // The first row that fits, or null.
  template <class Fits>
  const Row* firstRow(Fits fits) const {
    const auto found = std::find_if(rows().begin(), rows().end(), fits);
    return found == rows().end() ? nullptr : &*found;
  }

  using Column = uint32_t (Row::*)() const;
  using ListColumn = const google::protobuf::RepeatedField<uint32_t>& (Row::*)() const;

  // The ids of all rows that have a value in a column, in the order of the file.
  std::vector<uint32_t> idsWhere(Column column, uint32_t value, Column id) const {
    std::vector<uint32_t> ids;
    for (const Row& row : rows()) {
      if ((row.*column)() == value) ids.push_back((row.*id)());
    }
    return ids;
  }

  // The id of the first row that lists a value, or 0.
  uint32_t idListing(ListColumn list, uint32_t value, Column id) const {
    const Row* const row =
        firstRow([&](const Row& each) { return std::ranges::count((each.*list)(), value) > 0; });
    return row ? (row->*id)() : 0;
  }

  // One of the rows that fit, each as likely as the others, or null.
  template <class Fits>
  const Row* anyRow(Fits fits) const {
    std::vector<const Row*> candidates;
    for (const Row& row : rows()) {
      if (fits(row)) candidates.push_back(&row);
    }
    return candidates.empty() ? nullptr : candidates[CVLib::CRandom::Index(candidates.size())];
  }
};
