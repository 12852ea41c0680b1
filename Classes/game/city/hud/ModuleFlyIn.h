#pragma once
// Presents a module that has opened: its entry appears in the middle of the dimmed screen, and
// flies to its place when the player taps. Lives in the scene's top layer and removes itself.

#include "Classes/basic/panel/BaseLayout.h"
#include "engine/armature/Armature.h"

class ModuleFlyIn : public BaseLayout {
public:
  // The first handler is to call flyTo(); the second one hears of the arrival.
  ModuleFlyIn(unsigned entryID, std::string words, eng::Handler<> onTakeOff,
              eng::Handler<> onArrived);
  bool init() override;

  void flyTo(eng::Point world);
  bool hasArrived() const { return m_hasArrived; }

private:
  void onBtnEffPlayEvent(eng::Armature&, eng::MovementEvent event, const std::string& movement);
  void offer(bool on);
  void accept();
  void flyArrived();

  const unsigned m_entryID;
  const std::string m_words;
  const eng::Handler<> m_onTakeOff;
  const eng::Handler<> m_onArrived;
  eng::Ref<eng::Armature> m_effect;
  eng::Ref<eng::ui::Button> m_button;
  eng::Ref<eng::ui::Label> m_label;
  bool m_isOffered = false;
  bool m_hasArrived = false;
};
