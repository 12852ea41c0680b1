/*
 * Keeps roles, the zone's record and receipts as serialized records in SQLite tables. Each method
 * prepares a Statement, binds its values in the order of the placeholders and steps through the
 * rows; the statement is finalized when it goes out of scope. A failing step or command becomes a
 * StoreError, whose reason tells damage from a write that did not succeed. Outside transaction()
 * each writing statement commits by itself.
 */
#include "server/Store.h"

#include <sqlite3.h>

#include "engine/base/Log.h"
#include "server/Texts.h"
#include "server/Zone.h"
#include "server/ZoneState.pb.h"

namespace server {
namespace {

// No write-ahead file: however the server ends, a copy of the one file holds everything.
constexpr char kSchema[] =
    "PRAGMA journal_mode = DELETE;"
    "CREATE TABLE IF NOT EXISTS roles "
    "(uin INTEGER PRIMARY KEY, account TEXT NOT NULL, name TEXT NOT NULL UNIQUE, record BLOB);"
    "CREATE INDEX IF NOT EXISTS accounts ON roles (account);"
    "CREATE TABLE IF NOT EXISTS zone (id INTEGER PRIMARY KEY, record BLOB);"
    "CREATE TABLE IF NOT EXISTS receipts "
    "(id INTEGER PRIMARY KEY, uin INTEGER NOT NULL, number INTEGER NOT NULL, reply BLOB);"
    "CREATE INDEX IF NOT EXISTS payers ON receipts (uin);";

constexpr int64_t kReceiptsOfRole = 32;  // far more than a client has requests under way
constexpr int kPatience = 2000;          // milliseconds, while somebody else reads the file

// SQLite remembers only the latest error of a connection, so this has to be called before anything
// else is asked of the database.
[[noreturn]] void throwLastError(sqlite3* database) {
  const int code = sqlite3_errcode(database);
  const bool isDamaged = code == SQLITE_CORRUPT || code == SQLITE_NOTADB;
  const char* const file = sqlite3_db_filename(database, "main");
  throw StoreError(isDamaged ? Reason::DAMAGED : Reason::CANNOT_SAVE,
                   std::string(file ? file : "the roles' file") + ": " + sqlite3_errmsg(database));
}

// A record that parses but lacks a required field counts as damaged too. The id comes from the row
// and not from the record, because add() serializes the role before its id has been chosen.
Role parsedRole(uint32_t uin, const std::string& record) {
  Role role;
  if (!role.ParsePartialFromString(record) || !role.IsInitialized()) {
    throw StoreError(Reason::DAMAGED, "the record of role " + std::to_string(uin) + " is damaged");
  }
  role.mutable_player()->set_uin(uin);
  return role;
}

}  // namespace

// One question to the database: its values in order, then row after row.
class Statement {
public:
  explicit Statement(sqlite3_stmt* statement) : m_statement(statement, sqlite3_finalize) {}

  // SQLite numbers placeholders from 1, hence the increment before use. All the bind functions
  // share this count, so chained calls fill the first, second and third placeholder in turn.
  Statement& bind(int64_t value) {
    sqlite3_bind_int64(m_statement.get(), ++m_bound, value);
    return *this;
  }
  Statement& bind(const std::string& text) {
    sqlite3_bind_text(m_statement.get(), ++m_bound, text.data(), static_cast<int>(text.size()),
                      SQLITE_TRANSIENT);
    return *this;
  }
  Statement& bind(const google::protobuf::MessageLite& record) {
    // It could never be read again.
    if (!record.IsInitialized()) throw std::logic_error("a record lacks a required field");
    return bindBytes(record.SerializeAsString());
  }
  Statement& bindBytes(const std::string& bytes) {
    // SQLITE_TRANSIENT makes SQLite take its own copy. It has to, since the bytes of a serialized
    // record are a temporary that is gone before next() runs.
    sqlite3_bind_blob(m_statement.get(), ++m_bound, bytes.data(), static_cast<int>(bytes.size()),
                      SQLITE_TRANSIENT);
    return *this;
  }

  // Whether there is another row.
  bool next() {
    // The first call also carries out an INSERT, UPDATE or DELETE; binding alone changes nothing.
    // That is why writers call next() even though they expect no row.
    const int result = sqlite3_step(m_statement.get());
    if (result == SQLITE_ROW) return true;
    if (result == SQLITE_DONE) return false;
    throwLastError(sqlite3_db_handle(m_statement.get()));
  }

