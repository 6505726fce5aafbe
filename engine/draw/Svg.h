#pragma once

#include <optional>
#include <string>

#include "engine/draw/Bitmap.h"

namespace detail {

class Svg {
public:
    /// None for what is no SVG, is cut short, or says no size.
    static std::optional<Svg> Parse(std::string text);

    Vector2 Size() const { return _size; }
    /// Stretched over the whole bitmap. The result is kept on disk, where several processes may share it.
    bool Render(Bitmap& bitmap) const;
    /// Where that is.
    std::string KeptPath(int32_t width, int32_t height) const;

private:
    std::string Resized(int32_t width, int32_t height) const;

    std::string _text;
    size_t _rootEnd = 0;  // the ">" of the opening tag
    Vector2 _size;
    Rect _view;
};

}  // namespace detail
