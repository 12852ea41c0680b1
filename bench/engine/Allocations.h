#pragma once
// Counts what this program allocates with "new".

#include <cstddef>

namespace bench {

size_t allocations();

}  // namespace bench
