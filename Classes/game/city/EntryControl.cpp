#include "Classes/game/city/EntryControl.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/EntryCfgMaster.h"
#include "Classes/game/shop/ShopControl.h"
#include "Classes/game/vip/VIPControl.h"

namespace {

// What the entries lead to. Each feature has a line here.
constexpr struct {
  unsigned entryID;
  void (*open)();
} kFeatures[] = {
    {9, [] { the<ShopControl>().getRmbShopPanel().open(); }},
    {16, [] { the<VIPControl>().getBuyCoinPanel().open(); }},
};

}  // namespace

eng::Ref<eng::ui::Button> EntryControl::createEntryBtn(unsigned entryID) {
  const eng::Ref<eng::ui::Button> button = eng::make<eng::ui::Button>();
  button->setName("entry_" + std::to_string(entryID));
  if (const auto* const row = the<EntryCfgMaster>().getEntryCfg(entryID))
    button->setPictures("icon/entry/" + row->entryicon() + ".png");
  return button;
}

void EntryControl::enter(unsigned entryID) {
  for (const auto& feature : kFeatures) {
    if (feature.entryID == entryID) return feature.open();
  }
}
