#pragma once
// The tables of a new version may lack what roles of an earlier one hold, or end below what those
// have reached. Such a role would be refused wherever it is looked at: to its player, and in the
// rankings and lists of all others. So all of them are put right when the server starts.

#include "server/Turn.h"

namespace server {

// Takes away what no table knows, and lowers what is above a table's top. All else stays. The log
// has a line for each, and a copy keeps the roles as they were: it may have been the earlier
// version that was started on those of a later one.
void updateOldRoles(Turn& turn);

}  // namespace server
