/*
 * Reads a table file, parses it into a fresh message and keeps that in place of the old rows only
 * if it also passes the check and can be indexed.
 */
#include "Classes/CfgMaster/CCfgTable.h"

#include <utility>

#include "engine/base/Log.h"
#include "engine/files/Files.h"

CCfgTable::CCfgTable(const google::protobuf::MessageLite& kindOfSet) : m_set(kindOfSet.New()) {}

CCfgTable::~CCfgTable() = default;

int CCfgTable::Init(const char* path) {
  std::optional<std::string> file = eng::files().read(path);
  m_isThere = file.has_value();
  const std::string bytes = std::move(file).value_or("");
  eng::log("=============cfg=%s,len=%zu", path, bytes.size());

  std::unique_ptr<google::protobuf::MessageLite> other(m_set->New());
  if (!other->ParseFromString(bytes)) {
    eng::log("Init, read config %s fail 2!", path);
    return -1;
  }
  m_set.swap(other);
  const int result = takeOver(path);
  if (result != 0) {
    // The old rows must be back before SetCfg runs: takeOver has cleared their indexes, and SetCfg
    // builds them anew from whatever m_set holds.
    m_set.swap(other);
    Clear();
    SetCfg();
  }
  return result;
}

int CCfgTable::takeOver(const char* path) {
  Clear();
  if (const int result = ValidateCfg()) {
    eng::log("Init,  %s is invalidate cfg", path);
    return result;
  }
  if (const int result = SetCfg()) {
    eng::log("Init, %s is set config fail!", path);
    return result;
  }
  return 0;
}
