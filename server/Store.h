#pragma once
// The roles of all accounts and the zone's record, in one SQLite file. What is saved is in that
// file when the call, or the transaction around it, is through.
//   Store store(folder / "roles.db");
//   const auto uin = store.add("u1", "Max", role);
// Handlers only look things up here; they change roles through their Call.

#include <cstdint>
#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

#include "server/Refusal.h"
#include "server/Role.pb.h"

struct sqlite3;

namespace server {

class Statement;
class ZoneState;

// The file or a record in it is damaged, or cannot be written.
struct StoreError : std::runtime_error {
  StoreError(Reason why, const std::string& what) : std::runtime_error(what), reason(why) {}
  Reason reason;  // for the player
};

class Store {
public:
  // Without a file everything is gone with the object.
  explicit Store(const std::filesystem::path& file);

  // All that the work saves is kept, or nothing when it throws.
  void transaction(const std::function<void()>& work);

  // All as it was saved last, in a file beside its own: "roles-before.db".
  void keepCopy();

  // The new role's id; nothing when the name is taken.
  std::optional<uint32_t> add(const std::string& account, const std::string& name,
                              const Role& role);
  // Under the id that it carries, and under no account.
  void addRival(const Role& role);
  void save(uint32_t uin, const Role& role);
  void save(const ZoneState& zone);

  bool has(uint32_t uin);
  // Nothing when there is no such role.
  std::optional<Role> load(uint32_t uin);
  // Players and rivals by their ids, as they were saved; without the damaged ones.
  std::vector<Role> all();
  ZoneState zone();

  // Whatever its capitals, but an exact one first.
  std::optional<uint32_t> uinOf(const std::string& name);
  std::vector<uint32_t> rolesOf(const std::string& account);
  std::string accountOf(uint32_t uin);

  // --- For Receipt. Only a role's latest ones are kept.
  // Grows with everything that is saved.
  int64_t changes() const;
  void addReceipt(uint32_t uin, int64_t number, const std::string& reply);
  std::optional<std::string> receipt(uint32_t uin, int64_t number);

private:
  Statement prepare(const char* sql);
  void execute(const char* sql);

  std::unique_ptr<sqlite3, int (*)(sqlite3*)> m_database;
};

}  // namespace server
