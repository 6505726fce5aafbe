/*
 * Keeps rows of text in an SQLite file and reports failures as `FileError`. The constructor claims
 * the file, sets up the table and drops rows with empty text; after that `ReadAll` reads
 * everything and `Write` stores a batch within one transaction. SQLite's own disk writes are sent
 * through `Outside<Disk>`, which is arranged before the first file is opened.
 */
#include "localserver/realm/Database.h"

#include <memory>

#include <fmt/core.h>
#include <sqlite3.h>
#include <unistd.h>

#include "engine/device/Files.h"
#include "engine/device/Outside.h"

namespace {

constexpr int kPatience = 2000;  // milliseconds, for a server that is just ending

struct Finalizer {
    void operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }
};
using Statement = std::unique_ptr<sqlite3_stmt, Finalizer>;

/// As all files do, so that a test can fill the disk.
ssize_t WriteToDisk(int descriptor, const void* bytes, size_t count, off_t offset) {
    if (lseek(descriptor, offset, SEEK_SET) < 0) return -1;
    return Outside<Disk>().Write(descriptor, {static_cast<const char*>(bytes), count});
}

void ReplaceWriting() {
    sqlite3_vfs* const files = sqlite3_vfs_find(nullptr);
    files->xSetSystemCall(files, "pwrite64", reinterpret_cast<sqlite3_syscall_ptr>(WriteToDisk));
}

std::string TextIn(const Statement& row, int column) {
    // The text must be fetched before its byte count, as fetching may convert the value. With the
    // count, text that holds zero bytes stays whole.
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(row.get(), column));
    return text ? std::string(text, size_t(sqlite3_column_bytes(row.get(), column))) : std::string();
}

}  // namespace

Database::Database(std::string file) : _file(std::move(file)) {
    [[maybe_unused]] static const bool once = (ReplaceWriting(), true);
    Files::CreateFolderOf(_file);
    try {
        if (sqlite3_open(_file.c_str(), &_database) != SQLITE_OK) Fail("open");
        // Set before the first statement that can meet another server's lock. The transaction
        // below takes the lock at once, and the exclusive mode holds it until the file is closed.
        sqlite3_busy_timeout(_database, kPatience);
        // What was written outlives the process, though not always a failure of power.
        Run("PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL;"
            "CREATE TABLE IF NOT EXISTS rows (kind TEXT, key TEXT, text TEXT, PRIMARY KEY (kind, key));"
            "BEGIN EXCLUSIVE; DELETE FROM rows WHERE text = ''; COMMIT");
    } catch (...) {
        // No destructor runs for an object whose constructor throws, so the connection is closed
        // here.
        sqlite3_close(_database);
        throw;
    }
}

Database::~Database() { sqlite3_close(_database); }

std::vector<Database::Row> Database::ReadAll() const {
    sqlite3_stmt* prepared = nullptr;
    const char select[] = "SELECT kind, key, text FROM rows ORDER BY rowid";
    if (sqlite3_prepare_v2(_database, select, -1, &prepared, nullptr) != SQLITE_OK) Fail("read");
    const Statement statement(prepared);
    std::vector<Row> rows;
    int step = sqlite3_step(prepared);
    for (; step == SQLITE_ROW; step = sqlite3_step(prepared)) {
        rows.push_back({TextIn(statement, 0), TextIn(statement, 1), TextIn(statement, 2)});
    }
    // The loop also ends on an error, and a partial list would otherwise pass for the whole.
    if (step != SQLITE_DONE) Fail("read");
    return rows;
}

void Database::Write(const std::vector<Row>& rows) {
    if (rows.empty()) return;
    Run("BEGIN");
    try {
        sqlite3_stmt* prepared = nullptr;
        // Updating in place keeps the `rowid`, and with it the order that `ReadAll` gives;
        // replacing the row would move it to the end.
        const char upsert[] = "INSERT INTO rows VALUES (?, ?, ?) ON CONFLICT DO UPDATE SET text = excluded.text";
        if (sqlite3_prepare_v2(_database, upsert, -1, &prepared, nullptr) != SQLITE_OK) Fail("write");
        const Statement statement(prepared);
        for (const Row& row : rows) {
            int column = 0;
            for (const std::string* value : {&row.kind, &row.key, &row.text}) {
                sqlite3_bind_text64(prepared, ++column, value->data(), value->size(), SQLITE_STATIC, SQLITE_UTF8);
            }
            if (sqlite3_step(prepared) != SQLITE_DONE) Fail("write");
            sqlite3_reset(prepared);
        }
        Run("COMMIT");
    } catch (...) {
        // After some errors, such as a full disk, SQLite may have rolled back by itself. This
        // avoids `Run`, whose own exception would hide the first one.
        if (!sqlite3_get_autocommit(_database)) sqlite3_exec(_database, "ROLLBACK", nullptr, nullptr, nullptr);
        throw;
    }
}

void Database::Run(const char* statement) const {
    if (sqlite3_exec(_database, statement, nullptr, nullptr, nullptr) != SQLITE_OK) Fail("write");
}

void Database::Fail(const char* what) const {
    const int code = sqlite3_errcode(_database);
    std::string why = sqlite3_errmsg(_database), advice;
    if (code == SQLITE_BUSY) advice = ". Another server uses it: end that one, or name another folder with --data";
    if (code == SQLITE_CORRUPT || code == SQLITE_NOTADB) advice = ". Mend it, or move it away to start anew";
    // A full disk can also appear as a general I/O error, so the system's error number is asked as
    // well.
    if (code == SQLITE_FULL || sqlite3_system_errno(_database) == ENOSPC) why = "No space left on device";
    throw FileError(fmt::format("Can't {} {}: {}{}", what, _file, why, advice));
}