  // The first column.
  uint32_t uin() const { return static_cast<uint32_t>(sqlite3_column_int64(m_statement.get(), 0)); }
  std::string bytes(int column = 0) const {
    // SQLite gives a null pointer for NULL and for a blob of no length; both come back as an empty
    // string.
    const void* const data = sqlite3_column_blob(m_statement.get(), column);
    const int size = sqlite3_column_bytes(m_statement.get(), column);
    return data ? std::string(static_cast<const char*>(data), size) : std::string();
  }

private:
  std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> m_statement;
  int m_bound = 0;
};

Store::Store(const std::filesystem::path& file) : m_database(nullptr, sqlite3_close) {
  // Made absolute first, since a bare file name such as "roles.db" has an empty parent path.
  if (!file.empty())
    std::filesystem::create_directories(std::filesystem::absolute(file).parent_path());
  sqlite3* database = nullptr;
  const int result = sqlite3_open(file.empty() ? ":memory:" : file.c_str(), &database);
  // Taken over before the result is looked at: SQLite usually hands out a connection even when
  // opening fails. It holds the error message and still has to be closed.
  m_database.reset(database);
  if (result != SQLITE_OK) {
    throw StoreError(Reason::CANNOT_SAVE, file.string() + ": " + sqlite3_errmsg(database));
  }
  // Set before the schema is run, so that this too waits for another reader instead of failing at
  // once.
  sqlite3_busy_timeout(database, kPatience);
  execute(kSchema);
}

Statement Store::prepare(const char* sql) {
  sqlite3_stmt* statement = nullptr;
  if (sqlite3_prepare_v2(m_database.get(), sql, -1, &statement, nullptr) != SQLITE_OK) {
    throwLastError(m_database.get());
  }
  return Statement(statement);
}

void Store::execute(const char* sql) {
  if (sqlite3_exec(m_database.get(), sql, nullptr, nullptr, nullptr) != SQLITE_OK) {
    throwLastError(m_database.get());
  }
}

// Cannot be nested: SQLite refuses a BEGIN inside an open transaction, so the inner call would
// throw. BEGIN stands outside the try block, so its own failure rolls back nothing.
void Store::transaction(const std::function<void()>& work) {
  execute("BEGIN");
  try {
    work();
    execute("COMMIT");
  } catch (...) {
    // Some failures have ended the transaction already.
    sqlite3_exec(m_database.get(), "ROLLBACK", nullptr, nullptr, nullptr);
    throw;
  }
}

void Store::keepCopy() {
  std::filesystem::path file = sqlite3_db_filename(m_database.get(), "main");
  // A store in memory has no file to lay a copy beside.
  if (file.empty()) return;
  file.replace_filename(file.stem().concat("-before.db"));
  const Store copy(file);
  sqlite3_backup* const backup =
      sqlite3_backup_init(copy.m_database.get(), "main", m_database.get(), "main");
  sqlite3_backup_step(backup, -1);
  if (sqlite3_backup_finish(backup) != SQLITE_OK) throwLastError(copy.m_database.get());
}

std::optional<uint32_t> Store::add(const std::string& account, const std::string& name,
                                   const Role& role) {
  // The new id is one above the highest below kFirstRivalUin, so rivals do not push players' ids
  // up. With no player yet, max() is NULL and the first one gets kFirstUin + 1; after kFirstUin +
  // 3 comes kFirstUin + 4. Choosing and inserting in one statement leaves no gap in which somebody
  // else could take the id. A taken name inserts nothing and so returns no row.
  Statement insert = prepare(
      "INSERT INTO roles SELECT ifnull(max(uin), ?) + 1, ?, ?, ? FROM roles WHERE uin < ? "
      "ON CONFLICT (name) DO NOTHING RETURNING uin");
  insert.bind(int64_t{kFirstUin}).bind(account).bind(name).bind(role).bind(int64_t{kFirstRivalUin});
  if (!insert.next()) return {};
  const uint32_t uin = insert.uin();
  // Runs the statement to its end. Outside a transaction that is when SQLite commits, so a failure
  // to commit is thrown here rather than lost.
  insert.next();
  return uin;
}

// Unlike add(), this throws when the id or the name is taken already.
void Store::addRival(const Role& role) {
  Statement insert = prepare("INSERT INTO roles VALUES (?, '', ?, ?)");
  insert.bind(static_cast<int64_t>(role.player().uin())).bind(role.player().nick()).bind(role);
  insert.next();
}

void Store::save(uint32_t uin, const Role& role) {
  // The numbered placeholders let the values be bound as id, then record. Name and account keep
  // their columns, and an id without a row changes nothing and raises no error.
  prepare("UPDATE roles SET record = ?2 WHERE uin = ?1").bind(int64_t{uin}).bind(role).next();
}

void Store::save(const ZoneState& zone) {
  prepare("INSERT OR REPLACE INTO zone VALUES (?, ?)").bind(int64_t{kZone}).bind(zone).next();
}

bool Store::has(uint32_t uin) {
  return prepare("SELECT uin FROM roles WHERE uin = ?").bind(int64_t{uin}).next();
}

std::optional<Role> Store::load(uint32_t uin) {
  Statement query = prepare("SELECT record FROM roles WHERE uin = ?");
  if (!query.bind(int64_t{uin}).next()) return {};
  return parsedRole(uin, query.bytes());
}

// One damaged record is logged and left out, so that it does not keep the others from loading.
// Errors of the query itself still end the call.
std::vector<Role> Store::all() {
  Statement query = prepare("SELECT uin, record FROM roles ORDER BY uin");
  std::vector<Role> roles;
  while (query.next()) {
    try {
      roles.push_back(parsedRole(query.uin(), query.bytes(1)));
    } catch (const StoreError& error) {
      eng::log("[server] %s", error.what());
    }
  }
  return roles;
}

// Before the first save there is no row, and the caller gets an empty record.
ZoneState Store::zone() {
  Statement query = prepare("SELECT record FROM zone");
  ZoneState zone;
  if (query.next() && !zone.ParseFromString(query.bytes())) {
    throw StoreError(Reason::DAMAGED, "the record of the zone is damaged");
  }
  return zone;
}

std::optional<uint32_t> Store::uinOf(const std::string& name) {
  Statement exact = prepare("SELECT uin FROM roles WHERE name = ?");
  // The exact search can use the index behind the UNIQUE name. Only when it fails are all names
  // read and compared; if several differ just in capitals, the lowest id wins.
  if (exact.bind(name).next()) return exact.uin();

  const std::u32string wanted = withoutCapitals(name);
  Statement all = prepare("SELECT uin, name FROM roles ORDER BY uin");
  while (all.next()) {
    if (withoutCapitals(all.bytes(1)) == wanted) return all.uin();
  }
  return {};
}

std::vector<uint32_t> Store::rolesOf(const std::string& account) {
  Statement query = prepare("SELECT uin FROM roles WHERE account = ? ORDER BY uin");
  query.bind(account);
  std::vector<uint32_t> roles;
  while (query.next()) roles.push_back(query.uin());
  return roles;
}

// Empty for an unknown role, and also for a rival, which is stored under no account.
std::string Store::accountOf(uint32_t uin) {
  Statement query = prepare("SELECT account FROM roles WHERE uin = ?");
  return query.bind(int64_t{uin}).next() ? query.bytes() : std::string();
}

// Counts rows since this connection was opened, so only the difference between two calls means
// anything. An UPDATE counts its row even when the new record equals the old one.
int64_t Store::changes() const { return sqlite3_total_changes(m_database.get()); }

void Store::addReceipt(uint32_t uin, int64_t number, const std::string& reply) {
  Statement insert = prepare("INSERT INTO receipts (uin, number, reply) VALUES (?, ?, ?)");
  insert.bind(int64_t{uin}).bind(number).bindBytes(reply).next();
  // Sorted from the newest, the first 32 are skipped and the rest deleted; LIMIT -1 means no
  // limit. When a role gets its 33rd receipt, its oldest one goes.
  Statement forget = prepare(
      "DELETE FROM receipts WHERE id IN "
      "(SELECT id FROM receipts WHERE uin = ? ORDER BY id DESC LIMIT -1 OFFSET ?)");
  forget.bind(int64_t{uin}).bind(kReceiptsOfRole).next();
}

// No value means that there is no receipt, while an empty string is a receipt for a request that
// had no reply. Callers must keep the two apart.
std::optional<std::string> Store::receipt(uint32_t uin, int64_t number) {
  Statement query = prepare("SELECT reply FROM receipts WHERE uin = ? AND number = ?");
  if (!query.bind(int64_t{uin}).bind(number).next()) return {};
  return query.bytes();
}

}  // namespace server
