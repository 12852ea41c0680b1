#pragma once
// What nearly every file of a feature includes, and what seldom changes.

#include "cmake/headers/Messages.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ListView.h"
