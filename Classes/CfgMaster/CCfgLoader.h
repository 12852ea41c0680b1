#pragma once
// Loads the game tables in their fixed order. Both operations stop at the first table that fails
// and return its result; the tables after it stay as they are.

#include <string>

class CCfgLoader {
public:
  // What the first screens need: words, texts, panel sounds, scenes and error codes.
  int LoadInitCfg();

  // Every table but the two of the guide, once the resources are up to date.
  int LoadAllCfg();

  // The first file that failed or was missing. The latter loads as an empty table, with which nobody
  // can play. Empty when all is well.
  const std::string& badFile() const { return m_badFile; }

private:
  std::string m_badFile;
};
