/*
 * Puts the gallery in place first, then runs the program from its launch scene.
 */
#include "engine/drive/Program.h"
#include "tests/gallery/Gallery.h"

int main(int count, char** arguments) {
    PutGalleryForTitle();
    return RunProgram(
        {.application = {.identifier = "embernest-gallery"}, .title = "Embernest gallery", .firstScene = "Launch"},
        std::span(arguments, count));
}
