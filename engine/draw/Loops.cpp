#include "engine/draw/Loops.h"

#include <cstring>
#include <utility>

// The loops are compiled a second time for AVX2, so all their steps must become part of their caller.
#define STEP [[gnu::always_inline]] inline

namespace detail {
namespace {

using Floats = float __attribute__((ext_vector_type(8)));
using Ints = int32_t __attribute__((ext_vector_type(8)));
using Words = uint32_t __attribute__((ext_vector_type(8)));
using Halves = uint16_t __attribute__((ext_vector_type(16)));
using Pairs = uint64_t __attribute__((ext_vector_type(4)));

constexpr Ints kLanes = {0, 1, 2, 3, 4, 5, 6, 7};

/// A number for each of eight pixels, in both halves of its lane.
struct Weights {
    Halves both;
    STEP explicit Weights(const Ints& each) : both(Halves(each | each << 16)) {}
};

/// Eight pixels, with sixteen bits for each channel so that there is room to multiply.
struct Eight {
    Halves blueRed, greenAlpha;

    STEP static Eight Of(const Words& pixels) { return {Halves(pixels) & 255, Halves(pixels) >> 8}; }
    STEP Weights Alpha() const { return Weights(Ints(Words(greenAlpha) >> 16)); }
    STEP Eight operator+(const Eight& other) const { return {blueRed + other.blueRed, greenAlpha + other.greenAlpha}; }

    /// 255 is 1.
    STEP Eight operator*(const Eight& factors) const {
        const Halves low = blueRed * factors.blueRed + 128, high = greenAlpha * factors.greenAlpha + 128;
        return {(low + (low >> 8)) >> 8, (high + (high >> 8)) >> 8};
    }
    STEP Eight operator*(const Weights& weights) const { return *this * Eight{weights.both, weights.both}; }

    /// 256 is all of the other.
    STEP Eight Mixed(const Eight& other, const Weights& share) const {
        return {((blueRed << 8) + (other.blueRed - blueRed) * share.both + 128) >> 8,
                ((greenAlpha << 8) + (other.greenAlpha - greenAlpha) * share.both + 128) >> 8};
    }

    STEP void BlendOver(Pixel* target) const {
        Words below;
        std::memcpy(&below, target, sizeof below);
        const Halves rest = 255 - Alpha().both;
        const Eight sum = *this + Of(below) * Eight{rest, rest};
        const Halves packed = sum.blueRed | sum.greenAlpha << 8;
        std::memcpy(target, &packed, sizeof packed);
    }
};

/// The colour and the flash of a command.
struct Tint {
    Eight factors;
    Weights flash;
    bool hasColor, hasFlash;

    STEP explicit Tint(const Command& command)
        : factors(Eight::Of(Words(PixelOf(command.color)))),
          flash(Ints(int32_t(command.flash + command.flash / 128))),
          hasColor(command.color != Rgba{}),
          hasFlash(command.flash > 0) {}

    STEP Eight Of(Eight pixels) const {
        if (hasColor) pixels = pixels * factors;
        if (!hasFlash) return pixels;
        const Weights white = pixels.Alpha();
        return pixels.Mixed({white.both, white.both}, flash);
    }
};

/// One of the two directions of a picture, as seen from the screen.
struct Axis {
    float perX, perY, start;  // the place in the picture of the middle of pixel (x, y) is perX x + perY y + start
    float length;             // of the picture
    float pixelsPerStep;      // how far from an edge a place in the picture is on the screen
    float xPerStep;

    /// `edge` runs along this axis, `other` along the other one.
    Axis(Vector2 origin, Vector2 edge, Vector2 other, int32_t steps) : length(float(steps)) {
        const float factor = length / (edge.x * other.y - edge.y * other.x);
        perX = other.y * factor;
        perY = -other.x * factor;
        start = (0.5f - origin.x) * perX + (0.5f - origin.y) * perY;
        pixelsPerStep = 1 / std::sqrt(perX * perX + perY * perY);
        xPerStep = std::abs(perX) > 1e-9f ? 1 / perX : 0;
    }

