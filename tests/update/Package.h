#pragma once
// Packages as the content server offers them.

#include <string>
#include <vector>

#include "tests/kit/HttpServer.h"

struct Entry {
  std::string name, content;
};

// An archive, whatever the names are.
std::string zip(const std::vector<Entry>& entries);
std::string sign(const std::string& package);
// One element of the version file.
std::string row(int version, const std::string& pkg, const std::string& signature);
// Offers a package as version 2.
void offer(kit::HttpServer& server, const std::string& package, const std::string& signature);
