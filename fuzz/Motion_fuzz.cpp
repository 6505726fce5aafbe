/*
 * Loads a figure, its clips and an effect from texts of which one is the input, plays them
 * together, and aborts if the effect outlasts its announced length.
 */
#include <cstdlib>

#include "engine/Effect.h"
#include "engine/Figure.h"
#include "engine/World.h"
#include "engine/content/Content.h"
#include "engine/draw/Draw.h"
#include "engine/view/Camera.h"
#include "fuzz/Fuzz.h"

// The input is each of the three texts in turn, beside sound ones for the other two.
FUZZ(Motion) {
    for (const char* path : {"figures/any/figure.txt", "figures/any/clips.txt", "fx/effects.txt"}) {
        // All three are put anew, since the round before left the input in one of them; the last
        // Put then replaces the one under test.
        Content::Put("figures/any/figure.txt", "part head root 0 0 -9 -9 18 18");
        Content::Put("figures/any/clips.txt", "clip a 1\nhead turn 0:0 1:90");
        Content::Put("fx/effects.txt", "");
        Content::Put(path, std::string(input));

        World world;
        GameObject::Create("eye")->AddComponent<Camera>()->Object().SetPosition({0, 0, -200});
        const Ref<Figure> figure = GameObject::Create("figure")->AddComponent<Figure>();
        figure->clips = "none";
        figure->Show("any");
        figure->Set("a");
        const Playing clip = figure->Queue("a", {.times = 1, .after = 0.1f});
        const Playing effect = ShowEffect("a", figure->Part("head"), {.goal = figure->Object()});
        for (const double step : {0.05, 0.1, 0.4}) world.Step(step);

        // After three short steps, a single one as long as clip and effect together must bring the
        // effect to its end.
        world.Step(clip.Length() + effect.Length());
        if (effect) std::abort();
    }
    Draw::Close();
}
