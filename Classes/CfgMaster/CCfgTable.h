#pragma once
// Loads one table file and keeps its rows: all of a table master that does not depend on the table.
// Rows stay where they are until their table is loaded again. A load that fails leaves the table as
// it was before.

#include <google/protobuf/message_lite.h>

#include <memory>

#include "Classes/CVLib/CVSingleton.h"

class CCfgTable : public CVLib::Lasting {
public:
  virtual ~CCfgTable();
  CCfgTable(const CCfgTable&) = delete;
  CCfgTable& operator=(const CCfgTable&) = delete;

  // 0 when the table is loaded. A file that is missing is an empty table.
  int Init(const char* path);
  // Whether the last file was there; one without rows has nothing in it.
  bool isThere() const { return m_isThere; }

protected:
  explicit CCfgTable(const google::protobuf::MessageLite& kindOfSet);

  const google::protobuf::MessageLite& anySet() const { return *m_set; }

  // Whether the rows that came in are fit for use; 0 accepts them.
  virtual int ValidateCfg() const { return 0; }
  // Indexes the rows, which passed the check; 0 on success.
  virtual int SetCfg() { return 0; }
  // Forgets the indexes.
  virtual void Clear() {}

private:
  int takeOver(const char* path);

  std::unique_ptr<google::protobuf::MessageLite> m_set;
  bool m_isThere = false;
};
