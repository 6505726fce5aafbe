#pragma once

#include <string>
#include <string_view>

#include "engine/values/OrderedMap.h"

/// Keys and passwords, which are settings and never source: `Outside<Secrets>().Get("hashKey")`. For any thread. Never
/// log what it answers.
class Secrets {
public:
    /// Those of secrets.txt in the project's folder, which tools/secrets fills and git ignores.
    static Secrets& Real();
    /// From lines "name=value".
    explicit Secrets(std::string_view lines);

    /// Throws std::runtime_error when it is missing or empty: nothing shall be protected by an empty key.
    const std::string& Get(std::string_view name) const;
    // These throw also when the value has another form.
    int GetNumber(std::string_view name) const;
    std::string GetBytes(std::string_view name, size_t count) const;  // written in hexadecimal

private:
    OrderedMap<std::string, std::string> _values;
};
