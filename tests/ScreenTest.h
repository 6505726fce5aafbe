#pragma once

#include "tests/Game.h"
#include "tests/TestServer.h"

/// For screens: the services run, a rich player is logged in with the real tables, and the test plays the server.
/// A path is any ending of the path of one shown object, as in a script: "itemPrototype[0]/titleText".
class ScreenTest : public GameTest {
protected:
    ScreenTest();

    /// A widget from the template of its class and these further lines, in the middle of a canvas.
    template <class T> Ref<T> Build(std::string_view lines = {}) {
        return BuildOnCanvas(std::string(ComponentClass::Of<T>().Name()).append(lines))->template GetComponent<T>();
    }

    /// With a finger, so what lies over it takes the tap.
    void Tap(std::string_view path);
    std::string TextOf(std::string_view path);

    TestServer server;

private:
    World& StartWithRichPlayer();
    static Ref<GameObject> BuildOnCanvas(std::string_view text);
};
