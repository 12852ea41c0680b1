/*
 * Checks what a load of config tables leaves behind when files are missing, broken, repeated or
 * complete. Each test writes table files into the fixture's folder, has a master or the loader
 * read them, and compares the answers and the logged lines. New rows replace the old ones only
 * when the whole table is accepted.
 */
#include "Classes/CfgMaster/CCfgLoader.h"

#include "Classes/CfgMaster/NounCfgMaster.h"
#include "Classes/CfgMaster/SkillCfgMaster.h"
#include "Classes/basic/table/Text.h"
#include "tests/tables/TableFiles.h"

namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::Not;

using LoaderTest = TableFiles;

TEST_F(LoaderTest, MissingFilesAreEmptyTables) {
  EXPECT_EQ(CCfgLoader().LoadAllCfg(), 0);
  EXPECT_THAT(lines, Contains("=============cfg=xlscfg/SkillCfg.cfg,len=0"));
  EXPECT_EQ(the<CSkillCfgMaster>().GetSkillCfgByID(1), nullptr);
}

TEST_F(LoaderTest, TheFirstTableThatFailsEndsTheLoad) {
  // The nouns answer after the failure, so their table is read before the texts and stays loaded.
  write("NounCfg", "Nouncfg { Key: 1 Value: 'coins' }");
  writeBytes("TextCfg", "no table");
  EXPECT_EQ(CCfgLoader().LoadInitCfg(), -1);
  EXPECT_EQ(NounStr(1), "coins");
  EXPECT_EQ(lines.back(), "Init, read config xlscfg/TextCfg.cfg fail 2!");
}

TEST_F(LoaderTest, AFailedLoadKeepsWhatTheTableAnsweredBefore) {
  const auto& nouns = load<CNounCfgMaster>("NounCfg", "Nouncfg { Key: 1 Value: 'coins' }");
  const auto* const row = &nouns.rows()[0];

  EXPECT_EQ(refusal<CNounCfgMaster>("NounCfg", "Nouncfg { Key: 1 } Nouncfg { Key: 1 }"),
            "[error]ValidateCfg, cfgid = 1 is dup cfg id !");
  EXPECT_EQ(lines.back(), "Init,  xlscfg/NounCfg.cfg is invalidate cfg");
  EXPECT_EQ(NounStr(1), "coins");
  EXPECT_EQ(&nouns.rows()[0], row);

  // Raw bytes are needed here, because write() would fill in the missing required column and the
  // row would load.
  writeBytes("NounCfg", "\x0a\x02\x08\x01");  // a row without its value
  EXPECT_EQ(the<CNounCfgMaster>().Init("xlscfg/NounCfg.cfg"), -1);
  EXPECT_EQ(NounStr(1), "coins");
}

TEST_F(LoaderTest, AReloadForgetsTheOldRows) {
  load<CNounCfgMaster>("NounCfg", "Nouncfg { Key: 1 Value: 'coins' }");
  load<CNounCfgMaster>("NounCfg", "Nouncfg { Key: 2 Value: 'gold' }");
  EXPECT_EQ(NounStr(1), "");
  EXPECT_EQ(NounStr(2), "gold");
}

// Many masters name their lookup alike, so the file tells which table misses a row.
TEST_F(LoaderTest, AMissNamesTheMastersFile) {
  CVLib::CVSingleton<CVLib::CVLogT<CVLib::CVNullMutex>, 0>::Instance()->SetFormatByStr("fileline");
  the<CSkillCfgMaster>().GetSkillCfgByID(1);
  EXPECT_THAT(lines.back(), HasSubstr("CfgMaster/SkillCfgMaster.h:"));
}

// The tables that people edit must load without a word of complaint.
TEST_F(LoaderTest, TheGamesOwnTablesLoad) {
  eng::files().start(VONDU_RESOURCES, eng::files().writablePath());
  EXPECT_EQ(CCfgLoader().LoadAllCfg(), 0);
  EXPECT_THAT(lines, Not(Contains(HasSubstr("[error]"))));
  // A missing file counts as an empty table and still gives 0, so the result of the load alone
  // would not reveal it.
  EXPECT_THAT(lines, Not(Contains(HasSubstr(",len=0"))));
}

}  // namespace
