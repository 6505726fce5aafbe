#include "engine/formats/Gzip.h"

#include <algorithm>
#include <climits>
#include <memory>
#include <stdexcept>

#define ZLIB_CONST
#include <zlib.h>

namespace {

// zlib is told the kind of stream together with the size of the window.
constexpr int kZlibStream = MAX_WBITS;
constexpr int kGzipStream = MAX_WBITS + 16;
constexpr int kMemoryLevel = 8;

/// zlib counts in 32 bits, so each step is given at most that much.
int Step(z_stream& stream, int (*work)(z_stream*, int), std::string_view input, std::string& output) {
    const size_t left = input.size() - stream.total_in;
    stream.next_in = reinterpret_cast<const Bytef*>(input.data()) + stream.total_in;
    stream.avail_in = uInt(std::min<size_t>(left, UINT_MAX));
    stream.next_out = reinterpret_cast<Bytef*>(output.data()) + stream.total_out;
    stream.avail_out = uInt(std::min<size_t>(output.size() - stream.total_out, UINT_MAX));
    return work(&stream, stream.avail_in == left ? Z_FINISH : Z_NO_FLUSH);
}

std::string Pack(std::string_view bytes, int kind) {
    z_stream stream{};
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, kind, kMemoryLevel, Z_DEFAULT_STRATEGY) != Z_OK) {
        throw std::bad_alloc();
    }
    const std::unique_ptr<z_stream, decltype(&deflateEnd)> end(&stream, deflateEnd);
    std::string packed(deflateBound(&stream, bytes.size()), '\0');
    int state = Z_OK;
    while (state == Z_OK) state = Step(stream, deflate, bytes, packed);
    if (state != Z_STREAM_END) throw std::logic_error("A packed stream is larger than its bound");
    packed.resize(stream.total_out);
    return packed;
}

/// A gzip stream ends with its unpacked size, which is believed as far as the method could have packed that much.
size_t GuessSize(std::string_view packed, int kind) {
    constexpr size_t kBestRatio = 1032;
    if (kind != kGzipStream || packed.size() < 4) return packed.size() * 4;
    size_t stated = 0;
    for (size_t i = 1; i <= 4; ++i) stated = stated << 8 | uint8_t(packed[packed.size() - i]);
    return std::min(stated, packed.size() * kBestRatio);
}

std::optional<std::string> Unpack(std::string_view packed, int kind, size_t limit) {
    z_stream stream{};
    if (inflateInit2(&stream, kind) != Z_OK) throw std::bad_alloc();
    const std::unique_ptr<z_stream, decltype(&inflateEnd)> end(&stream, inflateEnd);
    std::string bytes;
    int state = Z_OK;
    do {
        const size_t wanted = std::max(bytes.size() * 2, GuessSize(packed, kind));
        bytes.resize(std::min(wanted, limit) + 1);  // one more shows that the limit is passed
        state = Step(stream, inflate, packed, bytes);
        if (stream.total_out > limit) return std::nullopt;
    } while (state == Z_OK || (state == Z_BUF_ERROR && stream.avail_out == 0));

    if (state != Z_STREAM_END) return std::nullopt;
    bytes.resize(stream.total_out);
    return bytes;
}

}  // namespace

std::string ToGzip(std::string_view bytes) { return Pack(bytes, kGzipStream); }
std::optional<std::string> FromGzip(std::string_view stream, size_t limit) {
    return Unpack(stream, kGzipStream, limit);
}

std::string ToZlib(std::string_view bytes) { return Pack(bytes, kZlibStream); }
std::optional<std::string> FromZlib(std::string_view stream, size_t limit) {
    return Unpack(stream, kZlibStream, limit);
}
