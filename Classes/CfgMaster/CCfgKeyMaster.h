#pragma once
// The master of a table whose rows are found by one key column or several. All that is left to say
// is the lookup's name and, where it differs, what a miss writes:
//   class CBuffCfgMaster : public CCfgKeyMaster<&vo::BuffCfgSet::buffcfg, &vo::BuffCfg::buffid> {
//   public:
//     const Row* GetBuffCfgByID(uint32_t id) const { return find(id, __func__); }
//   };

#include <functional>
#include <string_view>
#include <tuple>
#include <type_traits>

#include "Classes/CfgMaster/CCfgMasterBase.h"
#include "Classes/CfgMaster/CfgIndex.h"

// What is the same for all tables with one kind of key. Every source that uses a master compiles it
// anew, so as much as possible stands here.
template <class Key>
class CCfgKeyTable : public CCfgTable {
public:
  ~CCfgKeyTable() override;

protected:
  using CCfgTable::CCfgTable;

  // The position of the key's row.
  std::optional<int> positionOf(const Key& key) const;

  // Write a line with the caller's name and the columns of the key.
  void logError(const char* line, const CfgCaller& caller, const Key& key) const;
  void logWarning(const char* line, const CfgCaller& caller, const Key& key) const;

  int SetCfg() override;
  void Clear() override;

private:
  int ValidateCfg() const override;

  virtual int rowCount() const = 0;
  virtual Key keyAt(int position) const = 0;
  // What a key that stands twice writes.
  virtual const char* repeatedKeyLine() const;
  virtual void logRepeatedKey(int position) const;

  std::optional<int> build(CfgIndex<Key>& index) const;

  CfgIndex<Key> m_index;
};

// Texts are keys without being copied: the row keeps them.
template <class Column>
using CfgKeyColumn = std::conditional_t<std::is_same_v<Column, const std::string&>,
                                        std::string_view, std::decay_t<Column>>;

template <CfgRows Rows, auto... Columns>
using CfgKey = std::tuple<
    CfgKeyColumn<std::invoke_result_t<decltype(Columns), const typename decltype(Rows)::Row&>>...>;

template <CfgRows Rows, auto... Columns>
class CCfgKeyMaster : public CCfgMasterBase<Rows, CCfgKeyTable<CfgKey<Rows, Columns...>>> {
public:
  using Row = typename decltype(Rows)::Row;

protected:
  using Key = CfgKey<Rows, Columns...>;

  // The key's row, or null without a word.
  const Row* peek(const Key& key) const {
    const auto position = this->positionOf(key);
    return position ? &this->rows()[*position] : nullptr;
  }

  // The key's row, or null after the line with the caller's name and the key.
  const Row* find(const Key& key, const CfgCaller& caller, const char* line = kNoSuchItem) const {
    const Row* const row = peek(key);
    if (!row) this->logError(line, caller, key);
    return row;
  }

  // The same for keys that may well be missing: only a warning.
  const Row* findOrWarn(const Key& key, const CfgCaller& caller,
                        const char* line = kNoSuchItem) const {
    const Row* const row = peek(key);
    if (!row) this->logWarning(line, caller, key);
    return row;
  }

private:
  int rowCount() const override { return this->rows().size(); }
  Key keyAt(int position) const override {
    return Key(std::invoke(Columns, this->rows()[position])...);
  }
};

template <class Key>
CCfgKeyTable<Key>::~CCfgKeyTable() = default;

template <class Key>
std::optional<int> CCfgKeyTable<Key>::positionOf(const Key& key) const {
  return m_index.find(key);
}

template <class Key>
void CCfgKeyTable<Key>::logError(const char* line, const CfgCaller& caller, const Key& key) const {
  std::apply([&](auto... columns) { cfgError(line, caller, columns...); }, key);
}

template <class Key>
void CCfgKeyTable<Key>::logWarning(const char* line, const CfgCaller& caller,
                                   const Key& key) const {
  std::apply([&](auto... columns) { cfgWarning(line, caller, columns...); }, key);
}

template <class Key>
std::optional<int> CCfgKeyTable<Key>::build(CfgIndex<Key>& index) const {
  return index.build(rowCount(), [this](int position) { return keyAt(position); });
}

template <class Key>
int CCfgKeyTable<Key>::ValidateCfg() const {
  CfgIndex<Key> index;
  const auto repeated = build(index);
  if (repeated) logRepeatedKey(*repeated);
  return repeated ? -1 : 0;
}

template <class Key>
int CCfgKeyTable<Key>::SetCfg() {
  build(m_index);
  return 0;
}

template <class Key>
void CCfgKeyTable<Key>::Clear() {
  m_index.clear();
}

template <class Key>
const char* CCfgKeyTable<Key>::repeatedKeyLine() const {
  return kRepeatedKey;
}

template <class Key>
void CCfgKeyTable<Key>::logRepeatedKey(int position) const {
  logError(repeatedKeyLine(), "ValidateCfg", keyAt(position));
}

// The usual key, compiled once.
extern template class CCfgKeyTable<std::tuple<uint32_t>>;
extern template class CCfgKeyTable<std::tuple<uint32_t, uint32_t>>;
