#pragma once

#include <string>
#include <string_view>
#include <vector>

/// The SDK's native layer: JSON text in, JSON text out, on the main thread.
class NativeLayer {
public:
    static NativeLayer& Real();
    virtual ~NativeLayer() = default;

    /// Answers at once with what a getter reads, or with nothing.
    virtual std::string callNative(std::string_view call) = 0;
    /// The later answers that are due, oldest first. The bridge asks once a frame.
    virtual std::vector<std::string> TakeAnswers() = 0;
};
