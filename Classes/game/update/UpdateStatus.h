#pragma once
// How far the resource update is. The worker writes it, the update screen takes a copy.

#include <stdexcept>
#include <string>

enum UpdateState {
  CHECK_VERSION = 0,      // reading the versions
  DOWNLOAD_RESOURCE = 1,  // the list of packages is known
  EXTRACT_RESOURCE = 2,   // from the first unpacking on
  UPDATE_DONE = 3,        // with or without an error
};

enum UpdateError {
  UPDATE_OK = 0,
  UPDATE_NO_HANDLE = 1001,
  UPDATE_TRANSFER_FAILED = 1002,
  UPDATE_BAD_VERSION_FILE = 1004,
  UPDATE_BAD_ELEMENT = 1005,
  UPDATE_BAD_MEMBER = 1006,
  UPDATE_WRONG_SIGN = 1007,
  UPDATE_NO_ARCHIVE = 1008,
  UPDATE_EXTRACT_FAILED = 1009,
  UPDATE_NO_LOCAL_FILE = 1010,
};

struct UpdateStatus {
  int state = CHECK_VERSION;
  int pkgCount = 0;
  int pkgIndex = 0;  // of the package in hand, from 1
  int percent = 0;   // of its download or of its unpacking
  std::string fileName = {};
  int errorCode = UPDATE_OK;
  bool needRestart = false;  // native code has come
};

// Ends the worker's run; the message is the file that it is about.
class UpdateException : public std::runtime_error {
public:
  UpdateException(const std::string& fileName, UpdateError reason)
      : std::runtime_error(fileName), code(reason) {}
  const UpdateError code;
};
