/*
 * Does the update's work on folders and files and gives failures back as plain numbers: -1 from
 * the functions that change the disk, 0 for a version that can't be read. The functions share no
 * state and depend on no order of calls.
 */
#include "Classes/game/update/UpdateHelper.h"

#include <cstdio>
#include <filesystem>

#include "Classes/basic/tool/JsonValue.h"
#include "engine/base/Log.h"
#include "engine/files/Json.h"

namespace fs = std::filesystem;
using eng::log;

std::string UpdateHelper::GetPath(const std::string& path) {
  const size_t end = path.rfind('/');
  // "a/b/c.png" gives "a/b".
  return end == std::string::npos ? "" : path.substr(0, end);
}

int UpdateHelper::MakeDirs(const std::string& path) {
  fs::path made;
  // A slash at the end makes an empty last level, which is skipped below: "data/Resources/" gives
  // "data", "Resources" and "".
  for (const fs::path& level : fs::path(path).lexically_normal()) {
    made /= level;
    std::error_code error;
    if (level.empty() || fs::is_directory(made, error)) continue;
    if (fs::exists(made, error)) {
      log("expect directory %s", made.c_str());
      return -1;
    }
    if (!fs::create_directory(made, error)) {
      log("[error]MakeDirs,Fail to create directory %s", made.c_str());
      return -1;
    }
    log("[trace]create dir %s", made.c_str());
  }
  return 0;
}

int UpdateHelper::RemoveDir(const std::string& path) {
  log("[trace]UpdateHelper::RemoveDir,[%s]", path.c_str());
  std::error_code error;
  // A folder that isn't there counts as a failure too.
  if (!fs::is_directory(path, error)) return -1;
  fs::remove_all(path, error);
  return error ? -1 : 0;
}

bool UpdateHelper::isInside(const std::string& name) {
  if (name.starts_with('/')) return false;
  for (const fs::path& part : fs::path(name)) {
    // Whole parts are compared: "a..b" passes, while "a/../b" is refused although it would end up
    // inside.
    if (part == "..") return false;
  }
  return true;
}

int UpdateHelper::replaceFile(const std::string& path, const std::string& content) {
  const std::string fresh = path + ".new";
  FILE* const file = std::fopen(fresh.c_str(), "wb");
  if (!file) return -1;
  const bool written = std::fwrite(content.data(), 1, content.size(), file) == content.size();
  // fclose() writes out what is still buffered, so its failure counts like that of fwrite().
  const bool closed = std::fclose(file) == 0;
  // The old file stays as it is until rename() puts the finished one in its place.
  if (written && closed && std::rename(fresh.c_str(), path.c_str()) == 0) return 0;
  std::remove(fresh.c_str());
  return -1;
}

int UpdateHelper::getJsonVer(const std::string& name, const std::string& content) {
  const rapidjson::Document document = eng::json::parse(content);
  if (document.HasParseError()) {
    log("[error]json file %s,parse error %s", name.c_str(), eng::json::problem(document));
    return 0;
  }
  int version = 0;
  try {
    version = GetJsonValueDefault<int>(document, "ver", 0);
  } catch (const JsonException& fault) {
    log("[error]json file %s,%s", name.c_str(), fault.what());
  }
  log("[trace]load json file %s,version = %d", name.c_str(), version);
  return version;
}
