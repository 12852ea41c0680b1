#pragma once
// A fight's scene stands still until the server has answered its end. When the end is refused no
// result will come: the mode's proxy calls this in fault(), the player reads why, and is led out.

void leaveAfterRefusedEnd();
