/*
 * Parses a file's bytes into the caller's message; an unreadable file counts as empty.
 */
#include "Classes/basic/map/MapBinReader.h"

#include "Classes/ProtoDescCpp/MapBin.pb.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"

int MapBinReader::Init(CMapBin& bin, const char* path) {
  const std::string bytes = eng::files().read(path).value_or("");
  eng::log("[trace]=============MapBinReader,file=%s,file_len=%zu", path, bytes.size());
  // The partial parse lets missing required fields pass, so IsInitialized() checks them.
  if (bin.ParsePartialFromString(bytes) && bin.IsInitialized()) return 0;
  eng::log("[error]=============MapBinReader::Init,read config %s fail 2!", path);
  return -1;
}
