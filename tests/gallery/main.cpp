#include "engine/content/Content.h"
#include "engine/drive/Program.h"

int main(int count, char** arguments) {
    Content::Mount(Content::InProject("tests/gallery/content"));
    return RunProgram({.title = "Embernest gallery", .firstScene = "Gallery"}, std::span(arguments, count));
}
