#pragma once
// Folders and versions on the disk, for the resource update.

#include <string>

class UpdateHelper {
public:
  // The path before its last "/".
  static std::string GetPath(const std::string& path);
  // With all levels above it. 0, or -1 when something else stands there.
  static int MakeDirs(const std::string& path);
  // With all that it holds. 0, or -1.
  static int RemoveDir(const std::string& path);

  // Whether a name out of a package or a version file stays below the folder that it is put in.
  static bool isInside(const std::string& name);
  // The whole file, or the old one stays. 0, or -1.
  static int replaceFile(const std::string& path, const std::string& content);

  // The version in a file of the form {"ver": 3}; 0 when there is none. The name is for the log.
  static int getJsonVer(const std::string& name, const std::string& content);
};
