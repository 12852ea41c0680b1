#pragma once
// A fight's scene stands still until the server has answered its end, and the defence's until it
// has let the player in. When that is refused nothing more will come: the mode's proxy calls this
// in fault(), the player reads why, and is led out.

void leaveAfterRefusal();
