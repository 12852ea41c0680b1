#pragma once
// Reads a tree of named widgets from a layout file, and loads the sheets that the file names. The
// format is told in docs/engine.md.

#include <string_view>

#include "engine/ui/Layout.h"

namespace eng::ui {

// A fresh tree each time; null when the file is missing or broken, which is logged.
Ref<Layout> readLayout(std::string_view path);

}  // namespace eng::ui
