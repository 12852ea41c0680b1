#include "Classes/game/city/EntryControl.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/EntryCfgMaster.h"

eng::Ref<eng::ui::Button> EntryControl::createEntryBtn(unsigned entryID) {
  const eng::Ref<eng::ui::Button> button = eng::make<eng::ui::Button>();
  button->setName("entry_" + std::to_string(entryID));
  if (const auto* const row = the<EntryCfgMaster>().getEntryCfg(entryID))
    button->setPictures("icon/entry/" + row->entryicon() + ".png");
  return button;
}
