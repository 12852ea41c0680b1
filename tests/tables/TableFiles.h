#pragma once
// A folder of table files that a test writes, standing in front of all others while the test runs.

#include <gmock/gmock.h>
#include <google/protobuf/message_lite.h>

#include <filesystem>
#include <fstream>
#include <string>
#include <vector>

#include "Classes/CVLib/CVLog.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"

class TableFiles : public testing::Test {
protected:
  void SetUp() override {
    m_folder = std::filesystem::temp_directory_path() / ("tables_" + std::to_string(getpid()));
    std::filesystem::create_directories(m_folder / "xlscfg");
    eng::files().start(m_folder, m_folder / "writable");
    CVLib::CVSingleton<CVLib::CVLogT<CVLib::CVNullMutex>, 0>::Instance()->Init(true);
    CVLib::CVSingleton<CVLib::CVLogT<CVLib::CVNullMutex>, 0>::Instance()->SetFormatByStr("type");
    eng::setLogListener([this](std::string_view line) { lines.emplace_back(line); });
  }
  void TearDown() override {
    eng::setLogListener(nullptr);
    std::filesystem::remove_all(m_folder);
  }

  static std::string pathOf(const std::string& table) { return "xlscfg/" + table + ".cfg"; }

  void write(const std::string& table, const std::string& bytes) {
    std::ofstream(m_folder / pathOf(table), std::ios::binary) << bytes;
    eng::files().clearPathCache();
  }
  void write(const std::string& table, const google::protobuf::MessageLite& set) {
    write(table, set.SerializePartialAsString());
  }

  std::vector<std::string> lines;

private:
  std::filesystem::path m_folder;
};
