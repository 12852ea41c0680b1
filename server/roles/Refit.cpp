/*
 * Works out each refit part's values from its level and mounted items. partOf sums into one
 * message through addValues, which takes rows of both tables.
 */
#include "server/roles/Refit.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/DotaItemCfgMaster.h"
#include "Classes/rules/Refit.h"

namespace server {
namespace {

// The rows of steps and of items have the same four columns.
template <class Row>
void addValues(vmsg::CSDotaPart& part, const Row* row) {
  // Lets an item without a row, or a part without a step, add nothing.
  if (!row) return;
  part.set_atk(part.atk() + row->atk());
  part.set_def(part.def() + row->def());
  part.set_hp(part.hp() + row->hp());
  part.set_hit(part.hit() + row->hit());
}

void addItem(vmsg::CSDotaPart& part, uint32_t item) {
  addValues(part, the<DotaItemCfgMaster>().getDotaItemCfg(item));
}

vmsg::CSDotaPart partOf(uint32_t number, const Refit& refit) {
  vmsg::CSDotaPart part;
  part.set_lv(refit.level());
  *part.mutable_items() = refit.mounted();
  part.set_atk(0);
  part.set_def(0);
  part.set_hp(0);
  part.set_hit(0);

  const vo::DotaLvCfg* lastStep = nullptr;
  // Level 3 means that steps 0, 1 and 2 were taken: the items of all three count, but only step
  // 2's own values, added after the loop. It ends early where the table does.
  for (uint32_t level = 0; level < refit.level() && rules::refitStep(number, level); ++level) {
    lastStep = rules::refitStep(number, level);
    for (const vo::DotaLvUpNeed& need : lastStep->dotalvupneeds()) addItem(part, need.dotaitemid());
  }
  addValues(part, lastStep);
  for (const uint32_t item : refit.mounted()) addItem(part, item);
  return part;
}

}  // namespace

vmsg::CSDotaPartInfo refitParts(const Role& role) {
  vmsg::CSDotaPartInfo parts;
  for (int i = 0; i < static_cast<int>(rules::kRefitParts); ++i) {
    // A part that the role has no record of still gets its place, from an empty one.
    const Refit& refit = i < role.refits_size() ? role.refits(i) : Refit::default_instance();
    *parts.add_parts() = partOf(static_cast<uint32_t>(i), refit);
  }
  return parts;
}

}  // namespace server
