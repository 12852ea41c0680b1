#pragma once
// Layout files are written in the engine's own format, so the build only checks them and puts them
// under the names that the client opens: ui_v2/ChatPanelUI.json becomes
// ui_v2/ChatPanelUI.ExportJson.

#include <filesystem>

namespace content {

// Stops at an unknown kind or property, a value of the wrong form, a size that no screen has and at
// two siblings of one name.
void checkLayout(const std::filesystem::path& file);

}  // namespace content
