#pragma once

#include <string>

/// How reading a text went: `if (const ReadResult read = FromJson(text, record); !read) Log::Warning(read.error);`
struct [[nodiscard]] ReadResult {
    std::string error;     // where and why, without the values: "user.dragons[3].level: expected int"
    bool isEmpty = false;  // the text was sound, but held no value

    explicit operator bool() const { return error.empty(); }
};
