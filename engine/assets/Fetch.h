#pragma once

#include "engine/network/Http.h"

namespace detail {

/// Brings one file from a host or a folder into the data folder, where it waits to be checked and goes unless it is
/// moved away. Failures throw std::runtime_error.
class Fetch {
public:
    /// `base` is an address of the web or a folder, and `path` begins with a slash.
    Fetch(const std::string& base, std::string path, int64_t mostBytes);
    Fetch(const Fetch&) = delete;
    ~Fetch();

    /// Takes away what an earlier run has left.
    static void ClearLeftovers();

    bool IsDone() const { return !_transfer || _transfer->IsDone(); }
    int64_t ReceivedBytes() const { return _transfer ? _transfer->ReceivedBytes() : 0; }
    std::string Bytes() const;
    void MoveTo(const std::string& file) const;

private:
    std::string _path, _waitingFile;
    std::optional<HttpTransfer> _transfer;  // none from a folder
};

}  // namespace detail
