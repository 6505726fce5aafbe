#pragma once

#include "client/DOduradira/JCoreSingleton.h"
#include "engine/draw/Picture.h"

struct CaptureOptions {
    bool callbackOnNextFrame = true;
    int32_t resizeWidth = 100, resizeHeight = 200;  // pixels; the screen is never blurred at its full size
    int32_t blurRadius = 4, blurIterations = 2;
};

/// Makes a small, blurred picture of the screen, to lie behind a popup.
class JScreenCapture : public JCoreSingleton<JScreenCapture> {
public:
    /// Of this frame, when it has been drawn. The receiver frees the picture. A request that is still open is dropped,
    /// and its callback never called.
    void CaptureAndBlur(Callback<Picture> callback, CaptureOptions options = {});
    /// For a widget that is being drawn: only of what lies behind it, and at once. The receiver frees the picture.
    static Picture CaptureBehind(const CaptureOptions& options);

    /// Each pixel is the mean of those that it covers. All of these give opaque pixels.
    static Pixels Resize(const Pixels& image, int32_t width, int32_t height);
    static Pixels Blur(Pixels image, int32_t radius, int32_t iterations);
    /// The mean of the 2 * radius + 1 pixels around each; beyond its edges the picture goes on as they are.
    static Pixels OneDimensialBlur(const Pixels& image, int32_t radius, bool horizontal);

private:
    Routine CR_Capture(Callback<Picture> callback, CaptureOptions options);

    RoutineHandle _capturing;

    FIELDS(JScreenCapture);
};
