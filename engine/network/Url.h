#pragma once

#include <optional>
#include <string>

/// The parts of an absolute address, as they are sent.
struct Url {
    static std::optional<Url> Parse(const std::string& address);

    /// Whether it names this machine.
    bool IsLoopback() const;
    std::string Authority() const;  // host and port
    std::string Target() const;     // path and query

    std::string scheme;  // in lower case
    std::string host;    // without the brackets of an IPv6 address
    std::string port;    // empty for the scheme's own
    std::string path;    // escaped; at least "/"
    std::string query;   // without its "?"
};
