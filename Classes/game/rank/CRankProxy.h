#pragma once
// Asks the server for the rankings and their awards. Types are of RANK_TYPE; places count from 0.

#include "Classes/basic/net/QBaseProxy.h"

class CRankProxy : public QBaseProxy {
public:
  CRankProxy();

  void sendRankQueryRqst(uint32_t type, int first, int last);
  void sendRankQueryMyRankRqst(uint32_t type);
  void sendQueryAwardRankRqst() { request(vmsg::CMD_PLAYER_QUERY_RANK_AWARDS); }
  void sendFetchRankAwardRqst(uint32_t type);
};
