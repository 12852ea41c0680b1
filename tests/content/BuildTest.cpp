// A build touches only its own folder, and what could not be written whole is not there.
#include <gmock/gmock.h>

#include "tests/content/Tool.h"
#include "tests/kit/Game.h"

namespace {

namespace fs = std::filesystem;

// What is known of each file below the folder: its size or its time.
template <class Value>
std::map<std::string, Value> files(const fs::path& folder, Value (*known)(const fs::path&)) {
  // The paths are kept relative to the folder and in sorted order, so the maps of two runs can be
  // compared as they are.
  std::map<std::string, Value> all;
  for (const auto& entry : fs::recursive_directory_iterator(folder)) {
    if (entry.is_regular_file()) all[fs::relative(entry.path(), folder)] = known(entry.path());
  }
  return all;
}

// Both standard functions have several overloads. The pointer type that `files` asks for picks the
// one that takes only a path, and that also settles the type of the values.
auto timesOf(const fs::path& folder) { return files(folder, fs::last_write_time); }
auto sizesOf(const fs::path& folder) { return files(folder, fs::file_size); }

// A little of each kind of content.
void putContent(const kit::TemporaryFolder& folder, const fs::path& root) {
  // The files lean on each other: the figure needs the rig, the sound needs the voice, and the
  // pictures need the plate and the colours. Whoever changes a name has to change it in both
  // places.
  const std::pair<const char*, const char*> files[] = {
      {"files/notice", "Welcome"},
      {"pictures/parts/parts.art",
       "colour ink 000000\ncolour white ffffff\ncolour red ff0000\n"
       "part plate words\n  text words 9 9 9 fill=red\n"},
      {"pictures/sheets/ui.art", "a.png 90x90 plate A\n"},
      {"pictures/images/sky.art", "sky/old.png 90x90 plate O\nsky/photo.jpg 90x90 plate P\n"},
      {"figures/rigs/stick.rig", "rig stick\n  bone body\n    box 0 0 50 50\n  move stand 2\n"},
      {"figures/monster/all.figures", "figure twig rig=stick\n"},
      {"sounds/voices.tune", "voice beep wave=sine\n"},
      {"sounds/effects.tune", "sound hit.ogg\n  tune beep 0.1 \"C4\"\n"},
      {"layouts/ui_v2/Panel.json", R"({"root": {"kind": "layout"}})"},
  };
  for (const auto& [name, text] : files) folder.put(root / "content" / name, text);
}

// The project's own rules for that content, in a folder whose name asks for care.
const fs::path kTree = "a small tree";

class BuildTest : public testing::Test {
protected:
  void SetUp() override {
    putContent(m_folder, kTree);
    for (const char* const file :
         {"CMakePresets.json", "scripts/build", "content/CMakeLists.txt",
          "content/files/CMakeLists.txt", "content/fonts/CMakeLists.txt",
          "content/pictures/CMakeLists.txt", "content/sounds/CMakeLists.txt",
          "content/layouts/CMakeLists.txt", "content/figures/CMakeLists.txt"}) {
      // The copy below does not make missing folders, so they have to exist first.
      fs::create_directories((m_tree / file).parent_path());
      fs::copy(fs::path(VONDU_SOURCES) / file, m_tree / file);
    }
    // This takes the place of the project's own top file. The tools come in as finished programs
    // and the project has no language, so nothing is compiled, and the check of the tables is a
    // command that always succeeds.
    m_folder.put(
        kTree / "CMakeLists.txt",
        "cmake_minimum_required(VERSION 3.25)\n"
        "project(small NONE)\n"
        "add_executable(content_tool IMPORTED GLOBAL)\n"
        "add_executable(check_tables IMPORTED GLOBAL)\n"
        "set_target_properties(content_tool PROPERTIES IMPORTED_LOCATION \"" VONDU_CONTENT_TOOL
        "\")\n"
        "set_target_properties(check_tables PROPERTIES IMPORTED_LOCATION /bin/true)\n"
        "add_subdirectory(content)\n");
    // These folders get empty rules, and so add nothing to what is built.
    for (const char* const empty : {"tool", "tables", "maps"})
      m_folder.put(kTree / "content" / empty / "CMakeLists.txt", "");
  }

  static std::string build(const fs::path& tree) {
    // The quotes keep the path in one piece for the shell, since the folder's name has spaces in
    // it.
    return outputOf("'" + (tree / "scripts/build").string() + "' play");
  }
  static fs::path resourcesOf(const fs::path& tree) { return tree / "build/play/resources"; }