    /// Narrows a row to the pixels that may lie between both edges.
    STEP void Narrow(float rowStart, float& first, float& last) const {
        if (xPerStep == 0) return;
        const float softness = 0.5f / pixelsPerStep;
        const float one = (-softness - rowStart) * xPerStep, other = (length + softness - rowStart) * xPerStep;
        first = std::max(first, std::min(one, other));
        last = std::min(last, std::max(one, other));
    }
};

/// Where eight pixels lie on an axis.
struct Places {
    Floats inside;  // how much of each lies between the edges
    Ints fixed;     // in 256ths, from the middle of the first step to that of the last

    STEP Places(const Axis& axis, float rowStart, const Floats& x) {
        const Floats place = x * axis.perX + rowStart, rest = axis.length - place;
        const Floats depth = (place < rest ? place : rest) * axis.pixelsPerStep + 0.5f;
        const Floats capped = depth < 1 ? depth : Floats(1);
        inside = capped > 0 ? capped : Floats(0);
        const Floats steps = place * 256 - 127.5f, most = (axis.length - 1) * 256;
        const Floats below = steps < most ? steps : most;
        fixed = __builtin_convertvector(below > 0 ? below : Floats(0), Ints);
    }
};

/// Eight pixels from anywhere, and their right neighbours.
struct Neighbours {
    Words left, right;

    STEP Neighbours(const Pixel* source, const Ints& offsets) {
        const auto two = [&](int lane) __attribute__((always_inline)) {
            uint64_t pair;
            std::memcpy(&pair, source + reinterpret_cast<const uint32_t*>(&offsets)[lane], sizeof pair);
            return pair;
        };
        const auto one = Words(Pairs{two(0), two(1), two(4), two(5)});
        const auto other = Words(Pairs{two(2), two(3), two(6), two(7)});
        left = __builtin_shufflevector(one, other, 0, 2, 8, 10, 4, 6, 12, 14);
        right = __builtin_shufflevector(one, other, 1, 3, 9, 11, 5, 7, 13, 15);
    }

