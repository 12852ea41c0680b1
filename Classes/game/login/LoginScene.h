#pragma once
// The first scene: the resource update, then the login. Not there yet: it shows its name.

#include "Classes/basic/scene/NamedScene.h"

class LoginScene : public NamedScene {};