  const kit::TemporaryFolder m_folder;
  // Made from `m_folder`, which therefore has to be declared before it.
  const fs::path m_tree = m_folder.path() / kTree;
};

TEST_F(BuildTest, MakesWhatIsMissingAndNothingElse) {
  const std::string said = build(m_tree);
  const auto made = timesOf(resourcesOf(m_tree));
  ASSERT_THAT(made, testing::SizeIs(13)) << said;
  build(m_tree);
  // Equal times mean that the second run wrote none of the files again, not even with the same
  // content.
  EXPECT_EQ(timesOf(resourcesOf(m_tree)), made);

  const char* const lost[] = {"notice",
                              "fonts/default.ttf",
                              "ui.png",
                              "sky/photo.jpg",
                              "sound/hit.ogg",
                              "monster/twig/twig0.png",
                              "ui_v2/Panel.ExportJson"};
  // Some of these are one output among several of the same rule: `sky/photo.jpg` goes while
  // `sky/old.png` stays. The build has to notice the gap all the same.
  for (const char* const name : lost) ASSERT_TRUE(fs::remove(resourcesOf(m_tree) / name)) << name;
  build(m_tree);
  for (const char* const name : lost) EXPECT_TRUE(fs::exists(resourcesOf(m_tree) / name)) << name;
}

// What it made would stay for good once its row has another name.
TEST_F(BuildTest, AMistakeLeavesNothingNew) {
  build(m_tree);
  const auto made = timesOf(resourcesOf(m_tree));
  // Each text has a sound row first and a faulty one after it, so the tool could have written
  // `new` before it came upon `bad`.
  const std::pair<const char*, const char*> mistakes[] = {
      {"figures/monster/all.figures",
       "figure new rig=stick\nfigure bad rig=stick\n"
       "  bone body\n    box 0 0 9 9 fill=nothing\n"},
      {"sounds/effects.tune",
       "sound new.ogg\n  tune beep 0.1 \"C4\"\n"
       "sound bad.ogg\n  tune nobody 0.1 \"C4\"\n"},
  };
  for (const auto& [name, text] : mistakes) {
    m_folder.put(kTree / "content" / name, text);
    EXPECT_THAT(build(m_tree), testing::HasSubstr(": expected a "));
    // The whole map is compared. Nothing called `new` may have appeared, and the files of the rows
    // that were replaced have to stand as they were.
    EXPECT_EQ(timesOf(resourcesOf(m_tree)), made);
  }
}

TEST_F(BuildTest, ACopyLeavesTheOriginalAlone) {
  build(m_tree);
  const auto original = timesOf(m_tree);
  const fs::path copy = m_folder.path() / "copy";
  // The copy takes the build folder along, and CMake notes absolute paths there. A build that
  // trusted them would write into the tree it was copied from.
  fs::copy(m_tree, copy, fs::copy_options::recursive);
  m_folder.put("copy/content/pictures/images/sky.art", "sky/new.png 90x90 plate N\n");
  const std::string said = build(copy);
  EXPECT_TRUE(fs::exists(resourcesOf(copy) / "sky/new.png")) << said;
  // The row now has another name, so the picture made for the old one has to go.
  EXPECT_FALSE(fs::exists(resourcesOf(copy) / "sky/old.png"));
  // Taken over the whole tree with its sources and its build folder, not only over the resources.
  EXPECT_EQ(timesOf(m_tree), original);
}

TEST(FullDiskTest, WhatCannotBeWrittenWholeIsNotThere) {
  const kit::TemporaryFolder folder;
  putContent(folder, "");
  const std::string root = folder.path().string(), out = root + "/out";
  const std::string tool = "'" VONDU_CONTENT_TOOL "' ",
                    places = " " + root + "/content " + out + " ";
  const std::string stamp = " " + out + "/stamp";
  const std::string commands[] = {
      tool + "sheet" + places + "ui" + stamp,
      tool + "images" + places + "sky" + stamp,
      tool + "figures" + places + "monster/all" + stamp,
      tool + "sounds" + places + "effects" + stamp,
      tool + "layouts " + root + "/content/layouts " + out + stamp,
      tool + "copy " + root + "/content/files/notice " + out + "/notice",
      VONDU_COMPILE_MAP " '" VONDU_RESOURCES "/xlscfg' '" VONDU_SOURCES
                        "/content/maps/fights/arena_1.txt' " +
          out + "/a.bin",
      "cd '" VONDU_SOURCES
      "' && content/tables/encode protoc Classes/CfgDescCpp/AIParamCfg.proto "
      "content/tables/AIParamCfg.txt " +
          out + "/a.cfg",
  };
  for (const std::string& command : commands) {
    // Each run starts from an empty output folder with only the fonts in it, so nothing that an
    // earlier run wrote can pass for the work of this one. The limit stands before the command in
    // the same shell and thus holds for whatever the command starts.
    const auto run = [&](const std::string& limit) {
      fs::remove_all(out);
      fs::create_directories(out);
      fs::copy(kit::builtResources() / "fonts", out + "/fonts");
      return outputOf(limit + command);
    };
    ASSERT_EQ(run(""), "");
    const auto whole = sizesOf(out);
    // A file that may not grow is told so in the same way as one for which there is no room.
    for (const char* const blocks : {"0", "1"}) {
      // A process that writes past the limit is normally killed by a signal. With the signal
      // ignored the write fails with an error instead, which the tool can report and clean up
      // after. A limit of 0 lets no byte through, while 1 lets small files pass and stops larger
      // ones.
      const std::string said = run("trap '' XFSZ; ulimit -f " + std::string(blocks) + "; ");
      const auto left = sizesOf(out);
      // Silence and a full set of files have to go together: a missing file without a word is as
      // wrong as a complaint when all is there.
      EXPECT_EQ(said.empty(), left.size() == whole.size()) << command << "\n" << said;
      // Whatever is left must have its full size, the stamp included, since a file cut short would
      // look finished to the next build.
      for (const auto& [name, size] : left) EXPECT_EQ(size, whole.at(name)) << name;
    }
  }
}

}  // namespace
