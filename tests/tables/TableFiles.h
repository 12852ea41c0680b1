#pragma once
// A folder of table files that a test writes from text, and the lines that the masters log.

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <string>
#include <vector>

#include "Classes/CVLib/CVLog.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "tests/tables/TableText.h"

class TableFiles : public testing::Test {
protected:
  void SetUp() override {
    m_folder = std::filesystem::temp_directory_path() / ("tables_" + std::to_string(getpid()));
    std::filesystem::create_directories(m_folder / "xlscfg");
    eng::files().start(m_folder, m_folder / "writable");

    auto& console = *CVLib::CVSingleton<CVLib::CVLogT<CVLib::CVNullMutex>, 0>::Instance();
    console.Init(true);
    console.SetFormatByStr("type");
    eng::setLogListener([this](std::string_view line) { lines.emplace_back(line); });
  }
  void TearDown() override {
    eng::setLogListener(nullptr);
    CVLib::releaseSingletons();
    std::filesystem::remove_all(m_folder);
  }

  static std::string pathOf(const std::string& table) { return "xlscfg/" + table + ".cfg"; }

  void writeBytes(const std::string& table, const std::string& bytes) {
    std::ofstream(m_folder / pathOf(table), std::ios::binary) << bytes;
    eng::files().clearPathCache();
  }
  void write(const std::string& table, const std::string& text) {
    writeBytes(table, encodeTable(table, text));
  }

  // Loads a table from text and gives its master; the lines of before are forgotten.
  template <class Master>
  Master& load(const std::string& table, const std::string& text) {
    write(table, text);
    EXPECT_EQ(the<Master>().Init(pathOf(table).c_str()), 0) << table;
    lines.clear();
    return the<Master>();
  }

  // The last line of a table that must not load.
  template <class Master>
  std::string refusal(const std::string& table, const std::string& text) {
    write(table, text);
    lines.clear();
    EXPECT_EQ(the<Master>().Init(pathOf(table).c_str()), -1) << table;
    return lines.size() < 2 ? "" : lines[lines.size() - 2];
  }

  std::vector<std::string> lines;

private:
  std::filesystem::path m_folder;
};
