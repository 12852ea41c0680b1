/*
 * Makes the packages that the update tests serve. Names and contents become an archive, its MD5
 * becomes the signature, and both go onto the server beside a version list that names them.
 */
#include "tests/update/Package.h"

#include <minizip/zip.h>

#include <fstream>

#include "Classes/game/update/MD5.h"
#include "tests/kit/Game.h"

std::string zip(const std::vector<Entry>& entries) {
  const kit::TemporaryFolder folder;
  const std::string path = folder.path() / "made.zip";
  const zipFile archive = zipOpen64(path.c_str(), APPEND_STATUS_CREATE);
  for (const Entry& entry : entries) {
    zipOpenNewFileInZip64(archive, entry.name.c_str(), nullptr, nullptr, 0, nullptr, 0, nullptr,
                          Z_DEFLATED, Z_DEFAULT_COMPRESSION, 0);
    zipWriteInFileInZip(archive, entry.content.data(), unsigned(entry.content.size()));
    zipCloseFileInZip(archive);
  }
  zipClose(archive, nullptr);
  // The archive is complete only once zipClose has written its directory, so it is read back after
  // that.
  std::ifstream file(path, std::ios::binary);
  return {std::istreambuf_iterator<char>(file), {}};
}

std::string sign(const std::string& package) {
  MD5 md5;
  md5.update(package.data(), package.size());
  return md5.finish();
}

std::string row(int version, const std::string& pkg, const std::string& signature) {
  return "{\"ver\":" + std::to_string(version) + ",\"pkg\":\"" + pkg + "\",\"sign\":\"" +
         signature + "\"}";
}

// The signature comes from the caller and is not checked here, so a test can offer one that does
// not fit.
void offer(kit::HttpServer& server, const std::string& package, const std::string& signature) {
  server.put("/dir/cdnurl", server.url());
  server.put("/version.json", "[" + row(2, "p2.zip", signature) + "]");
  server.put("/p2.zip", package);
}
