#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/draw/Picture.h"
#include "engine/draw/TextStyle.h"

/// The screen, in pixels with y down. Everything is drawn anew in each frame; only what differs is filled, and without
/// a window nothing until `Read` or `Save` asks for it. Main thread only.
struct Draw {
    /// Without a title, or where there is no display, the screen lies in memory. Without `Open` it is 1280 x 720 there.
    static void Open(int32_t width, int32_t height, const char* windowTitle = nullptr);
    /// Back to how it was at first: no window, no pictures, an empty screen.
    static void Close();
    static Vector2 ScreenSize();
    /// What no notch or round corner hides: the whole screen, unless another was set since its size last changed.
    static Rect SafeArea();
    static void SetSafeArea(Rect area);

    static void BeginFrame();  // forgets what was drawn; the ground is black
    static void Show();        // ends the frame

    /// "icon/gold" is pictures/icon/gold.svg or .png in the content; a name with one of these endings is a whole path.
    /// Made at this size, of which one side may be 0 to keep its form, and kept while it is loaded or drawn.
    /// What is missing or broken is logged once and replaced by the icon that its name speaks of. "" is none.
    static Picture Load(std::string_view name, int32_t width, int32_t height = 0);
    /// Lets go now of what was loaded but is no longer drawn.
    static void FreeUnused();
    static bool Has(std::string_view name);
    static Vector2 NaturalSize(std::string_view name);  // that of its replacement, if it has one

    /// These four stay until `Free`. What `paint` draws goes into the picture, which is clear at first.
    static Picture Paint(int32_t width, int32_t height, const std::function<void()>& paint);
    static Picture Make(const Pixels& pixels);
    static Picture Decode(std::string_view bytes);  // PNG or JPEG; none if it is neither, damaged or huge
    /// What has been drawn on the screen since the frame began, shrunk to this size. `develop` changes it, when
    /// somebody first sees it.
    static Picture Capture(int32_t width, int32_t height, std::function<Pixels(Pixels seen)> develop);
    static void Free(const Picture& picture);  // where it is drawn already, it is still seen in this frame

    /// Stretched to the nearest whole pixels.
    static void Copy(const Picture& picture, Rect place, Rgba color = {});
    /// A parallelogram with soft edges, between pixels too. The corners are where the picture's left upper, right
    /// upper, right lower and left lower ones go. `flash` from 0 to 1 turns it white.
    static void Quad(const Picture& picture, const Vector2 (&corners)[4], Rgba color = {}, float flash = 0);
    static void Fill(Rect place, Rgba color);
    static void Fill(const Vector2 (&corners)[4], Rgba color);  // a parallelogram: a line, or a turned rectangle
    /// With its middle at the place. `Text.h` has the rest.
    static void Text(std::string_view text, const TextStyle& style, Vector2 place, Rgba color = {});
    static void Text(std::string_view text, const TextStyle& style, Rect box, Align align, Fit fit, Rgba color = {});

    static void Clip(Rect place);  // until its Unclip, and within the clips before it
    static void Unclip();

    static Pixels Read();  // the screen, with what has been drawn since the frame began
    static Pixels Read(const Picture& picture);
    /// As PNG. False if the file can't be written.
    static bool Save(const std::string& path);
    static bool Save(const Picture& picture, const std::string& path);
};

/// The filling of the screen in memory, for those who measure or check it.
struct Filling {
    /// Fills what differs from the last filling, as `Show` does for a window, and says how many pixels those were.
    static int64_t Changes();
    static void Whole();
    static void SetThreads(int32_t count);  // from 1 to 4, and at first as many as the processor allows
};
