/*
 * Collects the opening and closing sounds of all configuration rows in a set, so that a name that
 * several panels share is preloaded only once from the sound folder.
 */
#include "Classes/basic/tool/CPanelSoundLoader.h"

#include <set>
#include <string>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/PanelSoundCfgMaster.h"
#include "Classes/basic/tool/AudioManager.h"

int CPanelSoundLoader::LoadAllPanelSound() {
  std::set<std::string> names;
  for (const auto& row : the<CPanelSoundCfgMaster>().rows()) {
    names.insert(row.opensound());
    names.insert(row.closesound());
  }
  names.erase("");  // both mean silence
  names.erase("null");
  for (const std::string& name : names) AudioManager::preloadEffect("sound/" + name);
  return 0;
}
