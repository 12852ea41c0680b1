#pragma once
// One scene with every kind of node, widget, action and armature: to look at, to play with, and to
// compare after a change in the engine.

#include <memory>

#include "engine/app/Application.h"
#include "engine/ui/Layout.h"

namespace gallery {

std::unique_ptr<eng::Application> makeGallery();

// What stands in the scene's boxes.
void addFigures(eng::ui::Layout& box);
void addPictures(eng::ui::Layout& box);
void addTexts(eng::ui::Layout& box);
void addActions(eng::ui::Layout& box);
void addWidgets(eng::ui::Layout& box);

}  // namespace gallery
