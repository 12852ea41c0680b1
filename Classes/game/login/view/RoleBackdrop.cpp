/*
 * Puts two endlessly playing armatures behind a panel's layout, fits its light mask to the screen
 * and provides the hovering motion. Both armatures must be loaded before addRoleBackdrop() is
 * called.
 */
#include "Classes/game/login/view/RoleBackdrop.h"

#include "Classes/basic/panel/BasePanel.h"
#include "engine/actions/Actions.h"
#include "engine/app/View.h"
#include "engine/armature/Armature.h"

using namespace eng;

namespace {

constexpr int kBehindLayout = -1;
// Stands in for the backdrop's own size when its scale is worked out.
constexpr Size kDesign{1280, 720};

void addArmature(BasePanel& panel, const char* name, const char* movement, float scale) {
  const Ref<Armature> armature = make<Armature>(name);
  armature->setScale(scale);
  armature->setPosition(panel.size().width / 2, panel.size().height / 2);
  armature->play(movement, Armature::Loop::Forever);
  panel.add(armature, kBehindLayout);
}

}  // namespace

void addRoleBackdrop(BasePanel& panel) {
  panel.clearBackground();  // which would dim the night on screens that are larger than the layout
  addArmature(panel, "denglujiemian", "beijing", view().coverScale(kDesign));
  // Added second at the same depth, so it is drawn over the night; it keeps its size while the
  // night grows with the screen.
  addArmature(panel, "denglujiemianqianjin", "qian", 1);
  auto& mask = panel.widget<ui::Widget>("lighting_mask_img");
  mask.setScale(view().coverScale(mask.size()));
  panel.widget<ui::Widget>("role_lighting_img").setVisible(false);
}

void hover(Node& node) {
  // Eight up and eight down cancel out, so the node does not drift however long it runs.
  node.run(forever(sequence({make<MoveBy>(1.0f, Point{0, 8}), make<MoveBy>(1.0f, Point{0, -8})})));
}
