#pragma once
// Reads a level map file: the whole file is one CMapBin.

class CMapBin;

namespace MapBinReader {

// 0, or -1 for a file that is missing or broken; the message is then of no use.
int Init(CMapBin& bin, const char* path);

}  // namespace MapBinReader
