#pragma once
// What the other features do whenever the player arrives in the city: they begin to listen to the
// server, and ask it for what their badges and the city's screen show.

namespace Arrival {

void catchUpWithServer();

}  // namespace Arrival