    STEP Eight Mixed(const Weights& share) const { return Eight::Of(left).Mixed(Eight::Of(right), share); }
};

STEP void BlendFill(Bitmap& target, const Command& command, Box box) {
    const Words color = PixelOf(command.color);
    const Eight eight = Eight::Of(color);
    for (int32_t y = box.top; y < box.bottom; ++y) {
        Pixel* row = target.Row(y);
        int32_t x = box.left;
        for (; x + 8 <= box.right; x += 8) eight.BlendOver(row + x);
        if (x < box.right) Eight::Of(color & Words(kLanes < box.right - x)).BlendOver(row + x);
    }
}

STEP void BlendCopy(Bitmap& target, const Command& command, Box box) {
    const Tint tint(command);
    const bool isPlain = !tint.hasColor && !tint.hasFlash;
    const int32_t left = command.part.left + box.left - int32_t(command.origin.x), width = box.Width();
    for (int32_t y = box.top; y < box.bottom; ++y) {
        const Pixel* from = command.bitmap->Row(command.part.top + y - int32_t(command.origin.y)) + left;
        Pixel* to = target.Row(y) + box.left;
        for (int32_t x = 0; x < width; x += 8) {
            Words pixels;
            std::memcpy(&pixels, from + x, sizeof pixels);
            if (x + 8 > width) pixels &= Words(kLanes < width - x);
            if (isPlain && __builtin_reduce_and(pixels >= 0xff000000)) {
                std::memcpy(to + x, &pixels, sizeof pixels);
            } else if (__builtin_reduce_or(pixels) != 0) {
                tint.Of(Eight::Of(pixels)).BlendOver(to + x);
            }
        }
    }
}

/// Eight pixels of the target, and where they take from.
struct Sample {
    Ints offsets, right, lower, inside;
    Pixel* target;
};

STEP void BlendSamples(std::span<const Sample> samples, const Command& command, const Tint& tint) {
    const Pixel* source = command.bitmap->Row(command.part.top) + command.part.left;
    const Pixel* below = source + command.bitmap->Stride();
    for (const Sample& sample : samples) {
        const Neighbours upper(source, sample.offsets), lower(below, sample.offsets);
        if (__builtin_reduce_or(upper.left | upper.right | lower.left | lower.right) == 0) continue;
        const Weights right(sample.right);
        const Eight mixed = upper.Mixed(right).Mixed(lower.Mixed(right), Weights(sample.lower));
        tint.Of(mixed * Weights(sample.inside)).BlendOver(sample.target);
    }
}

// In two passes, since the processor overlaps the rounds of two short loops better than those of one long one.
STEP void BlendQuad(Bitmap& target, const Command& command, Box box) {
    const Tint tint(command);
    const Axis across(command.origin, command.across, command.down, command.part.Width());
    const Axis down(command.origin, command.down, command.across, command.part.Height());
    const int32_t stride = command.bitmap->Stride();
    const Pixel* source = command.bitmap->Row(command.part.top) + command.part.left;
    Sample samples[64];
    size_t count = 0;
    for (int32_t y = box.top; y < box.bottom; ++y) {
        const float startAcross = across.perY * float(y) + across.start, startDown = down.perY * float(y) + down.start;
        float first = float(box.left), last = float(box.right - 1);
        across.Narrow(startAcross, first, last);
        down.Narrow(startDown, first, last);
        if (!(first <= last)) continue;
        Pixel* row = target.Row(y);
        for (int32_t x = int32_t(std::ceil(first)), end = int32_t(last) + 1; x < end; x += 8) {
            const Floats xs = __builtin_convertvector(kLanes + x, Floats);
            const Places u(across, startAcross, xs), v(down, startDown, xs);
            const Ints inside = __builtin_convertvector(u.inside * v.inside * 255 + 0.5f, Ints) & (kLanes < end - x);
            samples[count++] = {(v.fixed >> 8) * stride + (u.fixed >> 8), u.fixed & 255, v.fixed & 255, inside,
                                row + x};
            // A crowd's pictures don't fit the cache, and the second pass would wait for each row.
            __builtin_prefetch(source + samples[count - 1].offsets[0] + stride);
            if (count == std::size(samples)) BlendSamples({samples, std::exchange(count, 0)}, command, tint);
        }
    }
    BlendSamples({samples, count}, command, tint);
}

STEP void BlendAny(Bitmap& target, const Command& command, Box box) {
    switch (command.kind) {
        case Command::Kind::Fill: return BlendFill(target, command, box);
        case Command::Kind::Copy: return BlendCopy(target, command, box);
        case Command::Kind::Quad: return BlendQuad(target, command, box);
    }
}

#ifdef __x86_64__
[[gnu::target("avx2")]] void BlendWithAvx2(Bitmap& target, const Command& command, Box box) {
    BlendAny(target, command, box);
}
#endif

/// The pixels of the screen, along one axis, that take only from the steps between `first` and `end`.
std::pair<int32_t, int32_t> CoveredBy(int32_t first, int32_t end, int32_t steps, float origin, float edge) {
    // Mixing reaches one step further, but never beyond the picture.
    const float one = origin + edge * (float(first + (first > 0)) / float(steps));
    const float other = origin + edge * (float(end - (end < steps)) / float(steps));
    return edge > 0 ? std::pair{Ceil(one), Floor(other)} : std::pair{Ceil(other), Floor(one)};
}

}  // namespace

void Blend(Bitmap& target, const Command& command, Box box) {
#ifdef __x86_64__
    if (__builtin_cpu_supports("avx2")) return BlendWithAvx2(target, command, box);
#endif
    BlendAny(target, command, box);
}

Box CoverOf(const Command& command) {
    if (command.color.a < 255) return {};
    if (command.kind == Command::Kind::Fill) return command.bounds;
    const Box core = (command.bitmap->Core() & command.part).Moved(-command.part.left, -command.part.top);
    if (core.IsEmpty() || command.across.y != 0 || command.down.x != 0) return {};
    const Vector2 origin = command.origin;
    if (command.kind == Command::Kind::Copy) return core.Moved(int32_t(origin.x), int32_t(origin.y)) & command.bounds;
    const auto [left, right] = CoveredBy(core.left, core.right, command.part.Width(), origin.x, command.across.x);
    const auto [top, bottom] = CoveredBy(core.top, core.bottom, command.part.Height(), origin.y, command.down.y);
    return Box{left, top, right, bottom} & command.bounds;
}

}  // namespace detail
