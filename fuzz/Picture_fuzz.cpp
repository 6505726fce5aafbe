/*
 * Hands the input to the picture decoder and the SVG parser, which need only survive it.
 */
#include "engine/draw/Draw.h"
#include "engine/draw/Svg.h"
#include "fuzz/Fuzz.h"

FUZZ(Picture) {
    Draw::BeginFrame();
    Draw::Free(Draw::Decode(input));
    detail::Svg::Parse(std::string(input));
}
