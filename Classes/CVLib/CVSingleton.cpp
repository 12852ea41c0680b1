#include "Classes/CVLib/CVSingleton.h"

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
  while (!releases().empty()) {
    const auto release = releases().back();
    releases().pop_back();
    release();
  }
}

}  // namespace CVLib
