/*
 * Brings the city up to date with the server when the player arrives. catchUpWithServer first
 * touches the controllers that must listen, then asks for the task, then leaves the other queries
 * to askForMarks. No answer is handled here.
 */
#include "Classes/game/city/scene/Arrival.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/arena/CArenaControl.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/chat/ChatControl.h"
#include "Classes/game/dailyact/DailyActControl.h"
#include "Classes/game/evolution/EvolutionControl.h"
#include "Classes/game/guild/GuildControl.h"
#include "Classes/game/manual/ManualControl.h"
#include "Classes/game/player/PlayerControl.h"
#include "Classes/game/qianghun/CQianghunControl.h"
#include "Classes/game/refit/RefitControl.h"
#include "Classes/game/task/TaskControl.h"
#include "Classes/game/vip/VIPControl.h"
#include "Classes/game/warmap/WarMapControl.h"

void Arrival::catchUpWithServer() {
  // A controller's proxy hears unasked news from its first use on.
  the<PlayerControl>();
  // Called for the side effect alone: the first use creates the controller, and on later arrivals
  // the call changes nothing.
  the<ChatControl>();
  the<GuildControl>();
  the<VIPControl>();

  the<TaskControl>().sendQueryTaskRqst();  // first: entries and their marks depend on it
  askForMarks();
}

// A call on its own presumes that catchUpWithServer ran earlier, since neither the listening nor
// the task query is repeated here.
void Arrival::askForMarks() {
  the<ManualControl>().sendQueryManualRqst();
  the<ManualControl>().sendQueryBuyManualRqst();
  the<TaskControl>().sendQueryMilestoneRqst();
  the<EvolutionControl>().getProxy().sendQueryEvolutionInfoRqst();
  the<BagControl>().sendQueryBagInfoRqst();
  the<RefitControl>().sendRefitQueryRqst();
  the<CArenaControl>().getProxy().sendArenaQueryRqst();
  the<DailyActControl>().getProxy().sendQueryDailyAct();
  the<CQianghunControl>().getProxy().sendQiangHunQueryRqst();
  the<WarMapControl>().sendQueryWarMapInfoRqst();
}
