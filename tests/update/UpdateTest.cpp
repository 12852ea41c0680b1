// The resource update against a content server that does its worst.
#include <gmock/gmock.h>
#include <sys/resource.h>

#include <csignal>
#include <filesystem>
#include <fstream>
#include <optional>

#include "Classes/game/update/UpdateMgrImp.h"
#include "engine/files/Files.h"
#include "tests/kit/Game.h"
#include "tests/kit/HttpServer.h"
#include "tests/kit/Wait.h"
#include "tests/update/Package.h"

namespace fs = std::filesystem;

namespace {

// Gives each test a server of its own and two folders, one for the packed resources and one for
// what the update writes. The updater itself is made anew for each run, so only the files carry
// over from one run to the next.
class Update : public testing::Test {
protected:
  Update() { packVersion(1); }

  // Starts the file system again on the same two folders; what was downloaded stays where it is.
  void packVersion(int version) {
    m_packed.put("res_version.json", "{\"ver\":" + std::to_string(version) + "}");
    eng::files().start(m_packed.path(), m_writable.path());
  }
  void setLocalVersion(int version) {
    m_writable.put("local_version.json", "{\"ver\":" + std::to_string(version) + "}");
  }

  // Offers one package as version 2.
  void offer(const std::string& content) {
    server.put("/p2.zip", content);
    server.put("/version.json", "[" + row(2, "p2.zip", sign(content)) + "]");
  }

  // The search path is set before the update and again after it, because the folder of downloads
  // may have appeared or gone meanwhile. The cache is cleared so that no file is read from the
  // place where it was found earlier.
  UpdateStatus run() {
    UpdateMgrImp updater;
    updater.setResUrl(server.url());
    updater.updateSearchPath();
    EXPECT_EQ(updater.startUpdate(), 0);
    kit::waitUntil("the update's end", [&] { return updater.GetStatus().state == UPDATE_DONE; });
    updater.updateSearchPath();
    eng::files().clearPathCache();
    return updater.GetStatus();
  }

  std::optional<std::string> written(const std::string& name) const {
    return eng::files().read((m_writable.path() / name).string());
  }
  // All files that lie below the writable path, but the version file.
  std::vector<std::string> left() const {
    std::vector<std::string> names;
    for (const auto& entry : fs::recursive_directory_iterator(m_writable.path())) {
      if (entry.is_regular_file() && entry.path().filename() != "version.json")
        names.push_back(fs::relative(entry.path(), m_writable.path()));
    }
    // A folder is listed in no certain order, while the tests compare the names one by one.
    std::sort(names.begin(), names.end());
    return names;
  }

