#pragma once
// Loads the game tables in their fixed order. Both operations stop at the first table that fails
// and return its result; the tables after it stay as they are.

class CCfgLoader {
public:
  // What the first screens need: words, texts, panel sounds, scenes and error codes.
  int LoadInitCfg() const;

  // Every table but the two of the guide, once the resources are up to date.
  int LoadAllCfg() const;
};
