#include "Classes/game/guide/GuideControl.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/GuideCfgMaster.h"
#include "Classes/CfgMaster/GuideStepCfgMaster.h"
#include "engine/base/Log.h"

bool GuideControl::init() {
  the<GuideCfgMaster>().Init("xlscfg/GuideCfg.cfg");
  the<GuideStepCfgMaster>().Init("xlscfg/GuideStepCfg.cfg");
  eng::log("guide ================ init");
  return true;
}
