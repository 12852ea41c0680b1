#pragma once
// The commands of the content tool. Each is a row in main.cpp; a mistake in a source is thrown as
// Mistake (text/Source.h).

#include <span>
#include <string>

namespace content {

using Arguments = std::span<const std::string>;

// STAMP is touched at the end; STAMP.d tells the build which parts and tables were used.
// sheet CONTENT RESOURCES NAME STAMP: the sheet NAME, "ui_v2/share", from pictures/sheets.
int makeSheet(Arguments args);
// images CONTENT RESOURCES NAME STAMP: the single pictures that pictures/images/NAME.art describes.
int makeImages(Arguments args);
// figures CONTENT RESOURCES NAME STAMP: the armatures that figures/NAME.figures describes.
int makeFigures(Arguments args);
// figure-overview CONTENT RESOURCES NAME MOVES PICTURE: the same, each in its first few movements.
int makeFigureOverview(Arguments args);
// layouts FROM TO STAMP: checks the layout files and puts them where the client opens them.
int makeLayouts(Arguments args);
// sounds CONTENT RESOURCES NAME STAMP: the sounds that sounds/NAME.tune describes.
int makeSounds(Arguments args);
// overview WHAT PICTURE: all frames of a sheet, or everything drawn below a folder, on one page.
int makeOverview(Arguments args);

}  // namespace content
