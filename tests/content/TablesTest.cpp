// Mistakes in the tables must stop the build, with the place of the mistake.
#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <sstream>

#include "tests/content/Tool.h"
#include "tests/kit/Game.h"

namespace {

namespace fs = std::filesystem;
using testing::HasSubstr;

// A copy of the tables in which one text is replaced once.
class TablesTest : public testing::Test {
protected:
  // Copies only the files directly in the folder, so the tests change their own copies and never
  // the sources.
  void SetUp() override { fs::copy(VONDU_SOURCES "/content/tables", m_tables); }

  void replace(const std::string& table, const std::string& old, const std::string& text) const {
    const fs::path path = m_tables / (table + ".txt");
    std::string all = (std::ostringstream() << std::ifstream(path).rdbuf()).str();
    // Finds the first place only, so old must be long enough to mean the right row. A failed
    // ASSERT leaves this function, not the test that called it.
    const size_t at = all.find(old);
    ASSERT_NE(at, std::string::npos) << table << " has no " << old;
    std::ofstream(path) << all.replace(at, old.size(), text);
  }
  // Changes to the source folder first, since the paths of the encoder and of the .proto file are
  // relative to it.
  std::string encode(const std::string& table) const {
    return outputOf("cd '" VONDU_SOURCES "' && content/tables/encode protoc Classes/CfgDescCpp/" +
                    table + ".proto " + (m_tables / (table + ".txt")).string() + " " +
                    (m_tables / "out.cfg").string());
  }
  std::string follow() const { return outputOf(VONDU_CHECK_TABLES " " + m_tables.string()); }

  const kit::TemporaryFolder m_folder;
  // Must stay below m_folder, as members are initialised in the order of their declaration.
  const fs::path m_tables = m_folder.path();
};

TEST_F(TablesTest, ATableWithAMistakeIsNotWritten) {
  // The good run leaves an out.cfg behind, so the failing one after it has to remove the file and
  // not merely skip writing it.
  EXPECT_EQ(encode("AIParamCfg"), "");
  EXPECT_TRUE(fs::exists(m_tables / "out.cfg"));

  replace("AIParamCfg", "{ ID: 1 AIType: 1", "{ ID: 1 AITipe: 1");
  EXPECT_THAT(encode("AIParamCfg"), HasSubstr("AIParamCfg.txt:4:"));
  EXPECT_FALSE(fs::exists(m_tables / "out.cfg"));

  // Builds on the replacement before: taking out the misspelt field leaves the first row without
  // its AIType. That mistake is named by the row, counted from 0.
  replace("AIParamCfg", "AITipe: 1", "");
  EXPECT_THAT(encode("AIParamCfg"), HasSubstr("AIParamCfg[0].AIType"));
  EXPECT_FALSE(fs::exists(m_tables / "out.cfg"));
}

TEST_F(TablesTest, AnIdThatNothingHasOrTwoRowsHaveIsNamedWithItsPlace) {
  EXPECT_EQ(follow(), "");

  // Four mistakes are made before one run, so the check has to go on after the first. The last one
  // changes only the type, which makes 201 be looked up among the weapons.
  replace("ConstantCfg", "ID: 3 ", "ID: 1 ");
  replace("TaskCfg", "TaskID: 2 ", "TaskID: 99 ");
  replace("WeaponExpItemCfg", "ItemCfgID: 202", "ItemCfgID: 9");
  replace("PackageCfg", "ElementType: 2 ElementID: 201", "ElementType: 6 ElementID: 201");
  const std::string complaints = follow();
  EXPECT_THAT(complaints, HasSubstr("ConstantCfg.txt:4:15: another row has ID 1 already"));
  EXPECT_THAT(complaints, HasSubstr("expected TaskID 2, as the rows are counted without gaps"));
  EXPECT_THAT(complaints, HasSubstr("WeaponExpItemCfg.txt:4:20: ItemCfgID \"9\": ItemCfg has no"));
  EXPECT_THAT(complaints, HasSubstr("ElementID \"201\": WeaponCfg has no such CfgID"));
}

}  // namespace
