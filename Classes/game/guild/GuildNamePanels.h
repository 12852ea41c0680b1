#pragma once
// The two small panels that ask for a guild's name: to found it, and to search it.

#include "Classes/basic/panel/BasePanel.h"

class GuildNamePanel : public BasePanel {
protected:
  using BasePanel::BasePanel;

  // Closes the panel. Answers what was typed; when that is no name it tells the player, and
  // answers an empty text.
  std::string takeName();
};

class GuildCreatePanel : public GuildNamePanel {
public:
  GuildCreatePanel() : GuildNamePanel("ui_v2/GuildCreatePanelUI.ExportJson") {}

private:
  void initUI() override;
  void create();
};

class GuildFindPanel : public GuildNamePanel {
public:
  GuildFindPanel() : GuildNamePanel("ui_v2/GuildFindPanelUI.ExportJson") {}

private:
  void initUI() override { whenTapped("find_btn", &GuildFindPanel::search); }
  void search();
};
