#include "Classes/CVLib/CVSingleton.h"

#include <utility>
#include <vector>

namespace CVLib {
namespace {

// Never destroyed: singletons may still be made while the process ends.
std::vector<void (*)()>& releases() {
  static auto* const instance = new std::vector<void (*)()>;
  return *instance;
}

}  // namespace

void releaseWithSingletons(void (*release)()) { releases().push_back(release); }

void releaseSingletons() {
  const auto all = std::exchange(releases(), {});
  for (auto release = all.rbegin(); release != all.rend(); ++release) (*release)();
}

}  // namespace CVLib
