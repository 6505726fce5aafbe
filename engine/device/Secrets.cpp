#include "engine/device/Secrets.h"

#include <stdexcept>

#include <fmt/core.h>

#include "engine/content/Content.h"
#include "engine/device/Files.h"
#include "engine/formats/Hex.h"
#include "engine/values/Strings.h"

namespace {

[[noreturn]] void FailAtSecrets(std::string_view name, std::string_view trouble) {
    throw std::runtime_error(fmt::format("The setting {} of secrets.txt is {}", name, trouble));
}

}  // namespace

Secrets& Secrets::Real() {
    static Secrets secrets(Files::ReadText(Content::InProject("secrets.txt")).value_or(""));
    return secrets;
}

Secrets::Secrets(std::string_view lines) {
    for (const std::string_view line : Split(lines, "\n")) {
        const size_t equals = line.find('=');
        if (equals != line.npos) _values[Trim(line.substr(0, equals))] = Trim(line.substr(equals + 1));
    }
}

const std::string& Secrets::Get(std::string_view name) const {
    const std::string* value = _values.Find(name);
    if (!value || value->empty()) FailAtSecrets(name, "missing; tools/secrets makes it");
    return *value;
}

int Secrets::GetNumber(std::string_view name) const {
    int number = 0;
    if (!ParseValue(Get(name), number)) FailAtSecrets(name, "not a number");
    return number;
}

std::string Secrets::GetBytes(std::string_view name, size_t count) const {
    const std::optional<std::string> bytes = FromHex(Get(name));
    if (!bytes || bytes->size() != count) FailAtSecrets(name, fmt::format("not {} bytes in hexadecimal", count));
    return *bytes;
}
