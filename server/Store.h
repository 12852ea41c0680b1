#pragma once
// The roles of all accounts, in one SQLite table. What is saved is on disk when the call returns.
//   Store store(folder / "roles.db");
//   const auto uin = store.add("u1", "Max", role);
// Failures of the database throw std::runtime_error.

#include <cstdint>
#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "server/Role.pb.h"

struct sqlite3;

namespace server {

class Statement;

class Store {
public:
  // Without a file everything is gone with the object.
  explicit Store(const std::filesystem::path& file);

  // The new role's id; nothing when the name is taken.
  std::optional<uint32_t> add(const std::string& account, const std::string& name,
                              const Role& role);
  void save(uint32_t uin, const Role& role);

  std::optional<Role> load(uint32_t uin);
  std::vector<uint32_t> rolesOf(const std::string& account);
  std::string accountOf(uint32_t uin);

private:
  Statement prepare(const char* sql);

  std::unique_ptr<sqlite3, int (*)(sqlite3*)> m_database;
};

}  // namespace server
