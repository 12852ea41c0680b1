#pragma once
// How often a role has paid gold in its fight to be revived or refilled: each makes the next one
// dearer. It outlasts a lost link, and whatever starts a fight begins it anew:
//
//   paidRescues(call) = {};

#include <unordered_map>

#include "server/Call.h"

namespace server {

struct PaidRescues {
  uint32_t relives = 0;
  uint32_t refills = 0;
};

inline PaidRescues& paidRescues(Call& call) {
  struct ByRole {
    std::unordered_map<uint32_t, PaidRescues> paid;
  };
  return call.memory().of<ByRole>().paid[call.session.uin];
}

}  // namespace server
