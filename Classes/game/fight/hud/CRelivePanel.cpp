/*
 * Configures the rescue panel base with the revival offer, its widgets and its cancel event.
 */
#include "Classes/game/fight/hud/CRelivePanel.h"

namespace {
constexpr int kFeathersText = 1415;
}

CRelivePanel::CRelivePanel()
    : RescuePanel("ui_v2/relive_panel_ui.ExportJson", HERO_CANCEL_RELIVE_EVENT,
                  {Rescue::revival, "relive_btn", "relive_big_img", kFeathersText}) {}
