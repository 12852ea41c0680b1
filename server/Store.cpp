#include "server/Store.h"

#include <sqlite3.h>

#include <stdexcept>
#include <string_view>

#include "server/Zone.h"

namespace server {
namespace {

constexpr char kSchema[] =
    "PRAGMA journal_mode = WAL;"
    "CREATE TABLE IF NOT EXISTS roles "
    "(uin INTEGER PRIMARY KEY, account TEXT NOT NULL, name TEXT NOT NULL UNIQUE, record BLOB);"
    "CREATE INDEX IF NOT EXISTS accounts ON roles (account);";

}  // namespace

// One question to the database: its values in order, then row after row.
class Statement {
public:
  explicit Statement(sqlite3_stmt* statement) : m_statement(statement, sqlite3_finalize) {}

  Statement& bind(int64_t value) {
    sqlite3_bind_int64(m_statement.get(), ++m_bound, value);
    return *this;
  }
  Statement& bind(const std::string& text) {
    sqlite3_bind_text(m_statement.get(), ++m_bound, text.data(), static_cast<int>(text.size()),
                      SQLITE_TRANSIENT);
    return *this;
  }
  Statement& bind(const Role& role) {
    const std::string bytes = role.SerializeAsString();
    sqlite3_bind_blob(m_statement.get(), ++m_bound, bytes.data(), static_cast<int>(bytes.size()),
                      SQLITE_TRANSIENT);
    return *this;
  }

  // Whether there is another row.
  bool next() {
    const int result = sqlite3_step(m_statement.get());
    if (result == SQLITE_ROW) return true;
    if (result == SQLITE_DONE) return false;
    throw std::runtime_error(sqlite3_errmsg(sqlite3_db_handle(m_statement.get())));
  }

  int64_t number() const { return sqlite3_column_int64(m_statement.get(), 0); }
  std::string bytes() const {
    const void* const data = sqlite3_column_blob(m_statement.get(), 0);
    const int size = sqlite3_column_bytes(m_statement.get(), 0);
    return data ? std::string(static_cast<const char*>(data), size) : std::string();
  }

private:
  std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> m_statement;
  int m_bound = 0;
};

Store::Store(const std::filesystem::path& file) : m_database(nullptr, sqlite3_close) {
  if (!file.empty())
    std::filesystem::create_directories(std::filesystem::absolute(file).parent_path());
  sqlite3* database = nullptr;
  const int result = sqlite3_open(file.empty() ? ":memory:" : file.c_str(), &database);
  m_database.reset(database);
  if (result != SQLITE_OK ||
      sqlite3_exec(database, kSchema, nullptr, nullptr, nullptr) != SQLITE_OK) {
    throw std::runtime_error(file.string() + ": " + sqlite3_errmsg(database));
  }
}

Statement Store::prepare(const char* sql) {
  sqlite3_stmt* statement = nullptr;
  if (sqlite3_prepare_v2(m_database.get(), sql, -1, &statement, nullptr) != SQLITE_OK) {
    throw std::runtime_error(sqlite3_errmsg(m_database.get()));
  }
  return Statement(statement);
}

std::optional<uint32_t> Store::add(const std::string& account, const std::string& name,
                                   const Role& role) {
  Statement insert = prepare(
      "INSERT INTO roles SELECT ifnull(max(uin), ?) + 1, ?, ?, ? FROM roles WHERE true "
      "ON CONFLICT (name) DO NOTHING RETURNING uin");
  insert.bind(int64_t{kFirstUin}).bind(account).bind(name).bind(role);
  if (!insert.next()) return {};
  const auto uin = static_cast<uint32_t>(insert.number());
  insert.next();
  return uin;
}

void Store::save(uint32_t uin, const Role& role) {
  prepare("UPDATE roles SET record = ?2 WHERE uin = ?1").bind(int64_t{uin}).bind(role).next();
}

std::optional<Role> Store::load(uint32_t uin) {
  Statement query = prepare("SELECT record FROM roles WHERE uin = ?");
  Role role;
  if (!query.bind(int64_t{uin}).next() || !role.ParseFromString(query.bytes())) return {};
  return role;
}

std::vector<uint32_t> Store::rolesOf(const std::string& account) {
  Statement query = prepare("SELECT uin FROM roles WHERE account = ? ORDER BY uin");
  query.bind(account);
  std::vector<uint32_t> roles;
  while (query.next()) roles.push_back(static_cast<uint32_t>(query.number()));
  return roles;
}

std::string Store::accountOf(uint32_t uin) {
  Statement query = prepare("SELECT account FROM roles WHERE uin = ?");
  return query.bind(int64_t{uin}).next() ? query.bytes() : std::string();
}

}  // namespace server
