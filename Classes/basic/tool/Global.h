#pragma once
// What belongs to no single feature: the server's clock, the hooks of login, new day and
// reconnect, and the short effects on the running scene's pop layer.
//
//   the<Global>().showPopEff("ut00057");

#include <optional>
#include <string>

#include "engine/armature/Armature.h"
#include "engine/nodes/Layer.h"

using MovementHandler = eng::Handler<eng::Armature&, eng::MovementEvent, const std::string&>;

// A pop effect: an armature in the middle of the screen.
struct GPopEffInfo {
  std::string file = {};  // "effect/X/X.ExportJson"
  std::string armature = {};
  std::string sound = {};  // may be empty
  std::string movement = "fly";
  bool loop = false;
  // Without one, an effect that does not loop removes itself and its file at the end.
  MovementHandler onMovement = {};
  double heightPart = 0.66;  // of the visible height, where its middle is
};

class Global : public eng::Object {
public:
  // --- The server's time, in seconds
  unsigned getSvrTime() const { return m_svrTime; }  // as last received
  int64_t getSvrTimeRelative() const;                // now
  void setSvrTime(unsigned seconds);                 // with every heartbeat

  // --- Hooks
  void releaseUnusePanel();        // the city is left
  void onLoginPlayerInfoInited();  // the player's data came for the first time
  void onNewDayRefresh();
  // The day, the VIP level or a payment has changed what the player may do. The server sends what
  // he owns by itself, but this only when it is asked. So this asks again for his data, for the
  // city's marks and for each open panel.
  void refreshAllowances();
  void resetDataOnReconnect();  // the player leaves: nothing more is asked in his name

  // --- Effects: one at a time, a new one replaces the old one
  eng::Layer* getScenePopLayer() const;
  void showPopEff(const GPopEffInfo& effect);
  // The effect of that name with its sound.
  void showPopEff(const std::string& name);
  void clearPopEff();
  // An item flies in.
  void showAdvItemEff(unsigned thingType, unsigned cfgID, MovementHandler onMovement = {});
  void clearAdvItemEff();
  // The fight power rolls up; nothing when it did not rise.
  void showFpUpEff(int from, int to);
  // On any node; without an anchor the armature's origin stands on the position.
  void showEffOnNode(eng::Node& node, const std::string& armature, const std::string& file,
                     eng::Point position, std::optional<eng::Point> anchor = {}, bool loop = false);

private:
  eng::Armature* addPopArmature(eng::Layer& layer, const GPopEffInfo& effect);
  void onPopEffDone(eng::Armature& armature, eng::MovementEvent event, const std::string&);
  void onAdvItemEffFrameEvt(eng::Armature& armature, const eng::FrameEvent&);
  void onRollFpDone();

  unsigned m_svrTime = 0;
  int64_t m_delta = 0;  // of the server's clock to the local one
};
