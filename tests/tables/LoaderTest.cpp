#include "Classes/CfgMaster/CCfgLoader.h"

#include "Classes/CfgMaster/NounCfgMaster.h"
#include "Classes/CfgMaster/SceneCfgMaster.h"
#include "Classes/CfgMaster/SkillCfgMaster.h"
#include "Classes/CfgMaster/TextCfgMaster.h"
#include "Classes/game/utils/Text.h"
#include "tests/tables/TableFiles.h"

namespace {

using testing::Contains;
using testing::HasSubstr;

class LoaderTest : public TableFiles {
protected:
  void writeNoun(uint32_t key, const std::string& value) {
    auto* const row = m_nouns.add_nouncfg();
    row->set_key(key);
    row->set_value(value);
    write("NounCfg", m_nouns);
  }

  vo::NounCfgSet m_nouns;
};

TEST_F(LoaderTest, MissingFilesAreEmptyTables) {
  EXPECT_EQ(CCfgLoader().LoadAllCfg(), 0);
  EXPECT_EQ(lines.size(), 118u);
  EXPECT_EQ(lines.front(), "=============cfg=xlscfg/SkillCfg.cfg,len=0");
  EXPECT_EQ(lines[21], "=============cfg=xlscfg/NounCfg.cfg,len=0");
  EXPECT_EQ(lines.back(), "=============cfg=xlscfg/WarAwardConditionCfg.cfg,len=0");
  EXPECT_EQ(the<CSkillCfgMaster>().GetSkillCfgByID(1), nullptr);
}

TEST_F(LoaderTest, StartUpStopsAtTheFirstTableThatFails) {
  writeNoun(1, "coins");
  write("TextCfg", "no table");
  vo::SceneCfgSet scenes;
  scenes.add_scenecfg()->set_sceneid(1);
  write("SceneCfg", scenes);

  EXPECT_EQ(CCfgLoader().LoadInitCfg(), -1);
  EXPECT_EQ(NounStr(1), "coins");
  EXPECT_THAT(lines, Contains("Init, read config xlscfg/TextCfg.cfg fail 2!"));
  EXPECT_THAT(lines, Not(Contains(HasSubstr("SceneCfg"))));
}

TEST_F(LoaderTest, AFailedLoadKeepsWhatTheTableAnsweredBefore) {
  writeNoun(1, "coins");
  ASSERT_EQ(CCfgLoader().LoadInitCfg(), 0);
  const auto* const row = &the<CNounCfgMaster>().rows()[0];

  writeNoun(1, "twice");
  EXPECT_EQ(CCfgLoader().LoadInitCfg(), -1);
  EXPECT_EQ(NounStr(1), "coins");
  EXPECT_EQ(&the<CNounCfgMaster>().rows()[0], row);
  EXPECT_THAT(lines, Contains("[error]ValidateCfg, cfgid = 1 is dup cfg id !"));
  EXPECT_THAT(lines, Contains("Init,  xlscfg/NounCfg.cfg is invalidate cfg"));
}

}  // namespace
