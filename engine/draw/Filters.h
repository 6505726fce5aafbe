#pragma once

#include <functional>

#include "engine/draw/Picture.h"

// Pictures that are derived from others. Each is made once, and kept while it is asked for or drawn.

/// Of the same brightness.
Rgba Greyed(Rgba color);
Picture Greyed(const Picture& picture);
/// Twice as wide and as high, so that a part of it can go over the edge and on at the other side, without a seam.
Picture TiledTwice(const Picture& picture);

/// While it lives, all that is drawn is grey, or is not.
class Greying {
public:
    explicit Greying(bool isGrey);
    Greying(const Greying&) = delete;
    ~Greying();

private:
    bool _wasGrey;
};

/// What `draw` draws is seen only where the latest clip keeps it out, within the clips before. It is called once for
/// each side. Without a clip all of it is seen.
void DrawOutsideClip(const std::function<void()>& draw);

/// Marks a widget that draws so. Directly below a mask it is drawn even while nothing can be seen through that.
struct CoverAroundClip {
    virtual ~CoverAroundClip() = default;
};
