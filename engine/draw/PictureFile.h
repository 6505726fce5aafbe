#pragma once

#include "engine/draw/Svg.h"

namespace detail {

/// What the name of a picture means: a file of the content, or its replacement.
class PictureFile {
public:
    /// Never null. Logs what is missing or broken, once.
    static std::shared_ptr<const PictureFile> Find(std::string_view name);
    static bool Exists(std::string_view name);

    Vector2 NaturalSize() const { return _size; }
    /// Over the whole bitmap; an icon that stands in for something else keeps its form.
    void Render(Bitmap& bitmap) const;

private:
    static std::optional<PictureFile> Read(std::string_view name);
    static PictureFile ReplacementFor(std::string_view name);
    void RenderStretched(Bitmap& bitmap) const;

    std::optional<Svg> _svg;
    std::string _png;
    Vector2 _size;
    bool _keepsForm = false;
};

}  // namespace detail
