/*
 * Configures the rescue panel base with the refill offer, its widgets and its cancel event.
 */
#include "Classes/game/fight/hud/CFillBulletPanel.h"

namespace {
constexpr int kBoxesText = 1416;
}

CFillBulletPanel::CFillBulletPanel()
    : RescuePanel("ui_v2/fill_bullet_panel_ui.ExportJson", CANCEL_FILL_BULLET_EVENT,
                  {Rescue::refill, "fill_btn", "fill_big_img", kBoxesText}) {}
