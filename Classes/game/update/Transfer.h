#pragma once
// One download into an open file. Long ones are fine as long as something arrives.

#include <cstdio>
#include <functional>
#include <string>

struct TransferResult {
  int code = 0;  // of libcurl; 0 when all has arrived, whatever the server answered
  long response = 0;
  long fileTime = -1;  // of the file at the server, when it tells
};

class Transfer {
public:
  // Told now and then while data arrive; false ends the transfer.
  using Progress = std::function<bool(double total, double now)>;

  Transfer();
  ~Transfer();
  Transfer(const Transfer&) = delete;
  Transfer& operator=(const Transfer&) = delete;

  bool isReady() const { return m_handle; }
  TransferResult fetch(const std::string& address, FILE* file, const Progress& progress);

private:
  void* m_handle;
};
