#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

struct sqlite3;

/// Texts by their kind and key, in one file. For one thread at a time. Everything throws FileError, and a failed Write
/// leaves all as it was.
class Database {
public:
    struct Row {
        std::string kind, key, text;
    };

    /// Makes it if there is none. While it is open nobody else can open it.
    explicit Database(std::string file);
    Database(const Database&) = delete;
    Database& operator=(const Database&) = delete;
    ~Database();

    /// In the order of the keys' first writing.
    std::vector<Row> ReadAll() const;
    /// All of them, or none. One that is there already is replaced. One without text is gone when the file is next
    /// opened.
    void Write(const std::vector<Row>& rows);

private:
    void Run(const char* statement) const;
    [[noreturn]] void Fail(const char* what) const;

    const std::string _file;
    sqlite3* _database = nullptr;
};