  kit::HttpServer server;
  kit::TemporaryFolder m_packed, m_writable;
};

using testing::ElementsAre;
using testing::IsEmpty;

TEST_F(Update, InstallsWhatIsNewerInTheOrderOfTheList) {
  const std::string first = zip({{"Resources/img/", ""}, {"Resources/a.txt", "first"}});
  const std::string second = zip({{"Resources/a.txt", "second"}, {"Resources/libx.so", "code"}});
  server.put("/first.zip", first);
  server.put("/second.zip", second);
  // Version 1 equals the packed one and is passed over. The others are installed as listed, 4 and
  // then 3, so a.txt ends as "second" and the local version as 3. The file ending in .so asks for
  // the restart.
  server.put("/version.json", "[" + row(1, "old.zip", "?") + "," +
                                  row(4, "first.zip", sign(first)) + "," +
                                  row(3, "second.zip", sign(second)) + "]");
  const UpdateStatus status = run();
  EXPECT_EQ(status.errorCode, 0);
  EXPECT_EQ(status.pkgCount, 2);
  EXPECT_TRUE(status.needRestart);
  EXPECT_EQ(eng::files().read("a.txt"), "second");
  EXPECT_EQ(written("local_version.json"), R"({"ver":3})");
  EXPECT_THAT(left(),
              ElementsAre("data/Resources/a.txt", "data/Resources/libx.so", "local_version.json"));
}

TEST_F(Update, TellsWhyItEnded) {
  const std::string good = zip({{"Resources/a.txt", "a"}});
  // The signature is compared letter by letter, so the same digits in capitals count as another
  // one.
  std::string capitals = sign(good);
  for (char& letter : capitals) letter = static_cast<char>(std::toupper(letter));
  const std::string long_name = "Resources/" + std::string(1100, 'x');
  const struct {
    const char* what;
    std::string list, package;
    int code;
    const char* file;
  } cases[] = {
      {"no JSON", "<html>", "", 1004, "version.json"},
      {"an object", "{}", "", 1004, "version.json"},
      {"an element that is none", "[5]", "", 1005, "version.json"},
      {"a version as text", R"([{"ver":"5"}])", "", 1006, "version.json"},
      {"no sign", R"([{"ver":5,"pkg":"p2.zip"}])", good, 1006, "version.json"},
      {"another sign", "[" + row(2, "p2.zip", sign("x")) + "]", good, 1007, "p2.zip"},
      {"a sign in capitals", "[" + row(2, "p2.zip", capitals) + "]", good, 1007, "p2.zip"},
      {"no archive", "[" + row(2, "p2.zip", sign("x")) + "]", "x", 1008, "p2.zip"},
      {"a package outside", "[" + row(2, "../p2.zip", sign(good)) + "]", good, 1010, "../p2.zip"},
      {"a package at the root", "[" + row(2, "/p2.zip", sign(good)) + "]", good, 1010, "/p2.zip"},
  };
  // In "no archive" the signature fits the "x", so the check passes and unpacking fails with 1008.
  // The last two names are refused although their signatures are right. No case may leave a file
  // behind, so each one starts again from version 1.
  for (const auto& each : cases) {
    server.put("/version.json", each.list);
    server.put("/p2.zip", each.package);
    const UpdateStatus status = run();
    EXPECT_EQ(status.errorCode, each.code) << each.what;
    EXPECT_EQ(status.fileName, each.file) << each.what;
    EXPECT_THAT(left(), IsEmpty()) << each.what;
  }
}

TEST_F(Update, WritesNothingOutsideItsFolder) {
  for (const std::string& name :
       {std::string("../x.txt"), std::string("Resources/../../../x.txt"), std::string("/tmp/x.txt"),
        "Resources/" + std::string(1100, 'x')}) {
    // The bad entry comes first and the good one is still written, yet the run ends with 1009. No
    // local version is stored, so version 2 counts as new again in the next round.
    offer(zip({{name, "bad"}, {"Resources/good.txt", "good"}}));
    EXPECT_EQ(run().errorCode, 1009) << name;
    EXPECT_THAT(left(), ElementsAre("data/Resources/good.txt")) << name;
  }
}

TEST_F(Update, BearsAConnectionThatIsCutAtAnyByte) {
  offer(zip({{"Resources/a.txt", "content"}}));
  // Made a second time only to learn its length; the loop then cuts before every byte and never
  // lets the whole package through.
  const std::string package = zip({{"Resources/a.txt", "content"}});
  for (size_t bytes = 0; bytes < package.size(); ++bytes) {
    server.cut("/p2.zip", bytes);
    ASSERT_EQ(run().errorCode, 1002) << bytes;
    ASSERT_THAT(left(), IsEmpty()) << bytes;
  }
  server.cut("/version.json", 20);
  EXPECT_EQ(run().errorCode, 1002);
  // Lifts the cut, after which the same offer has to install as if nothing had happened.
  server.cut("", 0);
  EXPECT_EQ(run().errorCode, 0);
  EXPECT_EQ(eng::files().read("a.txt"), "content");
}

// Files may not grow beyond a limit here, which fails like a full disk does.
TEST_F(Update, AFullDiskLeavesTheOldFilesWhole) {
  offer(zip({{"Resources/a.txt", "old"}}));
  ASSERT_EQ(run().errorCode, 0);

  const std::string large = zip({{"Resources/a.txt", std::string(100000, 'x')}});
  server.put("/p3.zip", large);
  server.put("/version.json", "[" + row(3, "p3.zip", sign(large)) + "]");
  // By default this signal ends the process when a file exceeds the limit. Ignored, it lets the
  // write fail with an error that the updater can report.
  std::signal(SIGXFSZ, SIG_IGN);
  const struct {
    rlim_t limit;
    int code;
  } disks[] = {{large.size() / 2, 1002}, {large.size() * 2, 1009}};
  for (const auto& disk : disks) {
    rlimit before;
    getrlimit(RLIMIT_FSIZE, &before);
    // Only the soft limit is lowered. The hard one stays, since an ordinary process could not
    // raise it again afterwards.
    const rlimit full{disk.limit, before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
    const UpdateStatus status = run();
    setrlimit(RLIMIT_FSIZE, &before);
    EXPECT_EQ(status.errorCode, disk.code);
    EXPECT_EQ(eng::files().read("a.txt"), "old");
    // The version stays at 2, so the second round tries version 3 again.
    EXPECT_EQ(written("local_version.json"), R"({"ver":2})");
    EXPECT_THAT(left(), ElementsAre("data/Resources/a.txt", "local_version.json"));
  }
}

TEST_F(Update, DownloadsGoWhenTheApplicationIsNewer) {
  const struct {
    int local, packed;
    bool stays;
  } cases[] = {{5, 7, false}, {9, 7, true}, {7, 7, true}};
  // Version 7 is never newer than what the cases have, so nothing is fetched and p.zip need not
  // exist.
  server.put("/version.json", "[" + row(7, "p.zip", "?") + "]");
  for (const auto& each : cases) {
    packVersion(each.packed);
    setLocalVersion(each.local);
    m_writable.put("data/Resources/a.txt", "downloaded");
    EXPECT_EQ(run().errorCode, 0);
    // Downloads of version 5 give way to packed resources of version 7, together with their
    // version file. An equal or higher version stays.
    EXPECT_EQ(written("data/Resources/a.txt").has_value(), each.stays) << each.local;
    EXPECT_EQ(written("local_version.json").has_value(), each.stays) << each.local;
  }
}

}  // namespace
