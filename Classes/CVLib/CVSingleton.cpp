/*
 * Keeps one release function for each singleton in the order of their making, and runs them
 * backwards.
 */
#include "Classes/CVLib/CVSingleton.h"

#include <algorithm>
#include <utility>
#include <vector>

namespace CVLib {
namespace {

struct Instance {
  void (*release)();
  bool isLasting;
};

// Never destroyed: singletons may still be made while the process ends.
std::vector<Instance>& instances() {
  static auto* const all = new std::vector<Instance>;
  return *all;
}

void release(const std::vector<Instance>& some) {
  for (auto each = some.rbegin(); each != some.rend(); ++each) each->release();
}

}  // namespace

void releaseWithSingletons(void (*release)(), bool isLasting) {
  instances().push_back({release, isLasting});
}

// The list is emptied before anything is released, so a singleton that a destructor makes anew
// enters a fresh list and does not disturb the loop.
void releaseSingletons() { release(std::exchange(instances(), {})); }

void releasePassingSingletons() {
  std::vector<Instance>& all = instances();
  // Lasting ones move to the front; both groups keep their order.
  const auto passing = std::ranges::stable_partition(all, &Instance::isLasting);
  const std::vector<Instance> gone(passing.begin(), passing.end());
  all.erase(passing.begin(), passing.end());
  release(gone);
}

}  // namespace CVLib
