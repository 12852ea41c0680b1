#pragma once
// Asks the server to level a piece of equipment up, to advance it or to refit it, and hands the
// answers to EquipLibControl. Pieces are named by their GUIDs; the proxy adds their cells.

#include "Classes/basic/net/QBaseProxy.h"

struct Consume;

class EquipLibProxy : public QBaseProxy {
public:
  EquipLibProxy();

  void sendEquipLvUpRqst(uint64_t guid, const std::vector<Consume>& consumes);
  void sendEquipAdvRqst(uint64_t guid, const std::vector<uint64_t>& copies);
  void sendEquipMixRqst(uint64_t guid);
};
