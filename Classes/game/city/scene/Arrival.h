#pragma once
// What the other features do whenever the player arrives in the city: they begin to listen to the
// server, and ask it for what their marks and the city's screen show.

namespace Arrival {

void catchUpWithServer();
// Also while he is there, when the day or his VIP level changes.
void askForMarks();

}  // namespace Arrival
