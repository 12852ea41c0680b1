/*
 * Tests the search order of files() and that names cannot climb out of its folders. Each test gets
 * a fresh tree on disk, and files() is started anew on it.
 */
#include "engine/files/Files.h"

#include <gmock/gmock.h>

#include <fstream>

namespace {

namespace fs = std::filesystem;
using eng::files;
using testing::Eq;
using testing::Optional;

// Packed resources, a downloaded folder and a file beside them that must stay out of reach.
class FilesTest : public testing::Test {
protected:
  void SetUp() override {
    // The process id keeps tests that run at the same time out of each other's folders.
    root = fs::temp_directory_path() / ("files_test_" + std::to_string(getpid()));
    put("packed/table.cfg", "old");
    put("packed/only.cfg", "packed");
    put("downloaded/table.cfg", "new");
    put("secret.txt", "secret");
    files().start(root / "packed", root / "writable");
  }
  void TearDown() override { fs::remove_all(root); }

  void put(const std::string& name, const std::string& text) {
    fs::create_directories((root / name).parent_path());
    std::ofstream(root / name) << text;
  }
  fs::path root;
};

TEST_F(FilesTest, DownloadedFilesStandBeforePackedOnes) {
  EXPECT_THAT(files().read("table.cfg"), Optional(Eq("old")));
  files().addSearchPathInFront((root / "downloaded").string());
  EXPECT_THAT(files().read("table.cfg"), Optional(Eq("new")));
  EXPECT_THAT(files().read("only.cfg"), Optional(Eq("packed")));
  // readPacked() passes over the folder put in front.
  EXPECT_THAT(files().readPacked("table.cfg"), Optional(Eq("old")));
}

TEST_F(FilesTest, MissingFilesAreNothingUntilTheyArrive) {
  EXPECT_FALSE(files().read("late.cfg"));
  EXPECT_EQ(files().fullPath("late.cfg"), "late.cfg");
  // The earlier miss must not be remembered, or the new file would stay unseen.
  put("packed/late.cfg", "here");
  EXPECT_THAT(files().read("late.cfg"), Optional(Eq("here")));
}

TEST_F(FilesTest, NamesNeverLeaveTheirSearchPath) {
  // From packed/ each of the climbing names leads to the existing secret.txt, so a failed read
  // means refusal and not absence.
  for (const char* name : {"../secret.txt", "a/../../secret.txt", "./../secret.txt", ""}) {
    EXPECT_FALSE(files().read(name)) << name;
    EXPECT_FALSE(files().readPacked(name)) << name;
  }
}

}  // namespace
