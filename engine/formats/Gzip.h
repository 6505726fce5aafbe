#pragma once

#include <optional>
#include <string>
#include <string_view>

/// A small stream can unpack to a thousand times its size, so unpacking has a limit.
inline constexpr size_t kMostUnpackedBytes = 256 << 20;

/// One gzip stream (RFC 1952).
std::string ToGzip(std::string_view bytes);
/// None for a stream that is damaged or cut, or would unpack to more than `limit`. What follows its end is ignored.
std::optional<std::string> FromGzip(std::string_view stream, size_t limit = kMostUnpackedBytes);

/// One zlib stream (RFC 1950), under the same rules.
std::string ToZlib(std::string_view bytes);
std::optional<std::string> FromZlib(std::string_view stream, size_t limit = kMostUnpackedBytes);
