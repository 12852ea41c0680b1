#pragma once
// Opens the hidden boxes that a fight has earned, one after the other, over the darkened scene.
// Then it leaves its parent and opens the result panel.

#include "Classes/basic/panel/BaseLayout.h"
#include "Classes/basic/widget/Thing.h"
#include "engine/armature/Armature.h"

class CHideAwardLayout : public BaseLayout {
public:
  bool init() override;

  // Shows those of CFightObj's award info.
  void openAwardBox();

private:
  void addBox();
  void boxLanded(eng::Armature& box, eng::MovementEvent event, const std::string& movement);
  void onShowEnd();

  eng::Ref<eng::ui::Layout> m_cover;  // holds the boxes
  Things m_awards;
  size_t m_shown = 0;
};
